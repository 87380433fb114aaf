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
    // The speakers: one on each side or, with isUseCustomCharacter, those of the list, by the name of their object. Only the
    // current one is shown. Its Animator has a state for each expression.
    Ref<SceneObject> opPlayer, myPlayer; // null: the first of listCustomPlayer
    bool isUseCustomCharacter = false;
    std::vector<Ref<SceneObject>> listCustomPlayer, listCustomPlayerBefore; // the second list shows who spoke the line before
    Ref<Text> dialogText, dialogTextBefore;
    Ref<SceneObject> more; // asks for a touch, once a line is complete

    // The script in the player's language: from the list, which is in the order of the languages, or from the file "ID-de" beside
    // "ID".
    std::string dialogTextId;            // file in "maps/"; empty: the path that Load gets
    Asset<DialogScript> dialogTextAsset; // used if there is no script in the player's language
    std::vector<Asset<DialogScript>> listDialogTextAsset;
    bool isRandomText = false; // shows a single line, chosen at random

    std::vector<Asset<AudioClip>> listCustomSound; // voices that a line can choose by name
    Asset<AudioClip> opPlayerSound, myPlayerSound, defaultPlayerSound;
    Asset<AudioClip> dialogCloseSound; // played when another speaker begins
    bool autoRun = false;              // goes on to the next line without a touch
    // The triggers are the lines' box states, with "-open" behind them if another speaker begins, and "center-" before them if
    // the speaker stands in the middle. Otherwise the box is turned towards the speaker.
    Ref<Animator> animBoxState;

    void Describe(Fields& fields) override;
    void Update() override;
    void OnDisabled() override { Finish(); }

    void Load(const std::string& path) override { Load(path, {}); }
    void Load(const std::string& path, Callback whenOver); // each box serves for one conversation
    void Load() { Load(dialogTextId, {}); }
    void ShowNextLine(); // if a line is still being typed, only completes it
    void OnBoxClick();
    void OnSkip(); // ends the conversation
    void End();

    Ref<SceneObject> GetCurrentPlayer() const;
    bool HasSpeaker(const std::string& name) const;           // this speaker has lines in the conversation
    Asset<AudioClip> GetSound(const std::string& name) const; // null if there is no such clip

private:
    Asset<DialogScript> ChooseScript(const std::string& path) const;
    void ShowSpeaker();
    void ShowBox(bool isNewSpeaker, bool isNewState);
    void ShowFace(bool isTalking);
    void FinishTyping();
    void Finish();
    bool IsPlayer() const;

    std::vector<DialogLine> lines;
    int index = -1; // of the line that is shown
    DialogLine line;
    Asset<AudioClip> voice;
    bool isTyping = false;
    float time = 0, timeOfVoice = 0; // seconds since the line began or was complete; since the voice was heard
    Callback whenOver;
};
