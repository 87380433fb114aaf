#pragma once
#include "core/storage/InUseSlot.h"
#include "menus/select/CharacterSelectCell.h"
#include "songs/delivery/DownloadManager.h"

class CharacterVoiceButton;
class InputField;
class Sheet;
class Slider;
class TabHeader;

// The base of all screens on which the player looks at things, unlocks them and puts one in use: singers, stages, looks of the
// notes. A derived list says in `LoadItems` what there is, and may override other steps. All stored values begin with `selectId`,
// by which the battle finds what is in use.
class CharacterSelect : public ListOf<SelectItem> {
public:
    std::string selectId;                       // prefix of stored values, as in InUseSlot
    std::vector<std::string> listSpriteDefault; // ids that are unlocked from the start; the first one is in use by default
    Ref<SceneObject> tCharacterShow;            // parent of the preview
    Ref<Image> imgCharacterAvatar;              // picture of things that can't be previewed
    bool isResetPosition = true;                // the preview stands in the middle; false: where its template says
    float customScale = 1;                      // factor of the preview's size
    Ref<SceneObject> gButtonUse, gButtonUnlockAds, gButtonUnlockCoin;
    Ref<SceneObject> gButtonPreview; // downloads the selected thing, so that it can be previewed
    Ref<CharacterVoiceButton> gButtonVoice;
    Ref<Text> tCoinNumber, tName, tDescription;
    Ref<Text> guideText; // says why there is no button, such as "In use"

    // ---- parts that a list may lack
    Ref<InputField> searchInputField;
    Ref<Slider> sliderBar;                     // scrolls the list
    Ref<TabHeader> tabCharacter;               // selected while the list is open
    std::vector<Ref<SceneObject>> listDisable; // hidden while the list is open
    Event<> onCharacterChange;                 // another thing is about to be put in use

    std::string selectedId; // id of the thing that is previewed, and to which the buttons apply
    std::string linkedId;   // id of the thing to select when the list opens; empty: the selected thing stays

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void Update() override;
    void OnDisabled() override;

    void Open();
    void Close();
    void OnChosen(const SelectItem& item) override; // shows the preview and the buttons for this thing
    void LoadAnew();                                // call when there may be other things by now
    void OnPreviewUse();                            // puts the selected thing in use
    void OnPreviewUnlock();                         // unlocks the selected thing, then puts it in use
    void OnClickPreview();                          // downloads the selected thing, so that it can be previewed
    void Reset();                                   // puts the default in use
    void UpdateState();                             // refreshes all visible cells
    void UpdateStateCell(CharacterSelectCell& cell);
    void OnSearchValueChanged();
    void OpenSearch(); // also opens the keyboard
    void CloseSearch();

    bool IsDownloadOffered(const SelectItem& item) const;
    bool IsDownloading(const SelectItem& item) const;
    void Download(const SelectItem& item); // the download continues after the list was left

protected:
    // ---- steps that a list can override
    virtual std::vector<SelectItem> LoadItems() { return {}; }
    virtual bool IsItemUnlocked(const std::string& id) const;
    virtual bool Matches(const SelectItem& item, const std::string& search) const;
    virtual const char* GuideFor(const SelectItem& item) const;        // English text for guideText; empty: none
    virtual bool CanUse(const SelectItem&) const { return true; }      // false: can't be used, even if unlocked
    virtual bool IsPreviewed(const SelectItem&) const { return true; } // false: only the thing's picture is shown
    virtual Routine ShowPreviewRoutine(SelectItem item);
    virtual void OnPreviewObjectCreated(SceneObject&, const SelectItem&) {}
    virtual void ClearPreview();
    virtual bool IsHere(const SelectItem& item) const; // all files of the thing are on the device
    virtual DownloadManager::Work DownloadOf(const SelectItem& item) const;
    using Loader = RoutineOf<LoadedObjectResult> (CharacterResource::*)() const;
    virtual Loader HowToLoad() const { return &CharacterResource::LoadResourceRoutine; }
    virtual void OnBought(const SelectItem&) {}         // called after the player has paid with coins
    virtual RoutineOf<bool> MakeReady(SelectItem item); // loads what the battle needs of the thing; false: that failed

    // While an instance exists, the player sees that something is loading. The sign also disappears if its routine is stopped.
    class LoadingSign {
    public:
        explicit LoadingSign(CharacterSelect* list) : list(list) { list->loadingSigns++; }
        LoadingSign(const LoadingSign&) = delete;
        ~LoadingSign() {
            if (list) list->loadingSigns--;
        }

    private:
        Ref<CharacterSelect> list;
    };
    void ShowAvatar(const SelectItem& item);
    std::string InUse() const; // id of the thing that is in use

private:
    InUseSlot Slot() const;
    Ref<Sheet> OwnSheet() const;
    const SelectItem* Selected() const; // null: the list lacks `selectedId`
    void ShowButtons(const SelectItem& item);
    void JumpToSelected(float seconds = 0);
    void StartUse(const SelectItem& item);
    void FollowSlider(float position) { scroller->SetPosition({position, 0}); }
    void LoadList();
    void SelectLinked();
    Routine UseRoutine(SelectItem item);
    Routine UnlockRoutine(SelectItem item);
    static RoutineOf<bool> Load(Asset<CharacterResource> resource, Loader how);

    std::vector<SelectItem> allItems; // including things that a search hides
    bool isLoaded = false;            // LoadItems has been called
    int loadingSigns = 0;             // number of LoadingSigns that exist
    float secondsLoading = 0;         // how long something has been loading; 0: nothing is
    LoadedObjectResult shownFrom;     // template of the preview, held because its bundle may still be needed
    RoutineHandle selectRoutine, useRoutine, unlockRoutine;
};
