#pragma once
#include "core/text/PagedText.h"
#include "engine/Component.h"

class Text;

// Shows a text page by page and line by line, in time with music. A touch turns the page. Destroys its object after the last
// page.
class SetUITextFromFile : public Component {
public:
    Ref<Text> uiText;
    Asset<PagedText> textFile;
    std::vector<float> textDisplayBeat{3, 1, 2, 1, 1, 2, 1, 1, 1, 1, 1, 1}; // beats to wait after a line; the list repeats
    float bpm = 103;                                                        // the music's beats a minute

    void Describe(Fields& fields) override;
    void Start() override;
    void OnClick();

private:
    Routine Reveal();

    std::size_t page = 0;
    RoutineHandle revealing;
};
