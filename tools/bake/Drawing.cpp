/*
 * Turns an SVG drawing into sprites and a template that joins them or, if it has a picture rate,
 * into videos or GIFs. Canvas renders one part at a time on a surface as large as the whole
 * drawing, so that all positions share one origin, and Cut trims the result to what is visible.
 * For sprites, Reader walks down the tree of parts and places each object relative to its parent's
 * joint. For films, it draws the whole again and again while CSS rules hide or move parts.
 */
#include "bake/Drawing.h"
#include "bake/Video.h"
#include <algorithm>
#include <cmath>
#include <librsvg/rsvg.h>
#include <memory>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace bake {
namespace {

using Json = nlohmann::ordered_json;
using Handle = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;
using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Context = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// A joint 250 units to the right of its parent's is thus 2.5 units away on the stage.
constexpr double STAGE_UNIT = 100; // units of a drawing per unit of the stage

// Takes over the error: its text is copied before it is freed, and then thrown.
void Check(bool isFine, GError* error) {
    if (isFine) return;
    std::string what = error->message;
    g_error_free(error);
    throw std::runtime_error(what);
}

// Draws a part at its place in the whole drawing, without the parts inside it.
class Canvas {
public:
    // Only references are kept, so the text and the structure must outlive the canvas.
    Canvas(const std::string& svg, const Structure& structure) : svg(svg), structure(structure) {
        width = Pixels(structure.size.x);
        height = Pixels(structure.size.y);
    }

    // Of equally specific CSS rules the last one wins. Parts that are off are shown first and
    // inner parts hidden after that, so an inner part that is off stays out of its parent's
    // picture, but can be seen when it is drawn itself.
    Surface Draw(const Part& part, std::string style = {}) const {
        GError* error = nullptr;
        // A handle keeps every stylesheet that it was given, so each part needs a new handle.
        Handle handle(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
        Check(handle != nullptr, error);
        for (const Part& any : structure.parts)
            if (any.isOff) style += "#" + any.id + "{display:inline!important}";
        for (std::size_t inner : part.inner) style += "#" + structure.parts[inner].id + "{display:none!important}";
        Check(rsvg_handle_set_stylesheet(handle.get(), reinterpret_cast<const guint8*>(style.data()), style.size(), &error),
              error);

        Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
        Context context(cairo_create(surface.get()), cairo_destroy);
        // Pixels rounds up, so the scale can be slightly above the density: 10.3 units at density
        // 2 give 21 pixels and a scale of about 2.04.
        cairo_scale(context.get(), width / structure.size.x, height / structure.size.y);
        RsvgRectangle all{0, 0, structure.size.x, structure.size.y};
        std::string id = "#" + part.id;
        Check(rsvg_handle_render_layer(handle.get(), context.get(), part.id.empty() ? nullptr : id.c_str(), &all, &error), error);
        // cairo requires this before the pixels are read directly.
        cairo_surface_flush(surface.get());
        return surface;
    }

private:
    // Rounds up so that a fraction of a pixel at the edge still gets room. The upper limit makes
    // sure that the picture fits on an atlas page even if nothing can be trimmed.
    int Pixels(double units) const {
        double pixels = std::ceil(units * structure.density);
        if (pixels >= 1 && pixels <= Picture::MOST_PIXELS) return int(pixels);
        throw std::runtime_error("viewBox: times data-density it may give 1 to " + std::to_string(Picture::MOST_PIXELS) +
                                 " pixels, not " + std::to_string(std::lround(pixels)));
    }

    const std::string& svg;
    const Structure& structure;
    int width, height;
};

struct Area { // in pixels from the upper left corner, without the right and lower edge
    int left, top, right, bottom;
};

// The visible area, and one more pixel around it, which keeps edges soft when a sprite is turned.
Area VisibleArea(const std::uint32_t* pixels, int width, int height) {
    // Starts with the edges crossed, so that the first visible row sets them all, and `right`
    // stays 0 if there is none. Moving on by `width` works because cairo's ARGB32 rows have no
    // padding.
    Area area{width, height, 0, 0};
    for (int y = 0; y < height; y++, pixels += width) {
        auto isSeen = [](std::uint32_t pixel) { return pixel != 0; };
        int first = int(std::find_if(pixels, pixels + width, isSeen) - pixels);
        if (first == width) continue;
        int end = width;
        while (!isSeen(pixels[end - 1])) end--;
        area = {std::min(area.left, first), std::min(area.top, y), std::max(area.right, end), y + 1};
    }
    if (area.right == 0) return {};
    // For example, visible columns 3 to 5 and rows 2 to 4 of a 10 x 8 picture give {3, 2, 6, 5},
    // which grows to {2, 1, 7, 6}. Clamping keeps the extra pixel inside the surface.
    return {std::max(area.left - 1, 0), std::max(area.top - 1, 0), std::min(area.right + 1, width),
            std::min(area.bottom + 1, height)};
}

// Cuts out what is visible. None: nothing is.
std::optional<Picture> Cut(cairo_surface_t* surface, const Structure& structure) {
    int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
    auto* pixels = reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface));
    Area area = VisibleArea(pixels, width, height);
    // Tested before the border widens the area, so an empty part gives no picture even in a
    // drawing with a border.
    if (area.right == 0) return {};
    if (structure.border) area = {0, 0, width, height}; // the border is measured from the edges of the drawing

    Picture picture;
    picture.width = area.right - area.left;
    picture.height = area.bottom - area.top;
    picture.pixels.reserve(std::size_t(picture.width) * std::size_t(picture.height));
    for (int y = area.top; y < area.bottom; y++)
        picture.pixels.insert(picture.pixels.end(), pixels + y * width + area.left, pixels + y * width + area.right);
    // Units per pixel, to get from pixels back to the drawing's units: with 100 units on 200
    // pixels, an area that starts at pixel 20 has a left margin of 10.
    Point unit{structure.size.x / width, structure.size.y / height};
    picture.size = {picture.width * unit.x, picture.height * unit.y};
    if (structure.border) picture.border = *structure.border;
    picture.margin = {area.left * unit.x, (height - area.bottom) * unit.y, (width - area.right) * unit.x, area.top * unit.y};
    return picture;
}

double Rounded(double value) { return std::round(value * 10000) / 10000 + 0.0; } // adding 0.0 turns -0 into 0

class Reader {
public:
    Reader(const std::string& svg, std::string name)
        : name(std::move(name)), structure(Structure::Read(svg)), canvas(svg, structure) {}

    // Makes the pictures of a part and of the parts inside it. Gives an object that is placed at the part's joint.
    Json Read(const Part& part, Point outer) {
        // Without `behind` a part gets no picture. Otherwise it is the number of children drawn
        // below the part's own shapes. With 0 the object carries the sprite itself; else an extra
        // child does, inserted after that many others: 2 of the children a, b and c give a, b,
        // Shapes, c.
        std::optional<Picture> picture;
        if (part.behind) picture = Cut(canvas.Draw(part).get(), structure);
        // Without a joint of its own, a part turns around the middle of its picture or, if it has
        // none, around its parent's joint.
        Point joint = part.joint ? *part.joint : picture ? MiddleOf(*picture) : outer;

        // y points down in the drawing and up on the stage, so its difference is reversed: a joint
        // at (150, 80) inside one at (100, 100) is placed at (0.5, 0.2).
        Json object{{"name", part.id},
                    {"at", {Rounded((joint.x - outer.x) / STAGE_UNIT), Rounded((outer.y - joint.y) / STAGE_UNIT)}}};
        Json renderer;
        if (picture) {
            picture->name = part.id.empty() ? name : name + "/" + part.id;
            // Measured from the lower left corner of the trimmed picture. In a drawing 100 units
            // high, a joint at y = 30 above a bottom margin of 20 gives 100 - 30 - 20 = 50. This
            // needs the margin, which is therefore cleared for parts only afterwards.
            picture->pivot = {joint.x - picture->margin.left, structure.size.y - joint.y - picture->margin.bottom};
            if (!part.id.empty()) picture->margin = {};
            renderer["sprite"] = picture->name;
            pictures.push_back(std::move(*picture));
        }
        if (part.isOff) object["active"] = false;
        if (part.behind == 0 && !renderer.is_null()) object["SpriteRenderer"] = renderer;
        Json children = Json::array();
        for (std::size_t inner : part.inner) children.push_back(Read(structure.parts[inner], joint));
        // An object is drawn on top of its parent and of earlier siblings.
        if (part.behind > 0 && !renderer.is_null())
            children.insert(children.begin() + long(*part.behind), Json{{"name", "Shapes"}, {"SpriteRenderer", renderer}});
        if (!children.empty()) object["children"] = children;
        return object;
    }

    // Expects the first part to be the whole drawing and to have a joint. A drawing without
    // further parts gets no template, just its sprite.
    Drawing ReadAll() {
        const Part& whole = structure.parts[0];
        Json puppet = Read(whole, *whole.joint);
        if (pictures.empty()) throw std::runtime_error("there is nothing to be seen in it");
        // Takes what follows the last slash. Without a slash, npos + 1 wraps to 0 and the whole
        // name is kept.
        puppet["name"] = name.substr(name.rfind('/') + 1);
        puppet.erase("at"); // given where the puppet is used
        return {std::move(pictures), structure.parts.size() > 1 ? puppet.dump(1) : "", {}};
    }

    // Makes a picture of each part in `shown`, together with the shapes outside of all picture parts.
    std::string MakeFilm(const std::vector<std::size_t>& shown, const std::vector<std::size_t>& all) {
        std::vector<Surface> drawn;
        std::vector<const std::uint32_t*> pixels;
        for (std::size_t part : shown) {
            // A copy of the whole whose `inner` lists all picture parts but this one, so that Draw
            // hides the others.
            Part picture = structure.parts[0];
            picture.inner = all;
            std::erase(picture.inner, part);
            drawn.push_back(canvas.Draw(picture));
            // Points into a surface that `drawn` owns. Growing the vector moves only the owners,
            // not the pixels, so the pointers hold until the film is made.
            pixels.push_back(reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(drawn.back().get())));
        }
        if (drawn.empty()) throw std::runtime_error("there are no parts, which would be its pictures");
        int width = cairo_image_surface_get_width(drawn[0].get()), height = cairo_image_surface_get_height(drawn[0].get());
        if (structure.hasGifs) return MakeGif(pixels, width, height, structure.pictureRate);
        auto picture = [&](int i) { return pixels[i]; };
        return MakeVideo(int(pixels.size()), picture, width, height, structure.pictureRate);
    }

    std::string MakeMovingFilm() {
        // With an empty `inner` no part is hidden for being a part; the rules from PlaceOf alone
        // decide what shows. The first drawing serves only to learn the size.
        Part whole = structure.parts[0];
        whole.inner.clear();
        Surface drawn = canvas.Draw(whole);
        int width = cairo_image_surface_get_width(drawn.get()), height = cairo_image_surface_get_height(drawn.get());
        // Each call frees the surface before it, so a returned pointer is good only until the next
        // picture is asked for.
        auto picture = [&](int i) {
            std::string style;
            for (const Part& part : structure.parts)
                if (!part.moves.empty()) style += "#" + part.id + PlaceOf(part, double(i) / structure.pictureRate);
            drawn = canvas.Draw(whole, style);
            return reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(drawn.get()));
        };
        // For example, 2.5 seconds at 24 pictures a second make 60 pictures, the last of them at
        // 59/24 seconds.
        return MakeVideo(int(std::lround(structure.seconds * structure.pictureRate)), picture, width, height,
                         structure.pictureRate);
    }

    // A length in seconds means one video with moving parts. Otherwise the parts are the pictures
    // of one video or, with GIFs, each part is a GIF and the parts inside it are its pictures.
    Drawing ReadFilms() {
        if (structure.seconds > 0) return {{}, "", {{".webm", MakeMovingFilm()}}};
        const std::vector<std::size_t>& parts = structure.parts[0].inner;
        if (!structure.hasGifs) return {{}, "", {{".webm", MakeFilm(parts, parts)}}};
        std::vector<std::size_t> all;
        // Collects the pictures of all GIFs, so that those of the other GIFs are hidden as well
        // while one is drawn.
        for (std::size_t gif : parts) all.insert(all.end(), structure.parts[gif].inner.begin(), structure.parts[gif].inner.end());
        Drawing films;
        for (std::size_t gif : parts)
            films.films["/" + structure.parts[gif].id + ".gif"] = MakeFilm(structure.parts[gif].inner, all);
        return films;
    }

    bool IsFilm() const { return structure.pictureRate > 0; }

private:
    // The part's place at this time, as a CSS rule.
    static std::string PlaceOf(const Part& part, double seconds) {
        // `moves` must not be empty and must be sorted by time, as upper_bound needs it.
        const std::vector<Moment>& moves = part.moves;
        // Repeats from the first moment on: with a start at 1 and a period of 2 seconds, 5.5
        // becomes 1 + fmod(4.5, 2) = 1.5.
        if (part.every > 0 && seconds > moves[0].seconds)
            seconds = moves[0].seconds + std::fmod(seconds - moves[0].seconds, part.every);
        // The small addition lets a moment count as reached despite rounding errors. Before the
        // first moment the part is hidden. If several moments share a time, the last of them is
        // `from`, so the part jumps and the division below can't be by zero.
        auto next = std::ranges::upper_bound(moves, seconds + 1e-6, {}, &Moment::seconds);
        if (next == moves.begin()) return "{display:none!important}";
        const Moment &from = next[-1], &to = next == moves.end() ? from : *next;
        // After the last moment the part stays where it is. Between two, it starts and stops
        // gently: a quarter of the way in time is 0.0625 * 2.5 = 0.156 of the distance.
        double way = &from == &to ? 0 : (seconds - from.seconds) / (to.seconds - from.seconds), eased = way * way * (3 - 2 * way);
        auto between = [=](double a, double b) { return std::to_string(a + (b - a) * eased); };
        if (from.scale == 0 && to.scale == 0) return "{display:none!important}";
        return "{transform:translate(" + between(from.x, to.x) + "px," + between(from.y, to.y) + "px) scale(" +
               between(from.scale, to.scale) + ")}";
    }

    // In the drawing's coordinates, from the upper left corner. Needs the margin that Cut set, so
    // it has to be called before Read clears it.
    Point MiddleOf(const Picture& picture) const {
        return {picture.margin.left + picture.size.x / 2, picture.margin.top + picture.size.y / 2};
    }

    std::string name;
    // Has to be declared before `canvas`, which is built from it and keeps a reference to it. For
    // the same reason a Reader mustn't be copied or moved.
    Structure structure;
    Canvas canvas;
    std::vector<Picture> pictures;
};

} // namespace

Drawing Drawing::Read(const std::string& svg, const std::string& name) {
    Reader reader(svg, name);
    return reader.IsFilm() ? reader.ReadFilms() : reader.ReadAll();
}

} // namespace bake
