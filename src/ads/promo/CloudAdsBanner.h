#pragma once
#include "engine/Fields.h"

// One of the game's own posters: for something in here, or for another application. Backends and song catalogues have them.
struct CloudAdsBanner {
    std::string id;
    // Where it hangs: "home-banner", "home-fullscreen", "support", "force-update", "local", or "result-" and a singer.
    std::string adsId;
    std::string text;        // "\n" and "\u266a" in it stand for what they mean
    std::string description; // what else a poster in the hub says
    std::string url;         // the page it leads to; a store's names its application as "id"
    std::string imageUrl, bgUrl;
    std::string screenId;                    // of what it is for in here: a pack of songs, a week, an event
    std::string screenName;                  // the screen that has it
    int screenType = 0;                      // or that screen's number
    std::vector<std::string> gamePackageIds; // whom a forced update is for
    std::string gameVersion;                 // to which one

    std::string Content() const;
    std::string GetTargetPackageId() const;
    bool IsThisApp() const; // it leads to songs in here
    std::string ScreenType() const;
    bool LeadsSomewhere() const; // else it isn't shown
    bool NeedsUpdate() const;

    void Describe(Fields& fields);
};

// What a backend has sent, and when.
struct CloudAdsBannerCollection {
    std::vector<CloudAdsBanner> banners;
    std::string savedDate; // empty: for ever

    bool Expired() const;
    void Describe(Fields& fields) { fields(FIELD(banners))(FIELD(savedDate)); }
};
