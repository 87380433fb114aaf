#pragma once
#include "songs/Song.h"
#include "stage/cast/Character.h"

class Image;
class Text;

// A week on its page: the opponent in his own place, and the songs.
class WeekSelectItem : public Component {
public:
    std::vector<Ref<Text>> listTrack; // the names, for as many songs as can be shown; each is a button that begins the week
    std::vector<Ref<Image>> listDisc; // beside each
    Ref<Character> character;         // dances; weeks that are new may have none, and show a face
    Ref<Image> face;
    Ref<SceneObject> lockSign;

    void Describe(Fields& fields) override;
    void Show(const SongList& songs);
    void SetLocked(bool isLocked); // only what he looks like in the dark can be seen then
};
