#pragma once
#include "engine/Component.h"
#include "engine/draw/Sprite.h"

class Image;
class SpriteRenderer;

// Pictures that an ImageAnimate shows when it is asked for them by name.
struct ImageAnimateData {
    std::string name;
    std::vector<Asset<Sprite>> spriteList;

    void Describe(Fields& fields) { fields(FIELD(name))(FIELD(spriteList)); }
};

// Shows pictures one after another on its object's image or sprite.
class ImageAnimate : public Component {
public:
    using Sprites = std::vector<Asset<Sprite>>;

    Sprites spriteList;
    std::vector<ImageAnimateData> dataList;
    float timeChange = 0; // seconds for each picture; the first one stays twice as long
    bool isLoop = true, autoPlay = true;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;

    void Play() { Begin(spriteList); }
    void Play(std::string name);            // plays the pictures with this name, or else spriteList
    void UpdateSpriteList(Sprites sprites); // replaces spriteList, and plays the new pictures
    void Stop();                            // shows the last picture

private:
    void Begin(const Sprites& sprites);
    void Show(int frame);

    Ref<Image> image;
    Ref<SpriteRenderer> renderer;
    Sprites current;
    float sinceChange = 0;
    int frame = 0; // index of the next picture to show
    bool isPlaying = false;
};
