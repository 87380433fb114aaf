/*
 * Start prepares the melody from a chart and notes where the music stands; Update then takes the
 * notes that have come due and passes them to the singer.
 */
#include "menus/select/preview/SingAlong.h"
#include "engine/Resources.h"
#include "menus/select/preview/MenuClock.h"
#include "stage/cast/Character.h"
#include <cmath>

COMPONENT(SingAlong, Component);

void SingAlong::Start() {
    singer = Get<Character>();
    clock = Get<MenuClock>();
    if (auto chart = Resources::Load<Chart>("select/Melody")) melody.Init(*chart, {.difficulty = DifficultMode::hell});
    melody.CaculateMidi();
    singer->InitSoundFont(melody, false);
    begin = heard = clock->GetCurrentTimePlay();
    melody.SkipNoteToTime(float(begin));
}

void SingAlong::Update() {
    constexpr double BAR = 4 * 60. / MenuClock::TEMPO, ALL = MenuClock::BEATS / 4 * BAR;
    double time = clock->GetCurrentTimePlay();
    if (time < heard) melody.SkipNoteToTime(float(time)); // the music has started again
    heard = time;
    // After a restart `time` can be less than `begin`. Adding ALL keeps fmod from a negative
    // result, which would count as singing.
    bool isSinging = std::fmod(time - begin + ALL, 4 * BAR) < 2 * BAR;
    for (BoxBaseData& note : melody.GetNextNote(float(time))) {
        // Notes of the listening bars are taken from the melody too, and dropped.
        if (!isSinging) continue;
        singer->Sing(note.note_id);
        if (singer->IsVoiceEnabled()) singer->Sing(note);
    }
}
