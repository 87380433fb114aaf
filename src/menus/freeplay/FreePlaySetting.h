#pragma once
#include "engine/Fields.h"
#include "menus/songs/SongUI.h"

// The row templates of one game mode. Where one is null, the list keeps its own.
struct FreePlaySetting {
    GameMode gameMode = GameMode::FreePlay;
    Ref<SongUI> songTemplate, songTemplateNew, songAdsTemplate, songWithButtonPlayFullTemplate;
    Ref<CellView> textNoticeSongTemplate;
    Ref<SceneObject> choice; // button beside the difficulty; null: the usual one, which leads to the player's looks

    void Describe(Fields& fields) {
        fields(FIELD(gameMode))(FIELD(songTemplate))(FIELD(songTemplateNew))(FIELD(textNoticeSongTemplate));
        fields(FIELD(songAdsTemplate))(FIELD(songWithButtonPlayFullTemplate))(FIELD(choice));
    }
};
