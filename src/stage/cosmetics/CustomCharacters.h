#pragma once
#include "stage/cosmetics/CharacterResource.h"

// The list of singers made of GIFs that the content server has for everybody.
namespace CustomCharacters {
Result Check(std::string& text);                                             // it is such a list
std::vector<std::shared_ptr<CharacterResource>> Read(std::string_view text); // what is wrong in it is left out and told
} // namespace CustomCharacters

// Those that the player has built himself, the newest first.
namespace OwnCharacters {
std::vector<std::string> Ids();
std::vector<std::shared_ptr<CharacterResource>> LoadCharacterList();
void AddNewCharacter(const std::string& id);
void RemoveCharacter(const std::string& id); // from where he is in use, too, and those of his pictures that nobody else has
} // namespace OwnCharacters
