#pragma once
#include "engine/Fields.h"
#include "engine/Log.h"
#include "songs/delivery/ResourceLoaders.h"
#include "stage/cast/CharacterGifData.h"

class BaseSkill;
struct Sprite;

// Something that the player can choose for the stage: a singer, a look of the notes, a health bar. It is built in, lies on the
// content server, or is a singer made of GIFs.
class CharacterResource {
public:
    std::string id;    // names the template, and is stored when the player chooses this
    std::string Name;  // the name that players read
    std::string line;  // a sentence about the singer, in English
    std::string maker; // who has built this singer; only for singers made of GIFs by others
    Asset<Sprite> Icon;
    std::string templateFolder = "chars"; // the template's folder in the content
    std::string assetBundleFilePath;   // for debug mode: a bundle below "streaming/" in the content, to try out a future download
    std::string cloudAssetUrl;         // bundle on the content server; empty: comes with the game
    CharacterGifData gifCharacterData; // a singer made of GIFs, instead of a template; none if the id is empty
    bool canUnlockByAds = true;        // false: can only be won
    bool isFree = false;               // everybody has this from the start
    std::string avaiableInEventId;     // only available during this event; empty: always
    std::vector<Asset<BaseSkill>> skills; // what a singer does for the player

    virtual ~CharacterResource() = default;
    void Describe(Fields& fields);

    virtual bool IsResourceAvailable() const;                          // no download is needed
    virtual RoutineOf<LoadedObjectResult> LoadResourceRoutine() const; // loads the template; none: that failed
    template <class T> RoutineOf<LoadedObjectResult> LoadAs() const {  // loads the template; none if it lacks a T
        LoadedObjectResult found = co_await LoadResourceRoutine();
        if (!found || found.object->template Get<T>()) co_return found;
        LogError(found.object->Path(), ": expected a ", TypeName<T>());
        DeleteDownloadedFiles(); // the server may have the right one by the next time
        co_return LoadedObjectResult();
    }
    void DeleteDownloadedFiles() const;
    bool IsAvaiable() const; // belongs to no event, or to one that is open now

    std::vector<Asset<BaseSkill>> Skills() const; // empty while the configuration has skills switched off
    int GetCoinMultiplier() const;                // factor of the coins for a won song

    bool IsGifCharacter() const { return !gifCharacterData.id.empty(); }
    // For companions, the animations for singing and missing are left out.
    static std::shared_ptr<CharacterResource> FromGifData(CharacterGifData data, bool isOnlyCompanion = false);

    bool IsVoiceEnabled() const; // the player wants to hear the singer's own voice
    void SetVoiceEnabled(bool isOn) const;

private:
    std::string TemplatePath() const { return Join(templateFolder, "/", id); }
};
