/*
 * Stores players' feedback and whether they are subscribed, and lists the feedback as plain text
 * for the makers. The functions that take a Question read its values with Sent, Text, Needed and
 * Count, which throw a Refusal on bad input, then run SQL and build an answer. Backend::Feedback
 * reads the stored messages back. Both sides share the numbers of kinds: SendFeedback stores 0 to
 * 2, the places in KINDS.
 */
#include "backend/Request.h"
#include "engine/Log.h"

using backend::Database, backend::Json, backend::Refusal;

static constexpr std::size_t LONGEST_MESSAGE = 20'000; // bytes

// Stores a message once, even if the game sends it again because it got no answer.
Answer backend::SendFeedback(Database& database, const Question& question) {
    // A missing `feedback` becomes null, in which Text finds nothing, so the request ends at the
    // check for empty content.
    Json feedback = Sent(question).value("feedback", Json());
    // The limit of 1 << 20 bytes lets a text of 25,000 bytes reach the friendlier refusal below;
    // with its usual limit of 200, Text would refuse it first.
    std::string player = Text(feedback, "userId"), email = Text(feedback, "email"), content = Text(feedback, "content", 1 << 20);
    if (content.empty()) throw Refusal("Please input your feedback!");
    if (content.size() > LONGEST_MESSAGE) throw Refusal("This is too long. Could you send it in parts?");
    int kind = Count(feedback, "type", 0, 2);
    database.Change("INSERT OR IGNORE INTO feedback(time, player, kind, email, content) VALUES (datetime('now'), ?1, ?2, ?3, ?4)",
                    player, kind, email, content);
    // Looks for the row by its values, since an ignored insert adds none. The time isn't compared:
    // a repeated message comes later but must get the first one's id.
    auto kept = database.Find("SELECT id FROM feedback WHERE player = ?1 AND kind = ?2 AND email = ?3 AND content = ?4", player,
                              kind, email, content);
    return Reply({{"success", true}, {"id", kept.Next() ? kept.Text(0) : ""}, {"message", ""}});
}

// Doesn't give the email address: anybody with the token could ask, since player ids are on every board.
Answer backend::ReadUser(Database& database, const Question& question) {
    auto user = database.Find("SELECT subscribed FROM user WHERE player = ?1", Needed(Sent(question), "deviceId"));
    // A player without a row gets false, like one who has unsubscribed.
    return Reply({{"subscribed", user.Next() && user.Number(0) > 0}});
}

Answer backend::FollowUs(Database& database, const Question& question) {
    Json sent = Sent(question);
    std::string email = Needed(sent, "email");
    if (email.find('@') == email.npos) throw Refusal("email has no @");
    database.Change("INSERT OR REPLACE INTO user VALUES (?1, ?2, 1)", Needed(sent, "deviceId"), email);
    return Reply({{"success", true}, {"subscribed", true}});
}

// A new row gets an empty email. In an existing row only `subscribed` changes, so the address
// survives, whereas FollowUs replaces the whole row.
static Answer SetSubscribed(Database& database, const Question& question, int subscribed) {
    database.Change("INSERT INTO user VALUES (?1, '', ?2) ON CONFLICT DO UPDATE SET subscribed = ?2",
                    backend::Needed(backend::Sent(question), "deviceId"), subscribed);
    return backend::Done();
}

Answer backend::Subscribe(Database& database, const Question& question) { return SetSubscribed(database, question, 1); }
Answer backend::Unsubscribe(Database& database, const Question& question) { return SetSubscribed(database, question, 0); }

// ---- for the makers
static std::string Harmless(std::string text) { // removes characters that control a terminal
    for (std::size_t i = 0; i < text.size(); i++) {
        // Where char is signed, the bytes of longer UTF-8 characters are negative; the test for >=
        // 0 keeps them from counting as control characters.
        bool isControl = (text[i] >= 0 && text[i] < ' ') || text[i] == 127;
        // In UTF-8, U+0080 to U+009F are c2 and a byte from 80 to 9f. For c2 9b, 9b & e0 gives 80,
        // so both bytes become spaces; c2 a9 gives a0 and stays. After the last character, text[i
        // + 1] is the string's closing zero, which doesn't match.
        bool isLongControl = text[i] == '\xc2' && (text[i + 1] & 0xe0) == 0x80; // has two bytes
        if (isLongControl) text[i + 1] = ' ';
        if (isLongControl || (isControl && text[i] != '\n')) text[i] = ' ';
    }
    return text;
}

std::string Backend::Feedback() {
    static const char* const KINDS[] = {"something else", "a fault", "a wish"};
    std::lock_guard lock(guard);
    std::string all;
    auto message = database->Find("SELECT time, kind, email, content FROM feedback ORDER BY id");
    while (message.Next())
        all += Join(message.Text(0), ", ", KINDS[int(message.Number(1))], ", from ", Harmless(message.Text(2)), "\n",
                    Harmless(message.Text(3)), "\n\n");
    auto banner = database->Find("SELECT id, viewed, clicked FROM banner ORDER BY id");
    while (banner.Next())
        all += Join("Banner ", Harmless(banner.Text(0)), ": seen ", banner.Number(1), " times, touched ", banner.Number(2),
                    " times\n");
    return all;
}
