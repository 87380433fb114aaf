/*
 * Puts the leading rows of a board on stands. Podium hands each stand its row or null, and the
 * stand shows either the singer that matches the avatar, spawned by a routine, or the avatar in a
 * frame. A touch is passed up to the BoardView above.
 */
#include "menus/boards/Podium.h"
#include "core/text/TextTranslator.h"
#include "engine/Resources.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "menus/boards/BoardView.h"
#include "menus/profile/PlayerFace.h"

COMPONENT(PodiumStand, Component);
COMPONENT(Podium, CellView);

void PodiumStand::Describe(Fields& fields) {
    fields(FIELD(txtPlayerName))(FIELD(textPlayerScore))(FIELD(place))(FIELD(framed))(FIELD(avatar))(FIELD(free));
    fields.Command("OnClick", &PodiumStand::OnClick);
}

// The template of the singer whose picture is the avatar, "icons/NAME/Normal"; empty if the avatar is another picture.
static std::string SingerOf(std::string avatarId) {
    constexpr std::string_view PICTURES = "icons/";
    if (avatarId.empty()) avatarId = "icons/fox/"; // the player hasn't chosen an avatar
    if (!avatarId.starts_with(PICTURES)) return {};
    std::size_t start = PICTURES.size();
    // For "icons/fox/Normal" the name starts at 6 and ends before the slash at 9, which gives
    // "chars/fox". Without a second slash the whole rest is the name.
    std::string path = "chars/" + avatarId.substr(start, avatarId.find('/', start) - start);
    return Resources::Exists(path + ".json") ? path : "";
}

void PodiumStand::Show(const BoardRow* shown) {
    // The row is copied because OnClick needs it later. Null leaves the name blank, place 0 means
    // a free place, and a place above 0 is taken.
    row = shown ? *shown : BoardRow();
    bool isTaken = row.place > 0;
    txtPlayerName->text = isTaken ? row.name : shown ? Translated("Free place") : "";
    textPlayerScore->text = row.points;
    SetShown(free, shown && !isTaken);

    std::string path = isTaken ? SingerOf(row.avatarId) : "";
    SetShown(framed, isTaken && path.empty());
    if (isTaken && path.empty()) avatar->Show(row.avatarId);
    // While a singer is still being fetched `singer` is null, so the fetch is started anew below.
    if (singer && path == singerPath) return; // this singer stands there already
    if (singer) singer->object->Destroy();
    singer = nullptr;
    singerPath = path;
    // Must come before the next fetch, or a late one could put a second singer on the stand.
    fetching.Stop();
    if (!path.empty()) fetching = StartRoutine(FetchSinger(path));
}

Routine PodiumStand::FetchSinger(std::string path) {
    co_yield Resources::PrepareTemplate(path);
    if (SceneObject* made = Resources::Spawn(path, place.Get())) singer = made->Get<Animator>();
}

void PodiumStand::OnClick() {
    if (singer && singer->HasParameter("Hey")) singer->SetTrigger("Hey");
    if (row.place > 0) object->GetAbove<BoardView>()->OnChosen(row);
}

void Podium::Show() {
    // Stands beyond the end of the list get null: with no rows at all, each stand is blank.
    for (std::size_t i = 0; i < stands.size(); i++) stands[i]->Show(i < item.podium.size() ? &item.podium[i] : nullptr);
}
