#pragma once

class BPMTick;
struct NoteEventItem;

// What a stage asks of the battle that is played on it, and hands to it. It finds it in GameStatic.
class IStageBattle {
public:
    virtual ~IStageBattle() = default;
    virtual bool IsPlaying() const = 0;
    virtual const BPMTick& SongClock() const = 0;
    virtual void HandleEvent(NoteEventItem& event) = 0; // does what the event says
};
