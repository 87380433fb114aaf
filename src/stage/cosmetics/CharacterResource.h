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
    std::string id;    // also the name of its template
    std::string Name;  // for the player
    std::string line;  // what is said of a singer, in English
    std::string maker; // of a singer made of GIFs that others have built
    Asset<Sprite> Icon;
    std::string templateFolder = "chars"; // in the content
    std::string assetBundleFilePath;      // below "streaming/" in the content, to try out in debug mode what is to be downloaded
    std::string cloudAssetUrl;            // of its bundle on the content server; empty: it comes with the game
    CharacterGifData gifCharacterData;    // with an id: all of the singer, and nothing above is asked
    bool canUnlockByAds = true;           // else it is only won
    bool isFree = false;                  // everybody has it
    std::string avaiableInEventId;        // the event during which it can be had; empty: always
    std::vector<Asset<BaseSkill>> skills; // of a singer

    virtual ~CharacterResource() = default;
    void Describe(Fields& fields);

    virtual bool IsResourceAvailable() const;                          // without a download
    virtual RoutineOf<LoadedObjectResult> LoadResourceRoutine() const; // its template; none: it couldn't be had
    template <class T> RoutineOf<LoadedObjectResult> LoadAs() const {  // likewise, and only one with a T
        LoadedObjectResult found = co_await LoadResourceRoutine();
        if (!found || found.object->template Get<T>()) co_return found;
        LogError(found.object->Path(), ": expected a ", TypeName<T>());
        DeleteDownloadedFiles(); // the server may have the right one by the next time
        co_return LoadedObjectResult();
    }
    void DeleteDownloadedFiles() const;
    bool IsAvaiable() const; // now: its event, if it has one, is open

    std::vector<Asset<BaseSkill>> Skills() const; // none while the game has none
    int GetCoinMultiplier() const;                // of what a won song pays, by the first skill of that kind

    bool IsGifCharacter() const { return !gifCharacterData.id.empty(); }
    // Companions have no need to sing, nor to miss.
    static std::shared_ptr<CharacterResource> FromGifData(CharacterGifData data, bool isOnlyCompanion = false);

    bool IsVoiceEnabled() const; // the player wants to hear it
    void SetVoiceEnabled(bool isOn) const;

private:
    std::string TemplatePath() const { return Join(templateFolder, "/", id); }
};
