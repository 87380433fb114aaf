/*
 * Shows one week of an event: its songs, difficulty, stars and state. SetData fills the row from
 * the week and the player's stored ratings. SetSelected changes only the background, so it can be
 * called without new data.
 */
#include "progression/events/WeekEventRegularItemUI.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "engine/Palette.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "songs/EventDataMaster.h"

COMPONENT(WeekEventRegularItemUI, Component);

void WeekEventRegularItemUI::Describe(Fields& fields) {
    fields(FIELD(txtName))(FIELD(txtTrackName))(FIELD(iconEasy))(FIELD(iconNormal))(FIELD(iconHard))(FIELD(iconHell))(FIELD(bg))(
        FIELD(disc))(FIELD(stars))(FIELD(gFinished))(FIELD(gLocked));
}

void WeekEventRegularItemUI::SetData(const EventWeekData& week, const SongList& songs, State state) {
    txtName->text = Translated(week.weekName);
    txtTrackName->text.clear();
    // Starts at the full number of stars and is lowered by each song: ratings 3 and 1 give 1.
    // Without songs it is 0, or the week would show full stars.
    int rating = songs.empty() ? 0 : int(stars.size());
    for (auto& song : songs) {
        txtTrackName->text += (txtTrackName->text.empty() ? "" : ", ") + song->songName;
        rating = std::min(rating, PlayerDataKeys::GetSongRating(song->id, week.gameDifficultMode, GameMode::EventMode));
    }
    if (!songs.empty()) disc->sprite = songs[0]->disc;
    disc->colour.a = state == LATER ? 0.35f : 1;
    // The order must match the numbers of gameDifficultMode, which picks the icon by index.
    const Ref<SceneObject>* icons[] = {&iconEasy, &iconNormal, &iconHard, &iconHell};
    for (int i = 0; i < 4; i++) SetShown(*icons[i], i == int(week.gameDifficultMode));
    for (int i = 0; i < int(stars.size()); i++) stars[i]->colour = Palette::Get(i < rating ? "amber" : "off");
    SetShown(gFinished, state == FINISHED);
    SetShown(gLocked, state == LATER);
}

void WeekEventRegularItemUI::SetSelected(bool isSelected) { bg->colour = Palette::Get(isSelected ? "night" : "row"); }
