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
    std::vector<std::string> listSpriteDefault; // unlocked from the start; the first one is in use by default
    Ref<SceneObject> tCharacterShow;            // parent of the preview
    Ref<Image> imgCharacterAvatar;              // picture of things that can't be previewed
    bool isResetPosition = true;                // the preview stands in the middle; false: where its template says
    float customScale = 1;
    Ref<SceneObject> gButtonUse, gButtonUnlockAds, gButtonUnlockCoin;
    Ref<SceneObject> gButtonPreview; // downloads the thing, so that it can be previewed
    Ref<CharacterVoiceButton> gButtonVoice;
    Ref<Text> tCoinNumber, tName, tDescription, guideText;

    // All of these are optional.
    Ref<InputField> searchInputField;
    Ref<Slider> sliderBar;
    Ref<TabHeader> tabCharacter;               // selected while the list is open
    std::vector<Ref<SceneObject>> listDisable; // hidden while the list is open
    Event<> onCharacterChange;                 // another thing is about to be put in use

    std::string selectedId; // the thing that is previewed, and to which the buttons apply
    std::string linkedId;   // the thing to select when the list opens

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void Update() override;
    void OnDisabled() override;

    void Open();
    void Close();
    void OnChosen(const SelectItem& item) override; // shows the preview and the buttons for this thing
    void LoadAnew();                                // call when there may be other things by now
    void OnPreviewUse();
    void OnPreviewUnlock();
    void OnClickPreview();
    void Reset();       // puts the default in use
    void UpdateState(); // refreshes all visible cells
    void UpdateStateCell(CharacterSelectCell& cell);
    void OnSearchValueChanged();
    void OpenSearch(); // also opens the keyboard
    void CloseSearch();

    bool IsDownloadOffered(const SelectItem& item) const;
    bool IsDownloading(const SelectItem& item) const;
    void Download(const SelectItem& item); // continues after the list was left

protected:
    // ---- steps that a list can override
    virtual std::vector<SelectItem> LoadItems() { return {}; }
    virtual bool IsItemUnlocked(const std::string& id) const;
    virtual bool Matches(const SelectItem& item, const std::string& search) const;
    virtual const char* GuideFor(const SelectItem& item) const;        // English text in place of a button; empty: none
    virtual bool CanUse(const SelectItem&) const { return true; }      // false: can't be used, even if unlocked
    virtual bool IsPreviewed(const SelectItem&) const { return true; } // false: only the picture is shown
    virtual Routine ShowPreviewRoutine(SelectItem item);
    virtual void OnPreviewObjectCreated(SceneObject&, const SelectItem&) {}
    virtual void ClearPreview();
    virtual bool IsHere(const SelectItem& item) const; // all files of the thing are on the device
    virtual DownloadManager::Work Fetching(const SelectItem& item) const;
    using Loading = RoutineOf<LoadedObjectResult> (CharacterResource::*)() const;
    virtual Loading HowToLoad() const { return &CharacterResource::LoadResourceRoutine; } // loads things as this list's kind
    virtual void OnBought(const SelectItem&) {}                                           // called after paying with coins
    virtual RoutineOf<bool> MakeReady(SelectItem item); // loads what the battle needs; false: that is impossible

    // While an instance exists, the player sees that something is loading. The sign also disappears if its routine is stopped.
    class LoadingSign {
    public:
        explicit LoadingSign(CharacterSelect* list) : list(list) { list->loading++; }
        LoadingSign(const LoadingSign&) = delete;
        ~LoadingSign() {
            if (list) list->loading--;
        }

    private:
        Ref<CharacterSelect> list;
    };
    void ShowAvatar(const SelectItem& item);
    std::string InUse() const;

private:
    InUseSlot Slot() const;
    Ref<Sheet> OwnSheet() const;
    const SelectItem* Selected() const;
    void ShowButtons(const SelectItem& item);
    void JumpToSelected(float seconds = 0);
    void StartUse(const SelectItem& item);
    void FollowSlider(float position) { scroller->SetPosition({position, 0}); }
    void LoadList();
    void FollowLink();
    Routine UseRoutine(SelectItem item);
    Routine UnlockRoutine(SelectItem item);
    static RoutineOf<bool> Load(Asset<CharacterResource> resource, Loading how);

    std::vector<SelectItem> allItems; // including those that a search hides
    bool isLoaded = false;
    int loading = 0;
    float secondsLoading = 0;
    LoadedObjectResult shownFrom; // original of the preview, which may still need parts of its bundle
    RoutineHandle selectRoutine, useRoutine, unlockRoutine;
};
