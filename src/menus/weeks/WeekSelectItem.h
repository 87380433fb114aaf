#pragma once
#include "songs/Song.h"
#include "stage/cast/Character.h"

class Image;
class Text;

// A week on its page: the opponent in a suitable place, and the songs.
class WeekSelectItem : public Component {
public:
    std::vector<Ref<Text>> listTrack; // names of the songs; the first one is a button that starts the week
    std::vector<Ref<Image>> listDisc; // pictures of the songs
    Ref<Character> character;         // the opponent, who dances; null: the week shows `face` instead
    Ref<Image> face;
    Ref<SceneObject> lockSign;

    void Describe(Fields& fields) override;
    void Show(const SongList& songs);
    void SetLocked(bool isLocked); // true: the singer stands in the dark
};
