#include "battle/notes/TapAreaController.h"
#include "engine/Tween.h"
#include "stage/scenery/ImageAnimate.h"

namespace {
// A row whose receptors are animated pictures, with "press" for a touch that hits no note. A hit moves a receptor in the notes'
// direction.
class TapAreaFrames : public TapAreaController {
public:
    std::vector<Ref<ImageAnimate>> listTouchEffect; // the receptors, by lane

    void Describe(Fields& fields) override { fields(FIELD(listTouchEffect)); }

    void Wake() override {} // `lanes` is empty in such a row

    SceneObject* Receptor(int lane) const override {
        std::size_t place = std::size_t(lane & 3);
        return place < listTouchEffect.size() ? listTouchEffect[place]->object : nullptr;
    }

    void PlayTouchAnim(int lane, bool noteUp) override {
        ImageAnimate& receptor = Show(lane, false);
        receptor.Play();
        Sequence(receptor.object).Then(MoveY(receptor.object, Way(noteUp), TIME)).Then(MoveY(receptor.object, 0, TIME));
    }

    void PlayMissAnim(int lane, bool) override { Show(lane, false).Play("press"); }

    void StartLongTouchAnim(int lane, bool noteUp) override {
        ImageAnimate& receptor = Show(lane, true);
        receptor.Play();
        MoveY(receptor.object, Way(noteUp), TIME);
    }

    void EndLongTouchAnim(int lane, bool) override {
        ImageAnimate& receptor = Show(lane, false);
        receptor.Stop();
        MoveY(receptor.object, 0, TIME);
    }

private:
    static constexpr float TIME = 0.1f; // seconds

    static float Way(bool noteUp) { return noteUp ? 0.18f : -0.18f; }

    ImageAnimate& Show(int lane, bool isLoop) {
        ImageAnimate& receptor = *listTouchEffect.at(std::size_t(lane & 3));
        KillTweens(receptor.object);
        receptor.isLoop = isLoop;
        return receptor;
    }
};

COMPONENT(TapAreaFrames, TapAreaController);
} // namespace
