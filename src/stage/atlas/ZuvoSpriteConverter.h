#pragma once
#include "engine/Component.h"

class SpriteRenderer;
class Texture;
struct Sprite;

// Shows the pictures of a texture atlas once, one after another; the last one stays. The atlas is a picture, and an XML text that
// says where each of them lies in it: <SubTexture name="run0" x="0" y="0" width="64" height="64"/>.
class ZuvoSpriteConverter : public Component {
public:
    Ref<SpriteRenderer> spriteRenderer;
    std::string texture, textAsset; // paths in the content, with their file endings
    float animTime = 0.1f;          // seconds for each picture

    // Cuts out the pictures, with the pivot in the middle of the lower edge. Of several that begin at the same pixel only the
    // first one counts.
    static std::vector<Asset<Sprite>> Convert(const Asset<Texture>& texture, std::string_view xml);

    void Describe(Fields& fields) override;
    void Start() override;

private:
    Routine Play(std::vector<Asset<Sprite>> frames);
};
