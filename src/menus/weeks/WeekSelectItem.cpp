/*
 * Fills a week's item with its songs and its singer, and darkens the singer while the week is
 * locked. Show needs at least one song if there is a face, and a disc for each track it fills.
 * SetLocked sets both states in full, so it can be called again whenever the lock changes.
 */
#include "menus/weeks/WeekSelectItem.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

COMPONENT(WeekSelectItem, Component);

void WeekSelectItem::Describe(Fields& fields) {
    fields(FIELD(listTrack))(FIELD(listDisc))(FIELD(character))(FIELD(face))(FIELD(lockSign));
}

void WeekSelectItem::Show(const SongList& songs) {
    for (std::size_t i = 0; i < listTrack.size(); i++) {
        // With 3 songs and 5 tracks, the last two tracks are hidden; songs beyond the last track
        // aren't shown.
        listTrack[i]->object->SetActive(i < songs.size());
        if (i >= songs.size()) continue;
        listTrack[i]->text = songs[i]->songName;
        listDisc.at(i)->sprite = songs[i]->Picture();
    }
    if (face) face->sprite = songs.at(0)->opCharacterIcon;
}

void WeekSelectItem::SetLocked(bool isLocked) {
    constexpr Colour DARK{0.32f, 0.27f, 0.5f, 1};
    SetShown(lockSign, isLocked);
    // WeekSelect ties these buttons to the play button, so they must not react while the week is
    // locked.
    for (auto& track : listTrack)
        if (auto* button = track->Get<Button>()) button->isInteractable = !isLocked;
    Colour light = isLocked ? DARK : Colour();
    if (face) face->colour = light;
    if (character) character->SetColor({light.r, light.g, light.b, 1, 0});
}
