/*
 * Runs a searchable list of things that can be previewed, downloaded, unlocked and used. LoadList
 * fills allItems, and a search passes a part of them on to the cells. selectedId is the thing
 * being looked at, while Slot keeps the one in use. OnChosen brings cells, texts, buttons and
 * preview in line with a selection. Using and unlocking are routines that load the files first, so
 * the selection may have changed by the time they go on.
 */
#include "menus/select/CharacterSelect.h"
#include "core/config/GameConfig.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/ShowAnimation.h"
#include "core/ui/TabController.h"
#include "core/ui/ToastManager.h"
#include "core/util/TextUtility.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "flow/Interstitial.h"
#include "flow/RewardedAd.h"
#include "flow/loading/SmallLoadingUI.h"
#include "menus/select/CharacterVoiceButton.h"
#include "menus/select/preview/PreviewObject.h"
#include <algorithm>

COMPONENT(CharacterSelect, CellList);

void CharacterSelect::Describe(Fields& fields) {
    fields(FIELD(selectId))(FIELD(listSpriteDefault))(FIELD(tCharacterShow))(FIELD(imgCharacterAvatar));
    fields(FIELD(isResetPosition))(FIELD(customScale));
    fields(FIELD(gButtonUse))(FIELD(gButtonUnlockAds))(FIELD(gButtonUnlockCoin))(FIELD(gButtonVoice));
    fields(FIELD(gButtonPreview))(FIELD(tCoinNumber))(FIELD(tName))(FIELD(tDescription))(FIELD(guideText));
    fields(FIELD(searchInputField))(FIELD(sliderBar))(FIELD(tabCharacter))(FIELD(listDisable));
    fields(FIELD(onCharacterChange));
    fields.Command("Open", &CharacterSelect::Open).Command("Close", &CharacterSelect::Close);
    fields.Command("OnPreviewUse", &CharacterSelect::OnPreviewUse).Command("OnPreviewUnlock", &CharacterSelect::OnPreviewUnlock);
    fields.Command("OnClickPreview", &CharacterSelect::OnClickPreview);
    fields.Command("OpenSearch", &CharacterSelect::OpenSearch).Command("CloseSearch", &CharacterSelect::CloseSearch);
    fields.Command("Reset", &CharacterSelect::Reset).Command("LoadAnew", &CharacterSelect::LoadAnew);
}

// ---- opening
void CharacterSelect::Start() {
    if (searchInputField) {
        searchInputField->onChanged.Add(this, &CharacterSelect::OnSearchValueChanged);
        searchInputField->onEnded.Add(this, [this](const std::string& text) {
            if (text.empty()) CloseSearch();
        });
    }
    if (sliderBar) {
        scroller->onScrolled.Add(this, [this] { sliderBar->value = scroller->Position().x; });
        sliderBar->onChanged.Add(this, &CharacterSelect::FollowSlider);
    }
    // Must come before LoadList, because cells and buttons read the locks.
    for (auto& id : listSpriteDefault) PlayerDataKeys::SetCharacterUnlocked(selectId, id, true);
    selectedId = InUse();
    LoadList();
}

void CharacterSelect::Update() {
    SetShown(sliderBar, scroller->Range().x > 0);
    constexpr float PATIENCE = 0.2f; // seconds; faster loading isn't shown
    const SelectItem* item = Selected();
    bool isLoading = loadingSigns > 0 || (item && IsDownloading(*item));
    // secondsLoading still holds the time up to the last frame, so this runs once, in the frame in
    // which loading has ended.
    if (!isLoading && secondsLoading > 0) UpdateState(); // a download may have finished
    bool wasShown = secondsLoading > PATIENCE;
    secondsLoading = isLoading ? secondsLoading + Time::realDt : 0;
    bool isShown = secondsLoading > PATIENCE;
    // Comparing both flags makes the calls happen just at the change. With frames of 0.07 seconds,
    // the third one reaches 0.21 and shows the sign; later frames leave it alone.
    if (isShown && !wasShown) SmallLoadingUI::Instance()->ShowLoading(false);
    if (!isShown && wasShown) SmallLoadingUI::Instance()->HideLoading();
}

void CharacterSelect::LoadAnew() {
    if (isLoaded) LoadList(); // otherwise Start will load the list
}

void CharacterSelect::LoadList() {
    isLoaded = true;
    allItems = LoadItems();
    SetItems(allItems);
    SelectLinked();
    if (!Selected() && !allItems.empty()) selectedId = allItems[0].Id(); // the list lacks the thing that is in use
    JumpToSelected();
    // A hidden list starts no preview here; OnEnabled does so once it is shown.
    if (const SelectItem* item = Selected(); item && IsActive()) OnChosen(*item);
}

void CharacterSelect::SelectLinked() {
    // A link is good for one use. If the list lacks its id, the link is dropped and the selection
    // stays.
    std::string linked = std::exchange(linkedId, "");
    if (std::ranges::find(allItems, linked, &SelectItem::Id) != allItems.end()) selectedId = linked;
}

void CharacterSelect::OnEnabled() {
    // Before the first LoadList there is nothing to search, and trying would use up the link that
    // LoadList still needs.
    if (!allItems.empty()) SelectLinked();
    if (const SelectItem* item = Selected()) OnChosen(*item);
}

void CharacterSelect::OnDisabled() {
    ClearPreview();
    if (secondsLoading > 0) SmallLoadingUI::Instance()->HideLoading();
    // The next showing counts its patience from zero again.
    secondsLoading = 0;
}

Ref<Sheet> CharacterSelect::OwnSheet() const { return object->GetAbove<Sheet>(); }

void CharacterSelect::Open() {
    if (tabCharacter) tabCharacter->setActive(true);
    OwnSheet()->Open();
    for (auto& thing : listDisable) SetShown(thing, false);
}

void CharacterSelect::Close() {
    OwnSheet()->Close();
    Interstitial::ShowUnawaited(true); // the ad comes after the list has closed
    // Shows the whole list of things, also one that was hidden before Open.
    for (auto& thing : listDisable) SetShown(thing, true);
}

// ---- the things in the list
InUseSlot CharacterSelect::Slot() const {
    // The first default goes along as the slot's second value, or an empty text if there are no
    // defaults.
    return {selectId.c_str(), listSpriteDefault.empty() ? "" : listSpriteDefault[0].c_str()};
}

std::string CharacterSelect::InUse() const { return Slot().InUse(); }
bool CharacterSelect::IsItemUnlocked(const std::string& id) const { return PlayerDataKeys::IsCharacterUnlocked(selectId, id); }

// Looks in allItems, so a search that hides the selected thing doesn't lose it. The pointer leads
// into that vector and is void after the next LoadList, which is why the routines take their
// SelectItem by value.
const SelectItem* CharacterSelect::Selected() const {
    auto found = std::ranges::find(allItems, selectedId, &SelectItem::Id);
    return found == allItems.end() ? nullptr : &*found;
}

void CharacterSelect::JumpToSelected(float seconds) {
    // Looks among the things that the search has left, and does nothing if the selected one isn't
    // there.
    auto found = std::ranges::find(items, selectedId, &SelectItem::Id);
    if (found == items.end()) return;
    // The thing at index 5 gives 4, the first one gives -1.
    int before = int(found - items.begin()) - 1; // the thing before the selected one stays in sight, too
    scroller->JumpTo(before, seconds);
}

void CharacterSelect::UpdateState() { scroller->Refresh(); }

void CharacterSelect::UpdateStateCell(CharacterSelectCell& cell) {
    const std::string& id = cell.item.Id();
    cell.UpdateStatus(!IsItemUnlocked(id), id == selectedId, id == InUse());
}

bool CharacterSelect::Matches(const SelectItem& item, const std::string& search) const {
    return TextUtility::ContainsIgnoringCase(item.Name(), search) || TextUtility::ContainsIgnoringCase(item.Id(), search);
}

void CharacterSelect::OnSearchValueChanged() {
    std::vector<SelectItem> found;
    // Filters allItems rather than the last result, so that shortening the search brings things
    // back.
    std::ranges::copy_if(allItems, std::back_inserter(found), [&](auto& item) { return Matches(item, searchInputField->value); });
    SetItems(std::move(found));
}

void CharacterSelect::OpenSearch() {
    searchInputField->object->SetActive(true);
    searchInputField->Focus();
}

void CharacterSelect::CloseSearch() {
    // The search is emptied before the jump, which might not find the selected thing among its
    // results.
    searchInputField->SetValue("");
    searchInputField->object->SetActive(false);
    JumpToSelected();
}

// ---- the selected thing
void CharacterSelect::OnChosen(const SelectItem& item) {
    // Set first, since the cells, the jump and later the routines compare with selectedId.
    selectedId = item.Id();
    UpdateState();
    JumpToSelected(0.2f);
    ShowButtons(item);
    if (tName) tName->text = item.Name();
    if (tDescription) tDescription->text = item.characterDescription;
    // Stays hidden until ShowPreviewRoutine has found a voice in the new preview.
    SetShown(gButtonVoice, false);
    // Also stops the former preview's routine. Otherwise a slow load could still put the former
    // thing beside the new one.
    ClearPreview();
    selectRoutine = StartRoutine(ShowPreviewRoutine(item));
}

const char* CharacterSelect::GuideFor(const SelectItem& item) const {
    if (item.Id() == InUse()) return "In use";
    return item.unlock.canUnlockByAds ? "" : "This item is received from event only!";
}

void CharacterSelect::ShowButtons(const SelectItem& item) {
    bool isLocked = !IsItemUnlocked(item.Id());
    // For an unlocked thing the way is NONE, which hides both unlock buttons below.
    Unlock::Way way = isLocked ? item.unlock.OnlyWay() : Unlock::NONE;
    SetShown(gButtonUse, !isLocked && item.Id() != InUse() && CanUse(item));
    // Offered for a thing that has no preview yet, as long as its download isn't running already.
    SetShown(gButtonPreview, !IsPreviewed(item) && IsDownloadOffered(item) && !IsDownloading(item));
    SetShown(gButtonUnlockCoin, way == Unlock::COINS);
    bool isAdMissing = way == Unlock::AD && !RewardedAd::IsAvailable();
    // One button serves ads and events. Without an available ad it disappears for AD, and the
    // guide tells why, but it stays for EVENT.
    SetShown(gButtonUnlockAds, !isAdMissing && (way == Unlock::AD || way == Unlock::EVENT));
    const char* guide = isAdMissing ? "No ads or network is not available, please try again later" : GuideFor(item);
    // An empty guide clears the text without looking up a translation.
    if (guideText) guideText->text = *guide ? Translated(guide) : "";
    if (tCoinNumber) tCoinNumber->text = TextUtility::FormatThousands(item.unlock.coins);
    if (!gButtonUnlockAds) return;
    Ref<Text>(gButtonUnlockAds->GetBelow<Text>(true))->text = Translated(way == Unlock::EVENT ? "EVENT" : "FREE");
    if (SceneObject* sign = gButtonUnlockAds->Find("InUse")) sign->SetActive(way == Unlock::AD); // the sign for an ad
}

void CharacterSelect::ClearPreview() {
    // The routine stops before the children go, so that it can't add another one afterwards.
    selectRoutine.Stop();
    shownFrom = {};
    SetShown(imgCharacterAvatar, false);
    if (!tCharacterShow) return;
    for (auto& shown : tCharacterShow->Children()) shown->Destroy();
}

void CharacterSelect::ShowAvatar(const SelectItem& item) {
    if (imgCharacterAvatar) imgCharacterAvatar->sprite = item.resource->Icon;
    SetShown(imgCharacterAvatar, item.resource->Icon != nullptr);
}

Routine CharacterSelect::ShowPreviewRoutine(SelectItem item) {
    // Without a place for the preview, the avatar isn't shown either.
    if (!tCharacterShow) co_return;
    if (IsPreviewed(item)) {
        // The block ends the sign's life as soon as the files are loaded. MakeReady waits for that
        // moment.
        LoadingSign sign(this);
        shownFrom = co_await (*item.resource.*HowToLoad())();
    }
    // A thing without a preview also ends up with shownFrom empty, but for it nothing was tried,
    // so nothing has failed.
    if (!shownFrom && IsPreviewed(item) && tDescription) tDescription->text = Translated("Download failed");
    if (!shownFrom) co_return ShowAvatar(item);
    SceneObject* made = shownFrom.object->Clone(tCharacterShow.Get());
    if (auto* entrance = made->Get<ShowAnimation>()) made->Remove(entrance); // a preview needs no entrance
    made->SetActive(true);
    if (isResetPosition) made->at = {};
    made->angle = 0;
    made->scale = made->scale * customScale;
    // The default singer has no voice to switch.
    if (PreviewObject::HasVoice(*made) && gButtonVoice && item.Id() != listSpriteDefault.at(0)) {
        gButtonVoice->Enable(item.resource);
        SetShown(gButtonVoice, true);
    }
    OnPreviewObjectCreated(*made, item);
    // Waiting here keeps selectRoutine running while the preview plays, so that ClearPreview can
    // stop it.
    co_await PreviewObject::Play(made, item.Id());
}

// ---- downloading
static std::string DownloadName(const CharacterResource& thing) { return Join(thing.templateFolder, "/", thing.id); }

RoutineOf<bool> CharacterSelect::Load(Asset<CharacterResource> resource, Loader how) {
    co_return bool(co_await (*resource.*how)());
}

bool CharacterSelect::IsHere(const SelectItem& item) const { return item.resource->IsResourceAvailable(); }

DownloadManager::Work CharacterSelect::DownloadOf(const SelectItem& item) const {
    // Captures the resource and the loader but not the list, so the work doesn't depend on the
    // list's life.
    return [resource = item.resource, how = HowToLoad()] { return Load(resource, how); };
}

bool CharacterSelect::IsDownloadOffered(const SelectItem& item) const {
    return GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON >= 1 && !IsHere(item);
}

bool CharacterSelect::IsDownloading(const SelectItem& item) const {
    return DownloadManager::Instance()->IsDownloading(DownloadName(*item.resource));
}

void CharacterSelect::Download(const SelectItem& item) {
    // The list may be gone or hidden when the download ends, hence the Ref and the copied id. The
    // cells are updated in any case while it is shown, but the preview starts anew just for the
    // thing that is still selected.
    auto show = [list = Ref<CharacterSelect>(this), id = item.Id()](bool) {
        if (!list || !list->IsActive()) return;
        list->UpdateState();
        if (const SelectItem* selected = list->Selected(); selected && id == list->selectedId) list->OnChosen(*selected);
    };
    DownloadManager::Instance()->Download(DownloadName(*item.resource), DownloadOf(item), show);
    // Comes after the start of the download, since the preview button asks IsDownloading.
    UpdateState();
    if (const SelectItem* selected = Selected()) ShowButtons(*selected);
}

void CharacterSelect::OnClickPreview() {
    if (const SelectItem* item = Selected()) Download(*item);
}

// ---- using
void CharacterSelect::OnPreviewUse() {
    if (const SelectItem* item = Selected()) StartUse(*item);
    Analytics::LogDesignEvent(Join("Game:", selectId, "CharacterSelect:", selectedId), 1);
}

void CharacterSelect::StartUse(const SelectItem& item) {
    // A newer choice replaces one that is still loading; otherwise the older thing could finish
    // later and take the slot.
    useRoutine.Stop();
    if (CanUse(item)) useRoutine = StartRoutine(UseRoutine(item));
}

Routine CharacterSelect::UseRoutine(SelectItem item) {
    // Noted before MakeReady, which may bring the files to the device and so change the answer.
    bool wasHere = IsHere(item);
    if (!co_await MakeReady(item)) co_return ToastManager::Instance()->showToast(Translated("Download failed"));
    // Raised before the slot changes, so a listener that asks InUse still gets the former thing.
    // Using the same thing again raises nothing.
    if (InUse() != item.Id()) onCharacterChange.Raise();
    Slot().Use(item.Id());
    UpdateState();
    const SelectItem* selected = Selected();
    if (!selected) co_return;
    // If the files have just arrived, the selected thing gets its preview now. Otherwise the
    // buttons are enough, and a running preview isn't interrupted.
    bool isPreviewNew = !wasHere && selectedId == item.Id();
    if (isPreviewNew)
        OnChosen(*selected);
    else
        ShowButtons(*selected);
}

RoutineOf<bool> CharacterSelect::MakeReady(SelectItem item) {
    // The wait comes before this routine's own sign, which would otherwise keep the count above
    // zero and the wait from ending.
    co_yield Until([this] { return loadingSigns == 0; }); // the preview may be loading the same files
    LoadingSign sign(this);                               // files on the device may hold something else
    co_return co_await DownloadOf(item)();
}

void CharacterSelect::Reset() {
    Slot().Clear();
    // Cells and buttons both depend on InUse, which has just changed; selectedId stays as it is.
    UpdateState();
    if (const SelectItem* selected = Selected()) ShowButtons(*selected);
}

// ---- unlocking
void CharacterSelect::OnPreviewUnlock() {
    // A second press during an unlock is ignored, unlike in StartUse, where the newer call wins.
    // Two routines at once could charge twice.
    if (const SelectItem* item = Selected(); item && !unlockRoutine.IsRunning())
        unlockRoutine = StartRoutine(UnlockRoutine(*item));
}

// Nobody pays for what can't be loaded, nor after selecting something else.
Routine CharacterSelect::UnlockRoutine(SelectItem item) {
    Unlock::Way way = item.unlock.OnlyWay();
    // Checked before loading, so that nobody waits for a download without having the coins.
    if (way == Unlock::COINS && !Unlock::CheckCoins(item.unlock.coins)) co_return;
    if (way != Unlock::EVENT && !co_await MakeReady(item))
        co_return ToastManager::Instance()->showToast(Translated("Download failed"));
    if (selectedId != item.Id()) co_return;
    // May run when the list is gone, so it holds copies and a Ref. The unlock is stored first and
    // doesn't depend on the list; using and showing the thing need a list that is still active.
    auto give = [list = Ref<CharacterSelect>(this), prefix = selectId, item, way] {
        PlayerDataKeys::SetCharacterUnlocked(prefix, item.Id(), true);
        Analytics::LogDesignEvent(Join("Game:", prefix, "CharacterUnlock:", item.Id()), 1);
        if (!list || !list->IsActive()) return;
        list->StartUse(item);
        list->OnChosen(item);
        if (way == Unlock::COINS) list->OnBought(item);
    };
    item.unlock.Take(way, "UnlockCharacter" + item.Id(), give);
}
