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

// The screen on which players build singers out of GIFs. The singer dances above; below stands what he is made of, as fields or
// as the text that players send one another. What has been built is kept, however the screen is left.
class CharacterBuilderView : public BPMTick {
public:
    enum Page : int { ANIMATION, SINGER, TEXT }; // what is seen below: the shown animation, all else, or the text of both

    Ref<Text> statusText; // which animation is shown
    Ref<Image> imgLane;   // points to where it is sung
    Ref<SceneObject> tFloor;
    Ref<Image> imgIcon, imgIconDie, imgIconFull, imgHealthBarColor; // as the health bar will have them
    Ref<SingerPlace> place;                                         // that he is built for
    Ref<SceneObject> hint;                                          // while there is nothing of him

    std::vector<Ref<TabHeader>> tabs; // as Page
    Ref<ScrollView> fields;
    Ref<SceneObject> transformInputFieldHolder, labelTemplate, rowTemplate, actionsTemplate;
    Ref<BuilderField> inputFieldTemplate, inlineInputFieldTemplate, toggleTemplate;
    Ref<SceneObject> textPage;
    Ref<InputField> inputFieldData;
    Ref<Text> problemText; // what is wrong with the text
    Event<> onChanged;     // the player has other singers now, or others are in use

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisabled() override { singer.Keep(); }
    void OnPaused(bool isPaused) override; // the next address is looked up elsewhere, and a phone may end the game meanwhile

    void Open(const std::string& id); // with this singer of the player's; another id: the last one, or the sample
    void BeginAnew();
    void GoBack();
    CharacterGifData Sample() const { return singer.Sample(); }
    void ShowPage(int page);
    void OnLeftButtonClick() { Step(-1); }
    void OnRightButtonClick() { Step(1); }
    void OnUpdateButtonClick(); // takes over what the text says
    void OnSaveButtonClick() { Save(); }
    void OnLoadButtonClick();
    void OnRemoveButtonClick();
    void OnSwitchCharacterType();
    void UseThisCharacter();
    void ResetCharacter(); // whoever the stage brings sings again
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
    std::map<std::string, std::string> problems; // by address
    Ref<Character> character;
    std::vector<Ref<BuilderField>> shownFields;
    RoutineHandle refreshing;
    Page page = ANIMATION;
    int animationIndex = 0, shownBeat = 0;
};
