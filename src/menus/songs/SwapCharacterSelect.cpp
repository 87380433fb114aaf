/*
 * Keeps the choice between a song's two singers in isSwapCharacter, with the marks and the lock to
 * match. Init has to come first, since SelectChar2 reads currentSong. Both choices end in Select,
 * but a locked opponent gets there only after a rewarded ad.
 */
#include "menus/songs/SwapCharacterSelect.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Image.h"
#include "flow/RewardedAd.h"

COMPONENT(SwapCharacterSelect, Component);

void SwapCharacterSelect::Describe(Fields& fields) {
    fields(FIELD(char1Image))(FIELD(char2Image))(FIELD(gSelect1))(FIELD(gSelect2))(FIELD(gLockChar2));
    fields.Command("SelectChar1", &SwapCharacterSelect::SelectChar1).Command("SelectChar2", &SwapCharacterSelect::SelectChar2);
    fields.Command("SwapCharacter", &SwapCharacterSelect::SwapCharacter);
}

void SwapCharacterSelect::Init(const SongRef& song) {
    currentSong = song;
    if (song->myCharacterIcon.sprite) char1Image->sprite = song->myCharacterIcon;
    if (song->opCharacterIcon.sprite) char2Image->sprite = song->opCharacterIcon;
    object->SetActive(song->hasOpponent);
    SetShown(gLockChar2, !song->IsSwapCharacterUnlocked());
    // Resets the choice, so that none is carried over from the song shown before.
    SelectChar1();
}

void SwapCharacterSelect::Select(bool isSwapped) {
    isSwapCharacter = isSwapped;
    SetShown(gSelect1, !isSwapped);
    SetShown(gSelect2, isSwapped);
}

void SwapCharacterSelect::SelectChar2() {
    if (currentSong->IsSwapCharacterUnlocked()) return Select(true);
    RewardedAd::Earn([picker = Ref<SwapCharacterSelect>(this), song = currentSong] {
        song->UnlockSwapCharacter();
        Analytics::LogDesignEvent("SwapCharacter:Unlock:" + song->id);
        // The unlock above belongs to the song and counts in any case. The picker may be gone by
        // now or show another song, and then its marks must stay as they are.
        if (!picker || picker->currentSong != song) return;
        SetShown(picker->gLockChar2, false);
        picker->Select(true);
    });
}

void SwapCharacterSelect::SwapCharacter() { isSwapCharacter ? SelectChar1() : SelectChar2(); }
