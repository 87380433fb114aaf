/*
 * Decides which characters sing each chart note, keeps who is in front on each side, and connects
 * whatever dances to the song's clock. GetPlayers() turns a note into singers by way of
 * AddSingers() and, for notes that are not the main one, GetSubPlayer(). SwapCharacter(), the
 * ChangeMyPlayerInMap() family and TakeMap() alter the sides and raise onSingersChanged once the
 * new state is complete. AddTick() stores songClock, which shadows and a stage taken over later
 * need in order to join the beat.
 */
#include "stage/MapData.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/ui/TextAnimation.h"
#include "engine/Resources.h"
#include "engine/video/VideoPlayer.h"
#include "stage/AllModLoader.h"
#include "stage/BPMTick.h"
#include "stage/InGameAnimationControl.h"
#include "stage/cast/Character.h"
#include "stage/cast/SubCharacter.h"
#include "stage/events/GameValueChangeEventHandler.h"
#include <algorithm>

COMPONENT(MapData, Component);
COMPONENT(InGameAnimationControl, Component);

void MapData::Describe(Fields& fields) {
    fields(FIELD(videoPlayer))(FIELD(isYoutubeVideoOnly));
    fields(FIELD(myPlayer))(FIELD(opPlayer))(FIELD(girlFriendPlayer))(FIELD(myPlayers))(FIELD(opPlayers))(
        FIELD(girlFriendPlayers))(FIELD(isUseGfSection))(FIELD(listTick))(FIELD(hasCharacterShadow))(FIELD(listStartAnimation))(
        FIELD(listEndAnimation))(FIELD(listLoseAnimation))(FIELD(backgroundMusicStart))(FIELD(backgroundMusicEnd))(
        FIELD(musicInst))(FIELD(musicVoice))(FIELD(noteDatas))(FIELD(voiceData))(FIELD(voiceBpmDeltaBefore))(
        FIELD(voiceBpmDeltaAfter))(FIELD(voiceBpmMaxTime))(FIELD(noteMappingData))(FIELD(tapArea))(FIELD(perfectArea))(
        FIELD(shortNote))(FIELD(longNote))(FIELD(tapEffect))(FIELD(textScoreBonusEffect))(FIELD(comboTextEachTurnEffect))(
        FIELD(healthBarCustom))(FIELD(timeBarCustom))(FIELD(introAsset))(FIELD(animCustomGameOver))(FIELD(allModLoader))(
        FIELD(food))(FIELD(enemyDamage))(FIELD(minHPRemainWhenEnemyDamage))(FIELD(hpReduceWhenPressWrong))(FIELD(maxHealth))(
        FIELD(isShowOpNote))(FIELD(isAllowChangeCharacter))(FIELD(mapDataConfig))(FIELD(mapDataConfigV2));
    fields.Command("ChangeMyPlayerInMap", &MapData::ChangeMyPlayerInMap)
        .Command("ChangeOpPlayerInMap", &MapData::ChangeOpPlayerInMap)
        .Command("ChangeGirlfriendInMap", &MapData::ChangeGirlfriendInMap);
}

void MapData::Wake() {
    // ResetVideoPlayerPositionToDefault() returns to this place, so the video has to stand where
    // it belongs when the stage wakes.
    if (videoPlayer) videoPosition = videoPlayer->object->at;
    // An entry that cannot follow the beat is only reported; it stays in the list.
    for (auto& dancer : listTick)
        if (dancer && !dancer->Get<IBeatTickReceiver>())
            LogError(dancer->Path(), ": nothing on it moves with the beat, as an AnimationTick does; but it stands in listTick");
    // TakeMap() appends another stage's handler lists to these, so both stages must have woken
    // before it is called.
    for (auto* handler : object->GetAllBelow<GameAccuracyHandler>(true)) listGameAccuracyChangeHandlers.push_back(handler);
    for (auto* handler : object->GetAllBelow<GameHealthChangeEventHandler>(true)) listGameHealthChangeHandlers.push_back(handler);
}

// Works on a clone, so the template itself stays unchanged. The result is never null: a root
// without MapData is logged and gets one with default values.
MapData* MapData::Place(SceneObject& map, SceneObject& background) {
    SceneObject* stage = map.Clone(&background);
    stage->SetActive(true);
    if (MapData* data = stage->Get<MapData>()) return data;
    LogError(stage->Path(), ": a stage needs MapData on its root");
    return stage->Add<MapData>();
}

void MapData::ResetVideoPlayerPositionToDefault() {
    if (videoPlayer) videoPlayer->object->at = videoPosition;
}

void MapData::DisableAllInGameTextAnimation() {
    for (TextAnimation* text : object->GetAllBelow<TextAnimation>(true)) text->object->SetActive(false);
}

// Copies only the song's music, charts and note mapping. The voice windows, the difficulty and the
// singers remain those of this stage.
void MapData::TakeSong(const MapData& other) {
    musicInst = other.musicInst;
    musicVoice = other.musicVoice;
    noteDatas = other.noteDatas;
    voiceData = other.voiceData;
    noteMappingData = other.noteMappingData;
    isYoutubeVideoOnly = true; // the stage's own video is seen, but not heard
}

// A main singer who is also in the side's list is handed over twice, and TakeMap() runs all of
// this again, so BPMTick::Add() has to cope with repeats.
void MapData::AddTick(BPMTick& clock) {
    songClock = &clock;
    for (auto* side : {&myPlayers, &opPlayers, &girlFriendPlayers})
        for (auto& singer : *side)
            if (singer) clock.Add(singer->object);
    for (auto& singer : {myPlayer, opPlayer, girlFriendPlayer})
        if (singer) clock.Add(singer->object);
    clock.Add(object);
    for (auto& dancer : listTick) clock.Add(dancer.Get());
}

// ---- voices
bool MapData::SingsItself(const Ref<Character>& singer) const { return voiceData && singer && singer->IsVoiceEnabled(); }
// A stage's own value counts only above 0. Both 0 and the default of -1 lead to the configured
// one.
float MapData::VoiceBpmBefore() const { return voiceBpmDeltaBefore > 0 ? voiceBpmDeltaBefore : GameConfig::VOICE_BPM_BEFORE; }
float MapData::VoiceBpmAfter() const { return voiceBpmDeltaAfter > 0 ? voiceBpmDeltaAfter : GameConfig::VOICE_BPM_AFTER; }

// ---- who sings
void MapData::AddSingers(const Ref<Character>& main, const Characters& all, const std::string& tag) {
    // Expects `singers` to be empty. Singers who are not active in the scene are passed over even
    // if their tag fits, and a note without a tag goes straight to the main singer.
    if (!tag.empty())
        for (auto& singer : all)
            if (singer && singer->object->IsActiveInScene() && (singer->tag == tag || std::ranges::count(singer->tags, tag)))
                singers.push_back(singer);
    // Steps in only when nobody matched. If there is no main singer either, the list stays empty
    // and the note has no singer.
    if (singers.empty() && main) singers.push_back(main);
}

const MapData::Characters& MapData::GetPlayers(const BoxBaseData& note) {
    singers.clear();
    Ref<Character>* current = &currentOpPlayer;
    // The companion's section is tested first and so wins over mustHitSection. Without a main
    // companion, her notes fall to one of the two sides.
    if (isUseGfSection && note.gfSection && girlFriendPlayer) {
        current = &currentGirlFriend;
        AddSingers(girlFriendPlayer, girlFriendPlayers, note.note_tag);
    } else if (note.mustHitSection) {
        current = &currentMyPlayer;
        AddSingers(myPlayer, myPlayers, note.note_tag);
    } else
        AddSingers(opPlayer, opPlayers, note.note_tag);
    // Must come before shadows replace the singers below, so that the one in front is the real
    // character and not a shadow. With no singer, the one in front stays.
    if (!singers.empty()) *current = singers[0];
    if (!note.isMainNote && hasCharacterShadow)
        for (auto& singer : singers) singer = GetSubPlayer(*singer);
    return singers;
}

// Keeps one shadow for each singer, made when first needed and found again by its source.
// CopyProperty() runs at every call, for new and known shadows alike.
Ref<Character> MapData::GetSubPlayer(Character& singer) {
    if (!singer.hasShadow) return &singer;
    auto known = std::ranges::find_if(shadows, [&](auto& shadow) { return shadow && shadow->source == &singer; });
    if (known == shadows.end()) {
        known = shadows.insert(known, SubCharacter::Make(singer));
        // AddTick() does not go through `shadows`, so a new one joins the clock here.
        if (songClock) songClock->Add((*known)->object);
    }
    (*known)->CopyProperty();
    return (*known)->character;
}

// ---- who stands where
void MapData::SwapCharacter() {
    // Each side is given the role it has held so far, so this has to happen before the two sides
    // are exchanged.
    auto face = [](const Ref<Character>& main, const Characters& all, CharacterRole role) {
        if (main) main->SetSwapDirection(role);
        for (auto& singer : all)
            if (singer) singer->SetSwapDirection(role);
    };
    face(myPlayer, myPlayers, CharacterRole::Boyfriend);
    face(opPlayer, opPlayers, CharacterRole::Opponent);
    std::swap(myPlayer, opPlayer);
    std::swap(myPlayers, opPlayers);
    // Whoever was in front belonged to the old side, so both sides start again with their main
    // singer. The companion is not affected.
    currentMyPlayer = myPlayer;
    currentOpPlayer = opPlayer;
    isSwapped = !isSwapped;
    onSingersChanged.Raise();
}

// While swapped, the one drawn as Boyfriend is found in opPlayer: true != true is false, so the
// last line answers. The members are references, so writing to them changes the stage itself.
MapData::RoleSingers MapData::SingersAsDrawn(CharacterRole role) {
    if (role == CharacterRole::Girlfriend) return {girlFriendPlayer, girlFriendPlayers, currentGirlFriend};
    if ((role == CharacterRole::Boyfriend) != isSwapped) return {myPlayer, myPlayers, currentMyPlayer};
    return {opPlayer, opPlayers, currentOpPlayer};
}

// A null singer is ignored, and one without a Character leaves only a warning. Otherwise the
// singer becomes both main and front singer of the side; the side's list is left alone.
void MapData::BringToFront(const char* command, const Ref<SceneObject>& singer, CharacterRole role) {
    if (!singer) return;
    GameLog::Log(command, " ", singer->name);
    Character* character = singer->Get<Character>();
    if (!character) return LogWarning("Doi nhan vat khong thanh cong - kiem tra lai - null");
    RoleSingers shown = SingersAsDrawn(role);
    shown.main = character;
    shown.current = character;
    onSingersChanged.Raise();
}

void MapData::ChangeMyPlayerInMap(Ref<SceneObject> singer) {
    BringToFront("ChangeMyPlayerInMap", singer, CharacterRole::Boyfriend);
}

void MapData::ChangeOpPlayerInMap(Ref<SceneObject> singer) {
    BringToFront("ChangeOpPlayerInMap", singer, CharacterRole::Opponent);
}

void MapData::ChangeGirlfriendInMap(Ref<SceneObject> singer) {
    BringToFront("ChangeGirlfriendInMap", singer, CharacterRole::Girlfriend);
}

// Neither target nor source may be null. The role is set after TakeLook(), when the new look is in
// place.
void MapData::ChangeCharacterInfo(Ref<Character> target, Ref<Character> source, CharacterRole role) {
    for (auto& shadow : shadows)
        if (shadow && shadow->source == target) shadow->object->DestroyNow(); // the shadow would keep the old look
    target->TakeLook(*source);
    target->SetSwapDirection(role);
}

// ---- songs that lead through several stages
MapData& MapData::FirstStage() {
    // Falls back to this stage if there is no loader, its list is empty, or the first template is
    // not found or has no MapData. Otherwise the result is the shared template, not a copy placed
    // in the scene.
    if (!allModLoader || allModLoader->listMapId.empty()) return *this;
    SceneObject* first = Resources::Template("maps/" + allModLoader->listMapId[0].mapId);
    MapData* stage = first ? first->Get<MapData>() : nullptr;
    return stage ? *stage : *this;
}

void MapData::TakeMap(MapData& map) {
    // Brings both stages to the same swap state first. Otherwise the other stage's myPlayer would
    // land on the wrong side.
    if (map.isSwapped != isSwapped) map.SwapCharacter();
    if (map.myPlayer) myPlayer = map.myPlayer;
    if (map.opPlayer) opPlayer = map.opPlayer;
    // Unlike the two singers above, the companion is taken over even when null, and so are
    // tapEffect and animCustomGameOver below.
    girlFriendPlayer = map.girlFriendPlayer;
    // Once cleared, CurrentMyPlayer() and its siblings answer with the new main singers.
    currentMyPlayer = currentOpPlayer = currentGirlFriend = nullptr;
    if (map.textScoreBonusEffect) textScoreBonusEffect = map.textScoreBonusEffect;
    tapEffect = map.tapEffect;
    animCustomGameOver = map.animCustomGameOver;
    // Appends and replaces nothing, so the dancers and handlers of the earlier stage go on
    // reacting.
    auto add = [](auto& to, auto& more) { to.insert(to.end(), more.begin(), more.end()); };
    add(listTick, map.listTick);
    add(listGameAccuracyChangeHandlers, map.listGameAccuracyChangeHandlers);
    add(listGameHealthChangeHandlers, map.listGameHealthChangeHandlers);
    // The new singers and dancers reach a running clock only through this second call.
    if (songClock) AddTick(*songClock);
    onSingersChanged.Raise();
}
