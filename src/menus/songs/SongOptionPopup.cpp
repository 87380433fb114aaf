/*
 * Collects the options for one play of a song and starts it, directly or after a rewarded ad. Show
 * stores the song and mode and resets the widgets, which are themselves the store of the options:
 * Choices reads them anew for each play. RefreshPlayButtons decides which of the two play buttons
 * is seen, and has to run whenever an option changes. PlayWithAds records the options as unlocked
 * for the song and mode, then ends in Play like the other button.
 */
#include "menus/songs/SongOptionPopup.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CheckBoxAnimation.h"
#include "core/ui/Sheet.h"
#include "core/ui/TabController.h"
#include "engine/data/Number.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "flow/RewardedAd.h"
#include "menus/hub/ModeSelectController.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"

COMPONENT(SongOptionPopup, Component);

void SongOptionPopup::Describe(Fields& fields) {
    fields(FIELD(container))(FIELD(songName))(FIELD(storyButton))(FIELD(sides))(FIELD(character1Image))(FIELD(character2Image));
    fields(FIELD(character1))(FIELD(character2))(FIELD(noteDown))(FIELD(noteUp))(FIELD(noteDirections));
    fields(FIELD(botPlay))(FIELD(startTime))(FIELD(endTime));
    fields(FIELD(buttonPlay))(FIELD(buttonPlayByAds))(FIELD(guideText));
    fields.Command("OnSelectBotPlay", &SongOptionPopup::OnSelectBotPlay).Command("OnResetAll", &SongOptionPopup::OnResetAll);
    fields.Command("RefreshPlayButtons", &SongOptionPopup::RefreshPlayButtons);
    fields.Command("Play", &SongOptionPopup::Play).Command("PlayWithAds", &SongOptionPopup::PlayWithAds);
    fields.Command("OpenStoryMode", &SongOptionPopup::OpenStoryMode);
}

void SongOptionPopup::Wake() {
    ins = this;
    for (auto& field : {startTime, endTime}) field->onChanged.Add(this, &SongOptionPopup::RefreshPlayButtons);
}

bool SongOptionPopup::IsOffered() {
    bool isSwitchedOn = RemoteConfig::GetRemoteInt(KeyOf(RemoteFeatureSwitch::CUSTON_SONG_OPTION_ENABLE), 1) >= 1;
    return ins && isSwitchedOn && GameConfig::CUSTOM_SONG_OPTION_ENABLE >= 1;
}

void SongOptionPopup::Show(const SongRef& song, GameMode mode) {
    currentSong = song;
    currentGameMode = mode;
    songName->text = song->songName;
    character1Image->sprite = song->myCharacterIcon;
    character2Image->sprite = song->opCharacterIcon;
    SetShown(storyButton, !song->isFreePlayOnly && Weeks::Find(Weeks::OfMode(GameMode::StoryMode), song->week));
    SetShown(sides, song->hasOpponent);
    SetShown(noteDirections, HasRisingNotes(*song, mode));
    // Comes after currentSong and currentGameMode are set, because the reset refreshes the play
    // buttons, which look up that song's unlocked options. It comes before the sheet opens, so
    // that the options of the last song aren't seen.
    OnResetAll();
    container->Open();
}

void SongOptionPopup::OnResetAll() {
    character1->setActive(true);
    noteDown->setActive(true);
    botPlay->Init(false);
    startTime->SetValue("");
    endTime->SetValue("");
    RefreshPlayButtons();
}

void SongOptionPopup::OnSelectBotPlay() {
    botPlay->Toggle();
    RefreshPlayButtons();
}

// ---- the chosen options
static int Seconds(const InputField& field) { return std::max(0, ParseNumber<int>(field.value).value_or(0)); }

PlayChoices SongOptionPopup::Choices() const {
    PlayChoices choices{.isSwapCharacter = character2->active,
                        .isBotPlay = botPlay->isEnable,
                        .isCustomSong = HasCustomOptions(),
                        .startTimeCustom = Seconds(*startTime),
                        .endTimeCustom = Seconds(*endTime)};
    if (noteUp->active) choices.mode = PlayMode::Of(currentGameMode).rising;
    // An end that isn't after the start is dropped, and 0 is also what an empty field gives: start
    // 60 with end 30 becomes 60 and 0, and so does start 60 with no end.
    if (choices.endTimeCustom <= choices.startTimeCustom) choices.endTimeCustom = 0;
    return choices;
}

bool SongOptionPopup::HasCustomOptions() const {
    // The time fields are tested as text and not as numbers, so a typed "0" counts as a custom
    // option although it gives 0 seconds.
    return character2->active || noteUp->active || botPlay->isEnable || !startTime->value.empty() || !endTime->value.empty();
}

void SongOptionPopup::RefreshPlayButtons() {
    // The time fields are listened to from Wake on, so a change can arrive before Show has set a
    // song.
    if (!currentSong) return;
    // Usual options are free. Changed ones are free too once PlayWithAds has recorded them for
    // this song in this mode.
    bool isFree = !HasCustomOptions() || PlayerDataKeys::IsSongOptionOn(currentGameMode, currentSong->id);
    SetShown(buttonPlay, isFree);
    SetShown(buttonPlayByAds, !isFree);
    guideText->text = isFree ? "" : Translated("Watch an ads to unlock all feature");
}

// ---- playing
void SongOptionPopup::Play() { LaunchSong(currentSong, currentGameMode, Choices()); }

void SongOptionPopup::PlayWithAds() {
    RewardedAd::Earn([popup = Ref<SongOptionPopup>(this), song = currentSong, mode = currentGameMode] {
        // This is the same count from which SongCellInfo::Of works out how many ads are left to
        // unlock the song, so an ad for options counts there as well.
        PlayerDataKeys::SetSongAdsWatched(mode, song->id, PlayerDataKeys::GetSongAdsWatched(mode, song->id) + 1);
        PlayerDataKeys::SetSongOption(mode, song->id, true);
        Analytics::LogDesignEvent(Join(NameOf(mode), ":WatchAds:", song->id));
        RewardedAd::OnceClosed([popup, song] {
            // The sheet may have been closed or opened for another song during the ad. Then
            // nothing starts, but the options stay recorded as unlocked.
            if (popup && popup->container->IsOpen() && popup->currentSong == song) popup->Play();
        });
    });
}

// ---- the story
void SongOptionPopup::OpenStoryMode() { ModeSelectController::GoTo("StoryMode", currentSong->weekId); }
