#pragma once
#include "songs/delivery/ResourceLoaders.h"
#include "stage/cast/CharacterGifData.h"
#include <map>

struct Sprite;

// Makes singers out of GIF animations: downloads them and turns them into the clips of an ordinary Character, who can then take
// any place on a stage. An address is read once, however many animations name it.
namespace CharacterGif {
constexpr std::size_t MOST_BYTES = 64 << 20; // that the pictures of one singer may take in memory
constexpr std::size_t MOST_ANIMATIONS = 100;

struct Loaded {
    LoadedObjectResult singer;                   // a template of his own; none: he has no picture at all
    std::map<std::string, std::string> problems; // by address, in the player's language: why there is nothing from there
};
RoutineOf<Loaded> LoadCharacterResource(CharacterGifData data);
// His usual face, or else his first picture, without all else. None: they would have to be downloaded, or can't be had.
RoutineOf<Asset<Sprite>> LoadIcon(CharacterGifData data);
} // namespace CharacterGif
