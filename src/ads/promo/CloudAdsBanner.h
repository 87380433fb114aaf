#pragma once
#include "engine/Fields.h"

// A poster for something in the game, or for another application. It comes from the backend, or from a song catalogue.
struct CloudAdsBanner {
    std::string id;
    // Where it hangs: "home-banner", "home-fullscreen", "support", "force-update", "local", or "result-" and a singer.
    std::string adsId;
    std::string text;        // escapes such as "\n" and "\u266a" in it are replaced by Content()
    std::string description; // further text of a poster in the hub
    std::string url;         // page to open; a store's page names the application as "id"
    std::string imageUrl, bgUrl;
    std::string screenId;                    // pack of songs, week or event to open in the game
    std::string screenName;                  // screen of the game that has `screenId`
    int screenType = 0;                      // number of the screen; counts without a screenName
    std::vector<std::string> gamePackageIds; // applications that need the forced update
    std::string gameVersion;                 // version to which a forced update leads

    std::string Content() const;
    std::string GetTargetPackageId() const;
    bool IsThisApp() const; // leads to songs in this game, not to another application
    std::string ScreenType() const;
    bool LeadsSomewhere() const; // false: the poster isn't shown
    bool NeedsUpdate() const;

    void Describe(Fields& fields);
};

// The posters that a backend has sent, and when.
struct CloudAdsBannerCollection {
    std::vector<CloudAdsBanner> banners;
    std::string savedDate; // empty: the posters never expire

    bool Expired() const;
    void Describe(Fields& fields) { fields(FIELD(banners))(FIELD(savedDate)); }
};
