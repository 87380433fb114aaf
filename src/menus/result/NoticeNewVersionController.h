#pragma once
#include "engine/Component.h"

struct Song;
struct SongRef;

// Some weeks have a newer version in another game of ours. This message tells the player before a song of such a week, which can
// be played anyway. Scenes without this component show no message.
class NoticeNewVersionController : public Component {
public:
    inline static Ref<NoticeNewVersionController> ins;

    static bool HasNewVersionOfWeek(const std::string& weekId);
    static bool HasNewVersionOfSong(const Song& song);
    // `address` is the page of the newer version. `goOn` starts the song, unless the player wants to see that page.
    void CheckAndShowNewGameVersionPopup(const SongRef& song, const std::string& address, std::function<void()> goOn);

    void Wake() override { ins = this; }
};
