/*
 * Turns a JSON list of samples and one recording that holds them all into separate clips, and
 * finds a clip and a speed for a note. The constructor filters and sorts its copy of the list,
 * then cuts each sample out of the recording. FindRegion relies on that order, and the pointer it
 * returns leads into `Items`, so it is valid only as long as that list isn't changed.
 */
#include "audio/SoundFontData.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Json.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Recording.h"
#include <algorithm>
#include <cmath>

void SFZItem::Describe(Fields& fields) {
    fields(FIELD(key))(FIELD(pitch_keycenter))(FIELD(lokey))(FIELD(hikey))(FIELD(offset))(FIELD(end))(FIELD(loop_start))(
        FIELD(loop_end));
}

// ---- the text
SoundFontText SoundFontText::Read(std::string_view text) {
    SoundFontText font;
    // A mistake is logged, but doesn't discard the font: what has been read into `items` by then
    // is still returned.
    Result read = ReadJson(text, [&font](Value value, FieldReader& reader) {
        if (!value.IsList()) return reader.Expected("a list of samples", value);
        FieldKind<std::vector<SFZItem>>::Read(font.items, value, reader);
    });
    if (!read) LogError("Sound font: ", read.error);
    return font;
}

static std::shared_ptr<const void> ReadText(const std::string& path, std::string& error) {
    std::string text = Resources::ReadText(path + ".json", &error);
    return error.empty() ? std::make_shared<SoundFontText>(SoundFontText::Read(text)) : nullptr;
}

ASSET(SoundFontText, ReadText);

// ---- its samples
// Cuts a sample out of the recording. It may begin in the middle of a sound, so a short fade-in prevents a click.
static Asset<AudioClip> Cut(const Recording& all, int sampleRate, const SFZItem& item) {
    constexpr double FADE = 0.003; // seconds
    auto frame = [&](int place) {
        // Multiplies in 64 bits, since a position times a rate soon exceeds an int. Position 1000
        // at a sampleRate of 22050 is frame 2000 of a recording at 44100. Positions behind the
        // recording become its end.
        return int(std::min<std::int64_t>(std::int64_t(place) * all.rate / sampleRate, all.Frames()));
    };
    int first = frame(std::max(0, item.offset)), end = frame(item.end);
    if (end <= first) return nullptr;
    // Loop positions count from the sample's first frame, not the recording's. At equal rates,
    // offset 1000, end 5000, loop_start 2000 and loop_end 0 give a loop from 1000 to 4000.
    int loopStart = std::max(0, frame(item.loop_start) - first), loopEnd = std::min(frame(item.LoopEnd()), end) - first;
    auto from = all.samples.begin();
    std::vector samples(from + first * all.channels, from + end * all.channels);
    std::size_t fade = std::min(samples.size(), std::size_t(FADE * all.rate) * std::size_t(all.channels));
    for (std::size_t i = 0; i < fade; i++) samples[i] = std::int16_t(samples[i] * int(i) / int(fade));
    return std::make_shared<AudioClip>(all.rate, all.channels, std::move(samples), loopStart, loopEnd);
}

SoundFontData::SoundFontData(const Asset<Recording>& clip, int sampleRate, const SoundFontText& text) : Items(text.items) {
    std::erase_if(Items, [](auto& item) { return item.key == -1 && item.pitch_keycenter == 0; });
    // If at least one sample has a `key`, those without one go, so that the sorting and searching
    // by key below never mix both kinds.
    if (std::ranges::any_of(Items, [](auto& item) { return item.key != -1; }))
        std::erase_if(Items, [](auto& item) { return item.key == -1; });
    if (Items.empty()) return;
    std::int64_t sum = 0;
    for (SFZItem& item : Items) sum += item.GetCenterKey();
    // The size is made signed, or a negative sum would be converted to a huge unsigned number.
    averageKey = int(sum / std::int64_t(Items.size()));
    LogInfo("Sfz item count ", Items.size(), " average key ", averageKey);
    std::ranges::sort(Items, {}, &SFZItem::key);
    for (SFZItem& item : Items)
        if (clip && sampleRate > 0) item.sound = Cut(*clip, sampleRate, item);
}

// ---- its notes
void SoundFontData::SetOctaveOffset(int averageMidi) { offsetKey = (averageKey - averageMidi) / 12 * 12; }

const SFZItem* SoundFontData::FindRegion(int note) const {
    auto first = [this](auto fits) -> const SFZItem* {
        auto found = std::ranges::find_if(Items, fits);
        return found == Items.end() ? nullptr : &*found;
    };
    if (auto* same = first([note](auto& item) { return item.key == note; })) return same;
    if (auto* within = first([note](auto& item) { return item.lokey <= note && note <= item.hikey; })) return within;
    // As the items are sorted, this is the nearest sample above the note. A note above all keys
    // gets the last sample.
    if (auto* above = first([note](auto& item) { return item.key >= note; })) return above;
    return Items.empty() ? nullptr : &Items.back();
}

float SoundFontData::PitchOf(int note, int centerKey) {
    int steps = note - centerKey;
    // Brings the distance into -12 to 12 and keeps its direction: 12 stays 12 (speed 2), 13
    // becomes 1, and -13 becomes -1.
    if (steps != 0) steps = steps > 0 ? (steps - 1) % 12 + 1 : (steps + 1) % 12 - 1;
    return std::exp2(float(steps) / 12);
}
