#include "bake/Pieces.h"
#include <algorithm>
#include <cmath>

namespace bake {
namespace {

constexpr double SMALLEST = 32; // units on a side of a piece; smaller pieces cost more than they save
// Square units that have to be empty or even; otherwise the picture is drawn as a whole.
constexpr double WORTH_IT = 5000;
constexpr float MOST_APART = 2; // largest difference from the colour that the corners give, 0 to 255

class Cutter {
public:
    explicit Cutter(const Picture& picture) : picture(picture) {}

    std::vector<Piece> Run() {
        Piece all{0, 0, picture.width, picture.height, {}};
        if (!Cut(all)) return {};
        double unit = picture.size.x / picture.width * picture.size.y / picture.height, detailed = 0;
        for (const Piece& p : pieces)
            if (p.corners.empty()) detailed += double(p.right - p.left) * (p.bottom - p.top);
        bool isWorthIt = detailed == 0 || (double(all.right) * all.bottom - detailed) * unit >= WORTH_IT;
        if (!isWorthIt) return {};
        // Sorted, since each kind is one draw call.
        std::ranges::partition(pieces, [](const Piece& p) { return p.corners.empty(); });
        return std::move(pieces);
    }

private:
    std::uint32_t At(int x, int y) const {
        x = std::clamp(x, 0, picture.width - 1), y = std::clamp(y, 0, picture.height - 1);
        return picture.pixels[std::size_t(y) * std::size_t(picture.width) + std::size_t(x)];
    }

    // Includes the pixels around the piece, since the graphics card blends them with its own.
    template <class Check> bool IsAll(const Piece& p, Check isFine) const {
        for (int y = std::max(p.top - 1, 0); y < std::min(p.bottom + 1, picture.height); y++)
            for (int x = std::max(p.left - 1, 0); x < std::min(p.right + 1, picture.width); x++)
                if (!isFine(x, y)) return false;
        return true;
    }

    std::uint32_t Corner(int x, int y) const { // mean of the four pixels around it
        std::uint32_t mixed = 0;
        for (int shift = 0; shift < 32; shift += 8) {
            std::uint32_t sum = 2;
            for (std::uint32_t pixel : {At(x - 1, y - 1), At(x, y - 1), At(x - 1, y), At(x, y)}) sum += pixel >> shift & 255;
            mixed |= sum / 4 << shift;
        }
        return mixed;
    }

    // True: two triangles between the colours of the corners look like the piece, which keeps these colours. The triangles meet
    // between the lower left and the upper right.
    bool ReduceToCorners(Piece& piece) const {
        std::vector<std::uint32_t> corners{Corner(piece.left, piece.bottom), Corner(piece.right, piece.bottom),
                                           Corner(piece.right, piece.top), Corner(piece.left, piece.top)};
        bool isEven = IsAll(piece, [&](int x, int y) {
            float across = (x - piece.left + 0.5f) / (piece.right - piece.left);
            float up = (piece.bottom - y - 0.5f) / (piece.bottom - piece.top);
            for (int shift = 0; shift < 32; shift += 8) {
                auto part = [shift](std::uint32_t colour) { return float(colour >> shift & 255); };
                float a = part(corners[0]), b = part(corners[1]), c = part(corners[2]), d = part(corners[3]);
                float made = across >= up ? a + (b - a) * across + (c - b) * up : a + (d - a) * up + (c - d) * across;
                if (std::abs(made - part(At(x, y))) > MOST_APART) return false;
            }
            return true;
        });
        if (isEven) piece.corners = std::move(corners);
        return isEven;
    }

    // False: all of the piece has details, so it may be joined with others like it.
    bool Cut(Piece piece) {
        if (IsAll(piece, [&](int x, int y) { return At(x, y) == 0; })) return true;
        if (ReduceToCorners(piece)) return pieces.push_back(std::move(piece)), true;
        double width = (piece.right - piece.left) * picture.size.x / picture.width;
        double height = (piece.bottom - piece.top) * picture.size.y / picture.height;
        bool isWide = width > height;
        int side = isWide ? piece.right - piece.left : piece.bottom - piece.top;
        if (std::max(width, height) < 2 * SMALLEST || side < 2) return false;
        Piece one = piece, other = piece;
        if (isWide)
            one.right = other.left = (piece.left + piece.right) / 2;
        else
            one.bottom = other.top = (piece.top + piece.bottom) / 2;
        bool isFirstCut = Cut(one), isSecondCut = Cut(other);
        if (!isFirstCut && !isSecondCut) return false;
        if (!isFirstCut) pieces.push_back(std::move(one));
        if (!isSecondCut) pieces.push_back(std::move(other));
        return true;
    }

    const Picture& picture;
    std::vector<Piece> pieces;
};

} // namespace

std::vector<Piece> CutUp(const Picture& picture) { return Cutter(picture).Run(); }

} // namespace bake
