/*
 * Carries a player's feedback, mail address and subscription wishes to the backend. SendFeedback
 * and FollowUs go through Deliver, which posts at once if somebody is reading and otherwise puts
 * the message into WAITING and reports success. SendWaiting later starts a routine that posts the
 * stored messages one by one and takes out those that were accepted. Subscribe, Unsubscribe and
 * GetUserInformation are not stored: they go straight to the backend.
 */
#include "online/support/SupporterClient.h"
#include "core/config/BackendSettings.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/platform/Device.h"
#include "online/client/ApplicationClient.h"
#include <algorithm>

static constexpr BackendService SUPPORTER{"/supporter", "BACKEND_SUPPORT_TOKEN"};

Feedback::Feedback() : userId(Device::Id()), gamePackageId(GameConfig::APPLICATION_ID) {}

namespace {
struct SendFeedbackRequest {
    Feedback feedback;

    void Describe(Fields& fields) { fields(FIELD(feedback)); }
};

struct FollowUsRequest : ExtendedRequest {
    std::string email;

    void Describe(Fields& fields) {
        ExtendedRequest::Describe(fields);
        fields(FIELD(email));
    }
};
} // namespace

// ---- messages that wait
namespace {
struct Waiting {
    std::string path, body;
    bool operator==(const Waiting&) const = default;

    void Describe(Fields& fields) { fields(FIELD(path))(FIELD(body)); }
};
} // namespace

static const StoredValue<std::string> WAITING{"WaitingMessages", ""};

static std::vector<Waiting> AllWaiting() {
    std::vector<Waiting> all;
    // Text that can't be read counts as no messages; a half-filled list is dropped.
    return FromJson(WAITING(), all) ? all : std::vector<Waiting>();
}

static void Keep(const std::vector<Waiting>& all) { WAITING.Set(ToJson(all)); }

static Routine SendAllWaiting() {
    for (auto& message : AllWaiting()) {
        HttpRequest request = SUPPORTER.Send(message.path, message.body);
        co_yield request;
        auto answer = BackendService::Read<GeneralResponse>(request);
        if (!answer) co_return; // the next SendWaiting tries again
        // The store is read again after the wait, so that a change made to it meanwhile isn't
        // overwritten. A refused message stays while the loop goes on: if A is refused and B
        // accepted, A alone remains for the next run.
        std::vector<Waiting> rest = AllWaiting();
        if (answer->success) std::erase(rest, message);
        Keep(rest);
    }
}

void SupporterClient::SendWaiting() {
    // Outlives the call, so that a second call during a run doesn't send the same messages twice.
    static RoutineHandle sending;
    if (BackendService::IsSwitchedOn() && IsAnybodyReading() && !sending.IsRunning() && !AllWaiting().empty())
        sending = ApplicationClient::Instance()->StartRoutine(SendAllWaiting());
}

// ---- messages
bool SupporterClient::IsAnybodyReading() { return !BackendSettings::IsBuiltIn(); }

// The parameters are taken by value because the routine can outlast the caller's temporaries, such
// as the request that SendFeedback builds. T needs a `success` field.
template <class T, class Record> static RoutineOf<std::optional<T>> Deliver(std::string path, Record record) {
    if (SupporterClient::IsAnybodyReading()) co_return co_await SUPPORTER.Post<T>(path, record);
    std::vector<Waiting> all = AllWaiting();
    Waiting message{path, ToPrettyJson(record)};
    // The path and the finished body make up the identity, so the same message written twice is
    // stored once.
    if (std::ranges::find(all, message) == all.end()) all.push_back(message);
    Keep(all);
    // To the caller a stored message looks accepted, but the other fields keep their defaults: a
    // SendFeedbackResponse has an empty id.
    T taken;
    taken.success = true;
    co_return taken;
}

static bool IsTaken(const std::optional<GeneralResponse>& answer) { return answer && answer->success; }

RoutineOf<std::optional<SendFeedbackResponse>> SupporterClient::SendFeedback(Feedback feedback) {
    return Deliver<SendFeedbackResponse>("/feedback", SendFeedbackRequest{feedback});
}

// The backend never tells anybody's address, so the game keeps the player's own.
static StoredValue<std::string> SubmittedEmail() { return {BackendSettings::KeyForBackend("SubmittedEmail"), ""}; }

RoutineOf<bool> SupporterClient::FollowUs(std::string email) {
    FollowUsRequest request;
    request.email = email;
    bool isTaken = IsTaken(co_await Deliver<GeneralResponse>("/follow-us", request));
    // Also reached when the message was merely stored, so GetUserInformation can fill in the
    // address later.
    if (isTaken) SubmittedEmail().Set(email);
    co_return isTaken;
}

RoutineOf<bool> SupporterClient::Subscribe() {
    co_return IsTaken(co_await SUPPORTER.Post<GeneralResponse>("/subscribe", ExtendedRequest()));
}

RoutineOf<bool> SupporterClient::Unsubscribe() {
    co_return IsTaken(co_await SUPPORTER.Post<GeneralResponse>("/unsubscribe", ExtendedRequest()));
}

RoutineOf<std::optional<GetUserInformationResponse>> SupporterClient::GetUserInformation() {
    ExtendedRequest sender;
    auto user = co_await SUPPORTER.Get<GetUserInformationResponse>(
        "/user-information", {{"os", sender.os}, {"deviceId", sender.deviceId}, {"gamePackageId", sender.gamePackageId}});
    if (user && user->email.empty()) user->email = SubmittedEmail()();
    co_return user;
}
