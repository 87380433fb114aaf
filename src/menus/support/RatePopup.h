#pragma once

// Asks whether the player likes the game, and then for a review in the store. Players who went there aren't asked again.
namespace RatePopup {
void RandomShow(); // asks in one of three calls, at random
void ShowLikeQuestion();
} // namespace RatePopup
