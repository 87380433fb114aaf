#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Component.h"
#include "songs/Song.h"

class Image;
class ImageLoader;
class Text;

// Hangs up the game's own posters of one place, one at a time. There is nothing to see until one has come.
class CloudAdsBannerItemController : public Component {
public:
    std::string place; // the posters' `adsId`
    Ref<SceneObject> poster;
    Ref<Text> content, descriptionTxt;
    Ref<Text> contentAlone; // fills the poster while it has no picture
    Ref<Image> face;        // of whom the player meets there, where the poster has no picture
    Ref<ImageLoader> iconLoader, backgroundLoader;
    Ref<SceneObject> btnNext, btnPrev; // where there are several

    void Show(std::vector<CloudAdsBanner> list); // the first one
    virtual void OnClick();
    void ShowNext() { Leaf(1); }
    void ShowPrevious() { Leaf(-1); }
    virtual void Close();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { Look(); }

protected:
    virtual bool Fill(const CloudAdsBanner& banner); // false: it isn't for this player
    void ShowFace(const SongRef& song);
    const CloudAdsBanner& Current() const { return banners.at(std::size_t(page)); }

private:
    void Look(); // for the first ones
    void ShowContent();
    void Leaf(int by);

    std::vector<CloudAdsBanner> banners;
    int page = 0;
    bool isClosed = false;
};
