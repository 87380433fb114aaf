/*
 * Runs a conversation from a script. Load picks the script and shows the first line; after that
 * ShowNextLine is driven by touches or, with autoRun, by Update, which also types the text and
 * repeats the voice. `line` holds the present line, and the speaker, box and face are all chosen
 * from it. Each way out leads to Finish, which hands control back through whenOver.
 */
#include "menus/story/Dialog.h"
#include "battle/GameController.h"
#include "core/GameLog.h"
#include "core/text/Language.h"
#include "core/text/TextTranslator.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/data/Trim.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/sound/AudioClip.h"
#include "stage/scenery/ImageAnimate.h"
#include <algorithm>

COMPONENT(Dialog, Component, IStageDialog);

void Dialog::Describe(Fields& fields) {
    fields(FIELD(opPlayer))(FIELD(myPlayer))(FIELD(isUseCustomCharacter))(FIELD(listCustomPlayer))(FIELD(listCustomPlayerBefore))(
        FIELD(dialogText))(FIELD(dialogTextBefore))(FIELD(more))(FIELD(dialogTextId))(FIELD(dialogTextAsset))(
        FIELD(listDialogTextAsset))(FIELD(isRandomText))(FIELD(listCustomSound))(FIELD(opPlayerSound))(FIELD(myPlayerSound))(
        FIELD(defaultPlayerSound))(FIELD(dialogCloseSound))(FIELD(autoRun))(FIELD(animBoxState));
    fields.Command("Load", static_cast<void (Dialog::*)()>(&Dialog::Load))
        .Command("ShowNextLine", &Dialog::ShowNextLine)
        .Command("OnBoxClick", &Dialog::OnBoxClick)
        .Command("OnSkip", &Dialog::OnSkip)
        .Command("End", &Dialog::End);
}

// ---- the script
static Asset<DialogScript> FindScript(const std::string& path) {
    bool exists = Resources::Exists(path + ".json") || Resources::Exists(path + ".txt");
    return exists ? Resources::Load<DialogScript>(path) : nullptr;
}

// With the language setting off, dialogTextAsset comes first. Otherwise an entry of
// listDialogTextAsset for the language decides, and without one a file does: base "maps/x" and
// code "de" give "maps/x-de", with dialogTextAsset next in line. Whatever was tried, the plain
// base file is the last resort, and null means that there is no script at all.
Asset<DialogScript> Dialog::ChooseScript(const std::string& path) const {
    std::string base = dialogTextId.empty() ? path : "maps/" + dialogTextId;
    Asset<DialogScript> script;
    if (GameConfig::SETTING_LANGUAGE_ENABLE < 1)
        script = dialogTextAsset;
    else if (auto language = std::size_t(Language::Current()); language < listDialogTextAsset.size())
        script = listDialogTextAsset[language];
    else {
        script = FindScript(Language::Current() == Language::ENGLISH ? base : Join(base, "-", Language::CurrentCode()));
        if (!script) script = dialogTextAsset;
    }
    return script ? script : FindScript(base);
}

void Dialog::Load(const std::string& path, Callback then) {
    // Stored before the script is looked for, so that End can still call it if there is none.
    whenOver = std::move(then);
    Asset<DialogScript> script = ChooseScript(path);
    if (!script) {
        LogError("Error load text assets ", path);
        return End();
    }
    for (Ref<SceneObject>* side : {&opPlayer, &myPlayer})
        if (!*side && !listCustomPlayer.empty()) *side = listCustomPlayer[0];
    for (auto& label : {dialogText, dialogTextBefore})
        if (label) label->font = TextTranslator::Instance()->GetFontByCurrentLanguage(label->font);
    if (!defaultPlayerSound) defaultPlayerSound = Resources::Load<AudioClip>("Audio/pixelText");
    lines = script->dialogue;
    // Scripts in JSON are always shown whole, even with isRandomText.
    if (isRandomText && !script->isJson) lines = {lines[Random::Below(int(lines.size()))]};
    object->SetActive(true);
    ShowNextLine();
}

// ---- line by line
void Dialog::ShowNextLine() {
    // The first touch during typing stops here, so `index` moves on only from a complete line.
    if (isTyping) return CompleteLine();
    // With 3 lines, index 2 is the last, and 2 + 1 >= 3 ends the conversation. An empty script
    // ends at once, as -1 + 1 >= 0.
    if (index + 1 >= int(lines.size())) return End();
    if (index >= 0) {
        // `line` and dialogText still hold the line before at this point, so this block has to run
        // before they are replaced.
        for (auto& speaker : listCustomPlayerBefore)
            SetShown(speaker, TextUtility::IsSameIgnoringCase(speaker->name, line.portrait));
        if (dialogTextBefore) dialogTextBefore->text = dialogText->text;
    }
    const DialogLine& next = lines[++index];
    // Compared before `line` is overwritten; afterwards both would be false.
    bool isNewSpeaker = next.portrait != line.portrait, isNewState = next.boxState != line.boxState;
    line = next;
    GameLog::Log("char name ", line.portrait, " text : ", line.text, " :: expression = ", line.expression);

    // Goes before ShowBox and ShowFace: with custom speakers it sets myPlayer, which they get from
    // GetCurrentPlayer.
    ShowSpeaker();
    dialogText->text = TranslatedIfKnown(line.text); // the game's own conversations are written in English
    dialogText->shownCharacters = 0;
    isTyping = true;
    SetShown(more, false);
    lineTime = voiceTime = 0;
    // The voice named by the line comes first, then that of the speaker's side, then the default.
    voice = GetSound(line.sound);
    if (!voice) voice = IsPlayer() ? myPlayerSound : opPlayerSound;
    if (!voice) voice = defaultPlayerSound;
    ShowBox(isNewSpeaker, isNewState);
    ShowFace(true);
}

void Dialog::Update() {
    constexpr float SECONDS_A_CHARACTER = 0.05f, SECONDS_TO_READ = 1;
    lineTime += Time::dt;
    if (!isTyping) {
        if (autoRun && lineTime >= SECONDS_TO_READ) ShowNextLine();
        return;
    }
    voiceTime += Time::dt;
    // The clip starts anew each time its own length has passed, so the first syllable is heard one
    // clip length after the line begins.
    if (voice && voiceTime >= voice->Length()) {
        voiceTime = 0;
        SoundEffects::Play(voice, Random::Between(0.9f, 1.12f)); // each syllable sounds a little different
    }
    // 20 characters a second: at 0.52 seconds int(10.4) shows 10, and a line of 40 is complete
    // after 2 seconds.
    dialogText->shownCharacters = int(lineTime / SECONDS_A_CHARACTER);
    if (dialogText->shownCharacters >= dialogText->CharacterCount()) CompleteLine();
}

void Dialog::CompleteLine() {
    isTyping = false;
    // From here on lineTime measures how long the complete line has been up, which is what autoRun
    // waits for.
    lineTime = 0;
    // Lifts the limit on characters, as a touch can complete the line long before the count is
    // reached.
    dialogText->shownCharacters = -1;
    SetShown(more, true);
    ShowFace(false);
}

// ---- the speaker
bool Dialog::IsPlayer() const { return line.portrait == "bf"; }

// Looks through the loaded lines, so the answer is false until Load has filled them.
bool Dialog::HasSpeaker(const std::string& name) const {
    return std::ranges::any_of(lines, [&name](auto& said) { return TextUtility::IsSameIgnoringCase(said.portrait, name); });
}

Ref<SceneObject> Dialog::GetCurrentPlayer() const { return isUseCustomCharacter || IsPlayer() ? myPlayer : opPlayer; }

void Dialog::ShowSpeaker() {
    if (!isUseCustomCharacter) {
        SetShown(opPlayer, !IsPlayer());
        SetShown(myPlayer, IsPlayer());
        return;
    }
    for (auto& speaker : listCustomPlayer) {
        bool isSpeaking = TextUtility::IsSameIgnoringCase(speaker->name, line.portrait);
        SetShown(speaker, isSpeaking);
        // If no name matches, all of them are hidden and myPlayer remains the earlier speaker.
        if (isSpeaking) myPlayer = speaker;
    }
}

// Box state "loud" with a new speaker at x = -3 gives the trigger "loud-open" and a negative x
// scale; at x = 1.5 it gives "center-loud-open" and leaves the scale alone. If the same speaker
// goes on, only a changed state sets a trigger, without "-open". A missing speaker counts as
// standing at 0, in the middle.
void Dialog::ShowBox(bool isNewSpeaker, bool isNewState) {
    constexpr float MIDDLE = 2; // units to either side that count as the middle
    if (!animBoxState) return;
    Ref<SceneObject> speaker = GetCurrentPlayer();
    float side = speaker ? speaker->WorldAt().x : 0;
    bool isInMiddle = std::abs(side) <= MIDDLE;
    std::string trigger = Join(isInMiddle ? "center-" : "", line.boxState);
    if (isNewSpeaker) {
        if (!isInMiddle) {
            Vec& scale = animBoxState->object->scale;
            scale.x = std::copysign(scale.x, side);
        }
        animBoxState->SetTrigger(trigger + "-open");
        if (dialogCloseSound) SoundEffects::Play(dialogCloseSound);
    } else if (isNewState)
        animBoxState->SetTrigger(trigger);
}

// The face moves while the speaker talks. Then it returns to the start of its movement.
void Dialog::ShowFace(bool isTalking) {
    Ref<SceneObject> speaker = GetCurrentPlayer();
    if (!speaker) return;
    if (auto* pictures = speaker->Get<ImageAnimate>()) {
        if (isTalking)
            pictures->Play();
        else
            pictures->Stop();
    }
    auto* face = speaker->Get<Animator>();
    if (!face || !face->controller) return;
    face->SetEnabled(false);
    // Names are compared without outer spaces and without regard to case, but Play gets the
    // state's name exactly as the controller has it.
    for (auto& state : face->controller->states)
        if (TextUtility::IsSameIgnoringCase(Trimmed(state.name), line.expression)) face->Play(state.name);
    face->SetEnabled(true); // shows the beginning of the state
    // Once the line is complete, the Animator stays disabled, and the face rests in the pose just
    // shown.
    face->SetEnabled(isTalking);
}

Asset<AudioClip> Dialog::GetSound(const std::string& name) const {
    auto found = std::ranges::find_if(listCustomSound,
                                      [&](auto& clip) { return clip && TextUtility::IsSameIgnoringCase(clip->name, name); });
    return found == listCustomSound.end() ? nullptr : *found;
}

// ---- touches, and the end
static bool TakesTouches() {
    auto battle = GameController::THIS;
    // Outside a battle touches always count; in one, only while the battle lets notes be touched.
    return !battle || battle->flow.canTouchedNote;
}

void Dialog::OnBoxClick() {
    if (!TakesTouches()) return;
    SoundEffects::Play("clickText");
    ShowNextLine();
}

void Dialog::OnSkip() {
    if (!TakesTouches()) return;
    SoundEffects::Play("clickText");
    End();
}

void Dialog::End() {
    object->SetActive(false);
    Finish();
}

void Dialog::Finish() {
    isTyping = false;
    // whenOver is emptied before the call. Finish can be reached from both End and OnDisabled, and
    // the second time it finds nothing left to call.
    if (Callback then = std::exchange(whenOver, {})) then();
}
