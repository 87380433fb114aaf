#pragma once
#include "engine/Component.h"
#include "songs/Song.h"
#include "stage/Food.h"

class Animator;
class SpriteRenderer;

// A plate on the table. An opponent with a song hides under its cover. After the song a dish lies there; once that is eaten, the
// next opponent hides.
class Disk : public Component {
public:
    Ref<Animator> animator; // with the states "Bare", "Close", "Lift" and "Serve"
    Ref<SpriteRenderer> sprFood;
    Ref<SceneObject> touch; // area that receives touches; off while fingers play notes over the plate
    Event<Disk&> onClick;

    SongRef song;
    Asset<Food> food; // the dish for the last song on this plate
    int health = 0;   // health that the dish gives

    bool canOpen() const { return state == CLOSED; }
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
