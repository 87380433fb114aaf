/*
 * Keeps the colours of palette.json in a map by name, which Read fills anew. Find looks there
 * first and only then reads the name as a hex colour, which is how an entry can replace one.
 */
#include "engine/Palette.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include <charconv>
#include <map>

static std::map<std::string, Colour, std::less<>>& Colours() {
    static std::map<std::string, Colour, std::less<>> colours;
    return colours;
}

static bool ReadHex(std::string_view text, Colour& colour) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return false;
    std::uint32_t parts = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), parts, 16);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    // With nine characters the last two digits are alpha: "#ff6f6180" gives the colour ff6f61 and
    // alpha 128 / 255, about 0.5.
    colour = Colour::Hex(text.size() == 9 ? parts >> 8 : parts);
    if (text.size() == 9) colour.a = float(parts & 255) / 255;
    return true;
}

void Palette::Read() {
    Colours().clear();
    Document document = Document::Read("palette.json");
    document.Root().Each([](const std::string& name, Value value) {
        // The name is entered before its value is read, so a name with an unreadable value is
        // still found.
        if (!ReadHex(value.Text(), Colours()[name]))
            LogError("palette.json: ", name, ": expected \"#rrggbb\", found ", value.Source());
    });
}

bool Palette::Find(std::string_view name, Colour& colour) {
    auto found = Colours().find(name);
    if (found == Colours().end()) return ReadHex(name, colour);
    colour = found->second;
    return true;
}

Colour Palette::Get(std::string_view name) {
    Colour colour;
    if (!Find(name, colour)) LogError("no colour \"", name, "\" in the palette");
    return colour;
}
