/*
 * Sets up a hub button for the mode it names. Start decides once whether the mode is locked, and
 * with it the button's look and what a tap does. Whether the button is shown is decided there too,
 * and again whenever the remote config loads.
 */
#include "menus/hub/ModeButton.h"
#include "core/config/RemoteConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ButtonController.h"
#include "core/ui/SomethingWentWrong.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "menus/hub/HubModes.h"
#include "menus/hub/ModeSelectController.h"

COMPONENT(ModeButton, Component);

void ModeButton::Describe(Fields& fields) { fields(FIELD(mode))(FIELD(lockIcon))(FIELD(label))(FIELD(modeWarning)); }

void ModeButton::Start() {
    ModeSelectController& hub = *ModeSelectController::ins;
    const PlayMode* known = PlayMode::Find(mode);
    if (!known) {
        LogError(object->Path(), ": there is no game mode called \"", mode, '"');
        // Leaving here keeps the handlers below from being added; they use the mode without
        // checking that it exists.
        return object->SetActive(false);
    }
    if (label) label->text = Translated(known->label);
    ShowIfAvailable();
    if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(this, &ModeButton::ShowIfAvailable);

    bool isLocked = hub.IsLocked(*known);
    SetShown(lockIcon, isLocked);
    auto& onClick = Get<ButtonController>()->onClickEvent;
    if (isLocked) {
        Get<Button>()->normalColour = {0.5f, 0.5f, 0.5f, 1};
        if (label) label->colour = {}; // white, since the button is dark now
        onClick.Add(this, &ModeButton::OnLockedClick);
    } else {
        onClick.Add(this, [this] { ModeSelectController::ins->OnClickMode(mode); });
    }
}

void ModeButton::ShowIfAvailable() { object->SetActive(ModeSelectController::ins->HasMode(*PlayMode::Find(mode))); }

void ModeButton::OnLockedClick() {
    const PlayMode& known = *PlayMode::Find(mode);
    // The text is translated with {0} still in it and the week is filled in afterwards, so that
    // one translation serves whichever week it is.
    std::string text = Join("Beat {0} in the story to unlock this.\n\n<color=#1AA200>", known.description, "</color>");
    modeWarning->ShowWarning(TextUtility::FillIn(Translated(text), {HubModes::GetUnlockWeekName(known)}));
}
