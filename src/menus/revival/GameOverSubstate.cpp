#include "audio/AudioManager2.h"
#include "core/util/SoundEffects.h"
#include "engine/Component.h"

// The sounds of a defeat. The animation clip that shows the defeat calls these commands.
class GameOverSubstate : public Component {
public:
    Asset<AudioClip> deathSound;
    Asset<AudioClip> loopSound; // music that the command coolStartDeath starts
    Asset<AudioClip> endSound;  // music that the command endBullshit starts

    void Describe(Fields& fields) override {
        fields(FIELD(deathSound))(FIELD(loopSound))(FIELD(endSound));
        fields.Command("firstDeath", &GameOverSubstate::firstDeath)
            .Command("coolStartDeath", &GameOverSubstate::coolStartDeath)
            .Command("endBullshit", &GameOverSubstate::endBullshit);
    }

    void firstDeath() { SoundEffects::Play(deathSound); }

    void coolStartDeath() { AudioManager2::Instance()->PlayBGMusicTemp(loopSound, true); }

    void endBullshit() { AudioManager2::Instance()->PlayBGMusicTemp(endSound, true); }
};

COMPONENT(GameOverSubstate, Component);
