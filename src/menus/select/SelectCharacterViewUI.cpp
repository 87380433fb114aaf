/*
 * Opens the customisation view on the right list and closes it again. OnEnabled picks the list
 * from the link, then either opens it at once or first hides the lists and starts a download. That
 * download ends when its routine finishes or when the player skips it, whichever comes first; both
 * paths meet in EndDownload. The routine belongs to another object than the view, so it holds a
 * reference that it has to check.
 */
#include "menus/select/SelectCharacterViewUI.h"
#include "core/config/GameConfig.h"
#include "core/storage/InUseSlot.h"
#include "core/text/TextTranslator.h"
#include "core/ui/TabController.h"
#include "engine/ui/ScrollView.h"
#include "flow/SceneController.h"
#include "flow/loading/SceneLoading.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/select/CharacterSelect.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <algorithm>

COMPONENT(SelectCharacterViewUI, Component);

void SelectCharacterViewUI::Describe(Fields& fields) {
    fields(FIELD(lists))(FIELD(container))(FIELD(tabs));
    fields.Command("Close", &SelectCharacterViewUI::Close);
}

// ---- opening and closing
void SelectCharacterViewUI::OnEnabled() {
    auto [screenName, screenId] = ModeSelectController::TakeLink();
    LogInfo("Customisation view: ", screenName);
    // A link that names a singer is left alone; only an open request may be redirected to the
    // custom list.
    bool isForAnySinger = (screenName.empty() || screenName == "Character") && screenId.empty();
    if (isForAnySinger && SelectedCharacterResource::Instance()->FindCustom(InUseSlot::BOYFRIEND.InUse()))
        screenName = "Custom"; // the list that has the singer in use
    auto asked = std::ranges::find(lists, screenName, &Entry::screenName);
    Ref<CharacterSelect> list = (asked == lists.end() ? lists.at(0) : *asked).list;
    list->linkedId = screenId;
    bool isServed = SelectedCharacterResource::IsServed() || SelectedCosmetics::Instance()->IsServed();
    if (isDataDownloaded || !isServed || GameConfig::IS_CALL_API_REQUEST < 1) return Open(list);
    // Set before the download starts, so that enabling the view again does not start a second one.
    isDataDownloaded = true;
    container->SetActive(false);
    SelectedCosmetics::Instance()->StartRoutine(DownloadDataRoutine(this, list)); // continues after the player has left
}

void SelectCharacterViewUI::Open(Ref<CharacterSelect> list) {
    container->SetActive(true);
    list->Open();
    tabs->Reveal(*list->tabCharacter->object);
}

void SelectCharacterViewUI::Close() {
    auto shown = std::ranges::find_if(lists, [](auto& entry) { return entry.list->IsActive(); });
    (shown == lists.end() ? lists.at(0) : *shown).list->Close();
    // Emptied as it is read, so the next opening does not return to an outdated screen.
    if (Ref<SceneObject> before = std::exchange(openedFrom, nullptr))
        before->SetActive(true);
    else if (auto* scene = Scenes::Find<SceneController>())
        scene->OnCloseSubScreen();
}

// ---- new things from the content server
Routine SelectCharacterViewUI::DownloadDataRoutine(Ref<SelectCharacterViewUI> view, Ref<CharacterSelect> list) {
    SceneLoading* loading = SceneLoading::Instance();
    loading->StartLoading();
    // Shared with the skip handler, which fills it only when the player asks to skip. The routine
    // can then take down a question that is still open when the download ends.
    auto question = std::make_shared<CommonPopup::Ticket>();
    loading->ShowCustomLoadingTextWithSkipButton(
        Translated("Downloading data"), [=] { *question = AskToSkip(view, list); }, false);
    co_yield EndOfFrame();
    co_await SelectedCharacterResource::Instance()->DownloadResourceManagerCor();
    co_await SelectedCosmetics::Instance()->DownloadCollectionCor();
    co_await SelectedCharacterResource::Instance()->DownloadCustomCharacterCor();
    // The view may have been destroyed during the three downloads; there is then no list to
    // refresh.
    if (!view) co_return;
    // Comes before EndDownload, so that the list opens with the new things. After a skip it still
    // brings them into lists that are already open.
    for (Entry& entry : view->lists) entry.list->LoadAnew();
    CommonPopup::ins()->Hide(*question);
    view->EndDownload(list);
}

CommonPopup::Ticket SelectCharacterViewUI::AskToSkip(Ref<SelectCharacterViewUI> view, Ref<CharacterSelect> list) {
    CommonPopup* popup = CommonPopup::ins();
    auto skip = [popup, view, list] {
        popup->Hide();
        if (view) view->EndDownload(list);
    };
    return popup->Show("", Translated("Skip download data will be missing latest song or character data, are you sure?"),
                       {{Translated("Yes"), skip}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}

void SelectCharacterViewUI::EndDownload(const Ref<CharacterSelect>& list) {
    // A visible container means that the other path was here first. Without this check, the end of
    // a skipped download would open the first list again and pull the player off the tab chosen
    // since.
    if (container->IsActive()) return; // the player has skipped the download
    Open(list);
    SceneLoading::Instance()->EndLoading();
}
