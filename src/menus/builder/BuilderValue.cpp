/*
 * Turns the settings of a GIF animation or of a singer into rows of values that can be shown and
 * edited as text. The values hold references to the settings, so these must outlive the rows, and
 * an edit reaches them directly. Numbers and lists that are unset show a usual value, which isn't
 * stored merely by being shown.
 */
#include "menus/builder/BuilderValue.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "stage/cast/Character.h"
#include "stage/cast/CharacterGifData.h"
#include <cmath>

static BuilderValue Text(BuilderValue::Kind kind, const char* label, std::string& text) {
    return {kind, label, [&text] { return text; }, [&text](auto& wanted) { text = wanted; }};
}

static BuilderValue Heading(const char* label) { return {BuilderValue::HEADING, label, {}, {}}; }

// Rounds to hundredths, so 1.234 becomes 1.23. Adding 0 turns a negative zero into a plain one:
// -0.001 would otherwise round to -0.
static std::string Rounded(float number) { return TextUtility::FormatDecimal(std::round(number * 100) / 100 + 0.f); }

// A number that counts as unset while it is 0, and is then shown as `usual`.
template <class N> static BuilderValue Number(const char* label, N& number, float usual, float step) {
    // A stored scale of 0 is shown as 1, and typing 0 brings the usual value back. Text that can't
    // be read leaves the number as it is.
    return {BuilderValue::NUMBER, label, [&number, usual] { return Rounded(number != 0 ? float(number) : usual); },
            [&number](auto& wanted) { number = N(TextUtility::ParseDecimal(wanted).value_or(float(number))); }, step};
}

// A number in a list that is either complete or empty. While the list is empty, `usual` is shown.
template <class N>
static BuilderValue Entry(const char* label, std::vector<N>& list, std::size_t i, std::vector<N> usual, float step) {
    // A list whose size differs from that of `usual` counts as unset. `usual` is captured as a
    // copy, because the caller's list is gone when the functions run.
    auto now = [&list, usual] { return list.size() == usual.size() ? list : usual; };
    return {BuilderValue::NUMBER, label, [now, i] { return Rounded(float(now()[i])); },
            [&list, now, i](auto& wanted) {
                auto number = TextUtility::ParseDecimal(wanted);
                if (!number) return;
                // The first edit fills the whole list, so that it is never partly set and index i
                // exists. If the colours are unset and usually 255, 255, 255, setting red to 240
                // stores 240, 255, 255.
                list = now();
                list[i] = N(*number);
            },
            step};
}

static std::vector<BuilderValue> Place(std::vector<float>& place, Vec usual) {
    std::vector<float> both{usual.x, usual.y};
    return {Entry("X", place, 0, both, 0.1f), Entry("Y", place, 1, both, 0.1f)};
}

static std::vector<BuilderValue> Colours(std::vector<int>& colour, Colour usual) {
    // Turns a share from 0 to 1 into a whole number from 0 to 255; 0.5 becomes 128.
    auto part = [](float share) { return int(std::lround(share * 255)); };
    std::vector<int> all{part(usual.r), part(usual.g), part(usual.b)};
    return {Entry("Red", colour, 0, all, 15), Entry("Green", colour, 1, all, 15), Entry("Blue", colour, 2, all, 15)};
}

BuilderRows RowsOf(GifAnimation& a) {
    BuilderValue address = Text(BuilderValue::ADDRESS, "Address of the GIF", a.url);
    address.hint = Translated("Copy the address of a GIF on the web, and paste it here");
    return {{address},
            {Number("Scale", a.scale, 1, 0.1f), Number("Speed", a.speed, 1, 0.1f)},
            {Number("X Offset", a.xOffset, 0, 0.1f), Number("Y Offset", a.yOffset, 0, 0.1f)}};
}

BuilderRows RowsOf(CharacterGifData& data, const Character* shown) {
    // Without a singer on show, these keep the default values of their types.
    Vec foot, focus;
    Colour miss;
    if (shown) {
        foot = shown->footTranform->LocalAt();
        // The inverse takes the centre from world coordinates into the singer's own, so the offset
        // doesn't depend on where the singer stands.
        focus = shown->object->World().Inverse() * shown->GetCenterPosition();
        miss = shown->colorChangeWhenMiss;
    }
    // A switch is on for any text that isn't empty, which fits the "on" and "" that BuilderField
    // writes.
    BuilderValue isBoyfriend{BuilderValue::SWITCH, "Is Boyfriend", [&data] { return data.is_boyfriend ? "on" : ""; },
                             [&data](auto& wanted) { data.is_boyfriend = !wanted.empty(); }};
    // Each inner list is one row. The usual values are taken now, so later changes to `shown`
    // don't reach them. A stored sing_duration of 0, for example, appears as 4.
    return {{Text(BuilderValue::ID, "Id", data.id)},
            {Number("Scale", data.scale, shown ? shown->characterSelectionScale : 1, 0.1f), Number("Speed", data.speed, 1, 0.1f)},
            {Number("Sing Duration", data.sing_duration, 4, 1), Number("Dance Every Num Beats", data.danceEveryNumBeats, 2, 1)},
            {isBoyfriend},
            {Text(BuilderValue::ADDRESS, "Health Icon", data.health_icon_url)},
            {Text(BuilderValue::ADDRESS, "Health Die Icon", data.health_icon_die_url)},
            {Heading("Health Bar Colors")},
            Colours(data.healthbar_colors, {1, 1, 1, 1}),
            {Heading("Miss Colors")},
            Colours(data.miss_colors, miss),
            {Heading("Foot Position")},
            Place(data.footPosition, foot),
            {Heading("Camera Position")},
            Place(data.camera_position, focus)};
}
