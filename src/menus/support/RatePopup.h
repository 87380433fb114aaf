#pragma once

// Asks whether the player likes the game, and then for a review in the store. Players who went there aren't asked again.
namespace RatePopup {
void RandomShow();       // asks with a chance of one in three
void ShowLikeQuestion(); // asks in any case
} // namespace RatePopup
