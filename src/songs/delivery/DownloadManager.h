#pragma once
#include "core/Singleton.h"
#include <list>

// What the player wants to have on his device for later, whatever it is: it comes one after another, while he goes on.
class DownloadManager : public Singleton<DownloadManager> {
public:
    using Work = std::function<RoutineOf<bool>()>; // false: it can't be had

    // Each is told once. The player hears of them by one toast in the next menu, and that one has failed before all else. What is
    // under way already isn't asked for again.
    void Download(const std::string& name, Work work, std::function<void(bool)> onEnd = {});
    bool IsDownloading(const std::string& name) const; // or waits

private:
    struct ItemDownloadInfo {
        std::string name;
        Work work;
        std::function<void(bool)> onEnd;
    };
    Routine DownloadFirst();
    std::list<ItemDownloadInfo> listItemDownloads; // the first one comes now
    RoutineHandle tidings;                         // for the player, of all that have ended since he last heard of them
    bool isAllHere = true;                         // of these
};
