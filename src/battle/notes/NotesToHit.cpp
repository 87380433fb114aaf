/*
 * Decides which notes count for the player, and ends the battle through its flow if the chart has
 * notes but none of them counts within the chosen part.
 */
#include "battle/notes/NotesToHit.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"

bool IsToBeHit(const GameController& battle, const BoxBaseData& note) {
    return !note.isSkip && note.note_id >= 0 && battle.notes.IsPlayerNote(note) && battle.notes.IsMustTouch(note);
}

void LeaveWithoutNotes(GameController& battle) {
    const Song& part = battle.musicController->currentSong;
    auto comes = [&](const BoxBaseData& note) {
        // A note exactly at startTime belongs to the part, one exactly at endTime doesn't. An
        // endTime of 0 or less sets no upper limit.
        return IsToBeHit(battle, note) && note.start_time >= part.startTime &&
               (part.endTime <= 0 || note.start_time < part.endTime);
    };
    auto& notes = battle.musicController->levelData.boxes; // empty: the chart couldn't be read, and another message says so
    if (notes.empty() || std::ranges::any_of(notes, comes)) return;
    ToastManager::Instance()->showToast(Translated("There's nothing to hit for this singer"));
    battle.flow.GoToHome();
}
