/*
 * Reveals pages in a routine that adds one line, waits for its beats and goes on until no page is
 * left. OnClick and the routine share `page`, so the restarted routine begins at the page after
 * the one on show. A click on the last page therefore leads straight to Destroy.
 */
#include "core/ui/SetUITextFromFile.h"
#include "core/util/TextUtility.h"
#include "engine/Random.h"
#include "engine/draw/Text.h"

COMPONENT(SetUITextFromFile, Component);

void SetUITextFromFile::Describe(Fields& fields) {
    fields(FIELD(uiText))(FIELD(textFile))(FIELD(textDisplayBeat))(FIELD(bpm));
    fields.Command("OnClick", &SetUITextFromFile::OnClick);
}

void SetUITextFromFile::Start() { revealing = StartRoutine(Reveal()); }

void SetUITextFromFile::OnClick() {
    page++;
    // Two routines at once would both write to the label and both advance the page.
    revealing.Stop();
    revealing = StartRoutine(Reveal());
}

Routine SetUITextFromFile::Reveal() {
    std::size_t shown = 0;
    for (; textFile && page < textFile->pages.size(); page++) {
        auto& wordings = textFile->pages[page];
        uiText->text.clear();
        for (const std::string& line : wordings[Random::Below(int(wordings.size()))]) {
            uiText->text += "\n" + TextUtility::UpperCase(line);
            // The count runs on from page to page, and starts again only when a touch restarts the
            // routine.
            float beats = textDisplayBeat.empty() ? 1 : textDisplayBeat[shown++ % textDisplayBeat.size()];
            // At 103 beats a minute, 3 beats last 3 * 60 / 103, about 1.75 seconds. The lower
            // limit of 1 keeps a bpm of 0 from dividing by zero.
            co_yield Seconds(beats * 60 / std::max(bpm, 1.f));
        }
    }
    object->Destroy();
}
