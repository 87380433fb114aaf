#pragma once

// The strip at the bottom of the screen that a banner ad covers.
struct BannerArea {
    inline static float heightDevideWidth = 0; // of the banner; 0 while there is none
};
