/*
 * Carries out the events written into a song. HandleEvent first raises the event's own onTrigger,
 * then chooses by trigger type whether the camera, the scroll speed or one of the helpers here
 * acts on it. The three data strings mean something different for each type. Missing or unreadable
 * numbers are replaced by defaults, and a clip or singer that can't be found is logged and leaves
 * the stage as it was.
 */
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/ground/StageCamera.h"
#include "core/GameLog.h"
#include "core/SettingController.h"
#include "core/config/ConfigText.h"
#include "core/text/Language.h"
#include "core/ui/TextAnimation.h"
#include "core/util/TextUtility.h"
#include "engine/data/Trim.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/events/DataEventHandler.h"

// What a battle does at the events of its song.

static float NumberIn(const std::string& text, float otherwise) {
    // `otherwise` is both the default and the variable handed to Read for the result. Blank text
    // counts as left out and gives no warning.
    if (!ConfigText::Read(text, otherwise) && !Trimmed(text).empty())
        LogWarning("an event of the song expected a number, found \"", text, "\"");
    return otherwise;
}

static void ShowLyric(MapData& map, const NoteEventItem& event, const Ref<SceneObject>& place) {
    auto& texts = event.mappingEventData2List;
    std::size_t language = std::size_t(Language::Current());
    // The translation at the current language's index is used only if the setting is on and the
    // list reaches that far; otherwise the event's second string is shown.
    std::string text =
        GameConfig::SETTING_LANGUAGE_ENABLE > 0 && language < texts.size() ? texts[language] : event.mappingEventData2;
    std::string name(Trimmed(event.mappingEventData1)), colour(Trimmed(event.mappingEventData3));
    SceneObject* named = name.empty() ? nullptr : map.object->Find(name);
    TextAnimation* shown = named ? named->Get<TextAnimation>() : nullptr;
    // Reached when no object was named, when none has that name, and when the named one has no
    // TextAnimation.
    if (!shown) shown = map.object->GetBelow<TextAnimation>(true);
    if (!shown) return LogWarning("Can not find TextAnimation component InGameShowText");
    if (place) shown->object->SetWorldAt(place->WorldAt());
    // The colour is expected without its number sign, which is added below. Quotes would break the
    // tag, so "FF0000" written with them becomes plain FF0000.
    std::erase(colour, '"');
    shown->Play(colour.empty() ? text : Join("<color=#", colour, ">", text, "</color>"));
}

static MapData::RoleSingers SingersOf(MapData& map, int role) {
    // Checked before the cast; a role outside the enum is treated as the opponent, so
    // PlayAnimation with an unknown name acts on the opponent.
    bool isKnown = role >= 0 && role <= int(CharacterRole::Girlfriend);
    return map.SingersAsDrawn(isKnown ? CharacterRole(role) : CharacterRole::Opponent);
}

static void PlayAnimation(MapData& map, const std::string& animation, const std::string& who) {
    GameLog::Log("Anim to play: ", animation, " character ", who);
    Ref<Character> character = SingersOf(map, Character::GetCharacterType(who)).main;
    if (!character) return LogWarning("Can not find character to play animation");
    std::string clip(Trimmed(animation));
    if (!character->CanPlay(clip)) return LogWarning(character->Where(), ": there is no clip like \"", clip, "\"");
    character->PlayAnimationByName(clip);
}

static void ChangeCharacter(MapData& map, const std::string& who, const std::string& to) {
    // Indexed by the number of the role, so the entries must stay in the order of CharacterRole.
    static constexpr void (MapData::*CHANGE[])(Ref<SceneObject>) = {&MapData::ChangeMyPlayerInMap, &MapData::ChangeOpPlayerInMap,
                                                                    &MapData::ChangeGirlfriendInMap};
    int role = Character::GetCharacterType(who);
    // Unlike in SingersOf, an unknown role doesn't fall back to the opponent: the event is
    // dropped.
    if (role < 0 || role >= int(std::size(CHANGE))) return;
    std::string name(Trimmed(to));
    // Goes through unsigned char because std::tolower is undefined for negative values.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    GameLog::Log("Auto Change_Character: ", who, " to ", name, " Char type ", NameOf(CharacterRole(role)));
    // `all` has to be a reference for `auto&` to bind here, so a singer added below stays in the
    // list after this call.
    auto& singers = SingersOf(map, role).all;
    Ref<Character> before = SingersOf(map, role).main;
    if (!before || TextUtility::IsSameIgnoringCase(before->object->name, name)) return;
    // A later event may bring this singer back.
    if (std::ranges::find(singers, before) == singers.end()) singers.push_back(before);
    for (auto& singer : singers) {
        if (!singer || !TextUtility::IsSameIgnoringCase(singer->object->name, name)) continue;
        singer->object->SetActive(true);
        // The newcomer takes over the transparency, so a singer who was faded out isn't replaced
        // by a fully visible one.
        singer->SetAlpha(before->GetAlpha());
        before->object->SetActive(false);
        return (map.*CHANGE[role])(singer->object);
    }
    // Nothing was hidden or shown by then, so the present singer goes on.
    LogWarning("Can not find character name ", name);
}

void GameController::HandleEvent(NoteEventItem& event) {
    // Without sparks, an event with "flash" in its tag doesn't set off the listener's own actions. The setting for flashing
    // lights counts in DataEventHandler, by the event's name.
    if (SettingController::IsShowNoteSplash() || !TextUtility::ContainsIgnoringCase(event.noteTag, "flash"))
        event.onTrigger.Raise();

    const std::string &first = event.mappingEventData1, &second = event.mappingEventData2, &third = event.mappingEventData3;
    // Four steps make a beat: a stepCrochet of 0.125 gives 0.5. It is the default duration of the
    // zooms.
    float beat = 4 * musicController->stepCrochet(); // seconds
    switch (event.triggerType) {
    case NoteEventTriggerType::None: return;
    case NoteEventTriggerType::Add_Camera_Zoom:
        return stageCamera->AddCameraZoom(NumberIn(first, 0.015f), NumberIn(second, beat), NumberIn(third, 0));
    case NoteEventTriggerType::Set_Cam_Zoom:
        return stageCamera->SetCameraZoom(NumberIn(first, 1), NumberIn(second, beat), EaseByName(Trimmed(third)));
    case NoteEventTriggerType::Add_Map_Zoom: {
        float back = NumberIn(second, 0.03f);
        // 1 - back / (back + 1) equals 1 / (1 + back), the factor that undoes a zoom by 1 + back.
        // With the defaults this is 0.015 - 0.0291, about -0.0141.
        return stageCamera->SetMapZoom(NumberIn(first, 0.015f) - back / (back + 1), beat);
    }
    case NoteEventTriggerType::Screen_Shake: {
        auto& handler = *DataEventHandler::ins;
        return stageCamera->ScreenShake(first, second, handler.isShakePostion, handler.isShakeRotation, handler.isShakeScale);
    }
    case NoteEventTriggerType::Change_Scroll_Speed: return speed.ChangeScrollSpeed(NumberIn(first, 1), NumberIn(second, 0));
    case NoteEventTriggerType::Lyric:
        if (rules.hasLyrics && stage.IsSongsOwn()) ShowLyric(*mapData, event, lyricPlace);
        return;
    case NoteEventTriggerType::Play_Animation: return PlayAnimation(*mapData, first, second);
    case NoteEventTriggerType::Change_Character: return ChangeCharacter(*mapData, first, second);
    }
}
