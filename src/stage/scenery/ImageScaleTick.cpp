/*
 * Pulses its object on the beat with two tweens, the second started by the end of the first. Both
 * carry this component as their id, so a new beat can stop either half.
 */
#include "stage/scenery/ImageScaleTick.h"
#include "engine/Tween.h"

COMPONENT(ImageScaleTick, Component, IBeatTickReceiver);

void ImageScaleTick::Describe(Fields& fields) { fields(FIELD(scale))(FIELD(time)); }

void ImageScaleTick::Tick(int) {
    KillTweens(this);
    object->scale = restScale;
    ScaleTo(object, scale, time).Id(this).OnEnd([this] { ScaleTo(object, restScale, time).Id(this); });
}
