#pragma once
#include "engine/Component.h"

class BoxBase;
class Image;
class NoteThemeData;
class Slider;

// Gives the notes of a theme the player's own colours, lane by lane. Each change is saved at once, and shows from the next song
// on.
class ColorPicker : public Component {
public:
    Ref<Slider> rSlider, gSlider, bSlider;
    Ref<SceneObject> container;                      // the panel with the sliders
    Ref<SceneObject> field;                          // the preview beside the panel; gets narrower while the panel is open
    std::vector<Ref<Image>> listNotesIcon;           // a note of each lane, in its colour
    std::vector<Ref<SceneObject>> listNotesSelected; // a mark for each lane, shown while the sliders change that lane
    Event<> onChanged;                               // the player has moved a slider

    void Describe(Fields& fields) override;
    void Start() override;
    void OpenCustomNoteColorDetail(const NoteThemeData& theme, const std::string& id);
    void CloseCustomNoteColorDetail();
    void OnSelectNote(int lane);
    void OnColorChangedSlider();

private:
    void MakeRoom(bool isOpen); // fits `field` beside the open panel, or to the whole width
    void ShowLane(int lane);

    int selectedIndex = 0; // the lane that the sliders change
    std::string themeId;
    Ref<BoxBase> note; // the theme's short note
};
