#include "menus/home/SetList.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/TabController.h"
#include "core/util/TextUtility.h"
#include "engine/Palette.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "flow/SceneController.h"
#include "flow/SongLaunch.h"
#include <algorithm>

COMPONENT(SetListRow, CellView);
COMPONENT(SetListWeek, CellView);
COMPONENT(SetList, Component, ListSource);

void SetListRow::Describe(Fields& fields) { fields(FIELD(title))(FIELD(info))(FIELD(face))(FIELD(mark)); }
void SetListRow::RefreshCellView() {
    int best = PlayerDataKeys::GetHighScore(GameMode::FreePlay, song->id);
    bool isSelected = song == LevelController::ins->GetCurrentSong();
    title->text = song->songName;
    info->text = Join(song->singer, "  ·  ", song->bpm, " BPM  ·  ",
                      best > 0 ? TextUtility::FillIn(Translated("best {0}"), {TextUtility::FormatThousands(best)})
                               : Translated("not played yet"));
    face->sprite = song->opCharacterIcon.sprite;
    Get<Image>()->colour = Palette::Get(isSelected ? "night" : "row");
    mark->colour = Palette::Get(isSelected ? "amber" : "offText");
}

void SetListWeek::Describe(Fields& fields) { fields(FIELD(title)); }

void SetList::Describe(Fields& fields) { fields(FIELD(list))(FIELD(row))(FIELD(week))(FIELD(difficulties)); }
void SetList::Start() {
    LevelController& level = *LevelController::ins;
    for (auto& song : level.listSong) {
        if (lines.empty() || lines.back().song->weekId != song->weekId) lines.push_back({song, true});
        lines.push_back({song, false});
    }
    difficulties[std::size_t(level.gameDifficultMode)]->setActive(true);
    list->SetSource(this);
}
void SetList::Play(const SongRef& song) {
    auto chosen = std::ranges::find_if(difficulties, [](auto& tab) { return tab->active; });
    auto* scene = Scenes::Find<SceneController>();
    scene->Run(scene->LoadSongGameScene(
        {.song = song, .gameMode = GameMode::FreePlay, .difficulty = DifficultMode(chosen - difficulties.begin())}));
}

float SetList::CellSize(VirtualList&, int index) {
    return lines[std::size_t(index)].isWeek ? week->object->size.y : row->object->size.y;
}
CellView* SetList::CellAt(VirtualList& from, int index) {
    auto& [song, isWeek] = lines[std::size_t(index)];
    if (isWeek) {
        auto* cell = static_cast<SetListWeek*>(from.Take(week));
        cell->title->text = song->id == Song::TutorialId ? Translated("Warm-up")
                                                         : TextUtility::FillIn(Translated("Week {0}"), {Join(song->week)});
        return cell;
    }
    auto* cell = static_cast<SetListRow*>(from.Take(row));
    cell->song = song;
    cell->RefreshCellView();
    Event<>& onClick = cell->Get<Button>()->onClick;
    onClick.Remove(this);
    onClick.Add(this, [this, cell] { Play(cell->song); });
    return cell;
}
