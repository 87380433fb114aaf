/*
 * Turns a description of GIF animations into a Character template with clips, marks and face
 * icons. LoadCharacterResource starts one Read for each address and waits for all of them.
 * ClipMaker then builds the animator's states from the decoded clips, Dress puts the scene object
 * around them, and the icon pictures come last. The reads share one memory budget, `room`, which
 * decoding in the background lowers too. LoadIcon takes the same path with a single GIF when there
 * is no picture of a face.
 */
#include "stage/cast/CharacterGif.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/net/ImageDownloader.h"
#include "core/text/TextTranslator.h"
#include "core/util/DelayedCallHost.h"
#include "engine/Resources.h"
#include "engine/Worker.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/platform/Screen.h"
#include "engine/video/GifClip.h"
#include "songs/delivery/AssetClient.h"
#include "stage/cast/Character.h"
#include <algorithm>
#include <atomic>
#include <cmath>

static constexpr Vec USUAL_SIZE{230, 320};                        // of the game's own singers, in units of a drawing
static constexpr float SHORTEST_POSE = 0.4f, LONGEST_POSE = 0.8f; // seconds that a note is sung
// Addresses after the first 40 different ones aren't read, so animations that name them are left
// out.
static constexpr std::size_t MOST_FILES = 40, LONGEST_FILE = 16 << 20;

// The smaller ratio wins, so that the whole drawing fits: 460 by 320 gives min(0.5, 1) = 0.5.
// Sizes below 1 count as 1, which avoids a division by zero.
static float FitToOthers(Vec size) {
    return std::min(USUAL_SIZE.x / std::max(1.f, size.x), USUAL_SIZE.y / std::max(1.f, size.y));
}

// Zero, negative numbers, NaN and infinity all give `otherwise`; NaN fails the first comparison.
static float Positive(float number, float otherwise) { return number > 0 && std::isfinite(number) ? number : otherwise; }

// ---- the pictures
namespace {
struct Source {             // the GIF at one address
    // Its scale alone sets the resolution at which the GIF is decoded, also for later animations
    // with the same address.
    GifAnimation animation; // the first animation with this address
    Asset<GifClip> clip;
    GifClip::Problem problem = GifClip::NONE;
};

using Sources = std::map<std::string, std::shared_ptr<Source>>; // by address

struct Downloads { // stops its downloads when the waiting routine ends
    std::vector<RoutineHandle> running;

    // Also runs if the waiting routine is destroyed halfway, so that no read goes on for a singer
    // nobody waits for.
    ~Downloads() {
        for (auto& download : running) download.Stop();
    }
};
} // namespace

// Clips that are still in use by another singer aren't read again.
static std::weak_ptr<const GifClip>& Known(const Source& source, float scale) {
    static std::map<std::string, std::weak_ptr<const GifClip>> known;
    // Entries are weak and don't keep pictures in memory. This also removes entries that were
    // looked up but not filled yet, so don't hold on to the returned reference across another
    // call.
    std::erase_if(known, [](auto& entry) { return entry.second.expired(); });
    // Both scales belong to the key because they decide how large the pictures were decoded.
    return known[Join(source.animation.url, " ", source.animation.scale, " ", scale)];
}

// Lowers the number of bytes that are left for pictures, never below 0. Safe while another file is decoded in the background.
static void Take(std::atomic<std::size_t>& room, std::size_t bytes) {
    std::size_t left = room;
    // When another thread was faster, compare_exchange_weak puts the new value into `left` and the
    // subtraction is done again. The std::min keeps the unsigned number from wrapping: 10 left and
    // 30 taken gives 0.
    while (!room.compare_exchange_weak(left, left - std::min(left, bytes))) {
    }
}

static Routine Read(std::shared_ptr<Source> source, float scale, std::shared_ptr<std::atomic<std::size_t>> room) {
    // A clip shared with another singer still counts against this singer's budget.
    source->clip = Known(*source, scale).lock();
    if (source->clip) {
        Take(*room, source->clip->bytes);
        co_return;
    }
    float pixels = float(std::max(Screen::Height(), 1)) / 1000 * Positive(source->animation.scale, 1); // screen pixels for a unit
    // Without a scale for the singer, the GIF's own size decides. On a screen 1080 high, with an
    // animation scale of 1, a GIF of 460 by 320 gets 1.08 * 0.5 = 0.54.
    auto zoom = [pixels, scale](Vec size) { return pixels * Positive(scale, FitToOthers(size)); };
    // Holds `source` and `room` by shared pointer, so both outlive this routine if it is stopped
    // while decoding goes on. The Result lets it serve as the check of a download as well.
    auto decode = [source, zoom, room](std::string& bytes) { // runs in the background, for one file after another
        source->clip = GifClip::Decode(bytes, zoom, *room, source->problem);
        if (source->clip) Take(*room, source->clip->bytes);
        return source->clip ? Result() : Result::Failed("its pictures can't be used");
    };
    const GifAnimation& animation = source->animation;
    if (GifAddress::IsOnWeb(animation.url)) {
        Downloaded found = co_await AssetClient::Download({.address = animation.url,
                                                           .file = GifAddress::FileOf(animation.url),
                                                           .hours = GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA,
                                                           .longest = LONGEST_FILE,
                                                           .check = decode});
        if (found.isTooLong) source->problem = GifClip::TOO_LARGE;
    } else if (Resources::Exists(animation.url)) {
        // The routine waits here, since the code below needs the finished `source->clip`.
        co_yield Worker::Run([decode, url = animation.url] {
            std::string bytes = Resources::ReadText(url);
            (void)decode(bytes); // `source->problem` says what is wrong
        });
    }
    // Looked up afresh instead of keeping the reference from the start: other reads have called
    // Known in the meantime, and that erases entries which are still empty.
    if (source->clip) Known(*source, scale) = source->clip;
}

static std::string ProblemWith(const Source& source) {
    if (source.clip) return {};
    if (source.problem == GifClip::NO_GIF) return Translated("This is no GIF animation");
    // The number in this text has to follow MOST_BYTES.
    if (source.problem == GifClip::TOO_LARGE) return Translated("Too large: the GIFs of a singer may take 64 MB together");
    return Translated("Nothing can be loaded from this address");
}

// ---- the clips
namespace {
using Controller = AnimatorController;

// Makes the clips of a singer out of GIFs.
class ClipMaker {
public:
    // The order matters: SetEnd needs `start`, and AddMissing copies states whose length and end
    // are already set. Without a usable GIF `made` stays without states, and callers must check
    // for that before they use `start`.
    ClipMaker(const CharacterGifData& data, const Sources& sources) {
        made->file = data.id;
        made->tracks = {{"Picture", Controller::SPRITE}};
        for (auto& animation : data.animations) {
            auto source = sources.find(animation.url);
            // Of several animations with one name the first that has loaded wins, so a later one
            // can stand in for one that failed.
            if (source == sources.end() || !source->second->clip || Has(animation.name)) continue;
            if (made->states.size() < CharacterGif::MOST_ANIMATIONS)
                Add(animation, *source->second->clip, Positive(data.speed, 1));
        }
        if (made->states.empty()) return;
        isDancer = Has("danceLeft") && Has("danceRight");
        if (!isDancer && !Has("Idle")) StandStill();
        made->start = made->Find(isDancer ? "danceLeft" : "Idle");
        constexpr float USUAL_DURATION = 4;
        for (auto& state : made->states) SetEnd(state, Positive(data.sing_duration, USUAL_DURATION) / USUAL_DURATION);
        for (int lane = 0; lane < 8; lane++) AddMissing(std::to_string(lane));
    }

    std::shared_ptr<Controller> made = std::make_shared<Controller>();
    bool isDancer = false;

private:
    bool Has(const std::string& name) const { return made->Find(name) >= 0; }

    void Add(const GifAnimation& animation, const GifClip& clip, float speed) {
        Controller::State& state = made->states.emplace_back();
        state.name = animation.name;
        state.speed = speed * Positive(animation.speed, 1);
        state.length = clip.length;
        state.fade = 0;
        auto& keys = state.curves.emplace_back().keys;
        // Each picture of the GIF becomes a key at the time when it begins.
        for (auto& picture : clip.pictures) keys.push_back({picture.begin, 0, 0, Placed(picture.sprite, animation)});
        made->triggers[state.name] = int(made->states.size()) - 1;
    }

    // Works on a copy, because the clip's pictures may be shared with other animations and
    // singers. Moving the pivot one way moves the drawing the other way, hence the minus: an
    // xOffset of 1 shows the picture one stage unit further right.
    static Asset<Sprite> Placed(const Asset<Sprite>& picture, const GifAnimation& animation) {
        if (!picture) return nullptr;
        auto placed = std::make_shared<Sprite>(*picture);
        float scale = Positive(animation.scale, 1);
        placed->size = placed->size * scale;
        placed->pivot = placed->pivot * scale - Vec{animation.xOffset, animation.yOffset} * Sprite::UNITS;
        return placed;
    }

    // Needs at least one state. The new state's index is the number of states before it is added.
    void StandStill() { // adds an "Idle" with the first picture that there is
        Controller::State still = made->states[0];
        still.name = "Idle";
        still.curves[0].keys.resize(1);
        made->triggers[still.name] = int(made->states.size());
        made->states.push_back(std::move(still));
    }

    void SetEnd(Controller::State& state, float duration) {
        bool isHeld = state.name.starts_with("SingLongStart");
        // Idling ignores the speeds given for the GIF, since "IdleSpeed" fits it to the beat.
        // "Idle" loops, while a dance movement plays once for each trigger.
        if (state.name == "Idle" || state.name.starts_with("dance")) {
            state.speed = 1;
            state.speedFloat = "IdleSpeed";
            state.loops = state.name == "Idle";
        } else if (isHeld) {
            state.loops = state.goesOn = true;
        } else {
            state.then = made->start;
            // The limits are multiplied by the speed because they are meant in seconds of playing.
            // At speed 2 a clip of length 3 is cut to 1.6 and lasts 0.8 seconds; a `duration` of 2
            // doubles that.
            if (state.name.starts_with("Sing") || state.name.starts_with("MissNote"))
                state.length = std::clamp(state.length, SHORTEST_POSE * state.speed, LONGEST_POSE * state.speed) * duration;
        }
    }

    // Without GIFs for holding or missing a note, the one for singing it is shown.
    void AddMissing(const std::string& lane) {
        int sings = made->Find("Sing" + lane);
        if (sings >= 0 && !Has("SingLongStart" + lane)) {
            Controller::State held = made->states[sings];
            held.name = "SingLongStart" + lane;
            // A held note mustn't fall back to idling by itself, so the following state copied
            // from the sung note is removed.
            held.then = -1;
            held.loops = held.goesOn = true;
            made->triggers[held.name] = int(made->states.size());
            made->states.push_back(std::move(held));
        }
        // emplace leaves a trigger alone that has a GIF of its own. The end of a held note leads
        // back to idling even for lanes without a GIF.
        if (sings >= 0) made->triggers.emplace("MissNote" + lane, sings);
        made->triggers.emplace("SingLongEnd" + lane, made->start);
    }
};
} // namespace

// ---- the singer
static Colour ColourOf(const std::vector<int>& parts) {
    // Keeps the lowest eight bits, so 300 becomes 44. Callers make sure that there are three
    // numbers.
    auto part = [&](std::size_t i) { return float(parts[i] & 255) / 255; };
    return {part(0), part(1), part(2), 1};
}

// A picture of 450 by 150 with three faces gives parts 150 wide; number 1 starts a third of the
// way into the cut. Widths are rounded down, so a leftover column at the right isn't shown.
static Asset<Sprite> CutFace(const Asset<Sprite>& picture, int number, int count) {
    auto part = std::make_shared<Sprite>(*picture);
    part->size.x = std::floor(picture->size.x / count);
    float share = picture->cut.Size().x * part->size.x / picture->size.x;
    part->cut.low.x += share * number;
    part->cut.high.x = part->cut.low.x + share;
    part->pivot = part->size * 0.5f;
    return part;
}

// Faces are taken to be square: 300 by 150 holds two. Narrow pictures count as one face, very wide
// ones as three.
static int FacesIn(const Asset<Sprite>& picture) { return std::clamp(int(picture->size.x / picture->size.y), 1, 3); }

static void SetIcons(Character& singer, const Asset<Sprite>& picture) {
    int count = FacesIn(picture);
    singer.icon = CutFace(picture, 0, count);
    // With a single face iconDie stays as it was, while iconFull takes the usual face.
    if (count > 1) singer.iconDie = CutFace(picture, 1, count);
    singer.iconFull = count > 2 ? CutFace(picture, 2, count) : singer.icon;
}

static SceneObject* Mark(const char* name, Vec at, SceneObject* singer) {
    auto* mark = new SceneObject(name, singer);
    mark->at = at;
    return mark;
}

// `clips` must have states, because the start state is used without a check.
static void Dress(SceneObject& object, const CharacterGifData& data, const ClipMaker& clips) {
    auto isPlace = [](const std::vector<float>& place) {
        return place.size() == 2 && std::ranges::all_of(place, [](float x) { return std::isfinite(x); });
    };
    Asset<Sprite> first;
    for (auto& key : clips.made->states[clips.made->start].curves[0].keys)
        if (!first) first = key.sprite;
    Rect body = first ? first->Place() : Rect{{}, USUAL_SIZE};

    auto* picture = (new SceneObject("Picture", &object))->Add<SpriteRenderer>();
    picture->sprite = first;
    Character& singer = *object.Add<Character>();
    singer.animator = object.Add<Animator>();
    singer.animator->controller = clips.made;
    singer.endsPoses = true;
    singer.icon = first;
    singer.isBoyfriendTemplate = data.is_boyfriend;
    singer.characterSelectionScale = Positive(data.scale, FitToOthers(body.Size()));
    // Without a valid place the foot is the middle of the first picture's lower edge, converted
    // from drawing units to stage units.
    singer.footTranform = Mark("foot",
                               isPlace(data.footPosition) ? Vec{data.footPosition[0], data.footPosition[1]}
                                                          : Vec{body.Centre().x, body.low.y} * (1 / Sprite::UNITS),
                               &object);
    // A 0 in either coordinate counts as not set, so {0, 2} makes no mark.
    if (isPlace(data.camera_position) && data.camera_position[0] != 0 && data.camera_position[1] != 0)
        singer.focusCameraTranform = Mark("focus", {data.camera_position[0], data.camera_position[1]}, &object);
    singer.isCustomHealthBarColor = data.healthbar_colors.size() == 3;
    if (singer.isCustomHealthBarColor) singer.healthBarColor = ColourOf(data.healthbar_colors);
    if (data.miss_colors.size() == 3) singer.colorChangeWhenMiss = ColourOf(data.miss_colors);
    singer.singDuration = Positive(data.sing_duration, singer.singDuration);
    if (data.danceEveryNumBeats > 0) singer.danceEveryNumBeats = data.danceEveryNumBeats;
    singer.idleClip = clips.made->states[clips.made->start].name;
    // A dancer has two movements in a round, so each gets half the beats, but at least one. 4
    // beats give 2 for each movement and a speed scale of 1.85 / 2 = 0.925.
    float beats = clips.isDancer ? std::max(1, singer.danceEveryNumBeats / 2) : singer.danceEveryNumBeats;
    singer.idleSpeedScale = (beats - 0.15f) / beats; // one round of the clip lasts exactly this many beats
}

static RoutineOf<Asset<Sprite>> LoadPicture(std::string address) {
    if (address.empty()) co_return nullptr;
    if (!GifAddress::IsOnWeb(address)) co_return Resources::Load<Sprite>(address);
    co_return co_await ImageDownloader::DownloadImageCor(address, GifAddress::FileOf(address),
                                                         GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
}

RoutineOf<Asset<Sprite>> CharacterGif::LoadIcon(CharacterGifData data) {
    if (Asset<Sprite> faces = co_await LoadPicture(data.health_icon_url)) co_return CutFace(faces, 0, FacesIn(faces));
    std::erase_if(data.animations, [](auto& animation) { return animation.url.empty(); });
    if (data.animations.empty() || !data.IsResourceAvailable()) co_return nullptr;
    data.animations.resize(1);
    // The face picture couldn't be had, so it isn't asked for again; the icon is then the first
    // picture, set by Dress.
    data.health_icon_url = data.health_icon_die_url = "";
    Loaded loaded = co_await LoadCharacterResource(std::move(data));
    co_return loaded.singer ? loaded.singer.object->Get<Character>()->icon : nullptr;
}

RoutineOf<CharacterGif::Loaded> CharacterGif::LoadCharacterResource(CharacterGifData data) {
    Loaded loaded;
    Sources sources;
    for (auto& animation : data.animations)
        if (!animation.url.empty() && sources.size() < MOST_FILES && !sources.contains(animation.url))
            sources[animation.url] = std::make_shared<Source>(Source{animation, nullptr});
    {
        Downloads downloads;
        auto room = std::make_shared<std::atomic<std::size_t>>(MOST_BYTES);
        for (auto& [address, source] : sources)
            downloads.running.push_back(DelayedCallHost::Instance()->StartRoutine(Read(source, data.scale, room)));
        // All reads are already running, so waiting for them in turn takes only as long as the
        // slowest.
        for (auto& download : downloads.running)
            if (download.IsRunning()) co_yield download;
    }
    // A failed address is reported but doesn't stop the singer from being made with the other
    // GIFs.
    for (auto& [address, source] : sources)
        if (std::string problem = ProblemWith(*source); !problem.empty()) {
            loaded.problems[address] = problem;
            LogError("Error when decode gif ", data.id, " error ", problem, " url ", address);
        }

    ClipMaker clips(data, sources);
    if (clips.made->states.empty()) co_return loaded;
    // The deleter destroys the half-made singer if this routine ends while it waits for the icons.
    std::shared_ptr<SceneObject> made(new SceneObject(data.id), [](SceneObject* object) { object->DestroyNow(); });
    Dress(*made, data, clips);
    Character& singer = *made->Get<Character>();
    Asset<Sprite> faces = co_await LoadPicture(data.health_icon_url), losing = co_await LoadPicture(data.health_icon_die_url);
    if (faces) SetIcons(singer, faces);
    // Has to follow SetIcons, so that a separate losing face replaces the one cut from the row.
    if (losing) singer.iconDie = losing;
    for (auto& [address, icon] : {std::pair(data.health_icon_url, faces), {data.health_icon_die_url, losing}})
        if (!address.empty() && !icon) loaded.problems[address] = Translated("There is no PNG or JPEG picture at this address");
    GameLog::Log("Load gif character: ", data.id);
    loaded.singer = {made.get(), made};
    co_return loaded;
}
