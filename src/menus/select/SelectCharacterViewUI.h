#pragma once
#include "core/ui/CommonPopup.h"

class CharacterSelect;
class ScrollView;

// The customisation view: all that the player can choose for battles, one list for each kind of thing, reached by tabs. Opens the
// list to which a link leads, after getting new things from the content server.
class SelectCharacterViewUI : public Component {
public:
    struct Entry {
        std::string screenName;
        Ref<CharacterSelect> list;

        void Describe(Fields& fields) { fields(FIELD(screenName))(FIELD(list)); }
    };
    std::vector<Entry> lists;   // the first one also opens if an unknown name is asked for
    Ref<SceneObject> container; // parent of the lists; hidden while new things are downloaded
    Ref<ScrollView> tabs;
    Ref<SceneObject> openedFrom; // the screen to show again when this view closes; null: none

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void Close();

private:
    void Open(Ref<CharacterSelect> list); // shows the lists, with this one open
    static Routine DownloadDataRoutine(Ref<SelectCharacterViewUI> view, Ref<CharacterSelect> list);
    static CommonPopup::Ticket AskToSkip(Ref<SelectCharacterViewUI> view, Ref<CharacterSelect> list);
    void EndDownload(const Ref<CharacterSelect>& list);

    bool isDataDownloaded = false; // new things were asked for, which happens once for each view
};
