/*
 * Works through a queue of downloads, one at a time. The running entry stays at the front until
 * its work ends, so IsDownloading finds it; each DownloadFirst then starts the next one.
 */
#include "songs/delivery/DownloadManager.h"
#include "core/GameLog.h"
#include "core/SceneNames.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "engine/Scenes.h"
#include <algorithm>

COMPONENT(DownloadManager, Component);

bool DownloadManager::IsDownloading(const std::string& name) const {
    return std::ranges::find(listItemDownloads, name, &ItemDownloadInfo::name) != listItemDownloads.end();
}

void DownloadManager::Download(const std::string& name, Work work, std::function<void(bool)> onEnd) {
    if (IsDownloading(name)) return;
    listItemDownloads.push_back({name, std::move(work), std::move(onEnd)});
    // With more than one entry, a routine is already running and will reach this one.
    if (listItemDownloads.size() == 1) StartRoutine(DownloadFirst());
}

static Routine ShowToastInMenu(const char* text) { // waits until no song is being played
    co_yield Until([] { return SceneNames::IsMenu(Scenes::ActiveName()); });
    ToastManager::Instance()->showToast(Translated(text));
}

Routine DownloadManager::DownloadFirst() {
    GameLog::Log("START DOWNLOAD :: ", listItemDownloads.front().name);
    bool isHere = false;
    // An exception counts as a failure, so that the queue goes on.
    try {
        isHere = co_await listItemDownloads.front().work();
    } catch (const std::exception& wrong) {
        LogError(listItemDownloads.front().name, ": ", wrong.what());
    }
    // Taken out before the next start, which reads the front, and before onEnd, which may thus
    // queue the same name again.
    ItemDownloadInfo ended = std::move(listItemDownloads.front());
    listItemDownloads.pop_front();
    if (!listItemDownloads.empty()) StartRoutine(DownloadFirst()); // starts the next download even if onEnd fails
    // Must precede Stop, as it asks whether the last toast is still waiting. If A failed and B
    // succeeds before a menu appears, the one toast still reports the failure.
    hasAnyFailed = !isHere || (hasAnyFailed && toast.IsRunning());
    toast.Stop();
    toast = StartRoutine(ShowToastInMenu(hasAnyFailed ? "Download failed" : "Downloaded successfully"));
    if (ended.onEnd) ended.onEnd(isHere);
}
