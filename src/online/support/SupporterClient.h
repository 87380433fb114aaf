#pragma once
#include "online/client/BackendService.h"

enum class FeedbackType : int { Others, Bug, NewFeature };

// What a player writes to the makers of the game.
struct Feedback {
    std::string userId, gamePackageId, email, content;
    FeedbackType type{};

    Feedback(); // of this device
    void Describe(Fields& fields) { fields(FIELD(userId))(FIELD(type))(FIELD(gamePackageId))(FIELD(email))(FIELD(content)); }
};
struct SendFeedbackResponse : GeneralResponse {
    std::string id, message; // why it was refused
    void Describe(Fields& fields) { GeneralResponse::Describe(fields), fields(FIELD(id))(FIELD(message)); }
};
struct GetUserInformationResponse {
    std::string email;
    bool subscribed = false; // to the news
    void Describe(Fields& fields) { fields(FIELD(email))(FIELD(subscribed)); }
};

// The people behind the game, as far as the backend leads to them. None, or false: no answer.
//
// Nobody reads what the built-in backend is told. So messages to it wait here, and go out once a shared one has been joined.
namespace SupporterClient {
bool IsAnybodyThere(); // else messages wait

RoutineOf<std::optional<SendFeedbackResponse>> SendFeedback(Feedback feedback);
RoutineOf<bool> FollowUs(std::string email);
RoutineOf<bool> Subscribe();
RoutineOf<bool> Unsubscribe();
RoutineOf<std::optional<GetUserInformationResponse>> GetUserInformation();

void SendWaiting(); // in the background
} // namespace SupporterClient
