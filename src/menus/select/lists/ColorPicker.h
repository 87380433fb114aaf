#pragma once
#include "engine/Colour.h"
#include "engine/Component.h"

class BoxBase;
class Image;
class NoteThemeData;
class Slider;

// Gives the notes of a theme the player's own colours, lane by lane. Each change is kept at once, and holds from the next song
// on.
class ColorPicker : public Component {
public:
    Ref<Slider> rSlider, gSlider, bSlider;
    Ref<SceneObject> container;                      // the panel
    Ref<SceneObject> field;                          // what it lies beside, and takes its room from
    std::vector<Ref<Image>> listNotesIcon;           // by lane
    std::vector<Ref<SceneObject>> listNotesSelected; // the marks of the lane that is being changed
    Event<> onChanged;

    void Describe(Fields& fields) override;
    void Start() override;
    void OpenCustomNoteColorDetail(const NoteThemeData& theme, const std::string& id);
    void CloseCustomNoteColorDetail();
    void OnSelectNote(int lane);
    void OnColorChangedSlider();

private:
    void MakeRoom(bool isOpen);
    void ShowLane(int lane);

    int selectedIndex = 0;
    std::string themeId;
    Ref<BoxBase> note; // of that
};
