#pragma once
#include "battle/ground/ITextGame.h"
#include "engine/Asset.h"
#include "engine/Component.h"
#include "engine/Routine.h"

class GameController;
class Image;
class MapData;
class Slider;
class Text;
struct Sprite;

struct TextGameText {
    std::string text;
    Asset<Sprite> hint; // a picture of the word's meaning
    void Describe(Fields& fields) { fields(FIELD(text))(FIELD(hint)); }
};
struct TextGameTextList {
    std::string language; // language code; empty: for all languages
    float time = 0;       // seconds that players have for a word of this list
    float percent = 1;    // weight of this list in the random choice
    std::vector<TextGameText> listText;
    void Describe(Fields& fields) { fields(FIELD(language))(FIELD(time))(FIELD(percent))(FIELD(listText)); }
};

// The place of one letter in the word.
class TextGameSlot : public Component {
public:
    Ref<SceneObject> empty, next, filled; // one of these is shown; next: this letter has to be found now
    Ref<Text> letter;

    void Describe(Fields& fields) override { fields(FIELD(empty))(FIELD(next))(FIELD(filled))(FIELD(letter)); }
    void Show(bool isFilled, bool isNext);
};

// A puzzle that a stage opens while the player has no notes: the letters of a word on tiles, to be tapped in their order. It is
// lost with a wrong letter, or when its time is over, which stops with the song. Events tell the scene how it has ended.
class TextGameController : public Component, public ITextGame {
public:
    std::vector<TextGameTextList> dataConfig;
    std::vector<Ref<TextGameSlot>> missingTextList; // as many as the longest word has letters
    std::vector<Ref<Text>> textList;                // letters on the tiles
    Ref<Slider> timeCountDown;                      // part of the time that is left, from 0 to 1
    Ref<SceneObject> panel, bubble;
    Ref<Image> hint;              // in the bubble: the word's meaning, then the outcome
    Asset<Sprite> solved, failed; // pictures for the outcome
    Asset<Sprite> tile, wrongTile;
    Event<> onCompleteText, onOutOfTime, onWrongText, onTrueText, onClose;

    int letterIndex = 0; // index of the letter that has to be tapped next
    int timeLimit = 0;   // seconds
    std::string currentText = "TEST";

    void Play(int limit) override;
    std::string RandomText(float limit); // from a list whose words need no more than `limit` seconds
    void OnLetterTap(Ref<SceneObject> tapped);
    void Close();

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    void Start() override;
    void Update() override;

private:
    void HandleTimeUp() { End(onOutOfTime, failed); }
    void End(Event<>& result, const Asset<Sprite>& picture);
    Routine CloseSoon();
    void Show(bool isShown);
    void ShowSlots();
    static void ShowNotes(bool areShown); // notes of the opponent would pass over the puzzle
    static bool IsNoteComing(const GameController& battle);

    Ref<MapData> stage;
    bool isOpen = false; // letters can be tapped
    double endTime = 0;  // song time at which the puzzle is lost
    std::vector<std::string> letters;
    RoutineHandle closing;
};
