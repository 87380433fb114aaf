/*
 * Ties the draft in `singer` to three things the player sees: the dancing preview, the fields and
 * the text. Fields write straight into the draft and then call OnFieldChanged, which reloads the
 * preview. The text goes through TakeText, which parses it first and replaces the draft only if
 * that works. A whole new singer comes in through SetData. Since fields refer to the draft's
 * records, RemoveFields has to run before the draft's data is replaced. SingerDraft::Begin ensures
 * that there are animations, on which the code that uses `animationIndex` relies.
 */
#include "menus/builder/CharacterBuilderView.h"
#include "core/net/Download.h"
#include "core/storage/InUseSlot.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/Sheet.h"
#include "core/ui/TabController.h"
#include "core/ui/ToastManager.h"
#include "core/util/TextUtility.h"
#include "engine/data/Json.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/platform/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "menus/builder/BuilderField.h"
#include "menus/builder/SingerPlace.h"
#include "stage/cast/Character.h"
#include "stage/cast/CharacterGif.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>

COMPONENT(CharacterBuilderView, BPMTick);

void CharacterBuilderView::Describe(Fields& all) {
    BPMTick::Describe(all);
    // `sampleData` is a member of the draft, not of this view, so its name is given by hand.
    all("sampleData", singer.sampleData)(FIELD(statusText))(FIELD(imgLane))(FIELD(tFloor));
    all(FIELD(imgIcon))(FIELD(imgIconDie))(FIELD(imgIconFull))(FIELD(imgHealthBarColor))(FIELD(place))(FIELD(hint))(FIELD(tabs));
    all(FIELD(fields))(FIELD(transformInputFieldHolder))(FIELD(labelTemplate))(FIELD(rowTemplate))(FIELD(actionsTemplate));
    all(FIELD(inputFieldTemplate))(FIELD(inlineInputFieldTemplate))(FIELD(toggleTemplate));
    all(FIELD(textPage))(FIELD(inputFieldData))(FIELD(problemText))(FIELD(onChanged));
    all.Command("Open", &CharacterBuilderView::Open).Command("BeginAnew", &CharacterBuilderView::BeginAnew);
    all.Command("GoBack", &CharacterBuilderView::GoBack).Command("ShowPage", &CharacterBuilderView::ShowPage);
    all.Command("OnLeftButtonClick", &CharacterBuilderView::OnLeftButtonClick)
        .Command("OnRightButtonClick", &CharacterBuilderView::OnRightButtonClick)
        .Command("OnSaveButtonClick", &CharacterBuilderView::OnSaveButtonClick)
        .Command("OnLoadButtonClick", &CharacterBuilderView::OnLoadButtonClick)
        .Command("OnRemoveButtonClick", &CharacterBuilderView::OnRemoveButtonClick)
        .Command("OnSwitchCharacterType", &CharacterBuilderView::OnSwitchCharacterType)
        .Command("UseThisCharacter", &CharacterBuilderView::UseThisCharacter)
        .Command("ResetCharacter", &CharacterBuilderView::ResetCharacter)
        .Command("CopyText", &CharacterBuilderView::CopyText)
        .Command("PasteText", &CharacterBuilderView::PasteText);
}

static void Tell(const char* text, const std::string& id, const std::string& more = "") {
    // The text is translated before it is filled in, so ids are never translated. {0} becomes the
    // id and {1} becomes `more`.
    ToastManager::Instance()->showToast(TextUtility::FillIn(Translated(text), {id, more}));
}

// ---- choosing a singer
void CharacterBuilderView::Start() {
    inputFieldData->onEnded.Add(this, [this](const std::string&) { OnUpdateButtonClick(); });
    // If a singer has been opened before the first start, it stays. Otherwise the one in use at
    // the chosen place comes up.
    if (singer.data.id.empty()) Open(Slot().InUse());
}

// Looked up anew on each call, so it follows the place when the player changes it.
const InUseSlot& CharacterBuilderView::Slot() const { return SelectedCharacterResource::SlotOf(place->Role()); }

void CharacterBuilderView::OnEnabled() {
    if (!singer.data.id.empty()) RefreshCharacter(); // leaving the screen may have interrupted loading
}

void CharacterBuilderView::OnPaused(bool isPaused) {
    if (isPaused) singer.Keep();
}

void CharacterBuilderView::Open(const std::string& id) {
    if (auto* sheet = object->GetAbove<Sheet>(); sheet && !sheet->IsOpen()) sheet->Open();
    if (auto stored = SingerDraft::Stored(id)) {
        // The singer that was open until now is saved before SetData replaces it.
        singer.Keep();
        SetData(std::move(*stored));
    } else if (singer.data.id.empty())
        SetData(Sample());
}

void CharacterBuilderView::BeginAnew() {
    singer.Keep();
    // Only the id is given. Begin adds the usual animations without addresses, which gives the
    // first page something to show.
    SetData({.id = singer.FreeName("")});
    ShowPage(ANIMATION);
}

void CharacterBuilderView::GoBack() {
    InputField::EndTyping();
    // A text that can't be read doesn't hold the player back: the screen still closes, and the
    // singer is kept as it was before that text.
    if (page == TEXT && !TakeText()) ToastManager::Instance()->showToast(problemText->text);
    // Keep returns true only if it has written something, so leaving without changes shows no
    // message.
    if (singer.Keep()) {
        onChanged.Raise();
        Tell("Character saved: {0}", singer.data.id);
    }
    object->GetAbove<Sheet>()->Close();
}

void CharacterBuilderView::SetData(CharacterGifData wanted) {
    RemoveFields(); // the fields refer to the old data
    singer.Begin(std::move(wanted));
    ShowSinger();
}

void CharacterBuilderView::ShowSinger() {
    // The new singer may have fewer animations than the old one, so an old index could be out of
    // range.
    animationIndex = 0;
    idProblem.clear();
    // Has to be cleared before ShowPage, which leaves the text as it is while there is a problem.
    problemText->text.clear();
    ShowPage(page);
    RefreshCharacter();
}

void CharacterBuilderView::OnFieldChanged() {
    // Comes before the reload, as it may clear addresses and change the id. The reload then works
    // with the final values, and the fields show them.
    singer.LeaveSample();
    AskSlowServersAgain();
    RefreshCharacter();
}

// ---- the singer
void CharacterBuilderView::RefreshCharacter() {
    // Only the latest request may show its result. Without this, an older load that ends late
    // could replace the newer singer.
    refreshing.Stop();
    refreshing = StartRoutine(RefreshRoutine(character ? 0.2 : 0)); // waits, as a value is often changed several times in a row
    // As the routine has just been started, fields with an address show "Loading..." until it
    // ends.
    ShowFields();
}

Routine CharacterBuilderView::RefreshRoutine(double delay) {
    if (delay > 0) co_yield RealSeconds(delay);
    CharacterGif::Loaded loaded = co_await CharacterGif::LoadCharacterResource(singer.data);
    problems = std::move(loaded.problems);
    ShowCharacter(loaded.singer.object.Get());
    // The routine is still running at this point. Without letting go of the handle, ProblemWith
    // would go on reporting "Loading..." instead of the problems just found.
    refreshing = {};
    ShowFields();
}

// Replaces the singer on the floor. Null means that nothing could be loaded: the old singer goes,
// the hint appears and the icons keep their last pictures.
void CharacterBuilderView::ShowCharacter(SceneObject* loaded) {
    if (character) character->object->Destroy();
    character = nullptr;
    SetShown(hint, !loaded);
    SetShown(imgHealthBarColor, loaded != nullptr);
    if (!loaded) return;
    // The preview is a clone, so scaling, moving and later destroying it don't touch the loaded
    // object.
    SceneObject* made = loaded->Clone(tFloor.Get());
    character = made->Get<Character>();
    character->ResetScale(false);
    character->SetPosition(tFloor->WorldAt());
    Add(made);
    ShowAnimation();
    imgIcon->sprite = character->icon;
    // A singer without an icon for losing shows the normal one there.
    imgIconDie->sprite = character->iconDie ? character->iconDie : character->icon;
    imgIconFull->sprite = character->iconFull;
    imgHealthBarColor->colour = character->isCustomHealthBarColor ? character->healthBarColor : Colour();
}

void CharacterBuilderView::Update() {
    BPMTick::Update();
    // There are several frames to a beat; this lets only the first of them through. The animation
    // then restarts on even beats: on 4 and 6, but not on 5.
    if (beatIndex == shownBeat) return;
    shownBeat = beatIndex;
    if (beatIndex % 2 == 0) ShowAnimation();
}

void CharacterBuilderView::LateUpdate() {
    if (page != TEXT) return;
    Ref<Text> text = inputFieldData->label; // the input field grows with its text
    // The field is at least as high as its parent, so a short text still fills the page and a long
    // one makes it grow.
    inputFieldData->object->size.y =
        std::max(inputFieldData->object->Parent()->RectSize().y, text->WrittenSize().y - text->object->size.y);
}

void CharacterBuilderView::Step(int by) {
    int count = int(singer.data.animations.size());
    // Adding `count` keeps the sum from being negative. With 10 animations, going left from 0
    // gives (0 - 1 + 10) % 10 = 9, and going right from 9 gives 20 % 10 = 0.
    animationIndex = (animationIndex + by + count) % count;
    ShowAnimation();
    ShowPage(ANIMATION);
}

void CharacterBuilderView::ShowAnimation() {
    const std::string& name = singer.data.animations.at(std::size_t(animationIndex)).name;
    statusText->text = Join(animationIndex, ".", name);
    // A digit at the end of the name is the lane. The cast is needed because isdigit is undefined
    // for negative characters, which names in other scripts can contain.
    bool isSung = !name.empty() && std::isdigit(std::uint8_t(name.back()));
    SetShown(imgLane, isSung);
    constexpr float ANGLES[] = {90, 180, 0, -90};
    // The mask keeps the index within the four angles: "Sing1" gives 180, and "Sing5" is 5 & 3 = 1
    // and gives 180 too.
    if (isSung) imgLane->object->angle = ANGLES[(name.back() - '0') & 3];
    // Idle animations get no trigger. The name is also checked against the animator, as the player
    // may be looking at an animation whose GIF isn't loaded.
    if (character && !name.starts_with("Idle") && character->animator->HasParameter(name)) character->animator->SetTrigger(name);
}

// ---- the fields
void CharacterBuilderView::ShowPage(int wanted) {
    page = Page(wanted);
    tabs.at(std::size_t(page))->setActive(true);
    fields->object->SetActive(page != TEXT);
    textPage->SetActive(page == TEXT);
    // The fields are rebuilt on each call. The text is only rewritten if there is no problem with
    // it, so players can come back to a text that can't be read and correct it.
    if (page != TEXT)
        LoadListCharacterDataIntoTextField();
    else if (problemText->text.empty())
        CharacterDataToJson();
}

void CharacterBuilderView::RemoveFields() {
    // Typing ends while the field that is being typed in still exists.
    InputField::EndTyping();
    while (!transformInputFieldHolder->Children().empty()) transformInputFieldHolder->Children()[0]->DestroyNow();
    shownFields.clear();
}

SceneObject* CharacterBuilderView::AddField(const BuilderValue& value, SceneObject* row) {
    // Headings have no value to refresh, so they don't go into `shownFields`.
    if (value.kind == BuilderValue::HEADING) {
        SceneObject* heading = labelTemplate->Clone(row);
        heading->Get<Text>()->text = Translated(value.label);
        return heading;
    }
    // Ids and addresses use this template; numbers and switches replace it below.
    Ref<BuilderField> original = inputFieldTemplate;
    if (value.kind == BuilderValue::NUMBER) original = inlineInputFieldTemplate;
    if (value.kind == BuilderValue::SWITCH) original = toggleTemplate;
    auto* field = original->object->Clone(row)->Get<BuilderField>();
    field->value = value;
    field->onChanged = [this] { OnFieldChanged(); };
    shownFields.push_back(field);
    return field->object;
}

void CharacterBuilderView::LoadListCharacterDataIntoTextField() {
    constexpr float GAP = 10;
    RemoveFields();
    // The rows of an animation refer to its record inside the list, so animations mustn't be added
    // or removed while these fields are shown.
    BuilderRows rows =
        page == SINGER ? RowsOf(singer.data, character.Get()) : RowsOf(singer.data.animations.at(std::size_t(animationIndex)));
    for (auto& values : rows) {
        SceneObject* row = rowTemplate->Clone(transformInputFieldHolder.Get());
        for (auto& value : values) {
            SceneObject* made = AddField(value, row);
            // Shares the width so that the gaps fit between the fields. In a row of 410 with two
            // values, each gets (410 + 10) / 2 - 10 = 200, and 200 + 10 + 200 fills the row.
            made->size.x = (row->size.x + GAP) / values.size() - GAP;
            row->size.y = made->size.y;
        }
    }
    if (page == SINGER) actionsTemplate->Clone(transformInputFieldHolder.Get());
    fields->SetOffset({});
    ShowFields();
}

// Problems with addresses are looked up by the address itself, so two fields with the same address
// show the same problem. Values other than ids and addresses have none.
std::string CharacterBuilderView::ProblemWith(const BuilderValue& value) const {
    if (value.kind == BuilderValue::ID) return idProblem;
    if (value.kind != BuilderValue::ADDRESS || value.get().empty()) return {};
    if (refreshing.IsRunning()) return Translated("Loading...");
    auto problem = problems.find(value.get());
    return problem == problems.end() ? "" : problem->second;
}

void CharacterBuilderView::ShowFields() {
    for (auto& field : shownFields) field->Show(ProblemWith(field->value));
}

// ---- the text
void CharacterBuilderView::CharacterDataToJson() { inputFieldData->SetValue(singer.Built().ToJson()); }

static Result ReadSinger(const InputField& input, CharacterGifData& singer) {
    Result tooLong = Result::Failed("it is too long");
    // Checked before reading, as a text that was cut off would otherwise be reported as broken. A
    // text that exactly reaches the limit is refused too, because it can't be told from one that
    // was cut.
    if (int(input.value.size()) >= input.limit) return tooLong; // the field may have cut off the rest
    Result result = FromJson(input.value, singer);
    return result && singer.animations.size() > CharacterGif::MOST_ANIMATIONS ? tooLong : result;
}

bool CharacterBuilderView::TakeText(bool isPasted) {
    // Text that matches the singer changes nothing, so the preview isn't loaded again.
    if (inputFieldData->value == singer.Built().ToJson()) return true;
    // Read into a separate record, so that a failure halfway leaves the singer untouched.
    CharacterGifData read;
    Result result = ReadSinger(*inputFieldData, read);
    problemText->text = result ? "" : TextUtility::FillIn(Translated("This text can't be read: {0}"), {result.error});
    if (!result) return false;
    RemoveFields();
    singer.TakeOver(std::move(read), isPasted);
    ShowSinger();
    // TakeOver may have changed the id, and animations without an address are dropped. Writing the
    // text back makes it match the singer again, whichever page is shown.
    CharacterDataToJson();
    return true;
}

void CharacterBuilderView::OnUpdateButtonClick() { TakeText(); }

void CharacterBuilderView::CopyText() {
    Device::SetClipboard(singer.Built().ToJson());
    ToastManager::Instance()->showToast(Translated("Copied to clipboard!"));
}

void CharacterBuilderView::PasteText() {
    inputFieldData->Blur();
    inputFieldData->SetValue(Device::Clipboard());
    // A pasted singer counts as another one even if it has the same id, so it gets a name of its
    // own instead of replacing the singer that was open.
    TakeText(true);
}

// ---- saving and using the singer
bool CharacterBuilderView::CheckName() {
    idProblem = singer.NameProblem();
    if (idProblem.empty()) return true;
    ToastManager::Instance()->showToast(idProblem);
    // The id is a field on this page, and rebuilding the page shows the problem at that field.
    ShowPage(SINGER);
    return false;
}

// Unlike Keep, which picks a free name by itself, this stops at a bad id and lets the player
// decide.
bool CharacterBuilderView::Save() {
    if (page == TEXT && !TakeText()) return false;
    if (!CheckName()) return false;
    if (!singer.Write()) {
        ToastManager::Instance()->showToast(Translated("Your progress can't be saved: the disk is full or write-protected"));
        return false;
    }
    // Removes an id problem that an earlier attempt has left at the field.
    ShowFields();
    onChanged.Raise();
    Tell("Character saved: {0}", singer.data.id);
    return true;
}

void CharacterBuilderView::OnLoadButtonClick() {
    // The singer isn't kept first, so changes since the last save are dropped. If nothing is
    // stored under the current id, nothing happens.
    if (auto stored = CharacterGifData::Load(singer.data.id)) SetData(std::move(*stored));
}

void CharacterBuilderView::OnRemoveButtonClick() {
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", TextUtility::FillIn(Translated("Remove {0} for good?"), {singer.data.id}),
                {{Translated("No"), popup, &CommonPopup::Hide}, {Translated("Yes"), this, &CharacterBuilderView::Remove}}, true);
}

void CharacterBuilderView::Remove() {
    CommonPopup::ins()->Hide();
    singer.Remove();
    // Has to come before SetData, after which the id is that of the sample.
    Tell("Character removed: {0}", singer.data.id);
    // Goes to SetData directly, without Keep, which could write the removed singer again.
    SetData(Sample());
    onChanged.Raise();
    object->GetAbove<Sheet>()->Close();
}

void CharacterBuilderView::OnSwitchCharacterType() {
    if (singer.HasChanged()) return; // keep what the player has built
    // If the singer in use there isn't one of the player's own, the current one stays open.
    if (auto stored = SingerDraft::Stored(Slot().InUse())) SetData(std::move(*stored));
}

void CharacterBuilderView::UseThisCharacter() {
    // Checked before saving, so a refusal writes nothing.
    if (place->Role() != CharacterRole::Girlfriend && singer.Built().isGFOnly())
        return ToastManager::Instance()->showToast(Translated("This character is GF only"));
    // The place refers to the singer by its id, so the singer has to be stored first. Saving can
    // also change the id, which is why it is read afterwards.
    if (!Save()) return;
    Slot().Use(singer.data.id);
    onChanged.Raise();
    Tell("Character changed to {0} as {1}", singer.data.id, place->Name());
}

void CharacterBuilderView::ResetCharacter() {
    InUseSlot::ClearInUseCharacters();
    onChanged.Raise();
    ToastManager::Instance()->showToast(Translated("Whoever the stage brings"));
}
