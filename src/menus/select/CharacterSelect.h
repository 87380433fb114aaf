#pragma once
#include "core/storage/InUseSlot.h"
#include "menus/select/CharacterSelectCell.h"
#include "songs/delivery/DownloadManager.h"

class CharacterVoiceButton;
class InputField;
class Sheet;
class Slider;
class TabHeader;

// The base of every screen on which the player looks at things, unlocks them and puts one in use: singers, stages, looks of the
// notes. A list of its own says what there is, in `LoadItems`, and changes a step where its things need it. All that is stored
// begins with `selectId`, by which the battle finds what is in use.
class CharacterSelect : public ListOf<SelectItem> {
public:
    std::string selectId;                       // as in InUseSlot
    std::vector<std::string> listSpriteDefault; // unlocked from the start; the first one is in use until the player takes another
    Ref<SceneObject> tCharacterShow;            // where the chosen thing is seen
    Ref<Image> imgCharacterAvatar;              // its picture, where it can't be
    bool isResetPosition = true;                // it stands in the middle there, else where its template says
    float customScale = 1;
    Ref<SceneObject> gButtonUse, gButtonUnlockAds, gButtonUnlockCoin;
    Ref<SceneObject> gButtonPreview; // fetches what isn't on the device, to have a look at it
    Ref<CharacterVoiceButton> gButtonVoice;
    Ref<Text> tCoinNumber, tName, tDescription, guideText;

    // All of these need not be there.
    Ref<InputField> searchInputField;
    Ref<Slider> sliderBar;                     // moves the list, and moves with it
    Ref<TabHeader> tabCharacter;               // is on while the list is open
    std::vector<Ref<SceneObject>> listDisable; // hidden meanwhile
    Event<> onCharacterChange;                 // another one is about to be put in use

    std::string selectedId; // of what is seen and what the buttons mean
    std::string linkedId;   // of what is selected when the list opens, if it is there

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void Update() override;
    void OnDisabled() override;

    void Open();
    void Close();
    void OnChosen(const SelectItem& item) override; // shows it, with the buttons that fit
    void LoadAnew();                                // there may be others by now
    void OnPreviewUse();
    void OnPreviewUnlock();
    void OnClickPreview();
    void Reset();       // back to the default
    void UpdateState(); // of all cells in sight
    void UpdateStateCell(CharacterSelectCell& cell);
    void OnSearchValueChanged();
    void OpenSearch(); // with the keyboard
    void CloseSearch();

    bool IsDownloadOffered(const SelectItem& item) const;
    bool IsDownloading(const SelectItem& item) const;
    void Download(const SelectItem& item); // goes on when the list has gone

protected:
    // ---- what differs from list to list
    virtual std::vector<SelectItem> LoadItems() { return {}; }
    virtual bool IsItemUnlocked(const std::string& id) const;
    virtual bool Matches(const SelectItem& item, const std::string& search) const;
    virtual const char* GuideFor(const SelectItem& item) const;        // in place of a button; in English
    virtual bool CanUse(const SelectItem&) const { return true; }      // once it is unlocked
    virtual bool IsPreviewed(const SelectItem&) const { return true; } // else its picture is shown
    virtual Routine ShowPreviewRoutine(SelectItem item);
    virtual void OnPreviewObjectCreated(SceneObject&, const SelectItem&) {}
    virtual void ClearPreview();
    virtual bool IsHere(const SelectItem& item) const; // on the device
    virtual DownloadManager::Work Fetching(const SelectItem& item) const;
    using Loading = RoutineOf<LoadedObjectResult> (CharacterResource::*)() const;
    virtual Loading HowToLoad() const { return &CharacterResource::LoadResourceRoutine; } // a thing of the list's own kind
    virtual void OnBought(const SelectItem&) {}                                           // for coins
    virtual RoutineOf<bool> MakeReady(SelectItem item); // the battle can have it from then on; false: it never will

    // As long as one lives, the player sees that something is loading. A routine that is stopped ends it, too.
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

    std::vector<SelectItem> allItems; // those shown are what the search has left of them
    bool isLoaded = false;
    int loading = 0;
    float secondsLoading = 0;
    LoadedObjectResult shownFrom; // what is seen is a copy of it, and may need more of its bundle
    RoutineHandle selectRoutine, useRoutine, unlockRoutine;
};
