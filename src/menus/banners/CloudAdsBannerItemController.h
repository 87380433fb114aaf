#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Component.h"
#include "songs/Song.h"

class Image;
class ImageLoader;
class Text;

// The game's own posters for one place in the menus, one at a time. Hidden until one is loaded.
class CloudAdsBannerItemController : public Component {
public:
    std::string place; // `adsId` of the posters to show
    Ref<SceneObject> poster;
    Ref<Text> content, descriptionTxt;
    Ref<Text> contentAlone; // replaces `content` while the poster has no picture
    Ref<Image> face;        // the advertised singer, on posters without a picture
    Ref<ImageLoader> iconLoader, backgroundLoader;
    Ref<SceneObject> btnNext, btnPrev; // only for several posters

    void Show(std::vector<CloudAdsBanner> list);
    virtual void OnClick();
    void ShowNext() { Leaf(1); }
    void ShowPrevious() { Leaf(-1); }
    virtual void Close();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { Look(); }

protected:
    virtual bool Fill(const CloudAdsBanner& banner); // false: the poster isn't to be shown
    void ShowFace(const SongRef& song);
    const CloudAdsBanner& Current() const { return banners.at(std::size_t(page)); }

private:
    void Look(); // takes the posters of `place` once they are loaded
    void ShowContent();
    void Leaf(int by);

    std::vector<CloudAdsBanner> banners;
    int page = 0;
    bool isClosed = false;
};
