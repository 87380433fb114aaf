/*
 * Moves, shows and redraws the parts of puppets by playing clips. Bind remembers how the parts
 * were made, with one channel for each track, and Move computes numbers from that and the curve,
 * so errors don't add up from frame to frame. StepAll drives the enabled animators: Step takes up
 * a pending trigger, advances the time, fires the events that are due and then calls Pose. Events
 * and woken components may begin another state meanwhile; `jumps`, raised by SetTime, tells the
 * interrupted method to stop.
 */
#include "engine/draw/Animator.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include <algorithm>

COMPONENT(Animator, Component);

using Controller = AnimatorController;
static std::vector<Animator*> active; // null: disabled since the last frame

void Animator::Describe(Fields& fields) {
    fields(FIELD(controller))(FIELD(speed))(FIELD(isRealTime))(FIELD(channels));
    fields.Command("SetTrigger", &Animator::SetTrigger);
}

void Animator::Channel::Describe(Fields& fields) { fields(FIELD(part)); }

// ---- parts
static SceneObject* FindPart(SceneObject& below, const std::string& path) {
    if (SceneObject* found = below.Find(path)) return found;
    for (auto& child : below.Children())
        if (SceneObject* found = FindPart(*child, path)) return found;
    return nullptr;
}

static SceneObject* FindArgument(SceneObject& object, const std::string& path) {
    return path.starts_with('@') ? Resources::Template(path.substr(1)) : FindPart(object, path);
}

static Asset<Sprite>* SpriteOf(const SceneObject& part) {
    if (auto* renderer = part.Get<SpriteRenderer>()) return &renderer->sprite;
    if (auto* image = part.Get<Image>()) return &image->sprite;
    return nullptr;
}

static float* NumberOf(SceneObject& part, Controller::Property property) {
    switch (property) {
    case Controller::X: return &part.at.x;
    case Controller::Y: return &part.at.y;
    case Controller::ANGLE: return &part.angle;
    case Controller::SCALE_X: return &part.scale.x;
    case Controller::SCALE_Y: return &part.scale.y;
    case Controller::ALPHA: return part.graphic ? &part.graphic->colour.a : nullptr;
    default: return nullptr;
    }
}

static bool IsFactor(Controller::Property property) {
    return property == Controller::SCALE_X || property == Controller::SCALE_Y || property == Controller::ALPHA;
}

void Animator::Bind() {
    channels.clear();
    if (!controller) return;
    for (auto& track : controller->tracks) {
        // Added before anything can fail: Move uses the same index for channels and tracks, so a
        // track without its part still needs a channel. Its `part` stays null, and Move skips it.
        Channel& channel = channels.emplace_back();
        SceneObject* part = FindPart(*object, track.part);
        if (!part) {
            LogError(controller->file, ", ", track.part, ": ", object->Path(), " has no such part");
            continue;
        }
        if (track.property == Controller::ACTIVE)
            channel.made = part->IsActive();
        else if (float* number = NumberOf(*part, track.property))
            channel.made = *number;
        else if (Asset<Sprite>* sprite = SpriteOf(*part))
            channel.madeSprite = *sprite;
        else {
            LogError(controller->file, ", ", track.part, ": ", part->Path(), " shows no picture");
            continue;
        }
        channel.part = part;
        channel.change = IsFactor(track.property);
    }
}

// ---- steps
void Animator::Wake() {
    // Bind takes the present values for `made`, so channels that are filled already must not be
    // bound again while clips have moved the parts.
    if (channels.empty()) Bind();
}

void Animator::OnEnabled() {
    active.push_back(this);
    Begin();
}

// Leaves a null instead of erasing, because an animator may be disabled during StepAll, whose
// index would then skip the next one.
void Animator::OnDisabled() { std::ranges::replace(active, this, static_cast<Animator*>(nullptr)); }

void Animator::StepAll() {
    // By index, as a step may enable animators and so make the vector grow and move; those are
    // stepped in the same call.
    for (std::size_t i = 0; i < active.size(); i++)
        if (Animator* a = active[i]; a && a->controller) a->Step(a->isRealTime ? Time::realDt : Time::dt);
    std::erase(active, nullptr);
}

void Animator::Begin() {
    if (!controller) return;
    if (!isPlayedWhileOff) Enter(controller->start);
    isPlayedWhileOff = false;
    sinceEntry = INFINITY; // there is no earlier pose to fade from
    Pose();
}

void Animator::Enter(int other) {
    state = other;
    sinceEntry = 0;
    isSettled = false;
    // The fade starts from what is shown now, even if that is itself halfway through a fade.
    for (auto& channel : channels) channel.changeAtEntry = channel.change;
    SetTime(controller->states[state].from);
}

void Animator::SetTime(float seconds) {
    auto& events = controller->states[state].events;
    time = seconds;
    finishedRounds = 0;
    // Events before the starting point are left out, but one exactly there still fires: from 0.1,
    // with events at 0 and 0.1, `nextEvent` is 1.
    nextEvent = std::size_t(std::ranges::lower_bound(events, seconds, {}, &Controller::ClipEvent::time) - events.begin());
    isAtStart = true;
    jumps++;
}

void Animator::Step(float dt) {
    // Taken out first, so that a trigger set by an event below waits for the next step.
    int asked = std::exchange(triggeredState, -1);
    bool goesOn = asked == state && controller->states[state].goesOn;
    if (asked >= 0 && !goesOn) Enter(asked);
    if (isAtStart) dt = 0;
    isAtStart = false;
    sinceEntry += dt;
    for (;;) {
        const Controller::State& present = controller->states[state];
        float rate = speed * present.speed * (present.speedFloat.empty() ? 1 : GetFloat(present.speedFloat));
        // The order of arguments matters: std::max returns its first one when the other is not a
        // number, so 0 / 0 stops the clip.
        rate = std::min(std::max(0.f, rate), 1000.f); // the caller may have divided by zero
        time += dt * rate;
        if (!FireEvents()) return; // an event has changed the state
        // A rate of 0 must leave here, as the remaining time is divided by it below.
        if (time < present.length || rate == 0) break;
        float over = time - present.length;
        time = present.length;
        if (present.loops) {
            // The time is already in `over`, so the next pass only fires the events of the new
            // round. With length 1, time 0.9 and a step of 0.3 at rate 1, the clip goes to 1.2 and
            // then to 0.2.
            dt = 0;
            time = over;
            nextEvent = 0;
            finishedRounds++;
        } else if (present.then >= 0) {
            // Back from clip seconds to game seconds, because the next state may have another
            // rate: 0.2 left over at rate 2 are 0.1 seconds.
            dt = over / rate;
            Enter(present.then);
            isAtStart = false;
            sinceEntry = dt;
        } else
            break;
    }
    Pose();
}

// Fires the events that are due in this round. False: one has changed the state or ended the animation.
bool Animator::FireEvents() {
    static Action action; // static to reuse its memory
    Ref<Animator> still = this;
    std::uint32_t before = jumps;
    // A command may destroy or disable the animator or begin another state, so all three are
    // checked before anything else is touched.
    while (still && IsActive() && jumps == before) {
        auto& events = controller->states[state].events;
        if (nextEvent == events.size() || events[nextEvent].time > time) return true;
        const Controller::ClipEvent& e = events[nextEvent++];
        action = e.action;
        action.target = object;
        if (!e.object.empty()) action.argument = Ref<SceneObject>(FindArgument(*object, e.object));
        action.Do();
    }
    return false;
}

void Animator::Pose() {
    std::uint32_t before = jumps;
    const Controller::State& s = controller->states[state];
    float share = sinceEntry < s.fade ? Eased(Ease::IN_OUT_QUAD, sinceEntry / s.fade) : 1;
    // Once a fade is over, parts without a curve in this state already have their made values and
    // aren't written again, which leaves them to other code.
    for (std::size_t i = 0; i < channels.size() && jumps == before; i++)
        if (!isSettled || !s.curves[i].keys.empty()) Move(i, s.curves[i], share);
    if (jumps == before) isSettled = share == 1;
}

void Animator::Move(std::size_t number, const Controller::Curve& curve, float share) {
    Channel& channel = channels[number];
    Controller::Property property = controller->tracks[number].property;
    SceneObject* part = channel.part.Get();
    if (!part) return;
    bool isAsMade = curve.keys.empty(), isFactor = IsFactor(property);
    if (property == Controller::ACTIVE) {
        part->SetActive(isAsMade ? channel.made : curve.Latest(time).value); // components that this wakes may do anything
    } else if (property == Controller::SPRITE) {
        Asset<Sprite>* shown = SpriteOf(*part);
        const Asset<Sprite>& wanted = isAsMade ? channel.madeSprite : curve.Latest(time).sprite;
        if (shown && *shown != wanted) *shown = wanted;
    } else if (float* value = NumberOf(*part, property)) {
        float distance = isAsMade ? float(isFactor) : curve.At(time);
        // Made 2, change at entry 1, curve 1.5 and share 0.5: the change is 1.25, and a scale
        // becomes 2.5.
        channel.change = channel.changeAtEntry + (distance - channel.changeAtEntry) * share;
        *value = isFactor ? channel.made * channel.change : channel.made + channel.change;
    }
}

// ---- what the game asks for
void Animator::SetTrigger(const std::string& name) {
    if (!controller) return;
    auto found = controller->triggers.find(name);
    if (found == controller->triggers.end())
        return LogError(object->Path(), ": ", controller->file, " has no trigger \"", name, "\"");
    triggeredState = found->second;
}

bool Animator::HasParameter(const std::string& name) const {
    if (!controller) return false;
    auto usesFloat = [&name](const Controller::State& s) { return !name.empty() && s.speedFloat == name; };
    return controller->triggers.contains(name) || std::ranges::any_of(controller->states, usesFloat);
}

void Animator::SetFloat(const std::string& name, float value) { floats[name] = value; }

float Animator::GetFloat(const std::string& name) const {
    auto found = floats.find(name);
    return found == floats.end() ? 1 : found->second;
}

void Animator::Play(const std::string& name, float at) {
    int found = controller ? controller->Find(name) : -1;
    if (found < 0) return LogError(object->Path(), ": there is no state \"", name, "\" to play");
    // An earlier trigger would otherwise replace this state in the next StepAll.
    triggeredState = -1;
    // Enter is left out for the state that is playing, so its fade goes on undisturbed. SetTime
    // then replaces the `from` that Enter used: at 0.5 of a length of 0.4, the clip starts at 0.2
    // seconds.
    if (found != state) Enter(found);
    SetTime(at * controller->states[found].length);
    isPlayedWhileOff = !IsActive();
}

const std::string& Animator::State() const {
    static const std::string none;
    return controller ? controller->states[state].name : none;
}

float Animator::StateTime() const { return controller ? finishedRounds + time / controller->states[state].length : 0; }

void Animator::SetController(Asset<Controller> other) {
    // Empty curves put the parts back as they were made, so that Bind doesn't take the old clip's
    // pose for it. This needs the old controller, whose tracks Move reads.
    for (std::size_t i = 0; i < channels.size(); i++) Move(i, {}, 1);
    controller = std::move(other);
    triggeredState = -1;
    Bind();
    Begin();
}
