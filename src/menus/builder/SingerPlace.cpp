#include "menus/builder/SingerPlace.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"

COMPONENT(SingerPlace, Component);

constexpr const char *NAMES[] = {"Player", "Companion", "Opponent"}, *SHORT_NAMES[] = {"bf", "gf", "op"};

void SingerPlace::Describe(Fields& fields) {
    fields(FIELD(spritesIcon))(FIELD(imgIconType))(FIELD(txtIconType))(FIELD(onChanged));
    fields.Command("Next", &SingerPlace::Next);
}
void SingerPlace::Next() {
    index = (index + 1) % std::size(CHARACTER_ROLES);
    Show();
    onChanged.Raise();
}
void SingerPlace::Show() const {
    imgIconType->sprite = spritesIcon.at(index);
    txtIconType->text = Translated(NAMES[index]);
}
const char* SingerPlace::ShortName() const { return SHORT_NAMES[index]; }
