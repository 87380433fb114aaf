#pragma once
#include "menus/builder/SingerDraft.h"
#include "stage/BPMTick.h"
#include <map>

class BuilderField;
class Character;
class Image;
class InputField;
class ScrollView;
class SingerPlace;
class TabHeader;
class Text;
struct BuilderValue;
struct InUseSlot;

// The screen on which players build singers out of GIFs. The singer dances above; below are its values, as fields or as text to
// exchange with others. Changes are saved, however the screen is left.
class CharacterBuilderView : public BPMTick {
public:
    // What is shown below the singer: the values of one animation, those of the singer, or all of them as text.
    enum Page : int { ANIMATION, SINGER, TEXT };

    Ref<Text> statusText; // name of the current animation
    Ref<Image> imgLane;   // arrow of the lane for which the animation is sung
    Ref<SceneObject> tFloor;
    Ref<Image> imgIcon, imgIconDie, imgIconFull, imgHealthBarColor; // preview of the health bar
    Ref<SingerPlace> place;                                         // the place on a stage for which the singer is built
    Ref<SceneObject> hint;                                          // shown while there is no GIF to show

    std::vector<Ref<TabHeader>> tabs; // one for each Page
    Ref<ScrollView> fields;
    Ref<SceneObject> transformInputFieldHolder, labelTemplate, rowTemplate, actionsTemplate;
    Ref<BuilderField> inputFieldTemplate, inlineInputFieldTemplate, toggleTemplate;
    Ref<SceneObject> textPage;
    Ref<InputField> inputFieldData;
    Ref<Text> problemText; // why the text can't be read
    Event<> onChanged;     // the player's singers have changed, or which ones are in use

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisabled() override { singer.Keep(); }
    void OnPaused(bool isPaused) override; // saves, as phones may end a game in the background

    void Open(const std::string& id); // opens one of the player's singers; for other ids, the last one or the sample
    void BeginAnew();                 // begins a new singer
    void GoBack();                    // saves the singer and closes the screen
    CharacterGifData Sample() const { return singer.Sample(); }
    void ShowPage(int page);
    void OnLeftButtonClick() { Step(-1); }
    void OnRightButtonClick() { Step(1); }
    void OnUpdateButtonClick(); // turns the text into a singer
    void OnSaveButtonClick() { Save(); }
    void OnLoadButtonClick();     // goes back to the saved version
    void OnRemoveButtonClick();   // removes the singer, after a confirmation
    void OnSwitchCharacterType(); // the player has chosen another place on the stage
    void UseThisCharacter();      // the singer takes the chosen place in all songs
    void ResetCharacter();        // all places go back to the singers that each stage brings
    void CopyText();
    void PasteText();

private:
    void SetData(CharacterGifData wanted);
    void ShowSinger();
    void OnFieldChanged();
    bool TakeText(bool isPasted = false); // turns the text into a singer; false: the text can't be read
    void Remove();

    bool Save();      // false: the singer can't be saved, and the player is told why
    bool CheckName(); // false: the singer can't have this id, and the player is told why
    std::string ProblemWith(const BuilderValue& value) const;

    void Step(int by);
    void ShowAnimation();
    void RefreshCharacter();
    Routine RefreshRoutine(double delay);
    void ShowCharacter(SceneObject* loaded);
    void CharacterDataToJson();
    void LoadListCharacterDataIntoTextField();
    SceneObject* AddField(const BuilderValue& value, SceneObject* row);
    void RemoveFields();
    void ShowFields();             // brings values and problems in the fields up to date
    const InUseSlot& Slot() const; // the singer in use at the chosen place

    SingerDraft singer;
    std::string idProblem;                       // why the singer can't have this id; empty: no problem is known
    std::map<std::string, std::string> problems; // why pictures can't be loaded, by their addresses
    Ref<Character> character;
    std::vector<Ref<BuilderField>> shownFields;
    RoutineHandle refreshing;
    Page page = ANIMATION;
    int animationIndex = 0; // animation of `singer` that is shown and edited
    int shownBeat = 0;      // beat of the last frame
};
