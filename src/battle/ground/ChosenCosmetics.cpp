#include "battle/ground/ChosenCosmetics.h"
#include "battle/display/HealthBar.h"
#include "battle/display/TextScoreBonusEffect.h"
#include "stage/MapData.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/cosmetics/NoteThemeData.h"
#include "stage/cosmetics/TouchEffect.h"

Routine ChosenCosmetics::Load() {
    for (CosmeticKind kind : COSMETIC_KINDS) chosen[std::size_t(kind)] = co_await SelectedCosmetics::Instance()->LoadInUse(kind);
}

template <class T> T* ChosenCosmetics::Chosen(CosmeticKind kind) const {
    const Ref<SceneObject>& thing = chosen[std::size_t(kind)].object;
    if (thing && !thing->Get<T>()) LogError(thing->Path(), ": expected a ", TypeName<T>());
    return thing ? thing->Get<T>() : nullptr;
}
void ChosenCosmetics::PutOn(MapData& map) const {
    if (auto* theme = Chosen<NoteThemeData>(CosmeticKind::NoteTheme)) {
        map.tapArea = theme->tapArea;
        map.shortNote = theme->shortNote;
        map.longNote = theme->longNote;
    }
    if (auto* splash = Chosen<TouchEffect>(CosmeticKind::TouchEffect)) map.tapEffect = splash->object;
    if (auto* word = Chosen<TextScoreBonusEffect>(CosmeticKind::ComboText)) map.textScoreBonusEffect = word->object;
    if (auto* bar = Chosen<HealthBar>(CosmeticKind::HealthBar)) map.healthBarCustom = bar->object;
    if (auto* intro = Chosen<IntroData>(CosmeticKind::CountDown)) map.introAsset = intro;
}
