#pragma once
#include "engine/Fields.h"
#include "menus/songs/SongUI.h"

// What a way to play is called, and the rows that it has of its own. Those that aren't set stay as the list has them.
struct FreePlaySetting {
    GameMode gameMode = GameMode::FreePlay;
    std::string title = "Free play";
    Ref<SongUI> songTemplate, songTemplateNew, songAdsTemplate, songWithButtonPlayFullTemplate;
    Ref<CellView> textNoticeSongTemplate;
    Ref<SceneObject> choice; // beside the difficulty, in place of the player's looks

    void Describe(Fields& fields) {
        fields(FIELD(gameMode))(FIELD(title))(FIELD(songTemplate))(FIELD(songTemplateNew))(FIELD(textNoticeSongTemplate));
        fields(FIELD(songAdsTemplate))(FIELD(songWithButtonPlayFullTemplate))(FIELD(choice));
    }
};
