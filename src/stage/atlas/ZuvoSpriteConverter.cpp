/*
 * Cuts the SubTexture entries of an XML text out of one picture and shows them in turn on a
 * SpriteRenderer. Start loads both, lets Convert make the sprites and runs Play as a routine that
 * waits after each of them. If the picture can't be loaded, nothing is started. Convert uses no
 * state of the component, so other code can call it by itself.
 */
#include "stage/atlas/ZuvoSpriteConverter.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Number.h"
#include "engine/data/Trim.h"
#include "engine/draw/SpriteRenderer.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <set>

COMPONENT(ZuvoSpriteConverter, Component);

void ZuvoSpriteConverter::Describe(Fields& fields) {
    fields(FIELD(spriteRenderer))(FIELD(texture))(FIELD(textAsset))(FIELD(animTime));
}

void ZuvoSpriteConverter::Start() {
    if (auto picture = Resources::Load<Texture>(texture)) StartRoutine(Play(Convert(picture, Resources::ReadText(textAsset))));
}

// Takes the list by value because the routine lives on after Start has returned; a reference would
// then point to a list that is gone.
Routine ZuvoSpriteConverter::Play(std::vector<Asset<Sprite>> frames) {
    for (auto& frame : frames) {
        spriteRenderer->sprite = frame;
        co_yield Seconds(animTime);
    }
}

// ---- the text
static std::string WithoutComments(std::string_view xml) {
    std::string text(xml);
    for (std::size_t start; (start = text.find("<!--")) != text.npos;)
        text.erase(start, std::max(text.find("-->", start), start + 1) - start);
    return text;
}

// The numeric attributes of an XML tag.
static std::map<std::string_view, float> NumbersOf(std::string_view tag) {
    // The keys point into the tag's text, so that text must outlive the result.
    std::map<std::string_view, float> numbers;
    for (std::size_t equals; (equals = tag.find('=')) != tag.npos;) {
        std::string_view name = Trimmed(tag.substr(0, equals));
        // Without a quote, `open` becomes the last character, which can have no partner after it,
        // so the loop ends.
        std::size_t open = std::min(tag.find_first_of("\"'", equals), tag.size() - 1), close = tag.find(tag[open], open + 1);
        if (close == tag.npos) break;
        auto number = ParseNumber<float>(tag.substr(open + 1, close - open - 1));
        if (number && std::isfinite(*number)) numbers.emplace(name.substr(name.find_last_of(" \t\r\n") + 1), *number);
        tag.remove_prefix(close + 1);
    }
    return numbers;
}

std::vector<Asset<Sprite>> ZuvoSpriteConverter::Convert(const Asset<Texture>& texture, std::string_view xml) {
    std::vector<Asset<Sprite>> sprites;
    std::set<std::pair<int, int>> known;
    const std::string text = WithoutComments(xml);
    for (std::size_t start = 0; (start = text.find("<SubTexture", start)) != text.npos; start++) {
        // In name="a>b" one double quote stands before the first '>', an odd number, so the search
        // goes on to the next '>'.
        std::size_t end = text.find('>', start); // an attribute may contain a '>', too
        while (end != text.npos && std::count(&text[start], &text[end], '"') % 2) end = text.find('>', end + 1);
        std::string tag = text.substr(start, end - start);
        auto number = NumbersOf(tag);
        Vec at{number["x"], number["y"]}, size{number["width"], number["height"]};
        auto sprite = Sprite::Part(texture, at, size);
        if (!sprite) LogError(tag, "> doesn't lie in the picture of ", texture->Width(), " by ", texture->Height());
        // Only a sprite that could be cut claims its corner, so a bad entry doesn't shut out a
        // later good one.
        if (!sprite || !known.insert({int(at.x), int(at.y)}).second) continue;
        sprite->pivot.y = 0;
        sprites.push_back(sprite);
    }
    return sprites;
}
