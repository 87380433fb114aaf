/*
 * Opens a sheet with two buttons and stores the chosen answer. Ask() waits for the sheet to close,
 * whichever way that happens, so its caller must read GetAnswer() afterwards.
 */
#include "ads/ConsentPanel.h"
#include "core/storage/StoredValue.h"
#include "core/ui/Sheet.h"
#include "core/util/KeptTemplate.h"

COMPONENT(ConsentPanel, Component);

static const StoredValue<int> ANSWER{"ads-consent", ConsentPanel::NONE};

void ConsentPanel::Describe(Fields& fields) {
    fields(FIELD(sheet));
    fields.Command("AllowData", &ConsentPanel::AllowData).Command("RefuseData", &ConsentPanel::RefuseData);
}

ConsentPanel* ConsentPanel::Instance() { return KeptTemplate<ConsentPanel>("ConsentPanel"); }
ConsentPanel::Answer ConsentPanel::GetAnswer() { return Answer(ANSWER()); }

Routine ConsentPanel::Ask() {
    sheet->Open();
    co_yield Until([this] { return !sheet->IsOpen(); });
}

// Stores the answer before closing, since the closed sheet ends Ask(). Closing the sheet any other
// way leaves the stored answer as it was.
void ConsentPanel::Keep(Answer answer) {
    ANSWER.Set(answer);
    sheet->Close();
}

void ConsentPanel::AllowData() { Keep(WITH_DATA); }
void ConsentPanel::RefuseData() { Keep(WITHOUT_DATA); }
