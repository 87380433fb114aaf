#pragma once
#include "engine/Component.h"

// Brings the song catalogues up to date once a run, as soon as the remote configuration has come. It stays over all scenes.
class SongDataLoaderController : public Component {
public:
    inline static Ref<SongDataLoaderController> ins;

    bool isDownloadedSongData = false, isDownloadedSongDataAds = false; // that is settled; the present one may have stayed
    bool isAwaited = true;        // the start screen waits for the first of them, until that takes too long
    Event<> onDownloadedSongData; // there are new songs

    void Wake() override;
    void Start() override;

private:
    Routine Load();
};
