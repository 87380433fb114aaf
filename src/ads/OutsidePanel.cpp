/*
 * Leave() opens the sheet and pauses the engine; ComeBack() only ends the pause. The sheet closes
 * in OnPaused(), so that each way back to the game closes it.
 */
#include "ads/OutsidePanel.h"
#include "core/ui/Sheet.h"
#include "core/util/KeptTemplate.h"
#include "core/util/TextUtility.h"
#include "engine/Engine.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"

COMPONENT(OutsidePanel, Component);

void OutsidePanel::Describe(Fields& fields) {
    fields(FIELD(sheet))(FIELD(clock));
    fields.Command("ComeBack", &OutsidePanel::ComeBack);
}

OutsidePanel* OutsidePanel::Instance() { return KeptTemplate<OutsidePanel>("OutsidePanel"); }

void OutsidePanel::Leave() {
    leftAt = Time::real;
    sheet->Open();
    Engine::SetPaused(true);
}

void OutsidePanel::ComeBack() { Engine::SetPaused(false); }

void OutsidePanel::OnPaused(bool isAway) {
    if (!isAway) sheet->Close();
}

// Whole seconds are shown: 61.9 seconds away count as 61.
void OutsidePanel::Update() {
    if (sheet->IsOpen()) clock->text = TextUtility::FormatDuration(int(Time::real - leftAt));
}
