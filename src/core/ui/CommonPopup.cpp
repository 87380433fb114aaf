/*
 * One popup is reused for all messages, so showing a message means refilling it and opening the
 * Sheet on its container. The variants with choices or an icon go through the plain Show, which
 * resets the icon and hands out the next ticket. A click on a button runs the action stored for
 * it. Closing comes from such an action, a touch beside the box, the loading of a play scene, or a
 * caller's Hide.
 */
#include "core/ui/CommonPopup.h"
#include "core/PlayMode.h"
#include "core/ui/BannerArea.h"
#include "core/ui/Sheet.h"
#include "core/util/KeptTemplate.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

COMPONENT(CommonPopup, Component);

void CommonPopup::Describe(Fields& fields) {
    fields(FIELD(canvas))(FIELD(bg))(FIELD(container))(FIELD(titleText))(FIELD(messageText));
    fields("button1", buttons[0])("button2", buttons[1])("button3", buttons[2])("button4", buttons[3]);
    fields("button1Text", labels[0])("button2Text", labels[1])("button3Text", labels[2])("button4Text", labels[3]);
    fields(FIELD(buttonClose))(FIELD(icon))(FIELD(iconNoWifi))(FIELD(iconGame));
    fields.Command("OnClickOutContainer", &CommonPopup::OnClickOutContainer);
}

void CommonPopup::Start() {
    // The index is captured by value, so each handler keeps the number of its own button.
    for (std::size_t i = 0; i < buttons.size(); i++) buttons[i]->onClick.Add(this, [this, i] { OnClickButton(i); });
    buttonClose->onClick.Add(this, &CommonPopup::OnClickOutContainer);
    Scenes::onLoaded.Add(this, [this](const std::string& scene) {
        if (PlayMode::IsScene(scene) && IsOpen()) Hide(); // the popup would catch touches meant for notes
    });
}

CommonPopup* CommonPopup::ins() { return KeptTemplate<CommonPopup>("CommonPopup"); }

// ---- showing
CommonPopup::Ticket CommonPopup::Show(const std::string& title, const std::string& message, bool closes) {
    titleText->text = title;
    SetShown(titleText, !title.empty());
    messageText->text = message;
    messageText->object->size.y = messageText->WrittenSize().y; // the box grows with the text
    closeWhenTouchOut = closes;
    SetIcon(nullptr);
    BannerArea::Lift(*container);
    container->Get<Sheet>()->Open();
    // The first message gets 1, so from then on a ticket of 0 matches no early message.
    return ++last;
}

CommonPopup::Ticket CommonPopup::Show(const std::string& title, const std::string& message, const Choices& choices, bool closes) {
    for (std::size_t i = 0; i < buttons.size(); i++) {
        SetShown(buttons[i], i < choices.size());
        // With two choices, the third and fourth buttons are hidden and keep their old labels and
        // actions, which can't be clicked meanwhile. Choices after the fourth are never reached.
        if (i >= choices.size()) continue;
        labels[i]->text = choices[i].label;
        actions[i] = choices[i].action;
    }
    return Show(title, message, closes);
}

CommonPopup::Ticket CommonPopup::ShowWithIcon(const std::string& title, const std::string& message, Asset<Sprite> sprite,
                                              const Choices& choices, bool closes) {
    Show(title, message, choices, closes);
    // Has to follow Show, which clears the icon.
    SetIcon(sprite);
    return last;
}

void CommonPopup::SetIcon(Asset<Sprite> sprite) {
    icon->sprite = sprite;
    SetShown(icon, sprite != nullptr);
}

void CommonPopup::SetBGEnable(bool isOn) { bg->SetActive(isOn); }

// ---- closing
bool CommonPopup::IsOpen() const { return container->Get<Sheet>()->IsOpen(); }

void CommonPopup::Hide() {
    if (!bg->IsActive()) container->SetActive(false); // without a shade nothing fades
    bg->SetActive(true);
    container->Get<Sheet>()->Close();
}

void CommonPopup::Hide(Ticket ticket) {
    // If a caller holds ticket 4 and another message has since taken 5, the call leaves that
    // message open.
    if (ticket == last) Hide();
}

void CommonPopup::OnClickButton(std::size_t number) {
    if (auto action = actions[number]) action(); // copied, since the action may show the next message
}

void CommonPopup::OnClickOutContainer() {
    if (closeWhenTouchOut) Hide();
}
