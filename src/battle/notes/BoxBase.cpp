/*
 * Gives a reusable note object its state, looks and place. initBox ties the object to a note of
 * the chart and dresses it for its lane and side; after that, Place puts it where `ahead` and
 * `sizeY` say, and other methods change its looks when it is hit or missed. Looks are derived from
 * the template or from values saved in Wake, not from what the previous note left, so an object
 * can be used any number of times. ShowBesideBattle takes the same way without a battle or a
 * chart.
 */
#include "battle/notes/BoxBase.h"
#include "battle/Battle.h"
#include "battle/notes/TapAreaController.h"
#include "stage/cosmetics/NoteSpriteList.h"
#include "stage/scenery/ImageAnimate.h"
#include <algorithm>

COMPONENT(BoxBase, Component);

void BoxBase::Describe(Fields& fields) {
    fields(FIELD(icon))(FIELD(line))(FIELD(lineEnd))(FIELD(iconSpriteList))(FIELD(lineSpriteList))(FIELD(lineEndSpriteList))(
        FIELD(iconSpriteListOpponent))(FIELD(lineSpriteListOpponent))(FIELD(lineEndSpriteListOpponent))(FIELD(customColors))(
        FIELD(whiteNote))(FIELD(priorityCheckTouch))(FIELD(isMustTouchExactly))(FIELD(isMustTouch))(FIELD(touchEffPrefab))(
        FIELD(textScoreBonusEffectPrefab))(FIELD(onInit))(FIELD(onPerfectLine))(FIELD(onMiss))(FIELD(onTap));
}

void BoxBase::initBox(Battle& in, BoxBaseData& chartNote, int onSide, float length, bool isShown) {
    battle = &in;
    // The chart's note, lane, side and isOpponent must be set before the Apply methods below,
    // which read them.
    boxBaseData = &chartNote;
    lane = chartNote.Lane();
    side = onSide;
    isOpponent = in.notes.IsOpponentNote(chartNote);
    isShowNote = isShown;
    // A held note lasts at least as long as a box takes to travel its own size, so its body isn't
    // shorter than its head. A length of 0 stays 0, which marks a short note.
    lengthNote = length > 0 ? std::max(length, GameConfig::DEFAULT_BOX_SIZE / in.clock.boxSpeed) : 0;
    heldLength = lastHoldEffectLength = 0;
    isTouched = isTouchEnded = isTriggerPerfect = isTriggerMissed = isExited = playsItself = false;
    touchJudgement = Judgement::BAD;
    touchEffect = nullptr;
    ApplyLaneSprite();
    ApplyLaneColor();
    ApplySortingOrder();
    if (!isShowNote) chartNote.isMainNote = true; // hidden notes are sung by the singer, never by the singer's shadow
    onInit.Raise();
}

// ---- looks
void BoxBase::Wake() {
    // Saved once, because ApplySortingOrder adds to these values. Adding to the present order
    // would pile up with each reuse.
    if (icon) iconBaseSortingOrder = icon->order;
    if (line) lineBaseSortingOrder = line->order;
    if (lineEnd) lineEndBaseSortingOrder = lineEnd->order;
}

const Colour* BoxBase::OwnColour() const {
    if (customColors.empty()) return nullptr;
    // Colours repeat when there are fewer than lanes: with 4 colours, lane 5 gets colour 1.
    const Colour& own = customColors[std::size_t(lane) % customColors.size()];
    return own == Colour() ? nullptr : &own;
}

void BoxBase::ApplyLaneSprite() {
    // A chosen colour tints the sprite, so the white version supplies the sprites where there is
    // one.
    const BoxBase& look = OwnColour() && whiteNote ? *whiteNote : *this;
    const auto* frames = Get<NoteSpriteList>();
    std::size_t index = std::size_t(lane);
    using Sprites = std::vector<Asset<Sprite>>;
    using Frames = NoteSpriteList::Lanes NoteSpriteList::*;
    auto show = [&](const Ref<SpriteRenderer>& part, Sprites BoxBase::*player, Sprites BoxBase::*opponent, Frames playerFrames,
                    Frames opponentFrames) {
        if (!part) return;
        part->object->SetActive(isShowNote);
        auto* moving = frames ? part->Get<ImageAnimate>() : nullptr;
        const auto* lanes = moving ? &(frames->*(isOpponent ? opponentFrames : playerFrames)) : nullptr;
        const Sprites& sprites = look.*(isOpponent && !(look.*opponent).empty() ? opponent : player);
        // Moving pictures win if this object has a list of them for the lane and the part can play
        // them; otherwise a still sprite is shown. The index is capped at the last sprite: with a
        // single one, lane 3 takes min(3, 0) = 0.
        if (lanes && index < lanes->size()) {
            moving->spriteList = (*lanes)[index].sprites;
            moving->Play();
        } else if (!sprites.empty())
            part->sprite = sprites[std::min(index, sprites.size() - 1)];
    };
    using List = NoteSpriteList;
    show(icon, &BoxBase::iconSpriteList, &BoxBase::iconSpriteListOpponent, &List::iconSpriteList, &List::iconSpriteListOpponent);
    show(line, &BoxBase::lineSpriteList, &BoxBase::lineSpriteListOpponent, &List::lineSpriteList, &List::lineSpriteListOpponent);
    show(lineEnd, &BoxBase::lineEndSpriteList, &BoxBase::lineEndSpriteListOpponent, &List::lineEndSpriteList,
         &List::lineEndSpriteListOpponent);
}

// Without pictures of their own, the opponent's notes are smaller and half transparent.
void BoxBase::ApplyLaneColor() {
    const BoxBase& made = *original->Get<BoxBase>();
    const auto* frames = Get<NoteSpriteList>();
    bool hasPictures = !iconSpriteListOpponent.empty() || (frames && !frames->iconSpriteListOpponent.empty());
    bool isFaint = isOpponent && !hasPictures;
    // Starts from the template's scale, so that calling this again doesn't shrink the note
    // further. The colours below are taken from the template for the same reason, which also takes
    // back ShowMissed.
    object->scale = original->scale * GameConfig::NOTE_SCALE_RATIO * (isFaint ? 0.75f : 1);
    // Notes shown beside a battle have none, and keep the size without a row's scale.
    if (battle) object->scale = object->scale * battle->sides[side].row->object->scale.x;
    for (auto part : {&BoxBase::icon, &BoxBase::line, &BoxBase::lineEnd}) {
        if (!(this->*part)) continue;
        Colour& shown = (this->*part)->colour = (made.*part)->colour;
        if (isFaint) shown.a *= 0.5f;
        // Keeps the alpha worked out above, so an opponent's note stays faint in a chosen colour,
        // too.
        if (const Colour* own = OwnColour()) shown = {own->r, own->g, own->b, shown.a};
    }
}

void BoxBase::ShowMissed() {
    for (auto& part : {icon, line, lineEnd})
        if (part) part->colour = {0.5f, 0.45f, 0.65f, part->colour.a * 0.5f};
}

// The player's notes lie above the opponent's, and each note above the next one of its lane.
void BoxBase::ApplySortingOrder() {
    // With an offset of 2, a player's note is raised by 7 and an opponent's by 2.
    int above = boxBaseData->offsetSortingOrder + (isOpponent ? 0 : 5);
    if (icon) icon->order = iconBaseSortingOrder + above;
    if (line) line->order = lineBaseSortingOrder + above;
    if (lineEnd) lineEnd->order = lineEndBaseSortingOrder + above;
}

void BoxBase::EndAt(float time) { lengthNote = time - boxBaseData->start_time; }

// The part of a long note that was held disappears into the receptor.
void BoxBase::Place(const NoteSide& on) {
    float away = -on.direction; // from the line towards the notes that come: 1 up, -1 down
    object->at = {on.laneX[lane], on.lineY + away * ahead};
    if (!line) return;
    // Only a touched note loses the part beyond the line. Dividing by the object's scale turns
    // units into the object's own measure. For a falling note of scale 1 with `ahead` -0.5 and
    // `sizeY` 2, the body begins at 0.5, which is on the line, is 1.5 long, and its end stays at
    // 2.
    float held = isTouched ? std::max(0.f, -ahead) : 0, unit = away / object->scale.y;
    line->object->at.y = unit * held;
    line->object->scale.y = unit * std::max(0.f, sizeY - held);
    // Once more was held than the note is long, the end stays on the line and doesn't run past it.
    // A template with a line must have a lineEnd as well.
    lineEnd->object->at.y = unit * std::max(held, sizeY);
    lineEnd->object->scale.y = -away;
}

void BoxBase::HideInReceptor() {
    if (icon) icon->object->SetActive(false);
    if (!line) return;
    line->order = 99; // behind the receptor
    lineEnd->order = 100;
}

void BoxBase::ShowBesideBattle(SceneObject& madeFrom, int inLane) {
    // ApplyLaneColor reads the template through `original`, so this comes first. The orders are
    // set by hand below because ApplySortingOrder needs a note of the chart.
    original = &madeFrom;
    lane = inLane;
    isOpponent = false;
    ApplyLaneSprite();
    ApplyLaneColor();
    if (icon) icon->order = iconBaseSortingOrder;
    if (line) line->order = lineBaseSortingOrder;
    if (lineEnd) lineEnd->order = lineEndBaseSortingOrder;
}
