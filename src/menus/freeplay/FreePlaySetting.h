#pragma once
#include "engine/Fields.h"
#include "menus/songs/SongUI.h"

// The rows that a way to play has of its own. Those that aren't set stay as the list has them.
struct FreePlaySetting {
    GameMode gameMode = GameMode::FreePlay;
    Ref<SongUI> songTemplate, songTemplateNew, songAdsTemplate, songWithButtonPlayFullTemplate;
    Ref<CellView> textNoticeSongTemplate;
    Ref<SceneObject> choice; // beside the difficulty, in place of the player's looks

    void Describe(Fields& fields) {
        fields(FIELD(gameMode))(FIELD(songTemplate))(FIELD(songTemplateNew))(FIELD(textNoticeSongTemplate));
        fields(FIELD(songAdsTemplate))(FIELD(songWithButtonPlayFullTemplate))(FIELD(choice));
    }
};
