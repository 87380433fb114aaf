#pragma once
#include "songs/delivery/ResourceLoaders.h"
#include "stage/cast/CharacterGifData.h"
#include <map>

struct Sprite;

// Makes singers out of GIF animations: downloads them and turns them into the clips of an ordinary Character, who can then take
// any place on a stage. Each address is read once, even if several animations name it.
namespace CharacterGif {
constexpr std::size_t MOST_BYTES = 64 << 20; // memory for all pictures of one singer
constexpr std::size_t MOST_ANIMATIONS = 100;

struct Loaded {
    LoadedObjectResult singer;                   // a new template; none: no picture could be loaded
    std::map<std::string, std::string> problems; // by address: why it can't be used, in the player's language
};
RoutineOf<Loaded> LoadCharacterResource(CharacterGifData data);
// The singer's usual face, or else their first picture. Null if neither can be had without downloading GIFs.
RoutineOf<Asset<Sprite>> LoadIcon(CharacterGifData data);
} // namespace CharacterGif
