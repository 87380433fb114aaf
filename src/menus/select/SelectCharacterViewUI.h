#pragma once
#include "core/ui/CommonPopup.h"

class CharacterSelect;
class ScrollView;

// The customisation view: all that the player can choose for his battles, one list for each kind, reached by tabs. It opens by
// the activation of its object, on the list to which a link leads, with the newest that the content server has.
class SelectCharacterViewUI : public Component {
public:
    struct Entry {
        std::string screenName;
        Ref<CharacterSelect> list;

        void Describe(Fields& fields) { fields(FIELD(screenName))(FIELD(list)); }
    };
    std::vector<Entry> lists;   // the first one also opens where an unknown one is asked for
    Ref<SceneObject> container; // of the lists: is seen once there is something in them
    Ref<ScrollView> tabs;
    Ref<SceneObject> openedFrom; // a screen to which it leads back; none: to what lies below it

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void Close();

private:
    void Open(Ref<CharacterSelect> list);
    static Routine DownloadDataRoutine(Ref<SelectCharacterViewUI> view, Ref<CharacterSelect> list);
    static CommonPopup::Ticket AskToSkip(Ref<SelectCharacterViewUI> view, Ref<CharacterSelect> list);
    void EndDownload(const Ref<CharacterSelect>& list);

    bool isDataDownloaded = false;
};
