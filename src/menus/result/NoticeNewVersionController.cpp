#include "menus/result/NoticeNewVersionController.h"
#include "core/config/GameConfig.h"
#include "core/storage/IdList.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/platform/Browser.h"
#include "songs/Song.h"
#include <algorithm>

COMPONENT(NoticeNewVersionController, Component);

bool NoticeNewVersionController::HasNewVersionOfWeek(const std::string& weekId) {
    return !weekId.empty() && std::ranges::count(IdList::Split(GameConfig::WEEK_ID_HAS_NEW_VERSION), weekId) > 0;
}

bool NoticeNewVersionController::HasNewVersionOfSong(const Song& song) { return HasNewVersionOfWeek(song.weekId); }

static void Replace(std::string& text, std::string_view mark, const std::string& value) {
    std::string shown = Join("<color=amber>", value, "</color>");
    for (std::size_t at = 0; (at = text.find(mark, at)) != text.npos; at += shown.size()) text.replace(at, mark.size(), shown);
}

void NoticeNewVersionController::CheckAndShowNewGameVersionPopup(const SongRef& song, const std::string& address,
                                                                 std::function<void()> goOn) {
    if (!song || address.empty() || !HasNewVersionOfSong(*song)) return goOn();
    std::string message = TranslatedIfKnown(GameConfig::NEW_VERSION_GAME_DIALOG_MESSAGE);
    Replace(message, "{song_name}", song->songName);
    Replace(message, "{week_name}", TranslatedIfKnown(song->singer));
    auto stay = [me = Ref<NoticeNewVersionController>(this), goOn] {
        CommonPopup::ins()->Hide();
        if (me) goOn();
    };
    CommonPopup::ins()->Show(Translated("New Version"), message,
                             {{Translated("Yes"), [address] { OpenAddress(address); }}, {Translated("No"), stay}}, false);
}
