#pragma once
#include <memory>
#include <string>

struct SDL_Surface;

// Pictures of the screen, side by side in one file, which shows how something moves.
class PictureRow {
public:
    explicit PictureRow(int count);
    bool Take(std::string& error); // adds the picture that was drawn last; call it before Present
    bool IsFull() const { return taken == count; }
    bool Save(const std::string& file, std::string& error) const; // a PNG file

private:
    int count, taken = 0, width, height;
    std::shared_ptr<SDL_Surface> pixels;
};
