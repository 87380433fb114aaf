#pragma once
#include "menus/select/lists/CosmeticListController.h"

class ColorPicker;

// The themes of the notes. Beside the preview, the player can give each lane another colour, which the notes show at once.
class ListNoteSelect : public CosmeticListController {
public:
    Ref<ColorPicker> colorPicker;

    void Describe(Fields& fields) override;
    void Start() override;

protected:
    void OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) override;
    void ClearPreview() override;

private:
    void ShowColours(); // gives the previewed notes the player's colours
};
