#include "stage/AllModLoader.h"
#include "core/GameStatic.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "flow/loading/AlphaLoading.h"
#include "flow/loading/SceneLoading.h"
#include "stage/BPMTick.h"
#include "stage/IStageBattle.h"
#include "stage/MapData.h"
#include "stage/events/DataEventHandler.h"
#include <utility>

COMPONENT(AllModLoader, Component);

static constexpr float FADE = 0.1f; // seconds

void AllModLoader::Describe(Fields& fields) { fields(FIELD(listMapId))(FIELD(mapPoolSize)); }

void AllModLoader::Start() { StartRoutine(Begin()); }

void AllModLoader::OnDestroyed() {
    if (isCovering) AlphaLoading::Instance()->EndLoading(FADE); // the player has left before the stages were loaded
}

Routine AllModLoader::Begin() {
    isCovering = !SceneLoading::IsAnyShown(); // an earlier loading screen stays until the stages are loaded
    if (isCovering) AlphaLoading::Instance()->StartLoading(FADE);
    co_await PreloadRoutine();
    if (!GameStatic::Battle<IStageBattle>()) SetCurrentMap(); // without a battle, as in a preview, the first stage shows at once
}

// ---- ahead of the song
Routine AllModLoader::PreloadRoutine() {
    isLoadMapDone = false;
    int end = std::min(int(listMapId.size()), currentMapIndex + mapPoolSize);
    for (int i = currentMapIndex; i < end; i++) co_await LoadMap(i);
    isLoadMapDone = true;
    if (std::exchange(isCovering, false)) AlphaLoading::Instance()->EndLoading(FADE);
}

Routine AllModLoader::LoadMap(int index) {
    TimingMap& entry = listMapId[index];
    if (entry.map) co_return;
    std::string path = "maps/" + entry.mapId;
    auto job = Resources::PrepareTemplate(path);
    float all = std::min(int(listMapId.size()), mapPoolSize);
    while (!job->IsDone()) {
        if (isCovering) {
            int percent = int((index + job->progress) / all * 100); // the stages before `index` are loaded already
            AlphaLoading::Instance()->ShowCustomLoadingText(
                TextUtility::FillIn(Translated("Loading map {0} - progress {1}"), {entry.mapId, std::to_string(percent)}));
        }
        co_yield NextFrame();
    }
    SceneObject* map = Resources::Template(path);
    if (!map) co_return;
    entry.map = map->Clone(object); // cloned now, not in the middle of the song
    entry.map->SetActive(false);
    // The events that come with the stage belong to another song.
    for (auto* events : entry.map->GetAllBelow<DataEventHandler>(true)) events->object->Remove(events);
}

// ---- in the song
void AllModLoader::Update() {
    auto battle = GameStatic::Battle<IStageBattle>();
    const TimingMap* next = GetNextMap();
    if (battle && next && !isSwitching && battle->SongClock().GetCurrentTimePlay() > next->time) StartRoutine(SwitchRoutine());
}

Routine AllModLoader::SwitchRoutine() {
    isSwitching = true;
    co_yield Until([this] { return GetNextMap()->map || isLoadMapDone; });
    co_await LoadMap(currentMapIndex + 1); // in case the pool keeps only one stage loaded
    Ref<SceneObject> before = std::exchange(GetCurrentMap()->map, nullptr);
    currentMapIndex++;
    if (GetCurrentMap()->map) {
        if (before) before->DestroyNow();
        SetCurrentMap();
    } else
        GetCurrentMap()->map = before; // the next stage can't be loaded
    isSwitching = false;
    if (isLoadMapDone) StartRoutine(PreloadRoutine());
}

void AllModLoader::SetCurrentMap() {
    const TimingMap* entry = GetCurrentMap();
    if (!entry || !entry->map) return;
    LogInfo("All mod load map ", entry->mapId);
    entry->map->SetActive(true);
    auto* map = entry->map->Get<MapData>();
    auto* stage = object->GetAbove<MapData>();
    if (!map || !stage) return LogError(entry->map->Path(), ": a stage needs MapData on its root");
    stage->TakeMap(*map);
    onMapChanged.Raise(*map);
}
