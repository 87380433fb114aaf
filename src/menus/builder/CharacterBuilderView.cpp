#include "menus/builder/CharacterBuilderView.h"
#include "core/net/Download.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/Sheet.h"
#include "core/ui/TabController.h"
#include "core/ui/ToastManager.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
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
#include "stage/cosmetics/CustomCharacters.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>

COMPONENT(CharacterBuilderView, BPMTick);

// What singers usually do, in the order in which it is stepped through.
static constexpr const char* USUAL[] = {"Idle",      "Sing0",     "Sing1",     "Sing2",     "Sing3",
                                        "MissNote0", "MissNote1", "MissNote2", "MissNote3", "Hey"};

void CharacterBuilderView::Describe(Fields& all) {
    BPMTick::Describe(all);
    all(FIELD(sampleData))(FIELD(statusText))(FIELD(imgLane))(FIELD(tFloor));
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
    ToastManager::Instance()->showToast(TextUtility::FillIn(Translated(text), {id, more}));
}

// ---- whom it shows
static std::optional<CharacterGifData> Stored(const std::string& id) {
    std::vector<std::string> own = OwnCharacters::Ids();
    return std::ranges::find(own, id) == own.end() ? std::nullopt : CharacterGifData::Load(id);
}
void CharacterBuilderView::Start() {
    inputFieldData->onEnded.Add(this, [this](const std::string&) { OnUpdateButtonClick(); });
    if (data.id.empty()) Open(Slot().InUse());
}
const InUseSlot& CharacterBuilderView::Slot() const { return SelectedCharacterResource::SlotOf(place->Role()); }
void CharacterBuilderView::OnEnabled() {
    if (!data.id.empty()) RefreshCharacter(); // it may have been left while he was loading
}
void CharacterBuilderView::OnPaused(bool isPaused) {
    if (isPaused) Keep();
}
void CharacterBuilderView::Open(const std::string& id) {
    if (auto* sheet = object->GetAbove<Sheet>(); sheet && !sheet->IsOpen()) sheet->Open();
    if (auto stored = Stored(id)) {
        Keep();
        SetData(std::move(*stored));
    } else if (data.id.empty())
        SetData(Sample());
}
void CharacterBuilderView::BeginAnew() {
    Keep();
    SetData({.id = FreeName("")});
    ShowPage(ANIMATION);
}
void CharacterBuilderView::GoBack() {
    InputField::EndTyping();
    if (page == TEXT && !TakeText()) ToastManager::Instance()->showToast(problemText->text);
    if (Keep()) {
        onChanged.Raise();
        Tell("Character saved: {0}", data.id);
    }
    object->GetAbove<Sheet>()->Close();
}
static bool IsOf(const CharacterGifData& sample, const GifAnimation& animation) {
    return animation.url.empty() || std::ranges::count(sample.animations, animation.url, &GifAnimation::url) > 0;
}
void CharacterBuilderView::SetData(CharacterGifData wanted) {
    RemoveFields(); // they are those of the old data
    data = std::move(wanted);
    auto& all = data.animations;
    for (std::size_t i = 0; i < std::size(USUAL); i++)
        if (std::ranges::find(all, USUAL[i], &GifAnimation::name) == all.end())
            all.insert(all.begin() + long(std::min(i, all.size())), GifAnimation{.name = USUAL[i]});
    savedId = Stored(data.id) ? data.id : "";
    savedText = Built().ToJson();
    isSample = std::ranges::all_of(all, [sample = Sample()](auto& animation) { return IsOf(sample, animation); });
    animationIndex = 0;
    idProblem.clear();
    problemText->text.clear();
    ShowPage(page);
    RefreshCharacter();
}
CharacterGifData CharacterBuilderView::Built() const {
    CharacterGifData built = data;
    std::erase_if(built.animations, [](auto& animation) { return animation.url.empty(); });
    return built;
}

// ---- the sample
CharacterGifData CharacterBuilderView::Sample() const {
    CharacterGifData sample;
    if (Result read = FromJson(Resources::ReadText(sampleData), sample); !read) LogError(sampleData, ": ", read.error);
    return sample;
}
// With the first GIF of the player's own nothing of the sample stays.
void CharacterBuilderView::LeaveSample() {
    CharacterGifData sample = Sample(), usual;
    auto isOfSample = [&sample](auto& animation) { return IsOf(sample, animation); };
    if (std::ranges::all_of(data.animations, isOfSample)) return;
    isSample = false;
    for (auto& animation : data.animations)
        if (isOfSample(animation)) animation.url.clear();
    auto leave = [&](auto field) {
        if (data.*field == sample.*field) data.*field = usual.*field;
    };
    leave(&CharacterGifData::health_icon_url);
    leave(&CharacterGifData::health_icon_die_url);
    leave(&CharacterGifData::is_boyfriend);
    leave(&CharacterGifData::healthbar_colors);
    leave(&CharacterGifData::miss_colors);
    if (data.id == sample.id) data.id = FreeName("");
}
void CharacterBuilderView::OnFieldChanged() {
    if (isSample) LeaveSample();
    AskSlowServersAgain();
    RefreshCharacter();
}

// ---- the singer
void CharacterBuilderView::RefreshCharacter() {
    refreshing.Stop();
    refreshing = Run(RefreshRoutine(character ? 0.2 : 0)); // a value is often changed several times in a row
    ShowFields();
}
Routine CharacterBuilderView::RefreshRoutine(double delay) {
    if (delay > 0) co_yield RealSeconds(delay);
    CharacterGif::Loaded loaded = co_await CharacterGif::LoadCharacterResource(data);
    problems = std::move(loaded.problems);
    ShowCharacter(loaded.singer.object.Get());
    refreshing = {};
    ShowFields();
}
void CharacterBuilderView::ShowCharacter(SceneObject* singer) {
    if (character) character->object->Destroy();
    character = nullptr;
    SetShown(hint, !singer);
    SetShown(imgHealthBarColor, singer != nullptr);
    if (!singer) return;
    SceneObject* made = singer->Clone(tFloor.Get());
    character = made->Get<Character>();
    character->ResetScale(false);
    character->SetPosition(tFloor->WorldAt());
    Add(made);
    ShowAnimation();
    imgIcon->sprite = character->icon;
    imgIconDie->sprite = character->iconDie ? character->iconDie : character->icon;
    imgIconFull->sprite = character->iconFull;
    imgHealthBarColor->colour = character->isCustomHealthBarColor ? character->healthBarColor : Colour();
}
void CharacterBuilderView::Update() {
    BPMTick::Update();
    if (beatIndex != std::exchange(shownBeat, beatIndex) && beatIndex % 2 == 0) ShowAnimation();
}
void CharacterBuilderView::LateUpdate() {
    if (page != TEXT) return;
    Ref<Text> text = inputFieldData->label; // the field is as long as its text
    inputFieldData->object->size.y =
        std::max(inputFieldData->object->Parent()->RectSize().y, text->SizeInRect().y - text->object->size.y);
}

void CharacterBuilderView::Step(int by) {
    int count = int(data.animations.size());
    animationIndex = (animationIndex + by + count) % count;
    ShowAnimation();
    ShowPage(ANIMATION);
}
void CharacterBuilderView::ShowAnimation() {
    const std::string& name = data.animations.at(std::size_t(animationIndex)).name;
    statusText->text = Join(animationIndex, ".", name);
    bool isSung = !name.empty() && std::isdigit(std::uint8_t(name.back()));
    SetShown(imgLane, isSung);
    constexpr float ANGLES[] = {90, 180, 0, -90};
    if (isSung) imgLane->object->angle = ANGLES[(name.back() - '0') & 3];
    if (character && !name.starts_with("Idle") && character->animator->HasParameter(name)) character->animator->SetTrigger(name);
}

// ---- the fields
void CharacterBuilderView::ShowPage(int wanted) {
    page = Page(wanted);
    tabs.at(std::size_t(page))->setActive(true);
    fields->object->SetActive(page != TEXT);
    textPage->SetActive(page == TEXT);
    if (page != TEXT)
        LoadListCharacterDataIntoTextField();
    else if (problemText->text.empty())
        CharacterDataToJson();
}
void CharacterBuilderView::RemoveFields() {
    InputField::EndTyping();
    while (!transformInputFieldHolder->Children().empty()) transformInputFieldHolder->Children()[0]->DestroyNow();
    shownFields.clear();
}
void CharacterBuilderView::LoadListCharacterDataIntoTextField() {
    RemoveFields();
    for (auto& values :
         page == SINGER ? RowsOf(data, character.Get()) : RowsOf(data.animations.at(std::size_t(animationIndex)))) {
        SceneObject* row = rowTemplate->Clone(transformInputFieldHolder.Get());
        for (auto& value : values) {
            SceneObject* made = nullptr;
            if (value.kind == BuilderValue::HEADING) {
                made = labelTemplate->Clone(row);
                made->Get<Text>()->text = Translated(value.label);
            } else {
                auto& from = value.kind == BuilderValue::NUMBER   ? inlineInputFieldTemplate
                             : value.kind == BuilderValue::SWITCH ? toggleTemplate
                                                                  : inputFieldTemplate;
                made = from->object->Clone(row);
                auto* field = made->Get<BuilderField>();
                field->value = value;
                field->onChanged = [this] { OnFieldChanged(); };
                shownFields.push_back(field);
            }
            constexpr float GAP = 10;
            made->size.x = (row->size.x + GAP) / float(values.size()) - GAP;
            row->size.y = made->size.y;
        }
    }
    if (page == SINGER) actionsTemplate->Clone(transformInputFieldHolder.Get());
    fields->SetOffset({});
    ShowFields();
}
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
void CharacterBuilderView::CharacterDataToJson() { inputFieldData->SetValue(Built().ToJson()); }
bool CharacterBuilderView::TakeText(bool isPasted) {
    const std::string& text = inputFieldData->value;
    if (text == Built().ToJson()) return true;
    CharacterGifData read;
    bool isCut = int(text.size()) >= inputFieldData->limit;
    Result result = isCut ? Result() : FromJson(text, read);
    if (result && (isCut || read.animations.size() > CharacterGif::MOST_ANIMATIONS)) result = Result::Failed("it is too long");
    problemText->text = result ? "" : TextUtility::FillIn(Translated("This text can't be read: {0}"), {result.error});
    if (!result) return false;
    auto isKnown = [this](const GifAnimation& animation) {
        return !animation.url.empty() && std::ranges::count(data.animations, animation.url, &GifAnimation::url) > 0;
    };
    bool isSame = !isPasted && read.id == savedId && std::ranges::any_of(read.animations, isKnown); // he was changed by hand
    std::string id = savedId, saved = savedText;
    if (!isSame) Keep();
    SetData(std::move(read));
    savedId = isSame ? id : "";
    savedText = isSame ? saved : "";
    if (IsTaken(data.id)) data.id = FreeName(data.id);
    CharacterDataToJson();
    return true;
}
void CharacterBuilderView::OnUpdateButtonClick() { TakeText(); }
void CharacterBuilderView::CopyText() {
    Device::SetClipboard(Built().ToJson());
    ToastManager::Instance()->showToast(Translated("Copied to clipboard!"));
}
void CharacterBuilderView::PasteText() {
    inputFieldData->Blur();
    inputFieldData->SetValue(Device::Clipboard());
    TakeText(true);
}

// ---- keeping and using him
bool CharacterBuilderView::IsTaken(const std::string& id) const {
    auto* singers = SelectedCharacterResource::Instance();
    bool isTaken = id != savedId && singers->FindCustom(id);
    for (CharacterRole role : CHARACTER_ROLES) isTaken |= singers->GetCollection(role)->Find(id) != nullptr;
    return isTaken;
}
std::string CharacterBuilderView::FreeName(std::string wanted) const {
    if (!CharacterGifData::IsId(wanted)) wanted = Translated("Singer");
    std::string name = wanted;
    for (int i = 2; IsTaken(name); i++) name = Join(wanted, " ", i);
    return name;
}
bool CharacterBuilderView::IsNamed() {
    idProblem = data.id.empty()                    ? Translated("Please input character id")
                : !CharacterGifData::IsId(data.id) ? Translated("No singer can be called that")
                : IsTaken(data.id)                 ? Translated("Another singer is called that")
                                                   : "";
    if (idProblem.empty()) return true;
    ToastManager::Instance()->showToast(idProblem);
    ShowPage(SINGER);
    return false;
}
bool CharacterBuilderView::Write() {
    if (Result saved = Built().Save(); !saved) return LogError(saved.error), false;
    savedId = data.id;
    savedText = Built().ToJson();
    OwnCharacters::AddNewCharacter(data.id);
    return true;
}
bool CharacterBuilderView::Keep() {
    if (Built().animations.empty() || Built().ToJson() == savedText) return false;
    if (!CharacterGifData::IsId(data.id) || IsTaken(data.id)) data.id = FreeName(data.id);
    return Write();
}
bool CharacterBuilderView::Save() {
    if (page == TEXT && !TakeText()) return false;
    if (!IsNamed()) return false;
    if (!Write()) {
        ToastManager::Instance()->showToast(Translated("Your progress can't be saved: the disk is full or write-protected"));
        return false;
    }
    ShowFields();
    onChanged.Raise();
    Tell("Character saved: {0}", data.id);
    return true;
}
void CharacterBuilderView::OnLoadButtonClick() {
    if (auto stored = CharacterGifData::Load(data.id)) SetData(std::move(*stored));
}
void CharacterBuilderView::OnRemoveButtonClick() {
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", TextUtility::FillIn(Translated("Remove {0} for good?"), {data.id}),
                {{Translated("Yes"), this, &CharacterBuilderView::Remove}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}
void CharacterBuilderView::Remove() {
    CommonPopup::ins()->Hide();
    OwnCharacters::RemoveCharacter(savedId);
    Tell("Character removed: {0}", data.id);
    SetData(Sample());
    onChanged.Raise();
    object->GetAbove<Sheet>()->Close();
}
void CharacterBuilderView::OnSwitchCharacterType() {
    if (Built().ToJson() != savedText) return; // what he has built isn't lost for it
    if (auto stored = Stored(Slot().InUse())) SetData(std::move(*stored));
}
void CharacterBuilderView::UseThisCharacter() {
    if (place->Role() != CharacterRole::Girlfriend && Built().isGFOnly())
        return ToastManager::Instance()->showToast(Translated("This character is GF only"));
    if (!Save()) return;
    PlayerDataKeys::Store(Slot().Key(), data.id);
    onChanged.Raise();
    Tell("Character changed to {0} as {1}", data.id, place->Name());
}
void CharacterBuilderView::ResetCharacter() {
    StorageCenter::GetProfileStorage().ClearInUseCharacters();
    onChanged.Raise();
    ToastManager::Instance()->showToast(Translated("Whoever the stage brings"));
}
