/*
 * Steps a button through the places in CHARACTER_ROLES. A touch moves the index and redraws
 * picture and caption before onChanged is raised, so listeners already find the new place in
 * Role().
 */
#include "menus/builder/SingerPlace.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"

COMPONENT(SingerPlace, Component);

static constexpr const char* NAMES[] = {"Player", "Companion", "Opponent"}; // in the order of CHARACTER_ROLES

void SingerPlace::Describe(Fields& fields) {
    fields(FIELD(spritesIcon))(FIELD(imgIconType))(FIELD(txtIconType))(FIELD(onChanged));
    fields.Command("Next", &SingerPlace::Next);
}

void SingerPlace::Next() {
    // The remainder leads from the last place back to the first.
    index = (index + 1) % std::size(CHARACTER_ROLES);
    Show();
    onChanged.Raise();
}

void SingerPlace::Show() const {
    // Needs a picture for each role, as at() throws beyond the end.
    imgIconType->sprite = spritesIcon.at(index);
    txtIconType->text = Name();
}

std::string SingerPlace::Name() const { return Translated(NAMES[index]); }
