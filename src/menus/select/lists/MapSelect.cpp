/*
 * Offers songs from the catalogue either as stages or as music, depending on `isSong`, and
 * previews the selected one. An entry refers to its song just by id, so SongOf looks the song up
 * wherever it is needed and may find none. A preview waits for the sheet to rest, then shows an
 * avatar, builds the stage in the theatre or starts the music player. ClearPreview undoes the
 * changes of the stage and music paths, whichever of them ran.
 */
#include "menus/select/lists/MapSelect.h"
#include "audio/MusicPlayer.h"
#include "battle/ground/StageLoader.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Image.h"
#include "menus/home/StageView.h"
#include "menus/musicplayer/MusicPlayerScreen.h"
#include "songs/Catalogue.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include <algorithm>

COMPONENT(MapSelect, CharacterSelect);

void MapSelect::Describe(Fields& fields) {
    fields(FIELD(isSong))(FIELD(coins))(FIELD(defaultName))(FIELD(defaultIcon))(FIELD(backdrop))(FIELD(record));
}

// ---- the stages or songs
static bool IsOffered(const Song& song, bool isSong) {
    return song.songType == SongType::NORMAL && song.id != Song::TutorialId && (isSong || song.isSelectBackground);
}

std::vector<SelectItem> MapSelect::LoadItems() {
    std::vector<SelectItem> items;
    auto add = [&](const std::string& id, const std::string& name, Asset<Sprite> icon, const std::string& description) {
        auto resource = std::make_shared<CharacterResource>();
        resource->id = id;
        resource->Name = name;
        resource->Icon = std::move(icon);
        // The size before the insertion is the entry's position, counted with the default entry.
        // With `coins` at 50, positions 0, 2 and 4 get the price 50, positions 1 and 3 get 0.
        items.push_back({resource, description, {.coins = items.size() % 2 ? 0 : coins}});
    };
    add(listSpriteDefault.at(0), Translated(defaultName), defaultIcon,
        Translated(isSong ? "Use default song!" : "Each song on its own stage"));
    std::string about = Translated(isSong ? "The music of song <color=#FF9800>{0}</color> will be used for any other songs!"
                                          : "The next song is played on the stage of <color=#FF9800>{0}</color>");
    if (isSong) about += "\n" + Translated("Use custom song will not submit score to leaderboard");
    for (const SongRef& song : Catalogue::ins->listAllSong) // also songs that the current mode lacks: some may be bought
        if (IsOffered(*song, isSong))
            add(song->id, song->songName, song->Picture(), TextUtility::FillIn(about, {song->songName}));
    return items;
}

SongRef MapSelect::SongOf(const std::string& id) const {
    for (const SongRef& song : Catalogue::ins->listAllSong)
        if (song->id == id || (id == listSpriteDefault.at(0) && IsOffered(*song, isSong))) return song;
    return {};
}

bool MapSelect::Matches(const SelectItem& item, const std::string& search) const {
    SongRef song = SongOf(item.Id());
    return CharacterSelect::Matches(item, search) || (song && TextUtility::ContainsIgnoringCase(song->SingerNames(), search));
}

// An entry whose song is gone from the catalogue counts as here, as there is nothing to download
// for it. MakeReady still refuses it.
bool MapSelect::IsHere(const SelectItem& item) const {
    SongRef song = SongOf(item.Id());
    return !song || song->IsOnDevice();
}

DownloadManager::Work MapSelect::DownloadOf(const SelectItem& item) const {
    // The work holds its own reference to the song, so it doesn't depend on the entry or this list
    // when it runs later.
    return [song = SongOf(item.Id())] { return AssetDeliveryDownload::Instance()->DownloadMap(song); };
}

// Gives true only if the entry can be used. The default entry needs no file; any other must pass
// the base class's check, and a map that has to be downloaded must turn out to hold MapData.
RoutineOf<bool> MapSelect::MakeReady(SelectItem item) {
    if (item.Id() == listSpriteDefault.at(0)) co_return true;
    SongRef song = SongOf(item.Id());
    if (!song || !co_await CharacterSelect::MakeReady(item)) co_return false; // a new catalogue may lack the song
    if (!song->NeedToDownloadAsset()) co_return true;
    LoadingSign sign(this);
    auto* delivery = AssetDeliveryDownload::Instance();
    co_await delivery->CheckAndDownloadMap(song);
    SceneObject* map = delivery->GetMap(*song);
    if (map && map->Get<MapData>()) co_return true;
    delivery->Discard(*song); // the downloaded file holds no stage
    co_return false;
}

// ---- the preview
Routine MapSelect::ShowPreviewRoutine(SelectItem item) {
    Ref<Sheet> sheet = object->GetAbove<Sheet>(); // a stage wouldn't move along with the sheet
    if (!sheet->IsAtRest()) co_yield Until([sheet] { return sheet->IsAtRest(); });
    // Looked up after the wait, so the song comes from the catalogue as it is by then.
    SongRef song = SongOf(item.Id());
    if (!song || !IsHere(item))
        ShowAvatar(item);
    else if (isSong)
        co_await PreviewMusic(song);
    else
        co_await ShowStage(song);
}

Routine MapSelect::ShowStage(SongRef song) {
    auto* delivery = AssetDeliveryDownload::Instance();
    {
        // The block ends the loading sign as soon as the download is over, before the stage is
        // built.
        LoadingSign sign(this);
        co_await delivery->CheckAndDownloadMap(song);
    }
    SceneObject* map = delivery->GetMap(*song);
    if (!map) co_return;
    // The theatre is spawned once and then reused; ClearPreview only switches it off and empties
    // its place.
    if (!theatre) theatre = Resources::Spawn("select/Theatre", Scenes::Root());
    theatre->SetActive(true);
    constexpr Rect PART{{-2.8f, -2}, {2.8f, 4.3f}}; // the interesting part of every stage, in units
    // PART is 5.6 units wide and 6.3 high. The view is fitted to the parent of `tCharacterShow`,
    // so that this part lands where other previews appear.
    HomeStage::View view = StageView::Fit(PART, *tCharacterShow->Parent());
    auto* camera = theatre->GetBelow<Camera>();
    camera->object->at = view.at;
    camera->size = view.size;
    MapData* stage = MapData::Place(*map, *theatre->Find("Place"));
    auto hideSingers = [stage] {
        for (auto& singer : {stage->myPlayer, stage->girlFriendPlayer, stage->opPlayer}) SetShown(singer, false);
    };
    hideSingers();
    stage->onSingersChanged.Add(stage, hideSingers); // a map with several stages changes singers
    StageLoader::SetLayerExceptSkipped(*stage->object, "Theatre");
    // Comes after the stage is placed. If the map is missing, the routine has already ended and
    // the screens stay visible.
    HideScreensBehind();
    delivery->UnloadAllCurrentAssets(song.get());
}

Routine MapSelect::PreviewMusic(SongRef song) {
    constexpr double THEME = 0.3; // part of the song's length at which the song is in full swing
    SceneObject* disc = record->Clone(tCharacterShow.Get());
    disc->Find("Disc")->Get<Image>()->sprite = song->disc.sprite;
    disc->Find("Face")->Get<Image>()->sprite = song->opCharacterIcon.sprite;
    Ref<MusicPlayerScreen> player = MusicPlayerScreen::ins;
    if (!player) co_return;
    // Set before Play, so that ClearPreview also stops a song that is still being loaded.
    isSongPlaying = true;
    player->Play(song);
    // The player may be destroyed during the wait. The condition then ends the wait, and the check
    // below skips the jump. A song of 200 seconds is heard from second 60.
    co_yield Until([player] { return !player || player->IsPlaying(); });
    if (player) player->musicPlayer->ChangeTime(player->musicPlayer->GetLength() * THEME);
}

void MapSelect::HideScreensBehind() {
    SceneObject* view = object->GetAbove<Sheet>()->object;
    for (auto& screen : view->Parent()->Children()) {
        // The music player still plays, so only its button is hidden.
        SceneObject* seen = screen->Get<MusicPlayerScreen>() ? screen->Find("Open") : screen.get();
        // Only what is active now is recorded, so ShowScreensBehind doesn't open a screen that was
        // closed before.
        if (seen != view && seen->IsActive()) hiddenScreens.push_back(seen);
    }
    hiddenScreens.push_back(backdrop);
    for (auto& screen : hiddenScreens) SetShown(screen, false);
}

void MapSelect::ShowScreensBehind() {
    for (auto& screen : hiddenScreens) SetShown(screen, true);
    hiddenScreens.clear();
}

// Works after any kind of preview, or none: the list of hidden screens may be empty and the
// theatre may not exist yet. The music player is hidden only if this list has started it.
void MapSelect::ClearPreview() {
    CharacterSelect::ClearPreview();
    ShowScreensBehind();
    if (theatre) {
        theatre->SetActive(false);
        for (auto& stage : theatre->Find("Place")->Children()) stage->Destroy();
    }
    if (isSongPlaying && MusicPlayerScreen::ins) MusicPlayerScreen::ins->Hide();
    isSongPlaying = false;
}
