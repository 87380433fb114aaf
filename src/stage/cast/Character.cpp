/*
 * Turns notes and beats into animator triggers for a singing character, and tints and places its
 * sprites. Sing, SingLongStart, SingLongEnd and MissNote pick a trigger by lane, Update repeats
 * the pose of a held note, and Tick brings the character back to its idle or dance. Two values
 * link them: while lockedFor is above zero a named animation plays undisturbed, and longNoteLane
 * is the held lane or -1. Colours are worked out from the originals kept in `parts`, which Wake
 * gathers before it applies the first tint.
 */
#include "stage/cast/Character.h"
#include "audio/PianoSoundController.h"
#include "audio/SoundFontData.h"
#include "core/GameLog.h"
#include "core/config/ConfigText.h"
#include "core/config/GameConfig.h"
#include "core/util/TextUtility.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "songs/chart/LevelData.h"
#include "stage/BPMTick.h"
#include "stage/cosmetics/CharacterResource.h"
#include <algorithm>
#include <array>

COMPONENT(Character, Component, IBeatTickReceiver);

void Character::Describe(Fields& fields) {
    fields(FIELD(animator))(FIELD(idleSuffix))(FIELD(idleClip))(FIELD(singLongClip))(FIELD(idleSpeedScale))(
        FIELD(danceEveryNumBeats))(FIELD(singDuration))(FIELD(endsPoses))(FIELD(animComboName))(FIELD(tag))(FIELD(tags))(
        FIELD(isBoyfriendTemplate))(FIELD(isSwapCharacter))(FIELD(hasShadow))(FIELD(icon))(FIELD(iconDie))(FIELD(iconFull))(
        FIELD(iconAnimated))(FIELD(iconDieAnimated))(FIELD(iconFullAnimated))(FIELD(iconColour))(FIELD(isCustomHealthBarColor))(
        FIELD(healthBarColor))(FIELD(color))(FIELD(colorChangeWhenMiss))(FIELD(footTranform))(FIELD(focusCameraTranform))(
        FIELD(offsetShowCam))(FIELD(characterSelectionScale))(FIELD(SoundFontClip))(FIELD(SoundFontTextAsset))(
        FIELD(soundFontSampleRate))(FIELD(parts))(FIELD(body));
    fields.Command("PlayAnimationByName", &Character::PlayAnimationByName)
        .Command("ChangeAnimator", &Character::ChangeAnimator)
        .Command("SetFocusTransform", &Character::SetFocusTransform)
        .Command("SetFootTransform", &Character::SetFootTransform)
        .Command("ResetScale", &Character::ResetScale)
        .Command("SetSortingOrder", &Character::SetSortingOrder)
        .Command("SetColor", &Character::DoSetColor)
        .Command("SetAlpha", &Character::SetAlpha);
}

void Character::Part::Describe(Fields& fields) { fields(FIELD(sprite))(FIELD(originalColour)); }

void Character::Wake() {
    PrepareAnimator();
    // If `parts` are already given, they and `body` are used as they are and nothing is measured.
    if (parts.empty()) LoadSpriteRenderer();
    SetColor(color);
    PrepareCharacterIcon();
}

void Character::PrepareAnimator() {
    currentDanceInterval = danceEveryNumBeats;
    isDancer = animator && animator->HasParameter("danceLeft" + idleSuffix) && animator->HasParameter("danceRight" + idleSuffix);
    // Makes the next SetIdleSpeedByBpm write its speeds even at an unchanged tempo, since a new
    // controller doesn't have them yet.
    lastBpm = 0;
}

void Character::LoadSpriteRenderer() {
    parts.clear();
    // The body is measured in the object's own space, so the positions derived from it follow when
    // the object is moved or scaled later.
    Matrix toBody = object->World().Inverse();
    bool isFirst = true;
    for (SpriteRenderer* sprite : object->GetAllBelow<SpriteRenderer>(true)) {
        parts.push_back({sprite, sprite->colour});
        if (GameConfig::IS_SHOW_CHARACTER <= 0) sprite->SetEnabled(false);
        // Such a sprite is still tinted with the others, but doesn't count for the size of the
        // body.
        if (!sprite->object->IsActive() || !sprite->sprite) continue;
        Rect seen = sprite->WorldBounds();
        for (Vec corner : {toBody * seen.low, toBody * seen.high}) {
            if (isFirst) body = {corner, corner};
            isFirst = false;
            // Each corner is compared on both sides because a mirrored object swaps left and right
            // on the way into its own space.
            body.low = {std::min(body.low.x, corner.x), std::min(body.low.y, corner.y)};
            body.high = {std::max(body.high.x, corner.x), std::max(body.high.y, corner.y)};
        }
    }
}

void Character::PrepareCharacterIcon() {
    auto fill = [](auto& pictures, const Asset<Sprite>& single) {
        if (pictures.empty() && single) pictures = {single};
    };
    // This must come before the lists are filled, as they take iconFull. With nothing but `icon`
    // set, both the normal and the full list end up with that one picture, and the list for dying
    // stays empty.
    if (!iconFull) iconFull = icon;
    if (iconFullAnimated.empty()) iconFullAnimated = iconAnimated;
    fill(iconFullAnimated, iconFull);
    fill(iconAnimated, icon);
    fill(iconDieAnimated, iconDie);
}

// ---- singing
int Character::GetSwappedLane(int lane) const {
    bool isLeftOrRight = lane % 4 == 0 || lane % 4 == 3;
    // The exclusive or with 3 mirrors the outer lanes within their group of four: 0 and 3 change
    // places, as do 4 and 7, while 1 and 2 stay.
    return isSwapCharacter && isLeftOrRight ? lane ^ 3 : lane;
}

void Character::SetSwapDirection(CharacterRole role) {
    // A template faces one way for each side, so lanes are swapped just when the role is on the
    // other side from the template; a role other than these two never swaps.
    isSwapCharacter =
        (role == CharacterRole::Boyfriend && !isBoyfriendTemplate) || (role == CharacterRole::Opponent && isBoyfriendTemplate);
}

bool Character::SetTrigger(const char* name, int lane) {
    // The lane is swapped here, so callers pass the lane of the note as it is. The result tells
    // them whether the animator knows the trigger, which lets them try another one.
    std::string trigger = Join(name, GetSwappedLane(lane));
    if (!animator || !animator->HasParameter(trigger)) return false;
    animator->SetTrigger(trigger);
    return true;
}

void Character::Sing(int lane) {
    if (lockedFor > 0) return;
    longNoteLane = -1;
    // A lane without a pose of its own borrows one from the first four: lane 5 tries "Sing5", then
    // "Sing1".
    if (!SetTrigger("Sing", lane)) SetTrigger("Sing", lane & 3);
    ShowMissed(false);
}

void Character::SingLongStart(int lane) {
    if (lockedFor > 0) return;
    longNoteLane = lane;
    longNoteTimer = 0;
    if (!SetTrigger("SingLongStart", lane)) SetTrigger("SingLongStart", lane & 3);
    ShowMissed(false);
}

void Character::SingLongEnd(int lane) {
    if (lockedFor > 0) return;
    longNoteLane = -1;
    if (!SetTrigger("SingLongEnd", lane)) SetTrigger("SingLongEnd", lane & 3);
}

void Character::MissNote(int lane) {
    if (lockedFor > 0) return;
    longNoteLane = -1;
    // There is no second try with another lane here; without the trigger, the miss shows by its
    // colour alone.
    SetTrigger("MissNote", lane);
    ShowMissed(true);
}

void Character::Update() {
    lockedFor = std::max(0.f, lockedFor - Time::dt);
    if (longNoteLane < 0) return;
    longNoteTimer += Time::dt;
    // Starts the pose again while the note is held; SingLongStart sets the timer back to zero.
    // With a singDuration of 4 at 120 beats a minute, a step is 0.125 seconds and the pose
    // restarts after about 0.165.
    if (longNoteTimer > singDuration * 0.33f * stepLength) SingLongStart(longNoteLane);
}

void Character::OnDisabled() {
    lockedFor = 0;
    longNoteLane = -1;
}

// ---- its own voice
bool Character::IsVoiceEnabled() const {
    return SoundFontClip && SoundFontTextAsset && (isVoiceForced || !characterResource || characterResource->IsVoiceEnabled());
}

void Character::InitSoundFont(const LevelData& voices, bool isForced) {
    // Is stored before the check below, so IsVoiceEnabled knows of it even if no sound font is
    // made.
    isVoiceForced = isForced;
    if (!SoundFontClip || !SoundFontTextAsset) return;
    auto font = std::make_shared<SoundFontData>(SoundFontClip, soundFontSampleRate, *SoundFontTextAsset);
    if (font->Items.empty()) GameLog::LogError("ERROR SOUNDFONT ", object->name);
    font->SetOctaveOffset(voices.averageBfMidi);
    soundFont = font;
}

void Character::Sing(const BoxBaseData& note) {
    // Only makes the sound; the pose comes from the other Sing. Nothing is heard until
    // InitSoundFont has made a font.
    if (soundFont) PianoSoundController::Instance()->PlaySoundFont(*soundFont, note.midi, note.length);
}

// ---- on the beat
void Character::Tick(int bpm) {
    // A step is a quarter of a beat, 60 / bpm / 4. The lower limit of 1 avoids a division by zero.
    stepLength = 15 / float(std::max(1, bpm));
    // The test for zero must come first, since the remainder by zero is undefined. An interval of
    // 2 idles on every other beat.
    if (currentDanceInterval > 0 && BPMTick::announced % currentDanceInterval == 0) Idle(bpm);
}

void Character::Idle(int bpm) {
    if (lockedFor > 0 || !animator || (endsPoses && !IsIdle())) return;
    const std::string& state = animator->State();
    // A singing pose isn't cut off by the beat; only the end of a long note may give way to the
    // idle.
    if (state.starts_with("Sing") && !state.starts_with("SingLongEnd")) return;
    std::string left = "danceLeft" + idleSuffix, right = "danceRight" + idleSuffix;
    // The two dance poses alternate only from a dance pose or "idle_stop". From another state,
    // even a dancer takes the plain idle trigger, if there is one.
    if (isDancer && (state == left || state == right || state == "idle_stop")) {
        animator->SetTrigger(dancedRight ? left : right);
        dancedRight = !dancedRight;
    } else if (animator->HasParameter("Idle" + idleSuffix))
        animator->SetTrigger("Idle" + idleSuffix);
    SetIdleSpeedByBpm(bpm);
    ShowMissed(false);
}

bool Character::IsIdle() const {
    if (!animator) return true;
    return std::ranges::any_of(std::array{"Idle", "idle", "dance"},
                               [this](auto start) { return animator->State().starts_with(start); });
}

static float LengthOf(const Animator& animator, const std::string& clip) { // seconds; 0: there is no such clip
    int state = animator.controller ? animator.controller->Find(clip) : -1;
    return state < 0 ? 0 : animator.controller->states[state].length;
}

void Character::SetIdleSpeedByBpm(int bpm) {
    // Relies on Idle, its caller, having checked the animator. An unchanged tempo needs no new
    // speeds, so most beats end here.
    if (bpm == lastBpm || bpm < 1) return;
    lastBpm = bpm;
    float beat = 60 / float(bpm), idle = LengthOf(*animator, idleClip);
    if (isDancer) currentDanceInterval = std::max(1, danceEveryNumBeats / 2);
    // Fits the idle clip into the dance interval, less 0.15 beats so that it ends just before the
    // next one. With a clip of 1 second, 120 beats a minute, an interval of 2 and a scale of 1,
    // the speed is 2 / 1.85, about 1.08, and the clip takes about 0.925 of the 1 second available.
    if (animator->HasParameter("IdleSpeed"))
        animator->SetFloat("IdleSpeed", idleSpeedScale * (idle > 0 ? idle / beat : 1) / (currentDanceInterval - 0.15f));
    else
        GameLog::LogError("Can not find parameter IdleSpeed in ", object->name);
    for (std::size_t lane = 0; lane < singLongClip.size(); lane++)
        animator->SetFloat(Join("SingLongSpeed", lane), LengthOf(*animator, singLongClip[lane]) / beat);
}

static const AnimatorController::State* FindClip(const Ref<Animator>& animator, const std::string& name) {
    if (!animator || !animator->controller) return nullptr;
    auto& clips = animator->controller->states;
    // An exact name wins over a state that merely contains it, wherever the two stand in the list.
    auto clip = std::ranges::find(clips, name, &AnimatorController::State::name);
    if (clip == clips.end())
        clip = std::ranges::find_if(clips, [&](auto& other) { return other.name.find(name) != std::string::npos; });
    return clip == clips.end() ? nullptr : &*clip;
}

bool Character::CanPlay(const std::string& name) const { return FindClip(animator, name); }

void Character::PlayAnimationByName(const std::string& name) {
    auto* clip = FindClip(animator, name);
    if (!clip || !object->IsActiveInScene()) return;
    // Keeps notes and beats from replacing the animation until its length has passed; Update
    // counts this down.
    lockedFor = clip->length;
    longNoteLane = -1;
    // Uses the name of the state that was found, since the one asked for may be only a part of it.
    animator->Play(clip->name);
}

// Wants the exact name, unlike CanPlay, which also accepts a part of one.
bool Character::HasAnimation(const std::string& name) const {
    return animator && animator->controller && animator->controller->Find(name) >= 0;
}

void Character::ChangeAnimator(Asset<AnimatorController> controller) {
    if (!animator || !controller) return;
    animator->SetController(std::move(controller));
    // Must follow the change of controller, because it asks the animator which dance triggers it
    // has.
    PrepareAnimator();
}

// ---- looks
void Character::ShowMissed(bool isMissed) {
    if (std::exchange(hasMissed, isMissed) != isMissed) Paint();
}

void Character::SetColor(const ZuvoColor& to) {
    color = to;
    KillTweens(this);
    // Starts from the colour shown now, not from the last target, so a fade that is interrupted
    // goes on without a jump.
    Colour from{tint.r, tint.g, tint.b, shownAlpha}, target{to.r, to.g, to.b, to.a};
    if (to.time <= 0) return Tint(target);
    auto move = [this, from, target](float part) {
        auto between = [part](float a, float b) { return a + (b - a) * part; };
        Tint({between(from.r, target.r), between(from.g, target.g), between(from.b, target.b), between(from.a, target.a)});
    };
    Tween(this, move, 0, 1, to.time);
}

void Character::DoSetColor(const std::string& command) {
    Colour to;
    float seconds = 0;
    // Without a colon the whole text is the colour, and the seconds stay 0, which changes it at
    // once.
    std::size_t end = std::min(command.find(':'), command.size());
    if (!ConfigText::Read(command.substr(0, end), to) ||
        (end < command.size() && !ConfigText::Read(command.substr(end + 1), seconds)))
        return LogWarning(Where(), ": expected colour:seconds, found \"", command, "\"");
    SetColor({to.r, to.g, to.b, to.a, seconds});
}

void Character::Tint(Colour to) {
    tint = to;
    Paint();
    SetAlpha(to.a);
}

void Character::Paint() {
    Colour light = hasMissed ? colorChangeWhenMiss : Colour();
    for (Part& part : parts)
        if (part.sprite) {
            Colour& shown = part.sprite->colour;
            // Is worked out from the original each time, so repeated calls don't darken the sprite
            // further: 0.8 with a tint of 0.5 and a miss colour of 0.5 gives 0.2. The alpha is
            // left to SetAlpha.
            shown = {part.originalColour.r * tint.r * light.r, part.originalColour.g * tint.g * light.g,
                     part.originalColour.b * tint.b * light.b, shown.a};
        }
}

void Character::SetAlpha(float alpha) {
    // Is remembered as the start of the next fade. A fade that is still running sets the alpha
    // again at its next step.
    shownAlpha = alpha;
    for (Part& part : parts)
        if (part.sprite) part.sprite->colour.a = part.originalColour.a * alpha;
}

static int LowestOrder(const std::vector<SpriteRenderer*>& sprites) {
    return sprites.empty() ? 0 : (*std::ranges::min_element(sprites, {}, &SpriteRenderer::order))->order;
}

void Character::SetSortingOrder(int order) {
    auto sprites = object->GetAllBelow<SpriteRenderer>(true);
    // All sprites move by the same amount and so keep their order among each other: 3, 5 and 9
    // become 10, 12 and 16 for an order of 10.
    int shift = order - LowestOrder(sprites);
    for (SpriteRenderer* sprite : sprites) sprite->order += shift;
}

int Character::GetSortingOrder() const { return std::clamp(LowestOrder(object->GetAllBelow<SpriteRenderer>(true)), 0, 1000); }

// ---- places
Vec Character::GetCenterPosition() const { return object->World() * body.Centre(); }
Vec Character::GetTopPosition() const { return object->World() * Vec{body.Centre().x, body.high.y}; }
Vec Character::GetBottomPosition() const { return object->World() * Vec{body.Centre().x, body.low.y}; }
Vec Character::GetFootPosition() const { return footTranform ? footTranform->WorldAt() : object->WorldAt(); }
// Moves the object by the way the foot has to go: with the object at (2, 5) and its foot at (2,
// 3), a target of (0, 0) puts the object at (0, 2).
void Character::SetPosition(Vec foot) { object->SetWorldAt(object->WorldAt() + foot - GetFootPosition()); }

void Character::StandAmongOthers(Vec foot) {
    // Scaling comes first, because it can move the foot away from the object's origin and
    // SetPosition needs the final distance.
    object->scale = object->scale * characterSelectionScale;
    SetPosition(foot);
}

void Character::SetFootTransform(Ref<SceneObject> like) {
    if (!like) return;
    if (!footTranform || like->Parent() != object->Parent()) {
        footTranform = object->Find("foot");
        if (!footTranform) footTranform = new SceneObject("foot", object);
    }
    // Local places are copied, so the foot stands to its own parent as `like` stands to its
    // parent.
    footTranform->SetLocalAt(like->LocalAt());
}

void Character::ResetScale(bool isFlipped) {
    object->scale = {isFlipped ? -characterSelectionScale : characterSelectionScale, characterSelectionScale};
}

int Character::GetCharacterType(std::string text) {
    // Spaces are dropped everywhere, so "Girl Friend" counts as "girlfriend". Text that matches no
    // name is read as a number: "2" gives 2, and text that doesn't begin with a number gives 0.
    std::erase_if(text, [](unsigned char letter) { return std::isspace(letter); });
    for (const char* name : {"gf", "girlfriend"})
        if (TextUtility::IsSameIgnoringCase(text, name)) return int(CharacterRole::Girlfriend);
    for (const char* name : {"dad", "opponent"})
        if (TextUtility::IsSameIgnoringCase(text, name)) return int(CharacterRole::Opponent);
    return std::atoi(text.c_str());
}
