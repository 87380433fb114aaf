#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"
#include "menus/story/DialogScript.h"
#include "stage/IStageDialog.h"

class Animator;
class AudioClip;
class Text;

// A box with a conversation, typed in line by line, while the speaker's face moves and their voice babbles. One touch completes a
// line, the next one leads on.
class Dialog : public Component, public IStageDialog {
public:
    // ---- the speakers. Only the one who speaks is shown. A speaker's Animator has a state for each expression.
    bool isUseCustomCharacter = false;   // true: listCustomPlayer speaks; false: opPlayer and myPlayer do
    Ref<SceneObject> opPlayer, myPlayer; // the opponent and the player as speakers; null: the first of listCustomPlayer
    std::vector<Ref<SceneObject>> listCustomPlayer;       // speakers, whom lines choose by the names of these objects
    std::vector<Ref<SceneObject>> listCustomPlayerBefore; // the same speakers once more; shows who has spoken the line before
    Ref<Text> dialogText;
    Ref<Text> dialogTextBefore; // the line before; may be missing
    Ref<SceneObject> more;      // asks for a touch, once a line is complete

    // ---- the script, in the player's language if there is one
    std::string dialogTextId;            // file in "maps/", with files like "ID-de" beside it; empty: the path that Load gets
    Asset<DialogScript> dialogTextAsset; // used if there is no script in the player's language
    std::vector<Asset<DialogScript>> listDialogTextAsset; // scripts in the order of the languages, used in place of files
    bool isRandomText = false;                            // shows a single line, chosen at random

    // ---- sounds and the box
    std::vector<Asset<AudioClip>> listCustomSound;                     // voices that a line can choose by name
    Asset<AudioClip> opPlayerSound, myPlayerSound, defaultPlayerSound; // voices for lines that choose none
    Asset<AudioClip> dialogCloseSound;                                 // played when another speaker begins
    bool autoRun = false;                                              // goes on to the next line without a touch
    // Changes the look of the box. Its triggers are the lines' box states, with "-open" behind them if another speaker begins,
    // and "center-" before them if the speaker stands in the middle. Otherwise the box is turned towards the speaker.
    Ref<Animator> animBoxState;

    void Describe(Fields& fields) override;
    void Update() override;
    void OnDisabled() override { Finish(); }

    void Load(const std::string& path) override { Load(path, {}); }
    void Load(const std::string& path, Callback whenOver); // begins the conversation; a box can hold only one
    void Load() { Load(dialogTextId, {}); }
    void ShowNextLine(); // if a line is still being typed, only completes it
    void OnBoxClick();
    void OnSkip(); // ends the conversation
    void End();    // ends the conversation, and hides the box

    Ref<SceneObject> GetCurrentPlayer() const;                // who speaks the present line
    bool HasSpeaker(const std::string& name) const;           // this speaker has lines in the conversation
    Asset<AudioClip> GetSound(const std::string& name) const; // null if there is no such clip

private:
    Asset<DialogScript> ChooseScript(const std::string& path) const;
    void ShowSpeaker();
    void ShowBox(bool isNewSpeaker, bool isNewState);
    void ShowFace(bool isTalking);
    void CompleteLine();
    void Finish();         // calls `whenOver`, once
    bool IsPlayer() const; // the player speaks the present line

    std::vector<DialogLine> lines;
    int index = -1;         // index of the present line; -1: none has been shown
    DialogLine line;        // the present line
    Asset<AudioClip> voice; // the speaker's voice
    bool isTyping = false;  // the present line isn't complete
    float lineTime = 0;     // seconds since the present line began or, once it is complete, since then
    float voiceTime = 0;    // seconds since the voice began its last syllable
    Callback whenOver;
};
