#pragma once
#include "online/client/BackendService.h"

enum class FeedbackType : int { Others, Bug, NewFeature };

// What a player writes to the makers of the game.
struct Feedback {
    std::string userId, gamePackageId, email, content;
    FeedbackType type{};

    Feedback(); // fills in userId and gamePackageId
    void Describe(Fields& fields) { fields(FIELD(userId))(FIELD(type))(FIELD(gamePackageId))(FIELD(email))(FIELD(content)); }
};
struct SendFeedbackResponse : GeneralResponse {
    std::string id;      // number of the stored feedback
    std::string message; // why the feedback was refused; empty if it was accepted
    void Describe(Fields& fields) {
        GeneralResponse::Describe(fields);
        fields(FIELD(id))(FIELD(message));
    }
};
struct GetUserInformationResponse {
    std::string email;
    bool subscribed = false; // the player gets the game's news by mail
    void Describe(Fields& fields) { fields(FIELD(email))(FIELD(subscribed)); }
};

// Messages to the makers of the game, through the backend. The functions give none, or false, if there was no answer. Nobody
// would read messages to the built-in backend, so the game stores them, and sends them once a shared backend has been joined.
namespace SupporterClient {
bool IsAnybodyReading(); // false: there is only the built-in backend

RoutineOf<std::optional<SendFeedbackResponse>> SendFeedback(Feedback feedback);
RoutineOf<bool> FollowUs(std::string email);
RoutineOf<bool> Subscribe();
RoutineOf<bool> Unsubscribe();
RoutineOf<std::optional<GetUserInformationResponse>> GetUserInformation();

void SendWaiting(); // sends stored messages, in the background
} // namespace SupporterClient
