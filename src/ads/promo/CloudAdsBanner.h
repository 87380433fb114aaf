#pragma once
#include "engine/Fields.h"

// A poster for something in the game, or for another application. It comes from the backend, or from a song catalogue.
struct CloudAdsBanner {
    std::string id;
    // The poster's place: "home-banner", "home-fullscreen", "support", "force-update", "local", or "result-" and a singer.
    std::string adsId;
    std::string text;        // what the poster says, with escapes such as "\n" and "\u266a"; Content() replaces them
    std::string description; // a further text, which is shown in the hub
    std::string url;         // web page to open; the page of a store names the application with "id="
    std::string imageUrl, bgUrl;
    std::string screenId;                    // pack of songs, week or event to open in the game
    std::string screenName;                  // screen of the game on which `screenId` is opened
    int screenType = 0;                      // number of that screen, if screenName is empty
    std::vector<std::string> gamePackageIds; // applications that need the forced update
    std::string gameVersion;                 // version to which a forced update leads

    std::string Content() const;            // `text` without escapes
    std::string GetTargetPackageId() const; // the application that `url` names; empty: none
    bool IsThisApp() const;                 // the poster leads to songs in this game, not to another application
    std::string ScreenType() const;         // name of the screen to open
    bool LeadsSomewhere() const;            // false: the poster isn't shown
    bool NeedsUpdate() const;               // the game is older than `gameVersion`

    void Describe(Fields& fields);
};

// A list of posters from the backend.
struct CloudAdsBannerCollection {
    std::vector<CloudAdsBanner> banners;
    std::string savedDate; // when the list was received; empty: the posters never expire

    bool Expired() const;
    void Describe(Fields& fields) { fields(FIELD(banners))(FIELD(savedDate)); }
};
