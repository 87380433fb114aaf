#pragma once

// The strip of ads at the bottom of the screen.
namespace Banner {
void Show();
void Hide(); // for a song, unless the configuration wants it there as well
} // namespace Banner
