#include "menus/builder/CharacterBuilderView.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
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
    all(FIELD(imgIcon))(FIELD(imgIconDie))(FIELD(imgIconFull))(FIELD(imgHealthBarColor))(FIELD(place));
    all(FIELD(fields))(FIELD(transformInputFieldHolder))(FIELD(labelTemplate))(FIELD(rowTemplate))(FIELD(actionsTemplate));
    all(FIELD(inputFieldTemplate))(FIELD(inlineInputFieldTemplate))(FIELD(toggleTemplate));
    all(FIELD(textPage))(FIELD(inputFieldData))(FIELD(problemText))(FIELD(onChanged));
    all.Command("Open", &CharacterBuilderView::Open).Command("ShowPage", &CharacterBuilderView::ShowPage);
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
void CharacterBuilderView::Open(const std::string& id) {
    if (auto* sheet = object->GetAbove<Sheet>(); sheet && !sheet->IsOpen()) sheet->Open();
    if (auto stored = Stored(id)) {
        SetData(std::move(*stored));
    } else if (data.id.empty()) {
        CharacterGifData sample;
        if (Result read = FromJson(Resources::ReadText(sampleData), sample); !read) LogError(sampleData, ": ", read.error);
        SetData(std::move(sample));
    }
}
void CharacterBuilderView::SetData(CharacterGifData wanted) {
    RemoveFields(); // they are those of the old data
    data = std::move(wanted);
    auto& all = data.animations;
    for (std::size_t i = 0; i < std::size(USUAL); i++)
        if (std::ranges::find(all, USUAL[i], &GifAnimation::name) == all.end())
            all.insert(all.begin() + long(std::min(i, all.size())), GifAnimation{.name = USUAL[i]});
    savedText = Built().ToJson();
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
                field->onChanged = [this] { RefreshCharacter(); };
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
bool CharacterBuilderView::TakeText() {
    if (inputFieldData->value == Built().ToJson()) return true;
    CharacterGifData read;
    Result result = FromJson(inputFieldData->value, read);
    problemText->text = result ? "" : TextUtility::FillIn(Translated("This text can't be read: {0}"), {result.error});
    if (!result) return false;
    std::string saved = savedText;
    SetData(std::move(read));
    savedText = saved;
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
    TakeText();
}

// ---- keeping and using him
static void Tell(const char* text, const std::string& id, const std::string& more = "") {
    ToastManager::Instance()->showToast(TextUtility::FillIn(Translated(text), {id, more}));
}
bool CharacterBuilderView::IsNamed() {
    auto* singers = SelectedCharacterResource::Instance();
    bool isTaken = !Stored(data.id) && singers->FindCustom(data.id);
    for (CharacterRole role : CHARACTER_ROLES) isTaken |= singers->GetCollection(role)->Find(data.id) != nullptr;
    idProblem = data.id.empty()                    ? Translated("Please input character id")
                : !CharacterGifData::IsId(data.id) ? Translated("No singer can be called that")
                : isTaken                          ? Translated("Another singer is called that")
                                                   : "";
    if (idProblem.empty()) return true;
    ToastManager::Instance()->showToast(idProblem);
    ShowPage(SINGER);
    return false;
}
bool CharacterBuilderView::Save() {
    if (page == TEXT && !TakeText()) return false;
    if (!IsNamed()) return false;
    if (Result saved = Built().Save(); !saved) {
        LogError(saved.error);
        ToastManager::Instance()->showToast(Translated("Your progress can't be saved: the disk is full or write-protected"));
        return false;
    }
    savedText = Built().ToJson();
    OwnCharacters::AddNewCharacter(data.id);
    ShowFields();
    onChanged.Raise();
    Tell("Character saved: {0}", data.id);
    return true;
}
void CharacterBuilderView::OnLoadButtonClick() {
    if (auto stored = CharacterGifData::Load(data.id)) SetData(std::move(*stored));
}
void CharacterBuilderView::OnRemoveButtonClick() {
    data.DeleteDownloadedFiles();
    OwnCharacters::RemoveCharacter(data.id);
    onChanged.Raise();
    Tell("Character removed: {0}", data.id);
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
