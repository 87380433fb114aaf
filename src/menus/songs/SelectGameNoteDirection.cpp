/*
 * Switches one song between falling and rising notes, and keeps both tabs and the lock icon in
 * step with that choice. Init has to come first, since the other methods read the song and mode it
 * stores. Changes of direction end in Select, which sets the field and the tabs together.
 */
#include "menus/songs/SelectGameNoteDirection.h"
#include "core/ui/TabController.h"
#include "engine/platform/Analytics.h"
#include "flow/RewardedAd.h"
#include "menus/songs/LaunchSong.h"

COMPONENT(SelectGameNoteDirection, Component);

void SelectGameNoteDirection::Describe(Fields& fields) {
    fields(FIELD(tabNoteUp))(FIELD(tabNoteDown))(FIELD(iconNoteUpLock));
    fields.Command("SelectGameNoteUp", &SelectGameNoteDirection::SelectGameNoteUp);
    fields.Command("SelectGameNoteDown", &SelectGameNoteDirection::SelectGameNoteDown);
    fields.Command("SwapGameNote", &SelectGameNoteDirection::SwapGameNote);
}

void SelectGameNoteDirection::Init(const SongRef& shown, GameMode playedIn) {
    // Compared before `song` is overwritten: refilling the row with the same song keeps the
    // player's choice, while another song starts with falling notes.
    bool isSame = song == shown;
    song = shown;
    mode = playedIn;
    object->SetActive(HasRisingNotes(*song, mode));
    SetShown(iconNoteUpLock, !song->IsNoteUpUnlocked(mode));
    Select(isSame ? noteDirection : NoteDirection::UP_TO_DOWN);
}

void SelectGameNoteDirection::Select(NoteDirection direction) {
    noteDirection = direction;
    tabNoteUp->setActive(direction == NoteDirection::DOWN_TO_UP);
    tabNoteDown->setActive(direction == NoteDirection::UP_TO_DOWN);
}

void SelectGameNoteDirection::SelectGameNoteUp() {
    if (song->IsNoteUpUnlocked(mode)) return Select(NoteDirection::DOWN_TO_UP);
    // Song and mode are copied because the row may show another song when the reward arrives. The
    // unlock still counts for the song the ad was watched for; just the update of this picker is
    // skipped.
    RewardedAd::Earn([picker = Ref<SelectGameNoteDirection>(this), song = song, mode = mode] {
        song->UnlockNoteUp(mode);
        Analytics::LogDesignEvent("SelectGameNoteDirection:Unlock:" + song->id);
        if (!picker || picker->song != song) return;
        SetShown(picker->iconNoteUpLock, false);
        picker->Select(NoteDirection::DOWN_TO_UP);
    });
}

void SelectGameNoteDirection::SwapGameNote() {
    noteDirection == NoteDirection::DOWN_TO_UP ? SelectGameNoteDown() : SelectGameNoteUp();
}
