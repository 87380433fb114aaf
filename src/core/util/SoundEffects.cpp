/*
 * Plays short sounds through one shared SoundPool, which Pool makes on first use beneath the root
 * that stays over all scenes.
 */
#include "core/util/SoundEffects.h"
#include "core/util/SoundPool.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"

SoundPool& SoundEffects::Pool() {
    static Ref<SoundPool> pool;
    if (!pool) {
        pool = (new SceneObject("SoundEffects", Scenes::KeptRoot()))->Add<SoundPool>();
        pool->group = SoundEffects::GROUP;
    }
    return *pool;
}

void SoundEffects::Play(const std::string& name, float volume) {
    Pool().Play(Resources::Load<AudioClip>("Audio/" + name), volume);
}

// Volume 0 leaves the loudness to the player's setting for the group.
void SoundEffects::Play(const Asset<AudioClip>& clip, float pitch) { Pool().Play(clip, 0, pitch); }
