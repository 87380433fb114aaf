#pragma once
#include "engine/Component.h"
#include "modes/web/Html5GameData.h"

class Image;
class ImageLoader;
class LoopBannerListScreen;
class Text;

// A banner for one small game in the list.
class LoopGameBanner : public Component {
public:
    Ref<LoopBannerListScreen> loopBannerListScreen;
    Ref<ImageLoader> imageLoader; // loads pictures from the web; may be missing
    Ref<Image> picture;
    Ref<Text> text, best; // the game's name, and the player's best score
    Html5GameData html5GameData;

    void SetData(const Html5GameData& game);
    void OnClickBanner();

    void Describe(Fields& fields) override;
};
