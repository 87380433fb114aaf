/*
 * Reads an animation made of nested symbols from a JSON text and lists the sprites to draw at a
 * given frame. ReadAtlasAnimation() parses the text and lets Reader fill the timelines, and
 * CountClips() notes for each movie clip how long it has run before a key frame. At() then walks
 * the main timeline with Gather(), which descends into symbols and combines places and colours on
 * the way. The limits below bound the work and keep the frame arithmetic within its number types.
 */
#include "stage/atlas/AtlasAnimation.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include <algorithm>
#include <cmath>

// Ends the descent when a symbol contains itself, directly or through others.
constexpr int MAX_NESTED_SYMBOLS = 16;
// Counted over a whole call of At(), since symbols within symbols multiply. What was gathered up
// to the limit is still shown.
constexpr int MAX_ELEMENTS_AT_ONCE = 10'000;
// Holds for a frame's index and its duration separately, so a timeline has at most 2,000,000
// frames.
constexpr int MAX_FRAMES = 1'000'000;

// ---- colours
static Colour Each(const Colour& a, const Colour& b, float (*join)(float, float)) {
    return {join(a.r, b.r), join(a.g, b.g), join(a.b, b.b), join(a.a, b.a)};
}

static float Times(float a, float b) { return a * b; }
static float Plus(float a, float b) { return a + b; }

// The inner change applies first, then the outer one. With an inner multiply of 0.8 and offset of
// 0.2, and an outer multiply of 0.5 and offset of 0.1, the result is multiply 0.4 and offset 0.5 *
// 0.2 + 0.1 = 0.2.
AnimateColorTransform AnimateColorTransform::Within(const AnimateColorTransform& outer) const {
    return {Each(outer.multiply, multiply, Times), Each(Each(outer.multiply, offset, Times), outer.offset, Plus)};
}

// White is 1 in each channel, so multiply * 1 + offset is a plain sum.
Colour AnimateColorTransform::OfWhite() const {
    auto sum = [](float a, float b) { return std::clamp(a + b, 0.f, 1.f); };
    return Each(multiply, offset, sum);
}

// ---- one moment
static const AtlasAnimation::Frame* FrameAt(const AtlasAnimation::Layer& layer, int time) {
    // A frame with index 5 and duration 3 covers times 5, 6 and 7. If frames overlap the first one
    // wins, and in a gap the layer shows nothing.
    for (auto& frame : layer.Frames)
        if (time >= frame.index && time < frame.index + frame.duration) return &frame;
    return nullptr;
}

// The frame of a symbol's own timeline to show, after the symbol was seen for `played` frames; -1: none.
static int TimeOf(const AtlasAnimation::Element& element, int played, int duration) {
    if (duration < 1) return -1;
    // A firstFrame below 0 counts as the first frame.
    int time = std::max(element.firstFrame, 0);
    if (element.kind == AtlasAnimation::Element::STILL) return time;
    time += played;
    // With firstFrame 8, 5 frames played and a duration of 10, the sum is 13: a loop shows frame
    // 3, while a symbol that plays once has vanished.
    if (element.kind != AtlasAnimation::Element::ONCE) return time % duration;
    return time < duration ? time : -1;
}

std::vector<AtlasAnimation::Shown> AtlasAnimation::At(int frame) const {
    Gathering all;
    Gather(MainTimeline, frame, {nullptr, mainMatrix, {}}, all);
    return std::move(all.shown);
}

void AtlasAnimation::Gather(const TimeLine& timeline, int played, const Shown& within, Gathering& all) const {
    // A timeline without frames must be left here, before the division by its duration.
    if (all.depth > MAX_NESTED_SYMBOLS || timeline.TimelineDuration < 1) return;
    // Any timeline repeats by itself: 25 frames played of 10 are 2 rounds and time 5. The rounds
    // matter only to the clips inside.
    int rounds = played / timeline.TimelineDuration, time = played % timeline.TimelineDuration;
    // Walks from the last layer to the first, so the first layer's sprites come last in `shown`.
    for (auto layer = timeline.LAYERS.rbegin(); layer != timeline.LAYERS.rend(); ++layer) {
        const Frame* frame = layer->isMask ? nullptr : FrameAt(*layer, time);
        if (!frame) continue;
        for (const Element& element : frame->elements) {
            if (++all.visits > MAX_ELEMENTS_AT_ONCE) return;
            // Points to the name inside this animation, so the answer of At() holds only as long
            // as the animation exists unchanged.
            Shown here{&element.name, within.place * element.place, element.colour.Within(within.colour)};
            if (element.kind == Element::SPRITE) {
                all.shown.push_back(here);
                continue;
            }
            auto symbol = symbolTimelines.find(element.name);
            // An element that names an unknown symbol is left out without a message.
            if (symbol == symbolTimelines.end()) continue;
            int seen = time - frame->index;
            all.depth++;
            if (element.kind == Element::CLIP) { // clips run on by themselves, from where they stopped
                constexpr int ROUNDS = 1000;     // after so many rounds a clip starts anew, with everything in it
                // With 2 rounds of 30 frames each, 10 frames before this key frame and 4 in it,
                // the clip has run for 74 frames. If its own timeline has 20, the next Gather()
                // finds round 3 and time 14.
                std::int64_t own = std::int64_t(rounds) * element.playedInAll + element.playedBefore + seen;
                // Keeps the value below 2,000,000 * 1000, which still fits an int. Cutting at
                // whole rounds of the clip keeps its frame the same.
                own %= std::int64_t(std::max(symbol->second.TimelineDuration, 1)) * ROUNDS;
                Gather(symbol->second, int(own), here, all);
            } else if (int own = TimeOf(element, seen, symbol->second.TimelineDuration); own >= 0)
                Gather(symbol->second, own, here, all);
            all.depth--;
        }
    }
}

// ---- reading
namespace {
// One key as spelled in the long and in the short form of the text.
struct Keys {
    const char *longOne, *shortOne;
};

// Does all its work in the constructor and fills the animation it is given. Whether the text uses
// long or short keys is decided once, by looking for the long names of the main timeline, and
// Get() relies on it for every key after that.
class Reader {
public:
    Reader(Value root, AtlasAnimation& animation) : isShort(!root["ANIMATION"]["TIMELINE"]) {
        Value main = Get(root, {"ANIMATION", "AN"}), meta = Get(root, {"metadata", "MD"});
        Value stage = Get(Get(main, {"StageInstance", "STI"}), {"SYMBOL_Instance", "SI"});
        animation.framerate = float(Get(meta, {"framerate", "FRT"}).Number());
        animation.MainTimeline = ReadTimeLine(Get(main, {"TIMELINE", "TL"}));
        animation.mainMatrix = PlaceOf(stage);
        Value symbols = Get(Get(root, {"SYMBOL_DICTIONARY", "SD"}), {"Symbols", "S"});
        // If two symbols share a name, the first one is kept.
        for (std::size_t i = 0; i < symbols.Size(); i++)
            animation.symbolTimelines.try_emplace(Get(symbols[i], {"SYMBOL_name", "SN"}).Text(),
                                                  ReadTimeLine(Get(symbols[i], {"TIMELINE", "TL"})));
    }

private:
    using Element = AtlasAnimation::Element;

    Value Get(Value of, Keys keys) const { return of[isShort ? keys.shortOne : keys.longOne]; }

    // Also replaces infinite and undefined numbers, as a single one would spread through every
    // place multiplied with it.
    static float Finite(Value value, float otherwise) {
        auto number = float(value.Number(otherwise));
        return std::isfinite(number) ? number : otherwise;
    }

    // Limits the number before the conversion, because turning a double that is out of range into
    // an int is undefined.
    static int Whole(Value value) { return int(std::clamp(value.Number(), -double(MAX_FRAMES), double(MAX_FRAMES))); }

    // Reads a place from one of three forms: a row of 16 numbers, a matrix with named cells, or
    // position, rotation and scale. The row wins over the named cells. If none is given, the
    // defaults add up to no shift, no turn and a scale of 1.
    Matrix PlaceOf(Value instance) const {
        Value matrix = instance["Matrix3D"], row = instance["M3D"], parts = instance["DecomposedMatrix"];
        auto number = [&](const char* name, std::size_t i, float otherwise) {
            return Finite(row ? row[i] : matrix[name], otherwise);
        };
        if (row || matrix)
            return {number("m00", 0, 1),
                    number("m10", 4, 0),
                    number("m01", 1, 0),
                    number("m11", 5, 1),
                    {number("m30", 12, 0), number("m31", 13, 0)}};
        Value at = parts["Position"], scale = parts["Scaling"];
        // Builds the same four cells as above from turn and scale: without a turn, scales of 2 and
        // 3 give 2, 0, 0, 3.
        float turn = Finite(parts["Rotation"]["z"], 0), x = Finite(scale["x"], 1), y = Finite(scale["y"], 1);
        return {std::cos(turn) * x,
                -std::sin(turn) * y,
                std::sin(turn) * x,
                std::cos(turn) * y,
                {Finite(at["x"], 0), Finite(at["y"], 0)}};
    }

    AnimateColorTransform ColourOf(Value effect) const {
        std::string mode = Get(effect, {"mode", "M"}).Text();
        // Divides by `unit` to bring offsets from steps of 255 to the range of a colour: 51
        // becomes 0.2. Multipliers are factors already and use 1.
        auto channels = [&](Keys r, Keys g, Keys b, Keys a, float otherwise, float unit) {
            return Colour{Finite(Get(effect, r), otherwise) / unit, Finite(Get(effect, g), otherwise) / unit,
                          Finite(Get(effect, b), otherwise) / unit, Finite(Get(effect, a), otherwise) / unit};
        };
        if (mode == "Alpha" || mode == "CA") return {{1, 1, 1, Finite(Get(effect, {"alphaMultiplier", "AM"}), 1)}};
        if (mode == "Advanced" || mode == "AD")
            return {channels({"RedMultiplier", "RM"}, {"greenMultiplier", "GM"}, {"blueMultiplier", "BM"},
                             {"alphaMultiplier", "AM"}, 1, 1),
                    channels({"redOffset", "RO"}, {"greenOffset", "GO"}, {"blueOffset", "BO"}, {"AlphaOffset", "AO"}, 0, 255)};
        if (mode == "Tint" || mode == "T") {
            float t = std::clamp(Finite(Get(effect, {"tintMultiplier", "TM"}), 0), 0.f, 1.f);
            std::string text = Get(effect, {"tintColor", "TC"}).Text("#000000");
            // Skips the leading '#'. The min() keeps the pointer inside the text when that is
            // empty.
            Colour tint =
                Colour::Hex(std::uint32_t(std::strtoul(text.c_str() + std::min<std::size_t>(text.size(), 1), nullptr, 16)));
            // Mixes the tint in: with t = 0.25 and pure red, white keeps 0.75 of each channel and
            // gets 0.25 more red, giving 1, 0.75, 0.75. Alpha stays as it was.
            return {{1 - t, 1 - t, 1 - t, 1}, {tint.r * t, tint.g * t, tint.b * t, 0}};
        }
        if (mode == "Brightness" || mode == "CBRT") {
            float brightness = std::clamp(Finite(Get(effect, {"brightness", "BRT"}), 0), -1.f, 1.f); // -1: black; 1: white
            // Fades towards white or black: a channel of 0.2 becomes 0.2 * 0.5 + 0.5 = 0.6 at
            // brightness 0.5, and 0.1 at -0.5.
            float left = 1 - std::abs(brightness), light = std::max(brightness, 0.f);
            return {{left, left, left, 1}, {light, light, light, 0}};
        }
        return {};
    }

    Element SpriteOf(Value sprite) const {
        Element element;
        element.name = Get(sprite, {"name", "N"}).Text();
        element.place = PlaceOf(sprite);
        // A position of its own replaces the shift from the matrix, while turn and scale remain.
        if (Value at = Get(sprite, {"Position", "POS"})) element.place.at = {Finite(at["x"], 0), Finite(at["y"], 0)};
        return element;
    }

    Element::Kind KindOf(Value instance) const {
        std::string type = Get(instance, {"symbolType", "ST"}).Text(), loop = Get(instance, {"loop", "LP"}).Text();
        // Tested before the loop mode, because a clip runs by its own count and ignores that mode.
        // Whatever is not recognised further down loops.
        if (type.starts_with(isShort ? "MC" : "movieclip")) return Element::CLIP;
        if (loop == "playonce" || loop == "PO") return Element::ONCE;
        if (loop == "singleframe" || loop == "SF") return Element::STILL;
        return Element::LOOP;
    }

    Element ReadElement(Value value) const {
        if (Value sprite = Get(value, {"ATLAS_SPRITE_instance", "ASI"})) return SpriteOf(sprite);
        Value instance = Get(value, {"SYMBOL_Instance", "SI"}), bitmap = Get(instance, {"bitmap", "BM"});
        Element element;
        element.name = Get(instance, {"SYMBOL_name", "SN"}).Text();
        element.place = PlaceOf(instance);
        // A symbol that only wraps a bitmap becomes a sprite at once: it takes the bitmap's name
        // and joins both places, the symbol's on the outside. Its colour still comes from the
        // symbol.
        if (bitmap) {
            Element sprite = SpriteOf(bitmap);
            element.name = sprite.name;
            element.place = element.place * sprite.place;
        } else {
            element.kind = KindOf(instance);
            element.firstFrame = Whole(Get(instance, {"firstFrame", "FF"})) - 1; // the file counts from 1
        }
        // Read directly and not through Get(), since this key is spelled alike in both forms.
        element.colour = ColourOf(instance["color"]);
        return element;
    }

    // Clips go on running over several key frames. An instance is known by its symbol and its number within the frame.
    static void CountClips(AtlasAnimation::Layer& layer) {
        // Needs two passes, as the total is known only after the last frame. A clip in key frames
        // of 10 and 20 frames gets playedBefore 0 and 10, and playedInAll 30 in both.
        std::map<std::string, int> played;
        auto eachClip = [&](auto visit) {
            for (auto& frame : layer.Frames) {
                // Numbers start anew in each frame, so two instances of one symbol are matched
                // across frames by their order.
                std::map<std::string, int> numbers;
                for (Element& element : frame.elements)
                    if (element.kind == Element::CLIP) visit(frame, element, Join(element.name, " ", ++numbers[element.name]));
            }
        };
        eachClip([&](auto& frame, Element& element, const std::string& name) {
            // Capped so that rounds * playedInAll in Gather() stays far within 64 bits.
            element.playedBefore = std::min(played[name], MAX_FRAMES);
            played[name] = std::min(played[name] + frame.duration, MAX_FRAMES);
        });
        eachClip([&](auto&, Element& element, const std::string& name) { element.playedInAll = played[name]; });
    }

    AtlasAnimation::TimeLine ReadTimeLine(Value value) const {
        AtlasAnimation::TimeLine timeline;
        Value layers = Get(value, {"LAYERS", "L"});
        for (std::size_t i = 0; i < layers.Size(); i++) {
            AtlasAnimation::Layer& layer = timeline.LAYERS.emplace_back();
            std::string type = Get(layers[i], {"Layer_type", "LT"}).Text();
            layer.isMask = type == "Clipper" || type == "Clp";
            Value frames = Get(layers[i], {"Frames", "FR"});
            for (std::size_t k = 0; k < frames.Size(); k++) {
                AtlasAnimation::Frame& frame = layer.Frames.emplace_back();
                frame.name = Get(frames[k], {"name", "N"}).Text();
                frame.index = std::max(Whole(Get(frames[k], {"index", "I"})), 0);
                // A frame of duration 0 is kept, but FrameAt() never finds it.
                frame.duration = std::max(Whole(Get(frames[k], {"duration", "DU"})), 0);
                // The timeline lasts until the latest end of a frame on any of its layers, masks
                // included.
                timeline.TimelineDuration = std::max(timeline.TimelineDuration, frame.index + frame.duration);
                Value elements = Get(frames[k], {"elements", "E"});
                for (std::size_t e = 0; e < elements.Size(); e++) frame.elements.push_back(ReadElement(elements[e]));
            }
            // Only possible once all frames of the layer and their durations are known.
            CountClips(layer);
        }
        return timeline;
    }

    const bool isShort;
};
} // namespace

// Text that cannot be parsed leaves the animation as it was. If the main timeline has no frames
// the call fails too, but by then the old content has been replaced.
Result ReadAtlasAnimation(std::string_view text, AtlasAnimation& animation) {
    std::string error;
    Document document = Document::Parse(text, error);
    if (!document) return Result::Failed(error);
    // Reader only adds symbols, so those of an earlier animation would otherwise remain and win
    // over new ones of the same name.
    animation = {};
    Reader(document.Root(), animation);
    return animation.MainTimeline.TimelineDuration > 0 ? Result() : Result::Failed("expected a main timeline with frames");
}
