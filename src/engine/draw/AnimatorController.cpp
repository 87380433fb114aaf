/*
 * Reads clips from text into states, tracks and curves, and works out a curve's value at a given
 * time. ReadController parses the text and hands it to ControllerReader, which registers the
 * states before it reads references to them. A state's curves are then read and prepared by
 * Finish, which closes loops and has Smooth compute the slopes. Playing uses Latest for values
 * that jump and At for values that glide. Mistakes in single entries are logged and reading goes
 * on; without text that parses, or without states, there is no controller.
 */
#include "engine/draw/AnimatorController.h"
#include "engine/Document.h"
#include "engine/FieldKinds.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/Sprite.h"
#include <algorithm>

using Controller = AnimatorController;

int Controller::Find(const std::string& state) const {
    auto found = std::ranges::find(states, state, &State::name);
    return found == states.end() ? -1 : int(found - states.begin());
}

// ---- curves
const Controller::Key& Controller::Curve::Latest(float time) const {
    // Needs at least one key. Before the first key's time it gives the first key.
    std::size_t i = 0;
    while (i + 1 < keys.size() && keys[i + 1].time <= time) i++;
    return keys[i];
}

float Controller::Curve::At(float time) const {
    const Key& a = Latest(time);
    // Holds the value before the first and after the last key. Past this line b is later than a,
    // so `seconds` isn't 0.
    if (&a == &keys.back() || time <= a.time) return a.value;
    const Key& b = *std::next(&a);
    float seconds = b.time - a.time, t = (time - a.time) / seconds, left = 1 - t;
    // A cubic that meets both values and slopes. With slopes of 0, from 0 to 80 in 0.1 seconds, a
    // quarter of the way gives 0.15625 * 80 = 12.5.
    return left * left * ((1 + 2 * t) * a.value + t * seconds * a.slope) +
           t * t * ((3 - 2 * t) * b.value - left * seconds * b.slope);
}

// 0 where the value turns round. Elsewhere it passes without a halt, but never so steeply that it swings beyond a key.
static float SlopeBetween(float secondsBefore, float stepBefore, float secondsAfter, float stepAfter) {
    if (stepBefore * stepAfter <= 0 || secondsBefore <= 0 || secondsAfter <= 0) return 0;
    float before = stepBefore / secondsBefore, after = stepAfter / secondsAfter, all = secondsBefore + secondsAfter;
    // A weighted harmonic mean, which stays near the gentler side: stretches of one second that
    // rise by 1 and by 3 give 6 / (3 + 1) = 1.5.
    return 3 * all / ((all + secondsAfter) / before + (all + secondsBefore) / after);
}

// The list must not be empty, and a loop needs two keys, or the indices would wrap round; Finish
// sees to both.
static void Smooth(std::vector<Controller::Key>& keys, bool loops) {
    std::size_t last = keys.size() - 1;
    for (std::size_t i = 0; i <= last; i++) {
        // The ends keep their slope of 0, so a clip that doesn't loop starts and stops gently.
        if (!loops && (i == 0 || i == last)) continue;
        // The keys at which the stretches beside this key begin; a loop's ends meet.
        std::size_t before = i > 0 ? i - 1 : last - 1, after = i < last ? i : 0;
        keys[i].slope = SlopeBetween(keys[before + 1].time - keys[before].time, keys[before + 1].value - keys[before].value,
                                     keys[after + 1].time - keys[after].time, keys[after + 1].value - keys[after].value);
    }
}

// A loop gets an extra key on each side: the last of the round before, and the first of the round after.
static void Finish(std::vector<Controller::Key>& keys, const Controller::State& state) {
    if (keys.empty()) return;
    // Keys at 0.2 and 0.7 in a loop of 1 second get another at 1.2 and, after smoothing, one at
    // -0.3. Without them the value would stand still across the seam instead of passing on to the
    // next round.
    bool closes = state.loops && keys.back().time - keys.front().time < state.length;
    if (closes) {
        keys.push_back(keys.front());
        keys.back().time += state.length;
    }
    Smooth(keys, state.loops);
    if (!closes || keys.front().time <= 0) return;
    Controller::Key lastRound = keys[keys.size() - 2];
    lastRound.time -= state.length;
    keys.insert(keys.begin(), lastRound);
}

// ---- reading
namespace {
class ControllerReader : public FieldReader {
public:
    explicit ControllerReader(Controller& made) : made(made) {}

    void Read(Value root) {
        // All names come first, because `start`, `then` and triggers are stored as indices and may
        // name any state. The vector must not grow afterwards, as the loops below hold references
        // into it. An entry under "triggers" can still redirect a state's own trigger.
        root["states"].Each([this](const std::string& name, Value) {
            made.triggers[name] = int(made.states.size());
            made.states.emplace_back().name = name;
        });
        root.Each([this](const std::string& key, Value value) {
            place = key;
            if (key == "start")
                ReadState(made.start, value);
            else if (key == "triggers")
                Each(value, [this](const std::string& name, Value to) { ReadState(made.triggers[name], to); });
            else if (key != "states")
                Complain("a controller has nothing of this name");
        });
        // In order, so that a state is complete before one further down copies it.
        for (auto& state : made.states) ReadState(state, root["states"][state.name.c_str()]);
        // Animator::Pose looks up a curve by each track's number, and later states may have added
        // tracks.
        for (auto& state : made.states) state.curves.resize(made.tracks.size());
    }

    SceneObject* Find(const std::string&) override { return nullptr; }

    void Complain(const std::string& mistake) override { LogError(made.file, ", ", place, ": ", mistake); }

private:
    void Each(Value object, const std::function<void(const std::string& name, Value)>& visit) {
        if (!object.IsObject()) return Expected("{ ... }", object);
        object.Each(visit);
    }

    void ReadState(int& state, Value name) {
        int found = made.Find(name.Text());
        if (found < 0) return Expected("the name of a state", name);
        state = found;
    }

    void ReadState(Controller::State& state, Value description) {
        place = state.name;
        // Keys take effect in the order in which they are written; "as" overwrites the whole state
        // but its name, including what was read before it.
        Each(description, [&](const std::string& key, Value value) {
            place = Join(state.name, ", ", key);
            if (key == "as")
                TakeOver(state, value);
            else if (key == "length")
                FieldKind<float>::Read(state.length, value, *this);
            else if (key == "from")
                FieldKind<float>::Read(state.from, value, *this);
            else if (key == "loops")
                FieldKind<bool>::Read(state.loops, value, *this);
            else if (key == "then")
                ReadState(state.then, value);
            else if (key == "fade")
                FieldKind<float>::Read(state.fade, value, *this);
            else if (key == "speed" && value.IsText())
                state.speedFloat = value.Text();
            else if (key == "speed")
                FieldKind<float>::Read(state.speed, value, *this);
            else if (key == "events")
                ReadEvents(state, value);
            else if (key == "parts")
                Each(value, [&](const std::string& part, Value curves) { ReadPart(state, part, curves); });
            else
                Complain("a state has nothing of this name");
        });
        place = Join(state.name, ", length");
        // Written as a negation so that a length that is not a number fails too. A loop of length
        // 0 would keep Animator::Step in its own loop forever. A length of 0.005 becomes 1, not
        // 0.01.
        if (!(state.length >= SHORTEST)) {
            Complain(Join("expected at least ", SHORTEST, " seconds, found ", state.length));
            state.length = 1;
        }
        // Last, because the length and `loops` may be written after the parts.
        for (auto& curve : state.curves) Finish(curve.keys, state);
    }

    void TakeOver(Controller::State& state, Value name) {
        auto other = std::ranges::find(made.states, name.Text(), &Controller::State::name);
        // The state's own index is its distance from the vector's start. A name that isn't found
        // gives the end, so this one test refuses unknown names, the state itself and later ones.
        if (other >= made.states.begin() + (&state - made.states.data())) return Expected("the name of a state above it", name);
        std::string ownName = state.name;
        state = *other;
        state.name = ownName;
    }

    void ReadPart(Controller::State& state, const std::string& part, Value curves) {
        place = Join(state.name, ", ", part);
        Each(curves, [&](const std::string& name, Value keys) {
            place = Join(state.name, ", ", part, ", ", name);
            auto property = std::ranges::find(PROPERTIES, name);
            if (name == "scale") {
                ReadCurve(state, {part, Controller::SCALE_X}, keys);
                ReadCurve(state, {part, Controller::SCALE_Y}, keys);
            } else if (property != std::end(PROPERTIES))
                ReadCurve(state, {part, Controller::Property(property - PROPERTIES)}, keys);
            else
                Complain("a part has nothing of this name");
        });
    }

    void ReadCurve(Controller::State& state, const Controller::Track& track, Value keys) {
        std::size_t number = std::size_t(std::ranges::find(made.tracks, track) - made.tracks.begin());
        if (number == made.tracks.size()) made.tracks.push_back(track);
        if (state.curves.size() <= number) state.curves.resize(number + 1);
        ReadKeys(state.curves[number].keys, track.property, keys);
    }

    void ReadKeys(std::vector<Controller::Key>& keys, Controller::Property property, Value list) {
        // Keys copied by "as" are replaced as a whole, not added to.
        keys.clear();
        if (!list.IsList()) return ReadKey(keys, property, 0, list);
        float time = 0;
        for (std::size_t i = 0; i < list.Size(); i++) {
            Value key = list[i];
            // Latest relies on ascending times. At the first bad key reading ends, and the keys
            // before it stay.
            if (key.Size() != 2 || !key[0].IsNumber() || key[0].Number() < time)
                return Expected("[seconds, value], one after the other", key);
            time = float(key[0].Number());
            ReadKey(keys, property, time, key[1]);
        }
    }

    void ReadKey(std::vector<Controller::Key>& keys, Controller::Property property, float time, Value value) {
        Controller::Key key{time, 0, 0, nullptr};
        if (property == Controller::SPRITE) {
            key.sprite = Resources::Load<Sprite>(value.Text());
            if (!key.sprite) return Expected("a drawing", value);
        } else if (property == Controller::ACTIVE) {
            bool isActive = false;
            FieldKind<bool>::Read(isActive, value, *this);
            key.value = isActive;
        } else
            FieldKind<float>::Read(key.value, value, *this);
        keys.push_back(std::move(key));
    }

    void ReadEvents(Controller::State& state, Value list) {
        if (!list.IsList()) return Expected("a list", list);
        for (std::size_t i = 0; i < list.Size(); i++) {
            Value event = list[i], argument = event[2];
            if (!event[0].IsNumber() || !event[1].IsText()) {
                Expected("[seconds, \"Command\"] or [seconds, \"Command\", value]", event);
                continue;
            }
            Controller::ClipEvent added{float(event[0].Number()), {}, argument["object"].Text()};
            added.action.command = event[1].Text();
            FieldKind<Argument>::Read(added.action.argument, argument, *this);
            // Keeps the order by time on which SetTime and FireEvents rely, and lets events of the
            // same time fire in their written order. Events copied by "as" stay among them.
            auto place = std::ranges::upper_bound(state.events, added.time, {}, &Controller::ClipEvent::time);
            state.events.insert(place, std::move(added));
        }
    }

    // Must be in the order of the enum Property, since ReadPart turns the index into one.
    static constexpr std::string_view PROPERTIES[] = {"x", "y", "angle", "scaleX", "scaleY", "alpha", "active", "sprite"};
    static constexpr float SHORTEST = 0.01f;
    Controller& made;
    std::string place; // state, part and property that are being read, for error lines
};
} // namespace

static std::shared_ptr<const void> ReadController(const std::string& path, std::string& error) {
    auto made = std::make_shared<Controller>();
    made->file = path + ".anim";
    std::string text = Resources::ReadText(made->file, &error);
    Document document = error.empty() ? Document::Parse(text, error) : Document();
    if (!document) return nullptr;
    Value states = document.Root()["states"];
    // Without a state, index 0, at which an animator begins by default, would lead nowhere.
    if (!states.IsObject() || states.Size() == 0) return error = "expected \"states\": { ... }", nullptr;
    ControllerReader(*made).Read(document.Root());
    return made;
}

ASSET(AnimatorController, ReadController);
