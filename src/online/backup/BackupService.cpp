/*
 * Moves the stored progress to a backend and back. Backup posts all entries, deletes them here
 * after the backend has confirmed them, and leaves a mark in the settings that tells which backend
 * has them. Restore uses the marks to decide which backends must answer, then removes them and
 * applies what was found. The marks also keep Backup from running again before the progress is
 * back.
 */
#include "online/backup/BackupService.h"
#include "core/config/BackendSettings.h"
#include "core/storage/BackupData.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "engine/data/Settings.h"
#include "engine/platform/Device.h"
#include "online/PlayerPPSystem.h"
#include "online/client/BackendService.h"

static constexpr BackendService CLIENT_DATA{"/clientData", "BACKEND_TOKEN"};
static const std::string AWAY = "IsProgressAway"; // a setting that exists while the progress is in the built-in backend

namespace {
struct BackupDataCollection : ExtendedRequest {
    // Filled when the request is created, so Backup later deletes the very entries that it sent.
    std::vector<BackupData> backupDatas = BackupData::All();
    std::string backupDataId = BackupService::Code();

    void Describe(Fields& fields) {
        ExtendedRequest::Describe(fields);
        fields(FIELD(backupDatas))(FIELD(backupDataId));
    }
};

struct RestoreDataResponse {
    std::vector<BackupData> backupDatas;

    void Describe(Fields& fields) { fields(FIELD(backupDatas)); }
};
} // namespace

std::string BackupService::Code() { return ProfileStorage::GetBackupDataId(); }
bool BackupService::HasAnything() { return !BackupData::All().empty(); }

// The settings that exist while the progress is in the joined backend. Older versions of the game put the backend's address into
// the key, which may have changed since.
static std::vector<std::string> MarksOfJoined() {
    // Collected in a list of their own, so that Restore can delete the settings while it goes
    // through them.
    std::vector<std::string> marks;
    if (BackendSettings::IsBuiltIn()) return marks;
    std::string mark = BackendSettings::KeyForBackend(AWAY);
    for (auto& key : Settings::Keys())
        if (key == mark || key.starts_with(AWAY + "@")) marks.push_back(key);
    return marks;
}

bool BackupService::IsMovedAway() { return Settings::Has(AWAY) || !MarksOfJoined().empty(); }

// ---- the way there
RoutineOf<bool> BackupService::Backup() {
    static bool isMoving = false;
    if (isMoving || IsMovedAway()) co_return false;
    if (!HasAnything()) co_return true;

    // Clears isMoving however the routine ends, also when it is cancelled while it waits for the
    // answer. Otherwise no later backup could start.
    struct Mark {
        Mark() { isMoving = true; }

        ~Mark() { isMoving = false; }
    } mark;

    BackupDataCollection sent;
    auto answer = co_await CLIENT_DATA.Post<GeneralResponse>("/backup", sent);
    // Until success is confirmed nothing has been deleted, so a failure leaves the progress on the
    // device.
    if (!answer || !answer->success) co_return false;
    for (auto& entry : sent.backupDatas) entry.DeleteFromSettings();
    Settings::SetInt(BackendSettings::IsBuiltIn() ? AWAY : BackendSettings::KeyForBackend(AWAY), 1);
    co_return true;
}

// ---- the way back
static RoutineOf<std::optional<RestoreDataResponse>> Find(std::string code, bool isBuiltIn) {
    if (!isBuiltIn)
        co_return co_await CLIENT_DATA.Get<RestoreDataResponse>(
            "/restore", {{"backupDataId", code}, {"deviceId", ExtendedRequest().deviceId}, {"os", ExtendedRequest().os}});
    HttpRequest request = HttpRequest::Get("builtin:/clientData/restore?backupDataId=" + code);
    co_yield request;
    co_return BackendService::Read<RestoreDataResponse>(request);
}

static void Apply(const std::vector<BackupData>& entries) {
    // Read before the entries are applied, since they may replace the stored list. If the backup
    // has 60 PP for a song and this device 75, the 75 is put back.
    auto plays = PlayerPPSystem::LoadTopPPList(); // better plays on this device stay
    for (auto& entry : entries) entry.Apply();
    for (auto& play : plays) PlayerPPSystem::UpdateTopPP(play);
}

// A backup can be in the built-in backend, from before another one was joined, in the joined backend, or partly in both.
RoutineOf<BackupService::Answer> BackupService::Restore(std::string typed) {
    std::string code = FromGroups(typed);
    if (code.empty()) co_return Answer::NOT_FOUND;
    auto builtIn = co_await Find(code, true);
    std::optional<RestoreDataResponse> joined;
    bool isOwn = code == Code(), isInBuiltIn = builtIn && !builtIn->backupDatas.empty();
    bool wasMovedToBuiltIn = isOwn && isInBuiltIn && Settings::Has(AWAY), wasMovedToJoined = !MarksOfJoined().empty();
    if (BackendSettings::IsBuiltIn()) {
        if (!builtIn) co_return Answer::NO_CONNECTION;
    } else {
        // The joined backend can be left out just when the player's own progress is known to be in
        // the built-in one and no mark points to the joined one.
        if (wasMovedToJoined || !wasMovedToBuiltIn) joined = co_await Find(code, false);
        // If the joined backend didn't answer, a find in the built-in one is enough unless a mark
        // says that progress is in the joined one. Without any find, "not found" would be a guess,
        // so the answer is NO_CONNECTION.
        bool isEnough = joined || wasMovedToBuiltIn || (isInBuiltIn && !wasMovedToJoined);
        if (!isEnough) co_return Answer::NO_CONNECTION;
    }

    // Nothing waits from here on, so the routine can't be cancelled between removing the marks and
    // applying the entries. Another player's code leaves the marks alone, since the own progress
    // is still away. So does a backend that didn't answer, so that its part can be fetched later.
    if (isOwn && builtIn) Settings::Delete(AWAY);
    if (isOwn && joined)
        for (auto& mark : MarksOfJoined()) Settings::Delete(mark);
    std::string former = Settings::GetText(Device::ID_KEY);
    if (builtIn) Apply(builtIn->backupDatas);
    if (joined) Apply(joined->backupDatas);
    // The backup may have brought another id. The one used until now is noted, so that its places
    // on the boards can be given up.
    if (former != Settings::GetText(Device::ID_KEY)) PlayerDataKeys::SetFormerId(former);
    bool isFound = isInBuiltIn || (joined && !joined->backupDatas.empty());
    co_return isFound ? Answer::RESTORED : Answer::NOT_FOUND;
}

// ---- codes
static constexpr int DIGITS = 32, GROUP = 4; // digits of a code, and of a group that people read

std::string BackupService::InGroups(const std::string& code) {
    std::string text;
    int count = 0;
    for (char c : code) {
        if (c == '-') continue;
        // 32 digits become two lines of four groups, since the break after the 16th digit is a new
        // line.
        if (count > 0 && count % GROUP == 0) text += count == DIGITS / 2 ? '\n' : ' ';
        text += c;
        count++;
    }
    return text;
}

std::string BackupService::FromGroups(const std::string& typed) {
    std::string code;
    int count = 0;
    // Unsigned, since std::isspace and its kin are undefined for negative values.
    for (unsigned char c : typed) {
        if (std::isspace(c) || c == '-') continue;
        if (!std::isxdigit(c) || ++count > DIGITS) return {};
        // `count` already includes this digit, so hyphens come before the 9th, 13th, 17th and
        // 21st. This gives groups of 8, 4, 4, 4 and 12, whatever hyphens were typed.
        if (count == 9 || count == 13 || count == 17 || count == 21) code += '-';
        code += char(std::tolower(c));
    }
    return count == DIGITS ? code : "";
}
