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
// Is asked once in a download, and goes with it. It waits for the end of a play, and does so again if one comes before the
// answer.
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
    Ref<CommonPopup> popup; // none while it isn't asked
    CommonPopup::Ticket ticket = 0;
    std::shared_ptr<std::optional<bool>> answer = std::make_shared<std::optional<bool>>(); // the buttons may outlive this
};
} // namespace

// As a part of an event's name, which can have no dots.
static std::string HostOf(const std::string& address) {
    std::size_t scheme = address.find("://"), start = scheme == address.npos ? 0 : scheme + 3;
    std::string host = address.substr(start, address.find_first_of("/:", start) - start);
    std::erase(host, '.');
    return host;
}

static std::string NameOf(const std::string& file) { // for analytics, which have one for all catalogues
    return file.starts_with("Cached/") ? "SongData" : file.substr(file.rfind('/') + 1);
}

RoutineOf<Downloaded> AssetClient::Download(::Download what) {
    GameLog::Log("START TO DOWNLOAD FILE: ", what.address, ", ", what.file);
    ::Download asked = what;
    if (!asked.isTooSlow)
        asked.isTooSlow = [question = std::make_shared<SlowServerQuestion>()] { return question->WantsOther(); };
    Downloaded found = co_await Fetch(std::move(asked)); // which alone holds the question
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
