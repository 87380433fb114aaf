#pragma once
#include "stage/cosmetics/CharacterResource.h"

// The list of singers made of GIFs that the content server has for everybody.
namespace CustomCharacters {
Result Check(std::string& text);                                             // fails if the text isn't a list of singers
std::vector<std::shared_ptr<CharacterResource>> Read(std::string_view text); // leaves out wrong entries, and logs them
} // namespace CustomCharacters

// The singers that the player has built, the newest first.
namespace OwnCharacters {
std::vector<std::string> Ids();
std::vector<std::shared_ptr<CharacterResource>> LoadCharacterList();
void AddNewCharacter(const std::string& id);
void RemoveCharacter(const std::string& id); // also stops using the singer, and deletes pictures that nobody else needs
} // namespace OwnCharacters
