#pragma once
#include "stage/cast/CharacterGifData.h"
#include "stage/cosmetics/CustomCharacters.h"

// A singer made of GIFs while the player builds him. What has been built is never lost, and never replaces another singer.
class SingerDraft {
public:
    std::string sampleData; // a record of the content, to begin with
    CharacterGifData data;  // with an animation, if an empty one, for all that singers usually do

    CharacterGifData Sample() const;
    static std::optional<CharacterGifData> Stored(const std::string& id); // one of the player's own

    void Begin(CharacterGifData wanted);
    void TakeOver(CharacterGifData read, bool isAnother); // written by hand. Whoever isn't the same one any more is kept first
    void LeaveSample();                                   // with the first GIF of the player's own nothing of the sample stays

    CharacterGifData Built() const; // the data without its empty animations
    bool HasChanged() const { return Built().ToJson() != savedText; }
    std::string FreeName(std::string wanted) const;
    std::string NameProblem() const; // why he can't be kept under his name, in the player's language
    bool Write();
    bool Keep(); // what has changed, under a free name where his own can't be had; false: nothing has
    void Remove() { OwnCharacters::RemoveCharacter(savedId); }

private:
    bool IsTaken(const std::string& id) const; // by another one

    std::string savedId; // under which he is kept; empty: he isn't yet
    std::string savedText;
    bool isSample = false; // the player has brought nothing of his own yet
};
