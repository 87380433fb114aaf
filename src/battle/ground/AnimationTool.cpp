/*
 * Gives stages a set of named commands that act on the running battle: its camera, note speed,
 * health, score, singers, songs and sounds. Describe ties the names to the small functions above
 * it, mostly through InBattle, which looks up the battle at the time of the call and drops the
 * command if there is no battle or no map. Several values arrive as one text, which Words or
 * TwoNumbers take apart. The functions keep no state of their own; what they change belongs to the
 * battle or to the shared services.
 */
#include "battle/ground/AnimationTool.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/PreGameOverController.h"
#include "battle/display/BattleLook.h"
#include "battle/display/PlayerHealth2.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/ground/ITextGame.h"
#include "battle/ground/StageCamera.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/config/ConfigText.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/SoundEffects.h"
#include "engine/Random.h"
#include "engine/data/Trim.h"
#include "engine/draw/Animator.h"
#include "engine/sound/AudioClip.h"
#include "match/GameActivityCenter.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include <array>

COMPONENT(AnimationTool, Component);

using String = std::string;
using Object = Ref<SceneObject>;

// ---- values in a text
struct Words : std::vector<String> {
    // Cuts the text at the separator and trims the parts. Empty parts are kept, so that later
    // values keep their index when one is left out: "1::2" gives "1", "" and "2".
    explicit Words(const String& text, char separator = ':') {
        // The size itself is still a valid start. This gives an empty text one empty word, and
        // "1.5:" a second, empty one.
        for (std::size_t start = 0, end; start <= text.size(); start = end + 1) {
            end = std::min(text.find(separator, start), text.size());
            emplace_back(Trimmed(std::string_view(text).substr(start, end - start)));
        }
    }

    // `otherwise` is the default and also receives the number that was read. A word that is
    // missing or empty gives the default silently; one that can't be read is logged.
    float Number(std::size_t i, float otherwise) const {
        if (i < size() && !at(i).empty() && !ConfigText::Read(at(i), otherwise))
            LogWarning("a command of the stage expected a number, found \"", at(i), "\"");
        return otherwise;
    }

    Ease Easing(std::size_t i) const { return i < size() ? EaseByName(at(i)) : Ease::LINEAR; }
};

struct TwoNumbers {
    float first = 0, second = 0;
    bool areThere;

    // For commands that make no sense with half of their values. Unlike Words::Number there is no
    // default, so callers must test areThere before they use the numbers. Words after the second
    // are ignored.
    explicit TwoNumbers(const String& text) {
        Words words(text);
        areThere = words.size() >= 2 && ConfigText::Read(words[0], first) && ConfigText::Read(words[1], second);
        if (!areThere) LogWarning("a command of the stage expected two numbers like \"1.5:0.5\", found \"", text, "\"");
    }
};

// ---- the view. A zoom of 1 is the usual size
static void SetCameraZoom(GameController& battle, String text) { // "zoom:seconds:easing"
    // The defaults allow short forms: "1.2" zooms to 1.2 in 0 seconds with linear easing, and an
    // empty text goes back to the usual size.
    Words words(text);
    battle.stageCamera->SetCameraZoom(words.Number(0, 1), words.Number(1, 0), words.Easing(2));
}

static void SetCameraHudZoom(GameController& battle, String text) { // "zoom:seconds:easing"
    Words words(text);
    battle.stageCamera->SetCameraHudZoom54(words.Number(0, 1), words.Number(1, 0), words.Easing(2));
}

static void AddCameraHudZoom(GameController& battle, String text) { // "added zoom:seconds:seconds back:easing"
    Words words(text);
    battle.stageCamera->AddCameraHudZoom54(words.Number(0, 1), words.Number(1, 0), words.Number(2, 0), words.Easing(3));
}

static void SetMapZoom(GameController& battle, String text) { // "added zoom:seconds"
    // Both numbers are needed here: "0.2" alone is logged and changes nothing, while "0.2:0" is
    // accepted.
    if (TwoNumbers to(text); to.areThere) battle.stageCamera->SetMapZoom(to.first, to.second);
}

static void SetMainCamera(GameController& battle, String text) { // "half the visible height:seconds"
    if (TwoNumbers to(text); to.areThere) battle.stageCamera->SetMainCamZoom46(to.first, to.second);
}

static void MoveMainCamera(GameController& battle, Object mark) { battle.stageCamera->SetMainCamZoom46(mark); }

// "0.5, 0.02:0.5, 0.01" shakes for half a second, the stage by 0.02 units and the notes by 0.01.
static void Shake(GameController& battle, const String& text, bool position, bool rotation, bool scale) {
    // Cut only at the colon. The two words keep their commas and go on as text, here "0.5, 0.02"
    // for the stage and "0.5, 0.01" for the notes.
    Words words(text);
    if (words.size() < 2) return LogWarning("a shake expected \"seconds, units:seconds, units\", found \"", text, "\"");
    battle.stageCamera->ScreenShake(words[0], words[1], position, rotation, scale);
}

static void ShakePosition(GameController& battle, String text) { Shake(battle, text, true, false, false); }
static void ShakeRotation(GameController& battle, String text) { Shake(battle, text, false, true, false); }
static void ShakeScale(GameController& battle, String text) { Shake(battle, text, false, false, true); }

static void FocusCharacter(GameController& battle, int who) { // 0 the companion, 1 the player's singer, else the other one
    CharacterRole role = who == 0 ? CharacterRole::Girlfriend : who == 1 ? CharacterRole::Boyfriend : CharacterRole::Opponent;
    battle.stageCamera->FocusCharacter(battle.mapData->SingersAsDrawn(role).main);
}

static void FocusObject(GameController& battle, Object thing) { battle.stageCamera->FocusObject(thing); }

static void UnFocusIn(GameController& battle, float seconds) { battle.stageCamera->SetTimeCameraFocusObject(seconds); }
static void LockFocus(GameController& battle) { battle.stageCamera->LockFocusCharacter(); }
static void UnlockFocus(GameController& battle) { battle.stageCamera->UnlockFocusCharacter(); }
static void ChangeTapArea(GameController& battle, Object row) { battle.rows.ChangeTapArea(row.Get()); }
static void ChangeGameOver(GameController& battle, Ref<Animator> end) { battle.mapData->animCustomGameOver = end; }

// ---- how fast notes come
static void ChangeScrollSpeed(GameController& battle, String text) { // "factor on the start speed:seconds"
    if (TwoNumbers to(text); to.areThere) battle.speed.ChangeScrollSpeed(to.first, to.second);
}

static void AddScrollSpeed(GameController& battle, String text) { // "added units a second:seconds"
    if (TwoNumbers to(text); to.areThere) battle.speed.AddScrollSpeed(to.first, to.second);
}

// ---- health and score
static float LossIn(GameController& battle, float by) { return by < 0 ? by * battle.damage.bfDamageReceivedRatio : by; }

// Common path of the commands that add or take health. The play mode can turn them off as a whole.
// The sign is reversed for DecreaseHP: a gain of 3 is passed as -3, a loss of 3 as 3. `floor` goes
// along as the limit for the loss.
static void ChangeHealth(GameController& battle, float by, int floor = 0) {
    if (!PlayMode::Of(CurrentPlay::ins->battleMode()).isHealthOfStage) return;
    battle.hits->DecreaseHP(-by, floor);
    PreGameOverController::Blame(PreGameOverController::NONE);
}

static void ChangeHealthByPoints(GameController& battle, int by) { ChangeHealth(battle, float(int(LossIn(battle, float(by))))); }
static void ChangeHealthByNumber(GameController& battle, float by) { ChangeHealth(battle, LossIn(battle, by)); }
// A part of the present health, not of the maximum: 0.25 at 80 points sets 20. It goes straight to
// SetPlayerHealth, so neither the play mode's rule in ChangeHealth nor the damage ratio applies.
static void ChangeHealthToPart(GameController& battle, float part) {
    battle.health.SetPlayerHealth(part * battle.health.currentHealth);
}

// "Bf" is the boyfriend, even if the player sings for the opponent: then the boyfriend's loss is the player's gain.
static float ForPlayer(float by) { return CurrentPlay::ins->choices().isSwapCharacter ? -by : by; }
// The sign has to be settled before LossIn, which scales only what the player loses. With swapped
// singers and a ratio of 0.5, a change of 4 becomes -4 and then -2, while -4 becomes a full gain
// of 4.
static void ChangeBfHealth(GameController& battle, float by) { ChangeHealth(battle, LossIn(battle, ForPlayer(by))); }

static void ChangeBfHealthToMin(GameController& battle, float by) {
    // The floor is read at the time of the call, so an earlier ChangeMinHPRemainWhenEnemyDamage
    // takes effect here.
    ChangeHealth(battle, LossIn(battle, ForPlayer(by)), battle.damage.minHPRemainWhenEnemyDamage);
}

// Measured by the present health and without the damage ratio: unless the singers are swapped,
// -0.25 takes 20 at 80 points, but only 15 at 60. Repeated calls therefore take less and less.
static void ChangeBfPart(GameController& battle, float by) { ChangeHealth(battle, ForPlayer(by) * battle.health.currentHealth); }

static void ChangeBfPartToMin(GameController& battle, float by) {
    ChangeHealth(battle, ForPlayer(by) * battle.health.currentHealth, battle.damage.minHPRemainWhenEnemyDamage);
}

// Sets the value without ChangeHealth, so this also works in modes that ignore the stage's gains
// and losses.
static void SetHealth(GameController& battle, float health) { battle.health.SetPlayerHealth(health); }
static void SetMaxHealth(GameController& battle, float health) { battle.health.SetMaxHealth(health); }

static void SetHealth2(int health) {
    // `ins` is set when a PlayerHealth2 starts, so on a stage that has had none the command does
    // nothing. SetHP looks up the battle and tests its state itself, hence no battle is passed in.
    if (auto own = PlayerHealth2::ins) own->SetHP(health);
}

static void ChangeHealth2(int by) {
    if (auto own = PlayerHealth2::ins) own->Change(by);
}

static void ChangeGainOfHit(GameController& battle, float gain) { battle.health.ChangeHealthIncreaseRatio(gain); }
static void ResetGainOfHit(GameController& battle) { battle.health.ResetHealthIncreaseRatio(); }

// One function for all damage rules: the template argument says which field is written. The value
// is converted to that field's type, so a field of whole numbers would turn 2.7 into 2. The
// reference has to be removed, because the type of a member reached in this way is a reference.
template <auto rule> static void ChangeRule(GameController& battle, float value) {
    battle.damage.*rule = std::remove_reference_t<decltype(battle.damage.*rule)>(value);
}

// Restores this one field from the battle's usual rules; other rules that the stage has changed
// stay changed.
template <auto rule> static void ResetRule(GameController& battle) { battle.damage.*rule = battle.UsualDamage().*rule; }

// updateScore takes the new total, not the difference.
static void AddGameScore(GameController& battle, int points) { battle.hits->updateScore(battle.Score().points + points); }
static void MultiplyScore(GameController& battle, float factor) {
    // Calculated in double, since a float can't hold every whole number above 16777216. The
    // fraction is dropped: 101 points times 1.5 give 151.
    battle.hits->updateScore(int(double(battle.Score().points) * double(factor)));
}

// ---- who sings, and what. "My" and "Op" mean the sides as the stage was made
using Clips = Asset<AnimatorController>;

// Keeps the singer and only exchanges the clips. If nobody has this role the command is still
// logged, but nothing changes.
static void ChangeClips(GameController& battle, const char* log, CharacterRole role, const Clips& clips) {
    GameLog::Log(log);
    if (Ref<Character> singer = battle.mapData->SingersAsDrawn(role).main) singer->ChangeAnimator(clips);
}

static void ChangeMyClips(GameController& battle, Clips to) {
    ChangeClips(battle, "Change my player", CharacterRole::Boyfriend, to);
}
static void ChangeOpClips(GameController& battle, Clips to) {
    ChangeClips(battle, "ChangeOpponentPlayer", CharacterRole::Opponent, to);
}
static void ChangeGfClips(GameController& battle, Clips to) {
    ChangeClips(battle, "ChangeGirlfriendPlayer", CharacterRole::Girlfriend, to);
}

static void ChangeMyPlayer(GameController& battle, Object singer) { battle.mapData->ChangeMyPlayerInMap(singer); }
static void ChangeOpPlayer(GameController& battle, Object singer) { battle.mapData->ChangeOpPlayerInMap(singer); }
static void ChangeGirlfriend(GameController& battle, Object singer) { battle.mapData->ChangeGirlfriendInMap(singer); }

// A path that leads nowhere is logged, and the empty reference still goes on to the map's method.
static Object OnStage(GameController& battle, const String& path) {
    Object found = battle.mapData->object->Find(path);
    if (!found) LogWarning("there is nothing at \"", path, "\" on the stage");
    return found;
}

static void ChangeMyPlayerTo(GameController& battle, String path) { ChangeMyPlayer(battle, OnStage(battle, path)); }
static void ChangeOpPlayerTo(GameController& battle, String path) { ChangeOpPlayer(battle, OnStage(battle, path)); }

static void MapNotes(GameController& battle, Asset<NoteMappingData> given) {
    // Notes are matched by id, tag and type, which mean something only together with the song they
    // were made for.
    if (!battle.stage.IsSongsOwn()) return; // the stage of another song doesn't know these notes
    NoteMappingData& mapping = battle.mapData->noteMappingData;
    // Given entries replace old ones with the same id, tag and type; an entry that differs in one
    // of the three stays beside them. Removing first keeps an old entry from competing with its
    // replacement.
    std::erase_if(mapping.listRuntime, [&](auto& old) {
        return std::ranges::any_of(
            given->list, [&](auto& item) { return item.id == old.id && item.tag == old.tag && item.noteType == old.noteType; });
    });
    mapping.listRuntime.insert(mapping.listRuntime.end(), given->list.begin(), given->list.end());
    // Has to follow the merge, because the level works with the list as it is now.
    battle.musicController->levelData.ProcessData(&mapping);
}

// ---- next songs, the story, sounds
static void NextLevel(GameController& battle) { battle.flow.NextLevel(); }
static void GoToHome(GameController& battle) { battle.flow.GoToHome(); }

static void ShowTextGame(int seconds) {
    if (auto& game = ITextGame::ins) game->Play(seconds);
}

static void UnlockWeek(String week) { PlayerDataKeys::SetWeekUnlocked(GameMode::StoryMode, week, true); }
static void UnlockWeekNoteUp(String week) { PlayerDataKeys::SetWeekUnlocked(GameMode::StoryModeNoteUp, week, true); }

static void ChangeSongsOfWeek(String songs) { // "week:song,song"
    LevelController& level = *LevelController::ins;
    // Outside story mode the text is ignored and the list isn't marked for an update.
    if (!CurrentPlay::ins->IsStoryMode()) return;
    level.ChangeListSongWeek(songs);
    level.needUpdateListSong = true;
}

static void PlaySound(Asset<AudioClip> clip) { SoundEffects::Play(clip); }
static void PlayMusic(Asset<AudioClip> clip) { AudioManager2::Instance()->PlayBGMusic(clip, true); }

static void FireActionEvent(String id) { // an achievement may wait for this event
    GameActivityCenter::Instance()->PushActivity(std::make_shared<AnimationActionActivity>(ActionEvent{id}));
}

// ---- all commands
template <auto act, class A> void AnimationTool::InBattle(A given) {
    // This test lets the functions above use the battle and its map without checking them. `act`
    // is a template argument, so each command becomes a separate method whose address can be
    // registered.
    if (auto battle = GameController::THIS; battle && battle->mapData) act(*battle, given);
}

template <auto act> void AnimationTool::InBattle() {
    if (auto battle = GameController::THIS; battle && battle->mapData) act(*battle);
}

void AnimationTool::Describe(Fields& fields) {
    using Tool = AnimationTool;
    // The text is the name of the command and needn't match the function. SetMainCamZoom46 appears
    // twice: with a text it takes a size and seconds, with an object it takes a mark to move to.
    fields.Command("SetCameraZoom", &Tool::InBattle<SetCameraZoom, String>)
        .Command("SetCameraHudZoom54", &Tool::InBattle<SetCameraHudZoom, String>)
        .Command("AddCameraHudZoom54", &Tool::InBattle<AddCameraHudZoom, String>)
        .Command("SetMapZoom", &Tool::InBattle<SetMapZoom, String>)
        .Command("SetMainCamZoom46", &Tool::InBattle<SetMainCamera, String>)
        .Command("SetMainCamZoom46", &Tool::InBattle<MoveMainCamera, Object>)
        .Command("ScreenShakePosition", &Tool::InBattle<ShakePosition, String>)
        .Command("ScreenShakeRotation", &Tool::InBattle<ShakeRotation, String>)
        .Command("ScreenShakeScale", &Tool::InBattle<ShakeScale, String>)
        .Command("FocusCharacter", &Tool::InBattle<FocusCharacter, int>)
        .Command("FocusSceneObject", &Tool::InBattle<FocusObject, Object>)
        .Command("UnFocusSceneObjectIn", &Tool::InBattle<UnFocusIn, float>)
        .Command("LockFocusCharacter", &Tool::InBattle<LockFocus>)
        .Command("UnlockFocusCharacter", &Tool::InBattle<UnlockFocus>)
        .Command("ChangeTapArea", &Tool::InBattle<ChangeTapArea, Object>)
        .Command("ChangeCustomGameOver", &Tool::InBattle<ChangeGameOver, Ref<Animator>>)
        .Command("ChangeTextScoreBonusEffect_48", &Tool::InBattle<BattleLook::ChangeWord, Ref<TextScoreBonusEffect>>)
        .Command("RandomPosition", &Tool::RandomPosition)
        .Command("RandomRotation", &Tool::RandomRotation);
    fields.Command("ChangeScrollSpeed", &Tool::InBattle<ChangeScrollSpeed, String>)
        .Command("AddScrollSpeed", &Tool::InBattle<AddScrollSpeed, String>);
    // Names that appear twice differ by the type of their argument, and so does the effect:
    // ChangeMainPlayerHealth cuts off fractions for an int but not for a float, and AddGameScore
    // adds an int but multiplies by a float. An int of 2 adds two points, a float of 2 doubles the
    // score.
    fields.Command("ChangeMainPlayerHealth", &Tool::InBattle<ChangeHealthByPoints, int>)
        .Command("ChangeMainPlayerHealth", &Tool::InBattle<ChangeHealthByNumber, float>)
        .Command("ChangeMainPlayerHealthPercent", &Tool::InBattle<ChangeHealthToPart, float>)
        .Command("ChangeBfHealth", &Tool::InBattle<ChangeBfHealth, float>)
        .Command("ChangeBfHealthHasMinHp", &Tool::InBattle<ChangeBfHealthToMin, float>)
        .Command("ChangeBfHealthPercent", &Tool::InBattle<ChangeBfPart, float>)
        .Command("ChangeBfHealthPercentHasMinHp", &Tool::InBattle<ChangeBfPartToMin, float>)
        .Command("SetPlayerHealth", &Tool::InBattle<SetHealth, float>)
        .Command("SetPlayerMaxHealth", &Tool::InBattle<SetMaxHealth, float>)
        .Command("SetPlayerHealth2", &Tool::Anywhere<SetHealth2, int>)
        .Command("ChangePlayerHealth2", &Tool::Anywhere<ChangeHealth2, int>)
        .Command("ChangeHealthIncreaseRatio", &Tool::InBattle<ChangeGainOfHit, float>)
        .Command("ResetHealthIncreaseRatio", &Tool::InBattle<ResetGainOfHit>)
        .Command("ChangeHpBonusByLongNoteRatio", &Tool::InBattle<ChangeRule<&DamageRules::hpBonusByLongNoteRatio>, float>)
        .Command("ResetHpBonusByLongNoteRatio", &Tool::InBattle<ResetRule<&DamageRules::hpBonusByLongNoteRatio>>)
        .Command("ChangeHPReduceWhenMissNote", &Tool::InBattle<ChangeRule<&DamageRules::damageReceivedWhenMissNote>, float>)
        .Command("ResetHPReduceWhenMissNote", &Tool::InBattle<ResetRule<&DamageRules::damageReceivedWhenMissNote>>)
        .Command("ChangeHPReduceWhenPressWrongNote",
                 &Tool::InBattle<ChangeRule<&DamageRules::damageReceivedWhenPressWrongNote>, float>)
        .Command("ResetHPReduceWhenPressWrongNote", &Tool::InBattle<ResetRule<&DamageRules::damageReceivedWhenPressWrongNote>>)
        .Command("ChangeEnemyDamage", &Tool::InBattle<ChangeRule<&DamageRules::enemyDamage>, float>)
        .Command("ChangeMinHPRemainWhenEnemyDamage", &Tool::InBattle<ChangeRule<&DamageRules::minHPRemainWhenEnemyDamage>, float>)
        .Command("AddGameScore", &Tool::InBattle<AddGameScore, int>)
        .Command("AddGameScore", &Tool::InBattle<MultiplyScore, float>);
    // Names cross here: the command ChangeMyPlayer exchanges clips through ChangeMyClips, while
    // ChangeMyPlayerInMap runs the function ChangeMyPlayer. The InMap commands for the two singers
    // take either an object or its path on the stage.
    fields.Command("ChangeMyPlayer", &Tool::InBattle<ChangeMyClips, Clips>)
        .Command("ChangeOpponentPlayer", &Tool::InBattle<ChangeOpClips, Clips>)
        .Command("ChangeGirlfriendPlayer", &Tool::InBattle<ChangeGfClips, Clips>)
        .Command("ChangeMyPlayerInMap", &Tool::InBattle<ChangeMyPlayer, Object>)
        .Command("ChangeMyPlayerInMap", &Tool::InBattle<ChangeMyPlayerTo, String>)
        .Command("ChangeOpPlayerInMap", &Tool::InBattle<ChangeOpPlayer, Object>)
        .Command("ChangeOpPlayerInMap", &Tool::InBattle<ChangeOpPlayerTo, String>)
        .Command("ChangeGirlFriendInMap", &Tool::InBattle<ChangeGirlfriend, Object>)
        .Command("MappingNote", &Tool::InBattle<MapNotes, Asset<NoteMappingData>>);
    // NextLevel and GoToHome need the battle's flow. The commands registered with Anywhere take no
    // battle and work on shared objects or stored data instead.
    fields.Command("NextLevel", &Tool::InBattle<NextLevel>)
        .Command("GoToHome", &Tool::InBattle<GoToHome>)
        .Command("ShowTextGameController", &Tool::Anywhere<ShowTextGame, int>)
        .Command("UnlockWeekStoryMode", &Tool::Anywhere<UnlockWeek, String>)
        .Command("UnlockWeekStoryModeNoteUp", &Tool::Anywhere<UnlockWeekNoteUp, String>)
        .Command("ChangeListSongWeekStoryMode", &Tool::Anywhere<ChangeSongsOfWeek, String>)
        .Command("PlaySound", &Tool::Anywhere<PlaySound, Asset<AudioClip>>)
        .Command("PlayBGMusic", &Tool::Anywhere<PlayMusic, Asset<AudioClip>>)
        .Command("PlayBGMusic", &Tool::StopMusic)
        .Command("FireActionEvent", &Tool::Anywhere<FireActionEvent, String>);
}

// Registered as PlayBGMusic without an argument, so that command with no clip ends the music.
void AnimationTool::StopMusic() { AudioManager2::Instance()->StopBGM(); }

// Chooses each of three numbers at random between those of the two corners. False: the text has another form.
static bool Between(const String& corners, std::array<float, 3>& chosen) {
    // Cut at the colon into corners, then at the commas into numbers: "-1,0,0:1,2,0" chooses the
    // first from -1 to 1, the second from 0 to 2 and leaves the third at 0.
    Words ends(corners);
    if (ends.size() < 2) {
        LogWarning("expected \"x,y,z:x,y,z\", found \"", corners, "\"");
        return false;
    }
    Words low(ends[0], ','), high(ends[1], ',');
    // Each number is drawn on its own, so the results fill the whole box and not just the line
    // between its corners. Numbers left out count as 0: in "-1:1" only the first one varies.
    for (std::size_t i = 0; i < chosen.size(); i++) chosen[i] = Random::Between(low.Number(i, 0), high.Number(i, 0));
    return true;
}

void AnimationTool::RandomPosition(String corners) {
    // The scene is flat, so the third number is drawn but not used. A text in another form leaves
    // the object where it is.
    if (std::array<float, 3> place; Between(corners, place)) object->SetWorldAt({place[0], place[1]});
}

void AnimationTool::RandomRotation(String corners) {
    // Only the third number turns an object within the picture: "0,0,-15:0,0,15" tilts it by up to
    // 15 degrees either way. The angle is replaced, not added to, so repeated calls don't build
    // up.
    if (std::array<float, 3> angles; Between(corners, angles)) object->angle = angles[2];
}
