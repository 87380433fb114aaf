/*
 * Fills the list with songs under the headings of their weeks, and starts the song that is chosen.
 * Start turns the songs of LevelController into lines, TemplateFor picks a heading or a row for
 * each, and the cell's Show fills it. A choice ends in OnChosen, which reads the difficulty from
 * the tabs only then.
 */
#include "menus/home/SetList.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/TabController.h"
#include "core/util/TextUtility.h"
#include "engine/Palette.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "flow/SceneController.h"
#include "flow/SongLaunch.h"
#include <algorithm>

COMPONENT(SetListRow, CellView);
COMPONENT(SetListWeek, CellView);
COMPONENT(SetList, CellList);

void SetListRow::Describe(Fields& fields) { fields(FIELD(title))(FIELD(info))(FIELD(face))(FIELD(mark)); }
void SetListRow::Show() {
    const Song& song = *item.song;
    // The best score comes from free play, whatever mode the list starts songs in; 0 counts as not
    // played.
    int best = PlayerDataKeys::GetHighScore(GameMode::FreePlay, song.id);
    bool isSelected = item.song == LevelController::ins->GetCurrentSong();
    title->text = song.songName;
    info->text = Join(song.singer, "  ·  ", song.bpm, " BPM  ·  ",
                      best > 0 ? TextUtility::FillIn(Translated("best {0}"), {TextUtility::FormatThousands(best)})
                               : Translated("not played yet"));
    face->sprite = song.opCharacterIcon.sprite;
    Ref<Image>(Get<Image>())->colour = Palette::Get(isSelected ? "night" : "row");
    mark->colour = Palette::Get(isSelected ? "amber" : "offText");
}

void SetListWeek::Describe(Fields& fields) { fields(FIELD(title)); }
void SetListWeek::Show() {
    const Song& first = *item.song;
    title->text =
        first.id == Song::TutorialId ? Translated("Warm-up") : TextUtility::FillIn(Translated("Week {0}"), {Join(first.week)});
}

void SetList::Describe(Fields& fields) { fields(FIELD(weekView))(FIELD(difficulties)); }
void SetList::Start() {
    LevelController& level = *LevelController::ins;
    std::vector<SetListLine> lines;
    for (auto& song : level.listSong) {
        // A heading goes before each song whose week differs from that of the line above, so the
        // songs must come grouped by week: weeks 1, 1, 2 give heading, song, song, heading, song.
        if (lines.empty() || lines.back().song->weekId != song->weekId) lines.push_back({song, true});
        lines.push_back({song, false});
    }
    difficulties[std::size_t(level.gameDifficultMode)]->setActive(true);
    SetItems(std::move(lines));
}
void SetList::OnEnabled() { gameMode = LevelController::ins->gameMode; }
Ref<CellView> SetList::TemplateFor(int index) { return items[std::size_t(index)].isWeek ? Ref<CellView>(weekView) : cellView; }

void SetList::OnChosen(const SetListLine& line) {
    // The position of the active tab is the difficulty, so the tabs must stand in the order of
    // DifficultMode: the third tab gives 2.
    auto chosen = std::ranges::find_if(difficulties, [](auto& tab) { return tab->active; });
    auto* scene = Scenes::Find<SceneController>();
    scene->Run(scene->LoadSongGameScene(
        {.song = line.song, .gameMode = gameMode, .difficulty = DifficultMode(chosen - difficulties.begin())}));
}
