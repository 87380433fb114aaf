#pragma once
#include <memory>
#include <string>

struct SDL_Surface;

// Pictures of the screen side by side in one file: a row of moments shows how something moves.
class PictureRow {
public:
    explicit PictureRow(int count);
    bool Take(std::string& error); // what was drawn last, before it is shown
    bool IsFull() const { return taken == count; }
    bool Save(const std::string& file, std::string& error) const; // as PNG

private:
    int count, taken = 0, width, height;
    std::shared_ptr<SDL_Surface> pixels;
};
