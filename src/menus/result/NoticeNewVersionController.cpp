/*
 * Puts a message before a song whose week is listed in the config as having a newer version. The
 * caller's goOn runs at once if there is nothing to tell, or later if the player answers no; a yes
 * opens the address and leaves goOn uncalled.
 */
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

static void FillIn(std::string& text, std::string_view mark, const std::string& value) {
    std::string shown = Join("<color=amber>", value, "</color>");
    std::size_t at = text.find(mark);
    while (at != text.npos) {
        // The search resumes behind the inserted text, so a song whose name itself contains the
        // mark can't make this loop endless.
        text.replace(at, mark.size(), shown);
        at = text.find(mark, at + shown.size());
    }
}

void NoticeNewVersionController::CheckAndShowNewGameVersionPopup(const SongRef& song, const std::string& address,
                                                                 std::function<void()> goOn) {
    if (!song || address.empty() || !HasNewVersionOfSong(*song)) return goOn();
    std::string message = TranslatedIfKnown(GameConfig::NEW_VERSION_GAME_DIALOG_MESSAGE);
    FillIn(message, "{song_name}", song->songName);
    FillIn(message, "{week_name}", TranslatedIfKnown(song->singer));
    // The answer may come after the scene has closed: the popup is hidden regardless, but goOn
    // needs this component to be alive still.
    auto stay = [me = Ref<NoticeNewVersionController>(this), goOn] {
        CommonPopup::ins()->Hide();
        if (me) goOn();
    };
    CommonPopup::ins()->Show(Translated("New Version"), message,
                             {{Translated("Yes"), [address] { OpenAddress(address); }}, {Translated("No"), stay}}, false);
}
