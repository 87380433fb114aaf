/*
 * Registers the clock whose nextNote NextNoteBattle::Update sets on each frame.
 */
#include "modes/charactertest/CharacterSimulatorMusicController.h"

COMPONENT(CharacterSimulatorMusicController, MusicController);
