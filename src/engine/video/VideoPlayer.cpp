/*
 * Draws the video picture that belongs to the present time of a sound, which serves as the clock.
 * Update, Paint and CheckPrepared go through Pictures(), which takes over a finished load, builds
 * the decoder for the clip and hands the clip's sound to the AudioSource. Paint copies a picture
 * to the texture only if it isn't there already. A video given by its address is loaded only after
 * a call of Prepare.
 */
#include "engine/video/VideoPlayer.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Screen.h"
#include "engine/sound/AudioSource.h"
#include <algorithm>

COMPONENT(VideoPlayer, Graphic);

void VideoPlayer::Describe(Fields& fields) { fields(FIELD(clip))(FIELD(url))(FIELD(fillsScreen)); }

void VideoPlayer::Wake() {
    sound = object->Get<AudioSource>();
    if (!sound) sound = object->Add<AudioSource>();
    // Prepare may have found the clip before there was a sound to give it to.
    if (clip) sound->clip = clip->sound;
}

// ---- reading
static std::string ClipAt(const std::string& address) {
    return Resources::Exists("videos.json") ? Document::Read("videos.json").Root()[address.c_str()].Text() : "";
}

void VideoPlayer::Prepare() {
    // A second call neither starts another load nor retries a failed one.
    if (!clip && !loading && !hasFailed) {
        std::string path = ClipAt(url);
        hasFailed = path.empty();
        if (hasFailed) return LogError(Where(), url.empty() ? ": it has no video" : ": there is no video at " + url);
        loading = Resources::Prepare({{TYPE_ID<VideoClip>, path}});
    }
    CheckPrepared(); // begins to decode the pictures if the clip is there
}

VideoPictures* VideoPlayer::Pictures() {
    if (loading && loading->IsDone()) {
        clip = std::static_pointer_cast<const VideoClip>(loading->assets.at(0));
        hasFailed = !clip;
        loading = nullptr;
    }
    // Also true when the clip is replaced later. The texture goes then, since the new video may
    // have another size.
    if (clip && (!pictures || pictures->clip != clip)) {
        pictures = std::make_unique<VideoPictures>(clip);
        texture = nullptr;
        if (sound) sound->clip = clip->sound;
    }
    return pictures.get();
}

double VideoPlayer::Time() const { return sound ? sound->GetTime() : 0; }
bool VideoPlayer::CheckPrepared() { return Pictures() && pictures->Has(Time()); }

void VideoPlayer::Update() { CheckPrepared(); } // loads the pictures before they are drawn

bool VideoPlayer::HasEnded() const { return clip && Time() >= clip->Length(); }

// ---- drawing
void VideoPlayer::Paint(Painter& painter) {
    const VideoPictures::Picture* picture = Picture();
    if (!picture) return;
    int width = pictures->Width(), height = pictures->Height();
    if (!texture) texture = std::make_shared<Texture>(width, height, Texture::Pixels());
    if (picture->begin != shown || !texture->IsOnCard()) texture->Change(0, 0, width, height, picture->pixels);
    shown = picture->begin;

    Rect place = object->LocalRect();
    if (fillsScreen) {
        Vec screen{float(Screen::Width()), float(Screen::Height())}, middle = screen * 0.5f;
        // The smaller ratio keeps the whole video on the screen. For a 500 x 500 video on a 1000 x
        // 2000 screen, min(2, 4) / 2 = 1, so half is 500 x 500 and the video covers y from 500 to
        // 1500.
        Vec half = Vec{float(width), float(height)} * (std::min(screen.x / width, screen.y / height) / 2);
        painter.SetPlace({1, 0, 0, -1, {0, screen.y}});
        painter.Fill({{}, screen}, {0, 0, 0, colour.a});
        place = {middle - half, middle + half};
    }
    painter.Quad(*texture, place, {{0, 0}, {1, 1}}, colour);
}
