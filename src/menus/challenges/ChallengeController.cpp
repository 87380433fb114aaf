#include "menus/challenges/ChallengeController.h"
#include "core/ui/Sheet.h"
#include "core/util/SoundEffects.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/ScrollView.h"
#include "menus/challenges/ChallengeAchievementDetail.h"
#include "menus/challenges/ChallengeItemController.h"
#include "menus/challenges/ChallengeRoad.h"
#include "menus/challenges/MapFigure.h"
#include "menus/home/BeatDancers.h"
#include "menus/hub/ModeSelectController.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>

COMPONENT(ChallengeController, Component);

// Distances on the map, in units.
static constexpr float ROW = 264;        // from one row of stops to the next
static constexpr float ASIDE = 200;      // from the middle to the outermost stop
static constexpr float BELOW = 330;      // from the lower edge to the first stop
static constexpr float ABOVE = 620;      // from the last stop to the upper edge
static constexpr float ABOVE_GATE = 110; // additional room above a gate
static constexpr float MOON = 290;       // from the last stop to the moon

void ChallengeController::Describe(Fields& fields) {
    fields(FIELD(challengeRoadMap))(FIELD(scrollContainer))(FIELD(rootContainer))(FIELD(ground))(FIELD(roads))(FIELD(stops))(
        FIELD(terraceTemplate))(FIELD(lowest))(FIELD(highest))(FIELD(roadTemplate))(FIELD(singleChallengeTemplate))(
        FIELD(player))(FIELD(dancers))(FIELD(challengeAchievementDetail))(FIELD(txtPassed))(FIELD(gateAhead));
    fields.Command("OnBack", &ChallengeController::OnBack).Command("ScrollToGate", &ChallengeController::ScrollToGate);
}

void ChallengeController::Update() {
    if (isBuilt) return;
    isBuilt = true;
    const auto& challenges = challengeRoadMap->challenges;
    if (standsAt.empty()) // the player hasn't seen the map in this run
        for (auto& challenge : challenges)
            if (challenge->IsGotOver()) seenPassed.insert(challenge->id);
    auto passed = std::ranges::count_if(challenges, [](auto& challenge) { return challenge->IsGotOver(); });
    txtPassed->text = Join(passed, " / ", challenges.size());
    Clear();
    Build();
    StartRoutine(ShowPlayer());
}

// ---- building the map
bool ChallengeController::IsNew(const BaseChallenge& challenge) const {
    return challenge.IsGotOver() && !seenPassed.contains(challenge.id);
}

std::size_t ChallengeController::StopOf(const std::string& challengeId) const {
    auto found = std::ranges::find(allStops, challengeId, [](auto& stop) { return stop.challenge->id; });
    return std::size_t(found - allStops.begin());
}

void ChallengeController::Clear() {
    dancers->dancers.clear();
    for (auto& part : {ground, roads, stops})
        while (!part->Children().empty()) part->Children().back()->DestroyNow();
    allStops.clear();
    allRoads.clear();
    gate.reset();
}

RoadLayout ChallengeController::Layout() const {
    std::vector<std::vector<int>> next;
    for (auto& stop : allStops) {
        next.emplace_back();
        for (auto& id : stop.challenge->nextChallenges) next.back().push_back(int(StopOf(id)));
    }
    return RoadLayout(next);
}

void ChallengeController::Build() {
    for (auto& challenge : challengeRoadMap->challenges) allStops.push_back({challenge, {}, {}});
    RoadLayout layout = Layout();
    std::vector<float> offsets(std::size_t(layout.rows), BELOW); // height of each row beyond its number times ROW
    for (std::size_t i = 0; i < allStops.size(); i++)
        for (auto row = std::size_t(layout.stops[i].y) + 1; row < offsets.size(); row++)
            offsets[row] += allStops[i].challenge->isGate ? ABOVE_GATE : 0;
    auto inUnits = [&offsets](Vec place) { return Vec{place.x * ASIDE, place.y * ROW + offsets[int(place.y)]}; };
    rootContainer->size.y = inUnits({0, float(layout.rows - 1)}).y + ABOVE;
    BuildGround();
    for (auto& road : layout.roads) {
        std::vector<Vec> points;
        std::ranges::transform(road.points, std::back_inserter(points), inUnits);
        AddRoad(std::size_t(road.from), std::size_t(road.to), points);
    }
    std::size_t last = allStops.size() - 1; // the last stop, whose road leads to the moon
    Vec end = inUnits(layout.stops[last]);
    AddRoad(last, last, {end, {0, end.y + MOON}});
    for (std::size_t i = allStops.size(); i-- > 0;) { // from the top: lower stops are drawn over higher ones
        allStops[i].at = inUnits(layout.stops[i]);
        AddStop(allStops[i]);
        if (allStops[i].challenge->isGate && !allStops[i].challenge->IsGotOver()) gate = allStops[i].at;
    }
}

static Colour Mixed(Colour a, Colour b, float part) {
    return {a.r + (b.r - a.r) * part, a.g + (b.g - a.g) * part, a.b + (b.b - a.b) * part, 1};
}

void ChallengeController::BuildGround() {
    constexpr float HEIGHT = 1.5f * ROW;
    int count = int((rootContainer->size.y - ABOVE + ROW) / HEIGHT);
    for (int i = count; i >= 0; i--) { // from the top: lower terraces are drawn over higher ones
        SceneObject* terrace = terraceTemplate->Clone(ground.Get());
        terrace->at = {i % 2 ? 150.f : -90.f, i * HEIGHT};
        Colour colour = Mixed(lowest, highest, float(i) / std::max(1, count));
        terrace->Find("Hill")->graphic->colour = colour;
        for (auto& part : terrace->Children())
            if (SceneObject* houses = part->Find("Houses")) houses->graphic->colour = Mixed(colour, lowest, 0.4f);
    }
}

void ChallengeController::AddRoad(std::size_t from, std::size_t to, const std::vector<Vec>& points) {
    auto* road = roadTemplate->object->Clone(roads.Get())->Get<ChallengeRoad>();
    road->Lead(points);
    road->lit = allStops[from].challenge->IsGotOver() && !IsNew(*allStops[from].challenge) ? 1 : 0;
    allRoads.push_back({from, to, road});
}

void ChallengeController::AddStop(Stop& stop) {
    const BaseChallenge& challenge = *stop.challenge;
    auto isLitTo = [&](const Road& road) { return allStops[road.to].challenge == stop.challenge && road.road->lit > 0; };
    stop.isOpening = &stop != &allStops[0] && !challenge.IsGotOver() && challengeRoadMap->CanPlay(challenge) &&
                     std::ranges::none_of(allRoads, isLitTo);
    stop.item = singleChallengeTemplate->object->Clone(stops.Get())->Get<ChallengeItemController>();
    stop.item->object->at = stop.at;
    stop.item->Show(challenge, stop.isOpening || challengeRoadMap->IsLocked(challenge));
    stop.item->OnChallengeItemClickedEvent.Add(
        this, [this, i = std::size_t(&stop - allStops.data())](auto& achievement) { Select(i, achievement); });
}

// ---- the player's singer
// To the left of all opponents at the stop, but within the screen.
Vec ChallengeController::PlaceAt(const Stop& stop) {
    constexpr float SCREEN_EDGE = -264;
    constexpr float TO_OPPONENT = 92, LOWER = 30; // distance from the only opponent of a stop
    constexpr float OPPONENT = 96;                // by how much each further opponent widens the stop to either side
    float wider = OPPONENT * float(stop.challenge->challengeAchievements.size() - 1);
    return {std::max(SCREEN_EDGE, stop.at.x - TO_OPPONENT - wider), stop.at.y - LOWER};
}

// The challenge that was played last, if the player has still to pass it; else one to which it leads; else the highest open one.
std::size_t ChallengeController::StopOfPlayer() const {
    auto isWaiting = [this](const BaseChallenge& challenge) {
        return !challenge.IsGotOver() && challengeRoadMap->CanPlay(challenge);
    };
    if (auto& played = BaseChallenge::PlayingChallenge) {
        bool isAtTheEnd = IsNew(*played) && played->nextChallenges.empty();
        if (isAtTheEnd || isWaiting(*played)) return StopOf(played->id);
        for (auto& id : played->nextChallenges)
            if (std::size_t stop = StopOf(id); isWaiting(*allStops[stop].challenge)) return stop;
    }
    for (std::size_t i = allStops.size(); i-- > 0;)
        if (isWaiting(*allStops[i].challenge)) return i;
    return allStops.size() - 1;
}

Routine ChallengeController::ShowPlayer() {
    std::size_t to = StopOfPlayer(), from = StopOf(standsAt);
    bool isOnTheWay = std::ranges::any_of(allRoads, [&](auto& road) { return road.from == from && road.to == to; });
    if (!isOnTheWay) from = to;
    standsAt = allStops[to].challenge->id;
    const Road& toMoon = allRoads.back();
    bool isOnMoon = from == toMoon.from && toMoon.road->lit > 0;
    player->object->at = isOnMoon ? toMoon.road->PlaceAt(1) : PlaceAt(allStops[from]);
    ScrollTo(allStops[from].at, 0);

    auto chosen = co_await SelectedCharacterResource::Instance()->InUseRoutine(CharacterRole::Boyfriend);
    chosenSinger = chosen ? co_await chosen->LoadAs<Character>() : LoadedObjectResult();
    player->ShowCopyOf(chosenSinger ? chosenSinger.object : Ref<SceneObject>(Resources::Template("cast/default-bf")));
    co_await LightRoads(from, to);
}

Routine ChallengeController::LightRoads(std::size_t from, std::size_t to) {
    constexpr float WAY = 1.2f; // seconds that the walk takes
    std::vector<Road> fresh;
    for (auto& road : allRoads)
        if (IsNew(*allStops[road.from].challenge)) fresh.push_back(road);
    seenPassed.clear(); // the player may have started all over
    for (auto& stop : allStops)
        if (stop.challenge->IsGotOver()) seenPassed.insert(stop.challenge->id);
    if (fresh.empty()) co_return;
    co_yield Seconds(0.5);
    ScrollTo(allStops[to].at, WAY);
    Vec start = PlaceAt(allStops[from]) - allStops[from].at; // distance from the road
    Vec end = from == to ? Vec() : PlaceAt(allStops[to]) - allStops[to].at;
    for (auto& road : fresh) {
        bool isWalked = road.from == from && road.to == to;
        Tween(
            road.road,
            [this, road, isWalked, start, end](float part) {
                road.road->lit = part;
                if (isWalked) player->object->at = road.road->PlaceAt(part) + start + (end - start) * part;
            },
            0, 1, WAY)
            .With(Ease::IN_OUT_SINE);
    }
    co_yield Seconds(WAY);
    for (auto& road : fresh) {
        Stop& stop = allStops[road.to];
        if (stop.isOpening) stop.item->Open(*stop.challenge);
        stop.isOpening = false;
    }
    SoundEffects::Play("badge");
    player->Play("Hey");
}

void ChallengeController::ScrollTo(Vec place, float seconds) {
    constexpr float STOP_HEIGHT = 0.6f; // where the place appears on the screen: 0 at the upper edge, 1 at the lower one
    float view = scrollContainer->object->RectSize().y;
    scrollContainer->ScrollTo({0, rootContainer->size.y - place.y - STOP_HEIGHT * view}, seconds);
}

void ChallengeController::LateUpdate() {
    constexpr float LARGEST = 320; // units that a stop reaches up or down
    if (!isBuilt) return;
    float top = rootContainer->size.y - scrollContainer->Offset().y, bottom = top - scrollContainer->object->RectSize().y;
    auto isSeen = [&](float y) { return y < top + LARGEST && y > bottom - LARGEST; };
    for (auto& stop : allStops) stop.item->SetInSight(isSeen(stop.at.y), *dancers);
    player->SetInSight(isSeen(player->object->at.y), *dancers);
    SetShown(gateAhead, gate && gate->y > top);
}

void ChallengeController::ScrollToGate() {
    if (gate) ScrollTo(*gate, 0.8f);
}

// ---- leaving the map
void ChallengeController::Select(std::size_t stop, const ChallengeAchievement& achievement) {
    standsAt = allStops[stop].challenge->id;
    MoveTo(player->object, PlaceAt(allStops[stop]), 0.3f);
    challengeAchievementDetail->Show(allStops[stop].challenge, achievement);
}

// In the hub, closes the sub-screen. After a song, goes to the hub without a sub-screen.
void ChallengeController::OnBack() {
    SceneController& scene = *Scenes::Find<SceneController>();
    if (ModeSelectController::ins) {
        scene.OnCloseSubScreen();
        return object->GetAbove<Sheet>()->Close();
    }
    SceneController::LastSubScreen(SceneNames::SCENE_MODE_SELECT()).Set("");
    scene.GoBack();
}
