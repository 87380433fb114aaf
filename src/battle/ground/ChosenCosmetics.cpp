/*
 * Loads the cosmetics that the player has chosen and lays them over a battle. Load fills an array
 * with one slot per kind; until it is done the slots are empty and count as nothing chosen. PutOn
 * then hands the objects to BattleLook, places the count-in on the stage, and recolours copies of
 * the note and splash templates. The copies hang below one inactive object, which is replaced for
 * each battle. KeepFrom guards a choice when the song moves on to another stage.
 */
#include "battle/ground/ChosenCosmetics.h"
#include "battle/GameController.h"
#include "battle/display/BattleLook.h"
#include "battle/display/HealthBar.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/notes/TapAreaController.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/Background.h"
#include "stage/MapData.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/cosmetics/NoteThemeData.h"
#include "stage/cosmetics/TouchEffect.h"

Routine ChosenCosmetics::Load() {
    std::vector<Background<LoadedObjectResult>> coming;
    for (CosmeticKind kind : COSMETIC_KINDS) coming.emplace_back(SelectedCosmetics::Instance()->LoadInUse(kind));
    co_await Background<LoadedObjectResult>::WaitFor(coming);
    // The results were added in the order of COSMETIC_KINDS but are read by the number of the
    // kind, so that list has to follow the enum from 0 without gaps.
    for (CosmeticKind kind : COSMETIC_KINDS) chosen[int(kind)] = coming[int(kind)].Result();
}

// Null has two causes: nothing is chosen, or the loaded object lacks the expected component. Only
// the second is logged.
template <class T> T* ChosenCosmetics::Chosen(CosmeticKind kind) const {
    const Ref<SceneObject>& thing = chosen[int(kind)].object;
    if (thing && !thing->Get<T>()) LogError(thing->Path(), ": expected a ", TypeName<T>());
    return thing ? thing->Get<T>() : nullptr;
}

void ChosenCosmetics::PutOn(GameController& battle) {
    if (copies) copies->Destroy(); // from the song before
    copies = new SceneObject("Chosen", battle.object);
    copies->SetActive(false);
    BattleLook::Looks looks;
    if (auto* theme = Chosen<NoteThemeData>(CosmeticKind::NoteTheme)) {
        looks.tapArea = theme->tapArea;
        looks.shortNote = theme->shortNote;
        looks.longNote = theme->longNote;
    }
    looks.tapEffect = chosen[int(CosmeticKind::TouchEffect)].object;
    looks.textScoreBonusEffect = chosen[int(CosmeticKind::ComboText)].object;
    looks.healthBarCustom = chosen[int(CosmeticKind::HealthBar)].object;
    // Comes before the changes below, so that they copy the templates which the battle holds after
    // it.
    BattleLook::Take(battle, looks);
    PlaceCountIn(*battle.mapData);

    if (Has(CosmeticKind::TouchEffect)) // replaces the splashes of the stage's notes, too
        for (auto* note : {&battle.boxSquarePrefab, &battle.boxSquareLongPrefab}) {
            *note = (*note)->Clone(copies.Get());
            (*note)->Get<BoxBase>()->touchEffPrefab = nullptr;
        }
    const InUseSlot& notes = SelectedCosmetics::SlotOf(CosmeticKind::NoteTheme);
    if (!notes.IsCustom()) return;
    std::vector<Colour> lanes = PlayerDataKeys::GetNoteColors(notes.InUse());
    // A default colour stands for a lane without a choice. With four lanes, four defaults give 4 <
    // 4 and nothing is painted; a single chosen colour gives 3 < 4, and the whole list is passed
    // on.
    if (std::ranges::count(lanes, Colour()) < std::ssize(lanes)) Paint(battle, lanes);
    MatchSplash(battle);
}

void ChosenCosmetics::Paint(GameController& battle, const std::vector<Colour>& lanes) {
    // If PutOn has already copied the notes to remove their splashes, this copies those copies, so
    // both changes are kept.
    for (auto* note : {&battle.boxSquarePrefab, &battle.boxSquareLongPrefab}) {
        *note = (*note)->Clone(copies.Get());
        (*note)->Get<BoxBase>()->customColors = lanes;
    }
    for (auto& row : battle.rows.All()) row->Paint(lanes);
}

void ChosenCosmetics::MatchSplash(GameController& battle) {
    if (!battle.touchEffectPrefab) return;
    // Colours are written into a copy, which leaves the shared template as it was. A lane for
    // which the tap area reports the default colour keeps the splash's own.
    battle.touchEffectPrefab = battle.touchEffectPrefab->Clone(copies.Get());
    auto& splashes = battle.touchEffectPrefab->Get<TouchEffect>()->colorLane;
    for (std::size_t lane = 0; lane < splashes.size(); lane++)
        if (Colour own = battle.tTapArea->ColourOf(lane); own != Colour()) splashes[lane] = own;
}

void ChosenCosmetics::PlaceCountIn(MapData& map) {
    auto* intro = Chosen<IntroData>(CosmeticKind::CountDown);
    if (!intro) return;
    if (countIn) countIn->object->DestroyNow(); // from the song before, on the same stage
    // The stage and countIn refer to the same copy, so that the next call can find it and remove
    // it.
    countIn = map.introAsset = intro->object->Clone(map.object)->Get<IntroData>();
    countIn->object->SetActive(false);
    StageLoader::SetLayerExceptSkipped(*countIn->object, "Default");
}

void ChosenCosmetics::KeepFrom(MapData& next) const {
    if (Has(CosmeticKind::TouchEffect)) next.tapEffect = nullptr;
    if (Has(CosmeticKind::ComboText)) next.textScoreBonusEffect = nullptr;
}
