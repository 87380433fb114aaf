#pragma once
#include "core/storage/InUseSlot.h"
#include "menus/select/CharacterSelectCell.h"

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
    Ref<CharacterVoiceButton> gButtonVoice;
    Ref<Text> tCoinNumber, tName, tDescription, guideText;

    // All of these need not be there.
    Ref<InputField> searchInputField;
    Ref<Slider> sliderBar;                     // moves the list, and moves with it
    Ref<TabHeader> tabCharacter;               // is on while the list is open
    std::vector<Ref<SceneObject>> listDisable; // hidden meanwhile
    Ref<SceneObject> nextButton;               // for who opens it on the way to somewhere else
    std::function<void()> onNext;
    Event<> onCharacterChange; // another one is about to be put in use

    std::string selectedId; // of what is seen and what the buttons mean

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void Update() override;
    void OnDisabled() override;

    void Open();
    void OpenWith(std::function<void()> next);
    void Close();
    void OnChosen(const SelectItem& item) override; // shows it, with the buttons that fit
    void LoadAnew();                                // there may be others by now
    void OnPreviewUse();
    void OnPreviewUnlock();
    void Reset();       // back to the default
    void UpdateState(); // of all cells in sight
    void UpdateStateCell(CharacterSelectCell& cell);
    void OnSearchValueChanged();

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
    virtual Routine MakeReady(SelectItem item); // the battle can have it from then on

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
    Routine ShowRoutine(SelectItem item);
    Routine UseRoutine(SelectItem item);

    std::vector<SelectItem> allItems; // those shown are what the search has left of them
    bool isLoaded = false;
    LoadedObjectResult shownFrom; // what is seen is a copy of it, and may need more of its bundle
    RoutineHandle selectRoutine, useRoutine;
};
