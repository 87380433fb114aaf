#pragma once
#include "engine/Component.h"
#include "songs/Song.h"
#include "stage/Food.h"

class Animator;
class SpriteRenderer;

// A plate: somebody with a song hides under its cover. Once that has been played, a dish lies there, and once that is eaten, the
// next one hides.
class Disk : public Component {
public:
    Ref<Animator> animator; // with the states "Bare", "Close", "Lift" and "Serve"
    Ref<SpriteRenderer> sprFood;
    Ref<SceneObject> touch; // is off while fingers play notes over it
    Event<Disk&> onClick;

    SongRef song;
    Asset<Food> food; // of the song that was won last
    int health = 0;   // that it gives

    bool canOpen() const { return state == CLOSED; }
    bool isOpen() const { return state != CLOSED; }
    bool hasFood() const { return state == SERVED; }

    void OnClick() { onClick.Raise(*this); }
    void OpenAnim();
    void ShowFood();
    void Close();

    void Describe(Fields& fields) override;

private:
    enum State : int { BARE, CLOSED, SERVED };
    void Show(State next, const char* clip);
    State state = BARE;
};
