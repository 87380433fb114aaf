#pragma once
#include "engine/Component.h"

// Updates the song catalogues once a run, as soon as the remote configuration has arrived. Lives through all scenes.
class SongDataLoaderController : public Component {
public:
    inline static Ref<SongDataLoaderController> ins;

    // The catalogue of songs, or of promoted songs, has been checked for updates, with or without success.
    bool isDownloadedSongData = false, isDownloadedSongDataAds = false;
    bool isAwaited = true;        // the start screen is waiting for the catalogue of songs; false once that takes too long
    Event<> onDownloadedSongData; // raised when a newer catalogue of songs is in use

    void Wake() override;
    void Start() override;

private:
    Routine Load();
};
