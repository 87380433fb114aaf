#pragma once
#include "engine/Fields.h"
#include "menus/songs/SongUI.h"

// The rows that a way to play has of its own. What isn't set stays as the list has it.
struct FreePlaySetting {
    GameMode gameMode = GameMode::FreePlay;
    Ref<SongUI> songTemplate, songTemplateNew, songAdsTemplate, songWithButtonPlayFullTemplate;
    Ref<CellView> textNoticeSongTemplate;

    void Describe(Fields& fields) {
        fields(FIELD(gameMode))(FIELD(songTemplate))(FIELD(songTemplateNew))(FIELD(textNoticeSongTemplate));
        fields(FIELD(songAdsTemplate))(FIELD(songWithButtonPlayFullTemplate));
    }
};
