#pragma once
#include "engine/Component.h"
#include "engine/Routine.h"
#include "menus/songs/SongQuestion.h"

class Button;
class Image;
class Text;

// Asks which of a song's two singers belongs to the player at the bottom of the screen. That singer is shown upright, the other
// one upside down.
class TwoBopsterSongUIDetail : public Component, public SongQuestion {
public:
    Ref<Image> character1, character2;                   // the boyfriend and the opponent of the song
    Ref<SceneObject> selectCharacter1, selectCharacter2; // mark the singer of the lower player
    Ref<Button> playButton;                              // disabled while a singer is chosen at random
    Ref<Text> guideText;                                 // how two players share the screen

    bool IsFor(GameMode mode) const override { return mode == GameMode::TwoBopster; }
    void Ask(const SongRef& song, std::function<void()> play) override;
    void SelectCharacter1(); // ignored while a singer is chosen at random
    void SelectCharacter2(); // ignored while a singer is chosen at random
    void SelectRandomCharacter();
    void PlaySong();

    void Describe(Fields& fields) override;
    void Update() override;

private:
    void Pick(bool isFirst);
    Routine RandomPickRoutine();

    std::function<void()> play;
    RoutineHandle randomPick;
};
