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
    Ref<SceneObject> iconEasy, iconNormal, iconHard, iconHell; // the difficulty at which it is played
    Ref<Image> bg, disc;
    std::vector<Ref<Graphic>> stars; // how well it has been played
    Ref<SceneObject> gFinished, gLocked;

    void SetData(const EventWeekData& week, const SongList& songs, State state);
    void SetSelected(bool isSelected);

    void Describe(Fields& fields) override;
};
