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
    Asset<Sprite> hint; // what the word means
    void Describe(Fields& fields) { fields(FIELD(text))(FIELD(hint)); }
};
struct TextGameTextList {
    std::string language; // its code; empty: whatever the player reads
    float time = 0;       // seconds for one of them
    float percent = 1;    // its weight against the other lists
    std::vector<TextGameText> listText;
    void Describe(Fields& fields) { fields(FIELD(language))(FIELD(time))(FIELD(percent))(FIELD(listText)); }
};

// The place of a letter in the word.
class TextGameSlot : public Component {
public:
    Ref<SceneObject> empty, next, filled; // next: this is the one to be found now
    Ref<Text> letter;

    void Describe(Fields& fields) override { fields(FIELD(empty))(FIELD(next))(FIELD(filled))(FIELD(letter)); }
    void Show(bool isFilled, bool isNext);
};

// The puzzle that a stage opens while the player has no notes: tiles with the letters of a word, to be tapped in its order. A
// wrong one ends it, and so does the time, which goes with the song. The scene says what follows from each end.
class TextGameController : public Component, public ITextGame {
public:
    std::vector<TextGameTextList> dataConfig;
    std::vector<Ref<TextGameSlot>> missingTextList; // as many letters as a word can have
    std::vector<Ref<Text>> textList;                // on the tiles, as many
    Ref<Slider> timeCountDown;                      // the share of the time that is left
    Ref<SceneObject> panel, bubble;
    Ref<Image> hint;              // in the bubble: first what the word means, then what has come of it
    Asset<Sprite> solved, failed; // for the hint's place
    Asset<Sprite> tile, wrongTile;
    Event<> onCompleteText, onOutOfTime, onWrongText, onTrueText, onClose;

    int letterIndex = 0; // of the next one to be tapped
    int timeLimit = 0;   // seconds
    std::string currentText = "TEST";

    void Play(int limit) override;
    std::string RandomText(float limit); // from a list that needs no more seconds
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
    static void ShowNotes(bool areShown); // the opponent's, which would pass over the puzzle
    static bool IsNoteComing(const GameController& battle);

    Ref<MapData> stage;
    bool isOpen = false; // and can be played
    double endTime = 0;  // of the song
    std::vector<std::string> letters;
    RoutineHandle closing;
};
