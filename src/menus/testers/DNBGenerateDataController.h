#pragma once
#include "engine/Component.h"

class AudioProcessor;
class AudioSource;
class Text;
struct Song;

// Plays a song and notes down its beats, from which its chart can begin. They are stored under the song's id.
class DNBGenerateDataController : public Component {
public:
    std::string songID, songName, singer;
    Ref<AudioSource> audioSource;
    Ref<AudioProcessor> audioProcessor; // listens to it
    Ref<Text> txtSong, txtBeats;
    Ref<SceneObject> buttonStart, buttonFinish;

    bool isPlaying = false;
    std::vector<float> listNotes; // the beats, in seconds

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void StartGenerateData();
    void FinishGenerateData();
    void NextSong(); // of the list

private:
    void Choose(const Song& song);
    void RecordBeat();
    void Show();
};
