/*
 * Checks the settings on every update until saving fails, then shows one toast.
 */
#include "core/storage/UnsavedWarning.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "engine/data/Settings.h"

COMPONENT(UnsavedWarning, Component);

void UnsavedWarning::Update() {
    // Tested first, so the settings aren't asked again after the warning.
    if (isTold || !Settings::IsFailing()) return;
    isTold = true;
    ToastManager::Instance()->showToast(Translated("Your progress can't be saved: the disk is full or write-protected"));
}
