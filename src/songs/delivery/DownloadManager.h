#pragma once
#include "core/Singleton.h"
#include <list>

// Downloads things for later, one after another, while the player goes on playing.
class DownloadManager : public Singleton<DownloadManager> {
public:
    using Work = std::function<RoutineOf<bool>()>; // downloads something; false: that failed

    // Adds a download to the queue, unless one of this name is there already. `onEnd` hears whether it succeeded. The player is
    // told by a toast, in the next menu if a song is on: one toast for all downloads that have ended since the last.
    void Download(const std::string& name, Work work, std::function<void(bool)> onEnd = {});
    bool IsDownloading(const std::string& name) const; // true also while the download waits in the queue

private:
    struct ItemDownloadInfo {
        std::string name;
        Work work;
        std::function<void(bool)> onEnd;
    };
    Routine DownloadFirst();
    std::list<ItemDownloadInfo> listItemDownloads; // the first entry is being downloaded
    RoutineHandle toast;                           // waits for a menu, then tells how the downloads have ended
    bool hasAnyFailed = false;                     // the coming toast tells of a download that has failed
};
