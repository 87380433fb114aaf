/*
 * Shows the rows and handles what reaches beyond a single row: other screens, deleting data, debug
 * mode and the effects of a changed language. OnEnabled remembers the language and both delays,
 * and OnDisabled compares them with the present values to see what there is to do. In between, the
 * rows change the settings themselves, and UpdateRows makes them show values that were changed
 * elsewhere. During a battle, changes are also passed on to the GameController.
 */
#include "menus/settings/SettingScreen.h"
#include "battle/GameController.h"
#include "core/SettingController.h"
#include "core/storage/FileStorage.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/Language.h"
#include "core/text/TextTranslator.h"
#include "core/text/TextTranslatorUI.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/Device.h"
#include "engine/ui/ScrollView.h"
#include "flow/SceneController.h"
#include "menus/calibration/AdjustTapAreaPositionController.h"
#include "menus/settings/SettingRow.h"
#include "online/backup/BackupService.h"
#include "online/client/BackendService.h"
#include "songs/Catalogue.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <cmath>

COMPONENT(SettingScreen, Component);

static constexpr const char* TAP_AREA_SCREEN = "Prefabs/SettingAdjustTapAreaPositionScreen";
static constexpr int PLACED_BY_PLAYER = 3; // a value of TapAreaPositionSetting

void SettingScreen::Describe(Fields& fields) {
    fields(FIELD(scrollRect))(FIELD(txtVersion))(FIELD(buttonTapArea))(FIELD(backendParts))(FIELD(privacyPolicy));
    fields.Command("OnUpdateLanguageText", &SettingScreen::OnUpdateLanguageText);
    fields.Command("OpenScreen", &SettingScreen::OpenScreen);
    fields.Command("OnShowCustomTapAreaPositionScreen", &SettingScreen::OnShowCustomTapAreaPositionScreen);
    fields.Command("OClearCachedDataButtonClicked", &SettingScreen::OClearCachedDataButtonClicked);
    fields.Command("OnClearData", &SettingScreen::OnClearData);
    fields.Command("OnClickEnableDebugMode", &SettingScreen::OnClickEnableDebugMode);
}

void SettingScreen::Start() {
    txtVersion->text = "Zuvo " + GameConfig::GAME_VERSION_STR;
    ShowRows();
}

void SettingScreen::OnEnabled() {
    languageOnOpen = Language::Current();
    deviceDelayOnOpen = SettingController::GetTimeNoteDelay("");
    bluetoothDelayOnOpen = SettingController::GetTimeNoteDelay("bluetooth");
    // Set before the rows are shown, since the row of the delay shows and changes the delay of the
    // output selected here.
    SettingController::CurrentAudioOutputDeviceSelected = SettingController::AudioOutputInUse();
    ShowRows();
}

void SettingScreen::ShowRows() {
    // Without a stored height the list of positions has just the entries 0 to 2, so a setting of 3
    // would point past its end. The configured default replaces it.
    if (SettingController::TapAreaPositionSetting() == PLACED_BY_PLAYER &&
        SettingController::CustomTapAreaPosition() == SettingController::NO_POSITION)
        SettingController::TapAreaPositionSetting.Set(GameConfig::TAP_AREA_POS_SETTING);
    // Follows the correction above, so that the rows show the corrected setting.
    UpdateRows();
    SetShown(buttonTapArea, GameConfig::CUSTOM_TAP_AREA_POSITION_ENABLE >= 1);
    for (auto& part : backendParts) SetShown(part, BackendService::IsSwitchedOn() && !GameController::THIS);
    SetShown(privacyPolicy, !GameConfig::PRIVACY_POLICY_URL.empty());
    scrollRect->SetOffset({});
}

static void LogDelay(const char* output, float delay) {
    Analytics::LogDesignEvent(Join("AdjustLatency:", Device::Model(), ":", output), int(std::lround(delay)));
}

void SettingScreen::OnDisabled() {
    if (GameController::THIS) GameController::THIS->ApplySetting();
    if (Language::Current() != languageOnOpen) OnLanguageChosen();
    float deviceDelay = SettingController::GetTimeNoteDelay("");
    float bluetoothDelay = SettingController::GetTimeNoteDelay("bluetooth");
    // At most one event is logged per closing: the bluetooth delay counts only if that of the
    // device is unchanged.
    if (deviceDelay != deviceDelayOnOpen)
        LogDelay("device", deviceDelay);
    else if (bluetoothDelay != bluetoothDelayOnOpen)
        LogDelay("bluetooth", bluetoothDelay);
}

void SettingScreen::OnLanguageChosen() {
    for (TextTranslatorUI* label : Scenes::FindAll<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
    // If the object itself is still active, it was disabled along with something above it, not
    // closed, so the scene isn't loaded again. During a battle it isn't either, as that would end
    // the song.
    bool isSceneLeft = object->IsActive();
    if (!GameController::THIS && !isSceneLeft) Scenes::Load(Scenes::ActiveName()); // to translate texts that were set by code
}

void SettingScreen::OnUpdateLanguageText() {
    // Only the labels of this screen change at once; those of the whole scene follow in
    // OnLanguageChosen, when the settings close.
    for (TextTranslatorUI* label : object->GetAllBelow<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
    UpdateRows(); // the values are texts, too
}

void SettingScreen::UpdateRows() {
    // A row that Show has hidden can only come back through another Show, for example when a
    // change makes its setting available.
    for (SettingRow* row : object->GetAllBelow<SettingRow>(true)) row->Show();
}

void SettingScreen::OpenScreen(const std::string& path) {
    // A new path gets an empty Ref here, so the screen is made on first use and merely shown again
    // later. If it has been destroyed meanwhile, the Ref is null and the screen is made anew.
    Ref<SceneObject>& screen = openedScreens[path];
    if (!screen) screen = Resources::Spawn(path, object->Parent());
    SetShown(screen, true);
}

void SettingScreen::OnShowCustomTapAreaPositionScreen() {
    // Has to come first: it fills the entry of openedScreens that the next line reads.
    OpenScreen(TAP_AREA_SCREEN);
    openedScreens[TAP_AREA_SCREEN]->Get<AdjustTapAreaPositionController>()->settingController = this;
}

void SettingScreen::OnUpdateCustomTapAreaPosition(float part) {
    // The height is stored before the setting points to it. With 0.25, the list of positions gets
    // \"25%\" as its entry 3, which UpdateRows then shows.
    SettingController::SetCustomTapAreaPosition(part);
    SettingController::TapAreaPositionSetting.Set(PLACED_BY_PLAYER);
    if (auto battle = GameController::THIS) battle->rows.UpdateTapAreaPosition(0.5f);
    UpdateRows();
}

void SettingScreen::OClearCachedDataButtonClicked() {
    Catalogue::ins->ClearAllCachedSongAssets();
    SelectedCharacterResource::Instance()->DeleteAllDownloadedAssetFiles();
    SelectedCosmetics::Instance()->DeleteAllDownloadedAssetFiles();
    // The saved times go together with the files they belong to.
    ProfileStorage::SaveCachedSongDataTime({});
    ProfileStorage::SaveCachedSongDataAdsTime({});
    FileStorage::DeleteDirectory("CloudBannerImage");
    ToastManager::Instance()->showToast(Translated("Successfully"));
}

void SettingScreen::OnClearData() {
    CommonPopup* popup = CommonPopup::ins();
    std::string question =
        Translated("Delete your scores, coins, settings, and your own singers and pictures? They can't be brought back.");
    if (BackupService::IsMovedAway()) // the code will be deleted, too
        question += Join("\n\n", Translated("What you have put away stays there. Note down its code:"), "\n",
                         BackupService::InGroups(BackupService::Code()));
    // Nothing is deleted before the player answers: \"No\" only hides the popup, \"Yes\" hands
    // over to the engine.
    popup->Show("", question, {{Translated("No"), popup, &CommonPopup::Hide}, {Translated("Yes"), Engine::RestartWithoutData}},
                true);
}

void SettingScreen::OnClickEnableDebugMode() {
    // Taps count only if the configuration allows debug mode. The first four return here, the
    // fifth goes on.
    if (GameConfig::DEBUG_MODE_ENABLE < 1 || ++debugTapCount < 5) return;
    ToastManager::Instance()->showToast(Translated("Debug mode enabled!"));
    PlayerDataKeys::isDebugMode = true;
    Time::scale = 1; // a paused song may have stopped time
    Scenes::Find<SceneController>()->LoadScene(SceneController::SCENE_HOME);
}
