#pragma once

// Asks the player whether he likes the game, and then for a review in its store. Whoever went there isn't asked again.
namespace RatePopup {
void RandomShow(); // once in three calls
void ShowLikeQuestion();
} // namespace RatePopup
