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
    enum Page : int { ANIMATION, SINGER, TEXT }; // below the singer: one animation, all other values, or everything as text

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

    void Open(const std::string& id); // one of the player's singers, else the last one or the sample
    void BeginAnew();
    void GoBack();
    CharacterGifData Sample() const { return singer.Sample(); }
    void ShowPage(int page);
    void OnLeftButtonClick() { Step(-1); }
    void OnRightButtonClick() { Step(1); }
    void OnUpdateButtonClick(); // applies the text
    void OnSaveButtonClick() { Save(); }
    void OnLoadButtonClick();
    void OnRemoveButtonClick();
    void OnSwitchCharacterType();
    void UseThisCharacter();
    void ResetCharacter(); // back to the singers that each stage brings
    void CopyText();
    void PasteText();

private:
    void SetData(CharacterGifData wanted);
    void ShowSinger();
    void OnFieldChanged();
    bool TakeText(bool isPasted = false);
    void Remove();

    bool Save();
    bool IsNamed();
    std::string ProblemWith(const BuilderValue& value) const;

    void Step(int by);
    void ShowAnimation();
    void RefreshCharacter();
    Routine RefreshRoutine(double delay);
    void ShowCharacter(SceneObject* loaded);
    void CharacterDataToJson();
    void LoadListCharacterDataIntoTextField();
    void RemoveFields();
    void ShowFields();
    const InUseSlot& Slot() const;

    SingerDraft singer;
    std::string idProblem;
    std::map<std::string, std::string> problems; // loading errors, by address
    Ref<Character> character;
    std::vector<Ref<BuilderField>> shownFields;
    RoutineHandle refreshing;
    Page page = ANIMATION;
    int animationIndex = 0, shownBeat = 0;
};
