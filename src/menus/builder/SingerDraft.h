#pragma once
#include "stage/cast/CharacterGifData.h"
#include "stage/cosmetics/CustomCharacters.h"

// A singer made of GIFs, while it is being built. Changes are never lost, and never replace another singer.
class SingerDraft {
public:
    std::string sampleData; // path of a singer to begin with
    CharacterGifData data;  // has all usual animations, some of them still empty

    CharacterGifData Sample() const;
    static std::optional<CharacterGifData> Stored(const std::string& id); // null if the player has no singer of this id

    void Begin(CharacterGifData wanted);
    // If the text describes another singer, saves the current one first.
    void TakeOver(CharacterGifData read, bool isAnother);
    void LeaveSample(); // removes all of the sample once the player has added a GIF

    CharacterGifData Built() const; // the data without empty animations
    bool HasChanged() const { return Built().ToJson() != savedText; }
    std::string FreeName(std::string wanted) const;
    std::string NameProblem() const; // why the singer can't be saved under its id, in the player's language
    bool Write();
    bool Keep(); // saves changes, if necessary under another id; false: there were none
    void Remove() { OwnCharacters::RemoveCharacter(savedId); }

private:
    bool IsTaken(const std::string& id) const; // by another singer

    std::string savedId; // id of the saved version; empty: not saved yet
    std::string savedText;
    bool isSample = false; // the player hasn't added any GIF yet
};
