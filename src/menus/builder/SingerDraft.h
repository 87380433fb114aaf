#pragma once
#include "stage/cast/CharacterGifData.h"
#include "stage/cosmetics/CustomCharacters.h"

// A singer made of GIFs, while it is being built. Changes are never lost, and never replace another singer.
class SingerDraft {
public:
    std::string sampleData; // path of the sample, a singer to begin with
    CharacterGifData data;  // has all usual animations, some of them still empty

    CharacterGifData Sample() const;
    static std::optional<CharacterGifData> Stored(const std::string& id); // none: the player has no singer of this id

    void Begin(CharacterGifData wanted);
    // Goes on with a singer that was read from a text. If that is another singer, saves the current one first.
    void TakeOver(CharacterGifData read, bool isAnother);
    void LeaveSample(); // removes what is left of the sample once the player has added a GIF

    CharacterGifData Built() const; // the data without empty animations
    bool HasChanged() const { return Built().ToJson() != savedText; }
    std::string FreeName(std::string wanted) const; // `wanted`, or a similar id if another singer has that one
    std::string NameProblem() const;                // why the singer can't be saved under its id, in the player's language
    bool Write();                                   // saves the singer under its id; false: the disk doesn't take it
    bool Keep();                                    // saves changes, if necessary under another id; false: nothing was saved
    void Remove() { OwnCharacters::RemoveCharacter(savedId); }

private:
    bool IsTaken(const std::string& id) const; // another singer has this id

    std::string savedId;   // id of the saved version; empty: the singer was never saved
    std::string savedText; // the saved version as text
    bool isSample = false; // the player hasn't added any GIF yet
};
