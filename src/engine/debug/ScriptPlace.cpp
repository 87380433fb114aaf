/*
 * Turns a place written in a script into a pixel, or tells why there is none. Things given by name
 * or text are looked up depth first below both scene roots by one search, FirstOf, whose callers
 * differ in the test they hand it: IsThere takes the first active match, while Find goes on until
 * a match has its middle on the screen and within a finger's reach.
 */
#include "engine/debug/ScriptPlace.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Text.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"

static Vec MiddleOf(const SceneObject& o) {
    Rect rect = o.graphic ? o.graphic->LocalBounds() : o.LocalRect();
    Matrix toPixels = o.GetAbove<Canvas>() ? Canvas::ToPixels() : Camera::Of(o).ToPixels();
    return toPixels * o.World() * rect.Centre();
}

static bool IsOnScreen(Vec pixel) { return Rect{{}, {float(Screen::Width()), float(Screen::Height())}}.Contains(pixel); }

// Whether an object has this name. "SetList/Close" is an object Close, somewhere below SetList.
static bool IsCalled(const SceneObject& object, std::string_view path) {
    // For "SetList/Close" on a Close in a Panel in SetList: Close matches and leaves "SetList",
    // Panel is passed over, and SetList matches with no slash left. Only the object itself has to
    // match at once.
    for (const SceneObject* o = &object; o; o = o->Parent()) {
        std::size_t slash = path.rfind('/');
        bool isSame = o->name == path.substr(slash + 1); // without a slash, the whole path
        if (isSame && slash == path.npos) return true;
        if (isSame)
            path = path.substr(0, slash);
        else if (o == &object)
            return false;
    }
    return false;
}

static bool IsMeant(const ScriptPlace& place, const SceneObject& object) {
    if (place.kind == ScriptPlace::OBJECT) return IsCalled(object, place.name);
    Text* text = object.Get<Text>();
    return text && text->text == place.name;
}

// The first active object that the place means and that `isTaken` accepts.
static SceneObject* FirstOf(const ScriptPlace& place, SceneObject& from, const std::function<bool(SceneObject&)>& isTaken) {
    // Nothing below an inactive object can be active in the scene, so the whole branch is skipped.
    if (!from.IsActiveInScene()) return nullptr;
    if (IsMeant(place, from) && isTaken(from)) return &from;
    for (auto& child : from.Children())
        if (SceneObject* found = FirstOf(place, *child, isTaken)) return found;
    return nullptr;
}

static SceneObject* FirstOf(const ScriptPlace& place, const std::function<bool(SceneObject&)>& isTaken) {
    SceneObject* found = FirstOf(place, *Scenes::Root(), isTaken);
    return found ? found : FirstOf(place, *Scenes::KeptRoot(), isTaken);
}

bool ScriptPlace::IsThere() const {
    return FirstOf(*this, [](SceneObject&) { return true; });
}

std::optional<Vec> ScriptPlace::Find(std::string& why) const {
    if (kind == PIXEL) return at;
    if (kind == CANVAS) return Canvas::ToPixels() * (at * (1 / Canvas::UNITS));
    why = Join("nothing on the screen is called \"", name, "\"");
    Vec middle;
    SceneObject* found = FirstOf(*this, [&](SceneObject& o) {
        // Each further match overwrites the reason, so the last one is reported. The text is there
        // after a success too, so only the result tells whether a pixel was found.
        why = Join(o.Path(), " is there, but no finger gets at its middle");
        middle = MiddleOf(o);
        return IsOnScreen(middle) && Control::IsReachable(o, middle);
    });
    return found ? std::optional(middle) : std::nullopt;
}
