#pragma once
#include "engine/Component.h"

class AudioProcessor;
class AudioSource;
class Text;
struct Song;

// For testers: plays a song and records its beats, from which a chart can be made. The beats are stored under the song's id.
class DNBGenerateDataController : public Component {
public:
    std::string songID, songName, singer;
    Ref<AudioSource> audioSource;
    Ref<AudioProcessor> audioProcessor;
    Ref<Text> txtSong, txtBeats;
    Ref<SceneObject> buttonStart, buttonFinish;

    bool isPlaying = false;
    std::vector<float> listNotes; // the beats, in seconds

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void StartGenerateData();
    void FinishGenerateData();
    void NextSong();

private:
    void Choose(const Song& song);
    void RecordBeat();
    void UpdateTexts();
};
