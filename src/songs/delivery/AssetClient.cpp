#include "songs/delivery/AssetClient.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Analytics.h"
#include "online/analytics/AnalyticsEventHub.h"

namespace {
// Asks the player once for each download whether to try the second server. While a song is played, the question stays hidden; it
// disappears when the download ends.
class SlowServerQuestion {
public:
    ~SlowServerQuestion() {
        if (popup) popup->Hide(ticket);
    }

    bool WantsOther() {
        if (PlayMode::IsScene(Scenes::ActiveName()))
            popup = nullptr;
        else if (!popup && !*answer && Time::real - start > GameConfig::TIME_WAIT_DOWNLOAD_TO_CHANGE_SERVER)
            Ask();
        return answer->value_or(false);
    }

private:
    void Ask() {
        popup = CommonPopup::ins();
        popup->SetBGEnable(false);
        auto choice = [this](const std::string& label, bool wantsOther) -> CommonPopup::Choice {
            return {label, [popup = popup, answer = answer, wantsOther] {
                        *answer = wantsOther;
                        popup->Hide();
                    }};
        };
        ticket = popup->Show("", Translated("The server is too slow, do you want to change to another server?"),
                             {choice(Translated("Yes"), true), choice(Translated("No"), false)}, false);
    }

    double start = Time::real;
    Ref<CommonPopup> popup; // null while the question isn't on the screen
    CommonPopup::Ticket ticket = 0;
    std::shared_ptr<std::optional<bool>> answer = std::make_shared<std::optional<bool>>(); // the buttons may outlive this object
};
} // namespace

// The server's name without dots, which names of analytics events can't have.
static std::string HostOf(const std::string& address) {
    std::size_t scheme = address.find("://"), start = scheme == address.npos ? 0 : scheme + 3;
    std::string host = address.substr(start, address.find_first_of("/:", start) - start);
    std::erase(host, '.');
    return host;
}

static std::string NameOf(const std::string& file) { // for analytics, where all catalogues have one name
    return file.starts_with("Cached/") ? "SongData" : file.substr(file.rfind('/') + 1);
}

RoutineOf<Downloaded> AssetClient::Download(::Download what) {
    GameLog::Log("START TO DOWNLOAD FILE: ", what.address, ", ", what.file);
    ::Download asked = what;
    if (!asked.isTooSlow)
        asked.isTooSlow = [question = std::make_shared<SlowServerQuestion>()] { return question->WantsOther(); };
    Downloaded found = co_await Fetch(std::move(asked)); // the only owner of the question, which thus ends with the download
    if (found.source == Downloaded::BACKUP) AnalyticsEventHub::CustomGameEvents::OnDownloadFromBackup(NameOf(what.file));
    if (!found) {
        LogError(found.error);
    } else if (found.source != Downloaded::KEPT) {
        std::string host = HostOf(found.source == Downloaded::SERVER ? what.address : what.backup);
        std::size_t size = found.bytes.size() >> 20;
        GameLog::Log("Downloaded file: ", size, " MB in ", found.seconds, "s from ", host);
        Analytics::LogDesignEvent(Join("DownloadSongTime:", host, ":", size, "MB"), int(found.seconds));
    }
    co_return found;
}
