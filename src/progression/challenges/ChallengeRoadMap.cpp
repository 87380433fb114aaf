/*
 * Builds the map of challenges from JSON and answers which of them may be played. ReadRoadMap
 * loads the text and hands it to Parse, which feeds the entries to a Reader and then asks it once
 * for the sorted list. The Reader needs all entries before it sorts, because a road may name a
 * challenge that comes later in the text. These steps share one list of mistakes; if no challenge
 * is left, the last one becomes the error of the asset, otherwise they are logged.
 */
#include "progression/challenges/ChallengeRoadMap.h"
#include "core/PlayMode.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Json.h"
#include <algorithm>
#include <map>
#include <set>

// ---- the map
ChallengeRef ChallengeRoadMap::Find(const std::string& id) const {
    auto found = std::ranges::find(challenges, id, [](auto& challenge) { return challenge->id; });
    return found == challenges.end() ? nullptr : *found;
}

bool ChallengeRoadMap::CanPlay(const BaseChallenge& challenge) const {
    // The start is told by its address, so the argument has to be the object from this map, not a
    // copy. Where roads meet, one predecessor that is got over is enough.
    return &challenge == StartChallenge().get() || std::ranges::any_of(challenges, [&challenge](auto& before) {
        return std::ranges::count(before->nextChallenges, challenge.id) > 0 && before->IsGotOver();
    });
}

// ---- reading
namespace {
// Reads challenges in any order, and puts each behind all those that lead to it.
class Reader {
public:
    explicit Reader(std::vector<std::string>& mistakes) : mistakes(mistakes) {}

    void Read(Value value) {
        auto challenge = std::make_shared<BaseChallenge>();
        Result read = FromJson(value, *challenge);
        if (read && challenge->id.empty()) read = Result::Failed("expected an id");
        if (read && challenge->challengeAchievements.empty()) read = Result::Failed("nothing is to be won there");
        if (!read) mistakes.push_back(Join("the challenge \"", challenge->id, "\" is left out: ", read.error));
        for (auto& achievement : challenge->challengeAchievements)
            for (GameMode mode : achievement.gameModes)
                if (!PlayMode::Of(mode).HasChallenges())
                    mistakes.push_back(Join("the challenge \"", challenge->id, "\" can't be played as ", NameOf(mode)));
        // A challenge with errors is stored too, because FollowRoad needs its nextChallenges to
        // bridge the gap. Of two entries with the same id, emplace keeps the first.
        if (!all.emplace(challenge->id, Entry{challenge, bool(read)}).second)
            mistakes.push_back(Join("there is another challenge \"", challenge->id, "\""));
        else if (read && !start)
            start = challenge;
    }

    std::vector<ChallengeRef> InOrder() {
        if (start) Visit(start);
        for (auto& [id, entry] : all)
            if (entry.isWhole && !reached.contains(id)) mistakes.push_back(Join("no road leads to the challenge \"", id, "\""));
        // Visit adds a challenge after those that follow it, so the list has to be turned round.
        // With roads from A to B and C, and from both to D, it holds D, B, C, A and becomes A, C,
        // B, D.
        std::ranges::reverse(order);
        return order;
    }

private:
    struct Entry {
        ChallengeRef challenge;
        bool isWhole;
    };

    // Adds a challenge to `next` or, if it was left out, those that follow it.
    void FollowRoad(const std::string& id, std::vector<std::string>& next) {
        auto entry = all.find(id);
        if (entry == all.end()) return mistakes.push_back(Join("a road leads to \"", id, "\", which is no challenge"));
        if (onTheWay.contains(id)) return mistakes.push_back(Join("a road leads back to the challenge \"", id, "\""));
        if (entry->second.isWhole) {
            // If A leads to B, B to C, and B is left out, C lands in the list of A. Two roads to
            // the same challenge give one entry.
            if (std::ranges::count(next, id) == 0) next.push_back(id);
            return;
        }
        // Marked during the descent, so that a loop among left-out challenges ends in a mistake
        // and not in endless recursion.
        onTheWay.insert(id);
        for (auto& following : entry->second.challenge->nextChallenges) FollowRoad(following, next);
        onTheWay.erase(id);
    }

    void Visit(const ChallengeRef& challenge) {
        if (!reached.insert(challenge->id).second) return;
        onTheWay.insert(challenge->id);
        std::vector<std::string> next;
        for (auto& id : challenge->nextChallenges) FollowRoad(id, next);
        // From here on the list names whole challenges that exist and don't lead back, so the
        // lookup below finds each id and the recursion ends.
        challenge->nextChallenges = next;
        for (auto& id : next) Visit(all[id].challenge);
        onTheWay.erase(challenge->id);
        order.push_back(challenge);
    }

    std::vector<std::string>& mistakes;
    std::map<std::string, Entry> all;
    ChallengeRef start;
    std::set<std::string> reached, onTheWay; // onTheWay: the challenges that lead to the present one
    std::vector<ChallengeRef> order;         // from the last challenge to the first
};
} // namespace

Asset<ChallengeRoadMap> ChallengeRoadMap::Parse(std::string_view text, std::vector<std::string>& mistakes) {
    std::string error;
    Document document = Document::Parse(text, error);
    Reader reader(mistakes);
    Value list = document ? document.Root()["challenges"] : Value();
    for (std::size_t i = 0; i < list.Size(); i++) reader.Read(list[i]);
    auto map = std::make_shared<ChallengeRoadMap>();
    map->challenges = reader.InOrder();
    if (!map->challenges.empty()) return map;
    mistakes.push_back(error.empty() ? "it has no challenge" : error);
    return nullptr;
}

static std::shared_ptr<const void> ReadRoadMap(const std::string& path, std::string& error) {
    std::string text = Resources::ReadText(path + ".json", &error);
    if (!error.empty()) return nullptr;
    std::vector<std::string> mistakes;
    Asset<ChallengeRoadMap> map = ChallengeRoadMap::Parse(text, mistakes);
    if (!map) {
        // Parse adds a mistake right before it returns null, so back() exists and tells the
        // reason.
        error = mistakes.back();
        return nullptr;
    }
    for (auto& mistake : mistakes) LogError(path, ".json: ", mistake);
    return map;
}

ASSET(ChallengeRoadMap, ReadRoadMap);
