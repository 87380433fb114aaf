/*
 * Checks the queue for downloads the player will need later, with routines that succeed or throw
 * instead of a server.
 */
#include "songs/delivery/DownloadManager.h"
#include "engine/Resources.h"
#include "songs/delivery/DeliveryTest.h"

static RoutineOf<bool> Come(bool isHere) {
    co_yield Seconds(0.1);
    // The queue turns this exception into a callback with false, told as "singer! ".
    if (!isHere) throw std::runtime_error("gone");
    co_return isHere;
}

TEST_F(DeliveryTest, DownloadsForLaterComeOneAfterAnother) {
    Resources::Open(CONTENT_FOLDER); // the queue shows toasts, whose template is the game's own
    auto* queue = DownloadManager::Instance();
    std::string told;
    auto add = [&](const std::string& name, bool isHere) {
        queue->Download(
            name, [isHere] { return Come(isHere); }, [&told, name](bool came) { told += name + (came ? " " : "! "); });
    };
    add("song", true);
    add("singer", false);
    add("song", true); // the song is on its way already
    EXPECT_TRUE(queue->IsDownloading("song") && queue->IsDownloading("singer"));
    while (queue->IsDownloading("song")) Step(1, 0.02);
    // One entry for two requests: the second, made while the first was waiting, neither ran nor
    // called back.
    EXPECT_EQ(told, "song ");
    EXPECT_TRUE(queue->IsDownloading("singer"));
    while (queue->IsDownloading("singer")) Step(1, 0.02);
    add("singer", true); // another try
    while (queue->IsDownloading("singer")) Step(1, 0.02);
    EXPECT_EQ(told, "song singer! singer ");
}
