#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"
#include "menus/story/DialogScript.h"
#include "stage/IStageDialog.h"

class Animator;
class AudioClip;
class Text;

// A box in which a conversation is held: its lines are typed in one after another, while the speaker's face moves and his voice
// babbles. A touch hurries a line, the next one leads on. The box hides after the last line.
class Dialog : public Component, public IStageDialog {
public:
    // Who can speak: two sides, or with isUseCustomCharacter whoever in the list has the speaker's name. Only the one who speaks
    // is shown. His Animator has his faces, each a state.
    Ref<SceneObject> opPlayer, myPlayer; // none: the first of the list
    bool isUseCustomCharacter = false;
    std::vector<Ref<SceneObject>> listCustomPlayer, listCustomPlayerBefore; // the others show whose the line before was
    Ref<Text> dialogText, dialogTextBefore;
    Ref<SceneObject> more; // asks for a touch, once a line is complete

    // What is said. In the player's language: of the list, which is in the order of the languages, else "ID-de" beside "ID".
    std::string dialogTextId;            // in "maps/"; empty: as Load is told
    Asset<DialogScript> dialogTextAsset; // where there is nothing in the player's language
    std::vector<Asset<DialogScript>> listDialogTextAsset;
    bool isRandomText = false; // only one of the lines

    std::vector<Asset<AudioClip>> listCustomSound; // that a line can name
    Asset<AudioClip> opPlayerSound, myPlayerSound, defaultPlayerSound;
    Asset<AudioClip> dialogCloseSound; // when another one begins to speak
    bool autoRun = false;              // the next line comes by itself
    // Its triggers are the box states, with "-open" when another one begins to speak, and "center-" before them when he stands in
    // the middle. Else the box is turned towards him.
    Ref<Animator> animBoxState;

    void Describe(Fields& fields) override;
    void Update() override;
    void OnDisabled() override { Finish(); }

    void Load(const std::string& path) override { Load(path, {}); }
    void Load(const std::string& path, Callback whenOver); // a box is used for one conversation
    void Load() { Load(dialogTextId, {}); }
    void ShowNextLine(); // or all of this one, while it is typed
    void OnBoxClick();
    void OnSkip(); // the rest of the conversation
    void End();

    Ref<SceneObject> GetCurrentPlayer() const;
    bool HasSpeaker(const std::string& name) const;           // in this conversation
    Asset<AudioClip> GetSound(const std::string& name) const; // none: there is no such clip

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
    float time = 0, timeOfVoice = 0; // seconds since the line began, or since it stands; and since the voice was heard
    Callback whenOver;
};
