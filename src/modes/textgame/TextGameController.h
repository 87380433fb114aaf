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

// A word that the player can be asked to spell.
struct TextGameText {
    std::string text;
    Asset<Sprite> hint; // a picture of the word's meaning
    void Describe(Fields& fields) { fields(FIELD(text))(FIELD(hint)); }
};
// Words of one language that take equally long to spell.
struct TextGameTextList {
    std::string language; // code of the language to which the words belong; empty: they suit all languages
    float time = 0;       // seconds that players have for a word of this list
    float percent = 1;    // weight of this list in the random choice
    std::vector<TextGameText> listText;
    void Describe(Fields& fields) { fields(FIELD(language))(FIELD(time))(FIELD(percent))(FIELD(listText)); }
};

// The place of one letter in the word.
class TextGameSlot : public Component {
public:
    Ref<SceneObject> empty, next, filled; // only one look is shown; next: the player has to find this letter now
    Ref<Text> letter;

    void Describe(Fields& fields) override { fields(FIELD(empty))(FIELD(next))(FIELD(filled))(FIELD(letter)); }
    void Show(bool isFilled, bool isNext);
};

// A puzzle that a stage opens while the player has no notes: the letters of a word on tiles, to be tapped in their order. It is
// lost with a wrong letter, or when its time is over, which stops with the song. Events tell the scene how it has ended.
class TextGameController : public Component, public ITextGame {
public:
    std::vector<TextGameTextList> dataConfig;
    std::vector<Ref<TextGameSlot>> missingTextList; // places for the word's letters; a longer word is cut off
    std::vector<Ref<Text>> textList;                // letters on the tiles
    Ref<Slider> timeCountDown;                      // shows the part of the time that is left, from 0 to 1
    Ref<SceneObject> panel, bubble;
    Ref<Image> hint;              // picture of the word's meaning, then of the outcome
    Asset<Sprite> solved, failed; // pictures of the outcome
    Asset<Sprite> tile, wrongTile;
    Event<> onCompleteText, onOutOfTime, onWrongText, onTrueText, onClose;

    int letterIndex = 0; // index of the letter that has to be tapped next
    int timeLimit = 0;   // seconds that the player has for the present word
    std::string currentText = "TEST";

    void Play(int limit) override;
    std::string RandomText(float limit); // chooses a word that needs at most `limit` seconds, with its hint and time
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
    void ShowTiles();                     // puts the letters on the tiles, in random order
    static void ShowNotes(bool areShown); // hides all notes, which would pass over the puzzle, or shows them again
    static bool IsNoteComing(const GameController& battle);

    Ref<MapData> stage;
    bool isOpen = false; // true: letters can be tapped
    double endTime = 0;  // song time at which the puzzle is lost
    std::vector<std::string> letters;
    RoutineHandle closing;
};
