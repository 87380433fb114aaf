/*
 * Arranges the battle for a wide screen by the layout whose number CurrentPlay holds. SetUpSides
 * widens the view and gives each side its own lanes. FitCamerasToScreen works out laneArea from
 * the safe area and RowHeight, and calls PlaceLanes only if that area has changed.
 * LandscapeTouchReader moves a touch to the middle of the lane it is on and ignores the gaps for
 * presses, except in the layout that covers the whole screen.
 */
#include "modes/landscape/LandscapeGameController.h"
#include "ads/Banner.h"
#include "battle/display/hits/ComboTextEffect.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/ground/StageCamera.h"
#include "core/SettingController.h"
#include "core/ui/BannerArea.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include "songs/CurrentPlay.h"

COMPONENT(LandscapeGameController, GameController);

void LandscapeGameController::Describe(Fields& fields) { fields(FIELD(layouts))(FIELD(defaultBoxPos2))(FIELD(tapAreaControl3)); }

// ---- places of the lanes
// Factor by which the view is wider than in other modes. Below 1, arrows wouldn't have enough room.
static float ZoomOut() { return std::max(GameConfig::LANDSCAPE_CAMERA_ZOOM_OUT, 1.f); }

void LandscapeGameController::SetUpSides() {
    stageCamera->WidenMainView(ZoomOut());
    sides = {{-1, tTapArea, boxsContainer, defaulBoxPos}, {-1, tTapArea2, boxsContainer, defaultBoxPos2}};
    tapAreaControl3->SetActive(IsOnWholeScreen());
    flow.onCountIn.Add(this, [] {
        if (!IsBannerAllowed()) Banner::Hide(true);
    });
}

void LandscapeGameController::FitCamerasToScreen() {
    GameController::FitCamerasToScreen();
    // Layout numbers start at 1, the vector's indices at 0.
    const Layout& layout = layouts.at(std::size_t(CurrentPlay::ins->tapAreaControlMode - 1));
    Camera& stage = *stageCamera->mapCamera;
    // The camera moves against the stage: with a stage of 0.5, a size of 5 and an aspect of 2 it
    // goes to -5, so the stage appears 5 units right of the middle.
    stage.object->at.x = -layout.stage * stage.size * Camera::Aspect();

    // Turns pixels into units: with a size of 5 and a height of 1000 pixels, one pixel is 0.01.
    float unit = 2 * baseMainCameraSize / Screen::Height(), middle = float(Screen::Width()) / 2;
    Rect safe = Screen::SafeArea();
    Rect area = {{(safe.low.x - middle) * unit, RowHeight()}, {(safe.high.x - middle) * unit, baseMainCameraSize}};
    if (area == laneArea) return;
    laneArea = area;
    PlaceLanes(layout);
}

// Places lanes, receptors and the words that judge hits.
void LandscapeGameController::PlaceLanes(const Layout& layout) {
    // Shares refer to laneArea, not the full screen: with its centre at 0 and a width of 18, -0.8
    // lies at -7.2.
    auto place = [this](SceneObject& thing, float share) { thing.at.x = laneArea.Centre().x + share * laneArea.Size().x / 2; };
    for (std::size_t lane = 0; lane < defaulBoxPos.size(); lane++) {
        place(*defaulBoxPos[lane], layout.player.at(lane));
        place(*defaultBoxPos2[lane], layout.opponent.at(lane));
    }
    place(*tapAreaControl3, 0);
    tapAreaControl3->scale = {laneArea.Size().x / 2, 2 * baseMainCameraSize};
    SceneObject &word = *defaultTextScoreBonusEffect->object, &combo = *comboTextEffectEachTurn->object;
    place(word, layout.words.x);
    place(combo, layout.words.x);
    // Keeps the distance between the two words, so it needs the old word.at.y and must come before
    // the next line. Placing them again adds 0.
    combo.at.y += layout.words.y - word.at.y;
    word.at.y = layout.words.y;
    for (NoteSide& side : sides) side.rowHeight = laneArea.low.y / CameraScaleRatio();
    rows.UpdateTapAreaPosition(0);
}

float LandscapeGameController::RowHeight() const {
    float size = baseMainCameraSize, edge = -size;
    if (SettingController::TapAreaPositionSetting() != 0) {
        const float usualSize = 3.5f * ZoomOut(); // half the visible height on a screen of 16:9
        if (BannerArea::heightDevideWidth <= 0) return GameConfig::LANDSCAPE_LINE_POS_Y * size / usualSize;
        // On 2000 by 1000 pixels, a banner as high as 0.05 of the width takes a tenth of the
        // height: with a size of 5, the edge rises from -5 to -4.
        edge += 2 * size * BannerArea::heightDevideWidth * Screen::Width() / Screen::SafeArea().Size().y;
    }
    return edge + GameConfig::LANDSCAPE_LINE_POS_Y_OFFSET;
}

bool LandscapeGameController::IsOnWholeScreen() { return CurrentPlay::ins->tapAreaControlMode == 3; }

bool LandscapeGameController::IsBannerAllowed() {
    int layout = CurrentPlay::ins->tapAreaControlMode;
    // The first layout gets no banner under any setting.
    return SettingController::TapAreaPositionSetting() != 0 &&
           ((layout == 2 && GameConfig::ENABLE_BANNER_IN_LANDSCAPE_CONTROL_2 > 0) ||
            (layout == 3 && GameConfig::ENABLE_BANNER_IN_LANDSCAPE_CONTROL_3 > 0));
}

// ---- touches: a finger means only the lane that it is on
namespace {
class LandscapeTouchReader : public TouchReader {
public:
    using TouchReader::TouchReader;

protected:
    Vec PlaceMeantBy(Vec at) const override {
        const NoteSide& side = battle.sides[0];
        float lane = side.laneX[side.LaneAt(at.x)];
        bool isOnLane = LandscapeGameController::IsOnWholeScreen() || std::abs(lane - at.x) <= side.laneWidth / 2;
        return {isOnLane ? lane : at.x, at.y};
    }

    bool IsPressLine(Vec at) const override {
        // An exact comparison is enough, because PlaceMeantBy returns the lane's own x. In a gap
        // it leaves x as it was, which matches no lane.
        bool isOnLane = std::ranges::count(battle.sides[0].laneX, at.x) > 0;
        return LandscapeGameController::IsOnWholeScreen() || (isOnLane && at.y <= 0);
    }

    bool AllowLaneSlide() const override { return false; }
};
} // namespace

std::unique_ptr<TouchReader> LandscapeGameController::MakeTouchReader() { return std::make_unique<LandscapeTouchReader>(*this); }
