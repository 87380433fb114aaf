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
    std::string place; // the `adsId` whose posters are shown
    Ref<SceneObject> poster;
    Ref<Text> content, descriptionTxt;
    Ref<Text> contentAlone; // replaces `content` while the poster has no picture
    Ref<Image> face;        // the advertised singer, on posters without a picture
    Ref<ImageLoader> iconLoader, backgroundLoader;
    Ref<SceneObject> btnNext, btnPrev; // shown if there are several posters

    void Show(std::vector<CloudAdsBanner> list);
    virtual void OnClick();
    void ShowNext() { Turn(1); }
    void ShowPrevious() { Turn(-1); }
    virtual void Close();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { TakeLoaded(); }

protected:
    virtual bool Fill(const CloudAdsBanner& banner); // shows what the poster says; false: the poster must stay hidden
    void ShowFace(const SongRef& song);
    const CloudAdsBanner& Current() const { return banners.at(std::size_t(page)); }

private:
    void TakeLoaded();   // shows the posters of `place` once they have come from the backend
    void PlaceContent(); // shows the text beside the picture, or alone if there is none
    void Turn(int by);   // shows the poster that is `by` places further on

    std::vector<CloudAdsBanner> banners;
    int page = 0; // index of the poster that is shown
    bool isClosed = false;
};
