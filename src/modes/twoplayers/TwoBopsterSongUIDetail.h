#pragma once
#include "engine/Component.h"
#include "engine/Routine.h"
#include "menus/songs/SongQuestion.h"

class Button;
class Image;
class Text;

// Which of a song's two singers belongs to the player at the bottom of the screen: he stands upright, the other one as seen from
// opposite. The next song begins with the same choice.
class TwoBopsterSongUIDetail : public Component, public SongQuestion {
public:
    Ref<Image> character1, character2; // the song's own singer, and the opponent
    Ref<SceneObject> selectCharacter1, selectCharacter2;
    Ref<Button> playButton; // asleep meanwhile
    Ref<Text> guideText;    // how two play on this screen

    bool IsFor(GameMode mode) const override { return mode == GameMode::TwoBopster; }
    void Ask(const SongRef& song, std::function<void()> play) override;
    void SelectCharacter1(); // neither does anything while chance is at it
    void SelectCharacter2();
    void SelectRandomCharacter();
    void PlaySong();

    void Describe(Fields& fields) override;
    void Update() override;

private:
    void Pick(bool isFirst);
    Routine RandomPickRoutine();

    std::function<void()> play;
    RoutineHandle random;
};
