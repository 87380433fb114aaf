/*
 * Reads an SVG text in one pass and gathers its movable parts, their joints and the settings on
 * the root element. GLib's parser calls Open and Close, which pass on to one Reader with a stack
 * of open groups. A group starts from its parent's matrix and part index, so joints come out in
 * units of the whole drawing. Mistakes are thrown as exceptions, become a GError for the parser,
 * and are thrown again by Structure::Read with the line.
 */
#include "bake/Parts.h"
#include <algorithm>
#include <cairo.h>
#include <cstring>
#include <glib.h>
#include <memory>
#include <set>
#include <stdexcept>

namespace bake {
namespace {

// The parser's two parallel arrays, where a null name marks the end. They belong to the parser, so
// pointers from Get are for use during the callback.
struct Attributes {
    const char **names, **values;

    const char* Get(const char* name) const {
        for (int i = 0; names[i]; i++)
            if (std::strcmp(names[i], name) == 0) return values[i];
        return nullptr;
    }
};

std::runtime_error Expected(const std::string& what, const std::string& name, const std::string& found) {
    return std::runtime_error(name + ": expected " + what + ", found \"" + found + "\"");
}

// Numbers separated by spaces or commas; empty if the text contains anything else.
std::vector<double> Numbers(const std::string& text) {
    std::vector<double> numbers;
    // Skipping separators first lets trailing ones end the loop instead of failing. "10, 20 "
    // gives 10 and 20; "12px" gives 12, then stops at "p" and returns an empty list.
    for (const char* at = text.c_str(); *(at += std::strspn(at, " ,\t\n"));) {
        char* end;
        numbers.push_back(g_ascii_strtod(at, &end));
        if (end == at) return {};
        at = end;
    }
    return numbers;
}

// Gives nothing if the attribute is absent, so callers can keep their defaults. One that is there
// but empty or malformed yields no numbers, fails the comparison with count and throws.
std::optional<std::vector<double>> Numbers(const Attributes& attributes, const char* name, std::size_t count, const char* what) {
    const char* text = attributes.Get(name);
    if (!text) return {};
    std::vector<double> numbers = Numbers(text);
    if (numbers.size() != count) throw Expected(what, name, text);
    return numbers;
}

// Applies a list like "translate(10,20) scale(2)" before the transformations that the matrix already has.
void Transform(cairo_matrix_t& matrix, const std::string& list) {
    for (std::size_t i = 0; (i = list.find_first_not_of(" ,\t\n", i)) != list.npos;) {
        // Missing brackets give npos, which is cut to the length of the list. Without "(", open
        // equals close, no numbers are read, and the error below is thrown.
        std::size_t open = std::min(list.find('(', i), list.size()), close = std::min(list.find(')', open), list.size());
        std::string how = list.substr(i, list.find_last_not_of(' ', open - 1) + 1 - i);
        std::vector<double> numbers = open < close ? Numbers(list.substr(open + 1, close - open - 1)) : std::vector<double>();
        std::size_t count = numbers.size();
        // Fills up with zeros, so that translate(10) moves by 0 in y and rotate(90) turns about 0,
        // 0. count keeps how many were written.
        numbers.resize(6);
        if (how == "translate" && (count == 1 || count == 2)) {
            cairo_matrix_translate(&matrix, numbers[0], numbers[1]);
        } else if (how == "scale" && (count == 1 || count == 2)) {
            cairo_matrix_scale(&matrix, numbers[0], count == 1 ? numbers[0] : numbers[1]);
        } else if (how == "rotate" && (count == 1 || count == 3)) {
            // Cairo applies the newest call to a point first: the centre moves to the origin, the
            // turn follows, and the centre moves back.
            cairo_matrix_translate(&matrix, numbers[1], numbers[2]);
            cairo_matrix_rotate(&matrix, numbers[0] * G_PI / 180);
            cairo_matrix_translate(&matrix, -numbers[1], -numbers[2]);
        } else if (how == "matrix" && count == 6) {
            cairo_matrix_t other{numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]};
            cairo_matrix_multiply(&matrix, &other, &matrix);
        } else {
            throw Expected("translate, scale, rotate or matrix with its numbers", "transform", list);
        }
        i = close + 1;
    }
}

bool IsShape(const std::string& element) {
    static const std::set<std::string> shapes{"path", "rect",    "circle", "ellipse", "line", "polyline",
                                              "text", "polygon", "image",  "use",     "svg",  "switch"};
    return shapes.contains(element);
}

// Visits the elements of a drawing. Only groups are searched, since nothing else can contain parts.
class Reader {
public:
    Structure structure;

    // The first element has to be the drawing itself. After that, a <g> directly inside the open
    // groups is entered, and other elements only raise skipped, so a <g> within <defs> can't
    // become a part.
    void Open(const std::string& element, const Attributes& attributes) {
        if (groups.empty()) return OpenDrawing(element, attributes);
        if (skipped == 0 && element == "g") return OpenGroup(attributes);
        Part& part = structure.parts[groups.back().part];
        // Set at the part's first shape: after two inner parts, the first path sets behind to 2,
        // and later shapes don't change it. Shapes in plain groups count for the part around them.
        if (skipped == 0 && IsShape(element) && !part.behind) part.behind = part.inner.size();
        skipped++;
    }

    // Undoes one Open, so skipped elements have to be used up before a group may be popped.
    void Close() {
        if (skipped > 0)
            skipped--;
        else
            groups.pop_back();
    }

private:
    struct Group {
        cairo_matrix_t toDrawing;
        // An index rather than a pointer, since structure.parts can move its elements when it
        // grows.
        std::size_t part;
    };

    static std::optional<Point> Joint(const Attributes& attributes, const cairo_matrix_t& toDrawing) {
        auto pivot = Numbers(attributes, "data-pivot", 2, "\"x y\"");
        if (!pivot) return {};
        Point joint{(*pivot)[0], (*pivot)[1]};
        cairo_matrix_transform_point(&toDrawing, &joint.x, &joint.y);
        return joint;
    }

    void OpenDrawing(const std::string& element, const Attributes& attributes) {
        if (element != "svg") throw Expected("svg", "first element", element);
        auto box = Numbers(attributes, "viewBox", 4, "\"x y width height\"");
        if (!box) throw std::runtime_error("<svg> needs a viewBox=\"x y width height\"");
        structure.size = {(*box)[2], (*box)[3]};
        if (auto density = Numbers(attributes, "data-density", 1, "pixels a unit")) structure.density = (*density)[0];
        if (auto rate = Numbers(attributes, "data-video", 1, "pictures a second")) structure.pictureRate = int((*rate)[0]);
        if (auto seconds = Numbers(attributes, "data-seconds", 1, "its length")) structure.seconds = (*seconds)[0];
        // Read after data-video, so this rate wins if both are there.
        if (auto rate = Numbers(attributes, "data-gif", 1, "pictures a second")) {
            structure.pictureRate = int((*rate)[0]);
            structure.hasGifs = true;
        }
        if (auto b = Numbers(attributes, "data-border", 4, "\"left bottom right top\""))
            structure.border = {(*b)[0], (*b)[1], (*b)[2], (*b)[3]};
        // Shifts the corner of the viewBox to 0, 0. With viewBox="10 20 100 50", a pivot at "60
        // 45" becomes 50, 25, which is also the middle that the drawing gets without a pivot.
        Group whole{{1, 0, 0, 1, -(*box)[0], -(*box)[1]}, 0};
        Point middle{structure.size.x / 2, structure.size.y / 2};
        structure.parts.push_back({"", Joint(attributes, whole.toDrawing).value_or(middle), {}, {}, false});
        groups.push_back(whole);
    }

    static void ReadMoves(const Attributes& attributes, Part& part) {
        const char* text = attributes.Get("data-moves");
        if (!text) return;
        std::vector<double> n = Numbers(text);
        if (n.empty() || n.size() % 4 != 0) throw Expected("\"seconds x y scale\", as often as it moves", "data-moves", text);
        for (std::size_t i = 0; i < n.size(); i += 4) part.moves.push_back({n[i], n[i + 1], n[i + 2], n[i + 3]});
        if (auto every = Numbers(attributes, "data-every", 1, "seconds")) part.every = (*every)[0];
    }

    void OpenGroup(const Attributes& attributes) {
        // Copies the parent's entry: a group that isn't a part keeps the parent's part index but
        // still adds its transform.
        Group group = groups.back();
        if (const char* transform = attributes.Get("transform")) Transform(group.toDrawing, transform);
        // An id makes a part if it starts with a capital letter: "Arm" does, while "layer1" stays
        // a plain group.
        if (const char* id = attributes.Get("id"); id && g_ascii_isupper(*id)) {
            auto isPlain = [](char c) { return g_ascii_isalnum(c) || c == '_' || c == '-'; };
            if (!std::all_of(id, id + std::strlen(id), isPlain)) throw Expected("letters, digits, _ and -", "id of a part", id);
            for (Part& other : structure.parts)
                if (other.id == id) throw std::runtime_error("there are two parts \"" + other.id + "\"");
            // The parent has to get the new part's index before group.part switches to it.
            structure.parts[group.part].inner.push_back(structure.parts.size());
            group.part = structure.parts.size();
            const char* display = attributes.Get("display");
            structure.parts.push_back(
                {id, Joint(attributes, group.toDrawing), {}, {}, display && std::strcmp(display, "none") == 0});
            ReadMoves(attributes, structure.parts.back());
        }
        groups.push_back(group);
    }

    std::vector<Group> groups; // the open groups
    int skipped = 0;           // number of open elements within the last group
};

} // namespace

static void Open(GMarkupParseContext* context, const char* element, const char** names, const char** values, void* reader,
                 GError** error) {
    // GLib is C code, which an exception must not pass through. Setting the error makes the parser
    // stop instead.
    try {
        static_cast<Reader*>(reader)->Open(element, {names, values});
    } catch (const std::exception& mistake) {
        int line, column;
        g_markup_parse_context_get_position(context, &line, &column);
        if (column == 1) line--; // the parser is already behind the element
        g_set_error(error, G_MARKUP_ERROR, G_MARKUP_ERROR_INVALID_CONTENT, "line %d: %s", line, mistake.what());
    }
}

static void Close(GMarkupParseContext*, const char*, void* reader, GError**) { static_cast<Reader*>(reader)->Close(); }

Structure Structure::Read(const std::string& svg) {
    GMarkupParser calls{};
    calls.start_element = Open;
    calls.end_element = Close;
    Reader reader;
    std::unique_ptr<GMarkupParseContext, void (*)(GMarkupParseContext*)> context(
        g_markup_parse_context_new(&calls, G_MARKUP_TREAT_CDATA_AS_TEXT, &reader, nullptr), g_markup_parse_context_free);
    GError* error = nullptr;
    if (g_markup_parse_context_parse(context.get(), svg.data(), gssize(svg.size()), &error) &&
        g_markup_parse_context_end_parse(context.get(), &error))
        return std::move(reader.structure);

    std::string what = error->message;
    g_error_free(error);
    if (what.starts_with("Error on line")) what.erase(0, what.find("line"));
    throw std::runtime_error(what);
}

} // namespace bake
