#pragma once
#include "engine/Component.h"
#include "songs/Song.h"

class Graphic;
class Image;
class Text;
struct EventWeekData;

// A week on the page of an event.
class WeekEventRegularItemUI : public Component {
public:
    enum State : int { LATER, NEXT, FINISHED };

    Ref<Text> txtName, txtTrackName;
    Ref<SceneObject> iconEasy, iconNormal, iconHard, iconHell; // only the one of the week's difficulty is shown
    Ref<Image> bg, disc;
    std::vector<Ref<Graphic>> stars; // show the lowest rating among the week's songs
    Ref<SceneObject> gFinished, gLocked;

    void SetData(const EventWeekData& week, const SongList& songs, State state);
    void SetSelected(bool isSelected);

    void Describe(Fields& fields) override;
};
