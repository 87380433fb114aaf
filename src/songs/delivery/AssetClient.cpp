#include "songs/delivery/AssetClient.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/Time.h"
#include "engine/platform/Analytics.h"
#include "online/analytics/AnalyticsEventHub.h"

namespace {
// Is asked once in a download, and goes with it.
class SlowServerQuestion {
public:
    ~SlowServerQuestion() {
        if (popup) popup->Hide(ticket);
    }
    bool WantsOther() {
        if (!wasAsked && Time::real - start > GameConfig::TIME_WAIT_DOWNLOAD_TO_CHANGE_SERVER) Ask();
        return *wantsOther;
    }

private:
    void Ask() {
        wasAsked = true;
        popup = CommonPopup::ins();
        popup->SetBGEnable(false);
        auto yes = [popup = popup, wantsOther = wantsOther] {
            *wantsOther = true;
            popup->Hide();
        };
        ticket = popup->Show("", Translated("The server is too slow, do you want to change to another server?"),
                             {{Translated("Yes"), yes}, {Translated("No"), popup.Get(), &CommonPopup::Hide}}, false);
    }
    double start = Time::real;
    Ref<CommonPopup> popup; // none until it is asked
    CommonPopup::Ticket ticket = 0;
    bool wasAsked = false;
    std::shared_ptr<bool> wantsOther = std::make_shared<bool>(false); // its button may outlive this
};
} // namespace

// As a part of an event's name, which can have no dots.
static std::string HostOf(const std::string& address) {
    std::size_t scheme = address.find("://"), start = scheme == address.npos ? 0 : scheme + 3;
    std::string host = address.substr(start, address.find_first_of("/:", start) - start);
    std::erase(host, '.');
    return host;
}

RoutineOf<Downloaded> AssetClient::Download(::Download what) {
    GameLog::Log("START TO DOWNLOAD FILE: ", what.address, ", ", what.file);
    ::Download asked = what;
    if (!asked.isTooSlow)
        asked.isTooSlow = [question = std::make_shared<SlowServerQuestion>()] { return question->WantsOther(); };
    Downloaded found = co_await Fetch(std::move(asked)); // which alone holds the question
    if (found.source == Downloaded::BACKUP)
        AnalyticsEventHub::CustomGameEvents::OnDownloadFromBackup(what.file.substr(what.file.rfind('/') + 1));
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
