/*
 * Opens samples of the shared CommonPopup with one, two and four buttons, and shows a sample
 * toast. Texts go through Translated before they are handed over. Buttons made by Closing only
 * hide the popup, while Yes in the question leads on to ShowToast. OnLanguageChosen stands apart
 * from these: it tells the translated labels to update themselves.
 */
#include "core/ui/UiKit.h"
#include "core/text/TextTranslator.h"
#include "core/text/TextTranslatorUI.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"

COMPONENT(UiKit, Component);

void UiKit::Describe(Fields& fields) {
    fields.Command("ShowMessage", &UiKit::ShowMessage).Command("ShowQuestion", &UiKit::ShowQuestion);
    fields.Command("ShowChoice", &UiKit::ShowChoice).Command("ShowToast", &UiKit::ShowToast);
    fields.Command("OnLanguageChosen", &UiKit::OnLanguageChosen);
}

// Pairs a translated label with CommonPopup::Hide, so the label has no effect on what the button
// does.
static CommonPopup::Choice Closing(const char* label) { return {Translated(label), CommonPopup::ins(), &CommonPopup::Hide}; }

void UiKit::ShowMessage() {
    CommonPopup* popup = CommonPopup::ins();
    popup->ShowWithIcon(Translated("Error"), Translated("No ads or network is not available, please try again later"),
                        popup->iconNoWifi, {Closing("OK")}, true);
}

void UiKit::ShowQuestion() {
    CommonPopup* popup = CommonPopup::ins();
    // Yes calls ShowToast on this component, the same method that the command of that name runs.
    popup->Show("", Translated("Skip download data will be missing latest song or character data, are you sure?"),
                {{Translated("Yes"), this, &UiKit::ShowToast}, Closing("No")}, false);
}

void UiKit::ShowChoice() {
    CommonPopup* popup = CommonPopup::ins();
    // All four buttons do the same, whatever they say: they close the popup.
    popup->ShowWithIcon(Translated("Download failed"), Translated("Failed to restore data! Your backup data id may be expired."),
                        popup->iconGame, {Closing("Contact Us"), Closing("Use VPN"), Closing("Yes"), Closing("No")}, true);
}

void UiKit::ShowToast() {
    // Yes in ShowQuestion isn't made by Closing, so the popup has to be hidden here. As a command
    // of its own, this method may also run with no question open.
    CommonPopup::ins()->Hide();
    ToastManager::Instance()->showToast(Translated("Copied to clipboard!"));
}

void UiKit::OnLanguageChosen() {
    // Each label renews its own text; this method doesn't touch texts that were set through
    // Translated directly.
    for (TextTranslatorUI* label : Scenes::FindAll<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
}
