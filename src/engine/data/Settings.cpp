/*
 * Keeps typed values by key in memory and mirrors them in one text file with a checksum on each
 * line. Open loads the file, changes set isChanged, and Step or Save turns all values into one
 * text and writes it as a whole. Step leaves the writing to a background job, while Save waits for
 * it; numbered states keep an older text from replacing a newer one. `values` has no lock, so all
 * calls that use it belong on one thread, and the job gets a finished text instead.
 */
#include "engine/data/Settings.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Number.h"
#include <filesystem>
#include <map>
#include <mutex>
#include <variant>

using Stored = std::variant<int, float, std::string>;

static std::string file;
static std::map<std::string, Stored> values;
static std::atomic<bool> isChanged = false; // the file lacks some of the present values
static std::atomic<bool> isFailing = false;
static double secondsSinceTry = 0;               // seconds since the last attempt to write the file
static constexpr std::size_t LARGEST = 64 << 20; // bytes; a larger file counts as damaged
static constexpr char ASIDE[] = ".damaged";      // ending under which a damaged file is kept

// ---- the file: a line for each value with type, key, value and checksum, and a last line that proves that nothing is missing
static constexpr std::string_view TYPES = "ift", END = "end";

// The cast makes the sum independent of whether char is signed: the byte 0xFF counts as 255, not
// as -1. With any change to this calculation, existing files count as damaged.
static std::uint32_t Checksum(std::string_view text) {
    std::uint32_t sum = 2166136261;
    for (char c : text) sum = (sum ^ std::uint8_t(c)) * 16777619;
    return sum;
}

// Line feeds divide the lines and tabs the fields, so neither may appear within a key or text.
// Each becomes a backslash and the letter at the same place in LETTERS as the character has in
// SPECIAL.
static void AddEscaped(std::string& to, std::string_view text) {
    constexpr std::string_view SPECIAL = "\n\t\\", LETTERS = "nt\\";
    for (std::size_t end = text.find_first_of(SPECIAL); end != text.npos; end = text.find_first_of(SPECIAL)) {
        to += text.substr(0, end);
        to += '\\';
        to += LETTERS[SPECIAL.find(text[end])];
        text.remove_prefix(end + 1);
    }
    to += text;
}

static std::string Unescaped(std::string_view text) {
    std::string plain;
    bool isEscaped = false;
    for (char c : text) {
        if (!isEscaped && c == '\\') {
            isEscaped = true;
            continue;
        }
        // After a backslash, only n and t have a meaning; any other character stands for itself,
        // which turns two backslashes into one.
        if (isEscaped && c == 'n')
            plain += '\n';
        else if (isEscaped && c == 't')
            plain += '\t';
        else
            plain += c;
        isEscaped = false;
    }
    return plain;
}

// The whole text of the file.
static std::string Written() {
    std::string text;
    for (auto& [key, value] : values) {
        std::size_t start = text.size();
        // index() follows the order of the types in Stored, so TYPES must keep that order: 0 is i,
        // 1 is f, 2 is t.
        text += TYPES[value.index()];
        text += '\t';
        AddEscaped(text, key);
        text += '\t';
        std::visit([&text](auto& v) { AddEscaped(text, Join(v)); }, value);
        // The sum covers type, key and value with the tabs between them, but not the tab that
        // follows. ReadLine checks the same range.
        std::uint32_t sum = Checksum(std::string_view(text).substr(start));
        text += '\t';
        joining::Add(text, sum);
        text += '\n';
    }
    text += END;
    return text;
}

// False: the line is damaged.
static bool ReadLine(std::string_view line) {
    // The key begins at place 2, after the type and a tab. For the fields i, coins, 5 and a sum,
    // keyEnd is 7 and valueEnd 9. With too few tabs keyEnd isn't below valueEnd, and the line is
    // rejected before anything is cut from it.
    std::size_t keyEnd = line.find('\t', 2), valueEnd = line.rfind('\t');
    if (keyEnd >= valueEnd || ParseNumber<std::uint32_t>(line.substr(valueEnd + 1)) != Checksum(line.substr(0, valueEnd)))
        return false;
    std::string_view value = line.substr(keyEnd + 1, valueEnd - keyEnd - 1);
    Stored& stored = values[Unescaped(line.substr(2, keyEnd - 2))];
    if (line[0] == 'i')
        stored = ParseNumber<int>(value).value_or(0);
    else if (line[0] == 'f')
        stored = ParseNumber<float>(value).value_or(0);
    else
        stored = Unescaped(value);
    return true;
}

// Gives the number of damaged or missing lines.
static int ReadAll(std::string_view text) {
    int lost = 0;
    for (std::size_t end = text.find('\n'); end != text.npos; end = text.find('\n')) {
        if (!ReadLine(text.substr(0, end))) lost++;
        text.remove_prefix(end + 1);
    }
    // Only END may follow the last line feed. A file that was cut short counts one lost line here,
    // however many are gone.
    if (text != END) lost++;
    return lost;
}

void Settings::Open(const std::string& path) {
    file = path;
    values.clear();
    isChanged = isFailing = false;
    std::error_code failed;
    if (!std::filesystem::exists(path, failed)) return; // the first run
    std::string text, aside = path + ASIDE;
    Result read = Files::ReadWhole(path, text, LARGEST);
    int lost = read ? ReadAll(text) : 0;
    if (read && !lost) return;
    // Makes the next Step or Save replace the file with the values that could be read.
    isChanged = true;
    if (read)
        read = Files::WriteWhole(aside, text);
    else
        std::filesystem::rename(path, aside, failed);
    LogError(read ? Join(path, ": ", lost, " lines are damaged or missing") : read.error, "; the old file is ", aside);
}

bool Settings::IsOpen() { return !file.empty(); }

// ---- saving
// Two threads save. Each state of the values that is to be written has a number, and only the newest is written.
static std::atomic<int> newest = 0, onDisk = 0;

// A job of Step may get its turn after a later Save. If the job has number 4 and Save took 5, the
// job finds that `newest` is 5 and leaves the file alone. The lock spans test and writing, so a
// newer text waits for an older one and lands on top of it.
static Result Write(int number, const std::string& path, const std::string& text) {
    static std::mutex writing;
    std::lock_guard lock(writing);
    if (number != newest) return {};
    Result written = Files::WriteWhole(path, text);
    if (written) onDisk = number;
    return written;
}

Result Settings::Save() {
    // Step clears isChanged before its job has written anything, so only onDisk shows whether the
    // newest state has arrived. If it hasn't, Save writes the values itself under a new number.
    if (file.empty() || (!isChanged && onDisk == newest)) return {};
    secondsSinceTry = 0;
    Result written = Write(++newest, file, Written());
    isFailing = !written;
    isChanged = !written;
    return written;
}

bool Settings::IsFailing() { return isFailing; }

void Settings::Step(double dt) {
    secondsSinceTry += dt;
    // After a failure, attempts are at least a second apart; otherwise every frame with changes is
    // written.
    if (!isChanged || (isFailing && secondsSinceTry < 1) || file.empty()) return;
    // Cleared before the job starts: a change in a later frame, or a failure in the job, can then
    // set it again without being lost.
    isChanged = false;
    secondsSinceTry = 0;
    Worker::Run([number = ++newest, path = file, text = Written()] {
        Result written = Write(number, path, text);
        // exchange gives the state before this attempt, so a row of failures is logged once and
        // not every second.
        bool wasFailing = isFailing.exchange(!written);
        if (written) return;
        if (!wasFailing) LogError(written.error);
        isChanged = true; // try again: the disk may have room later
    });
}

// ---- values
template <class T> static T Get(const std::string& key, const T& otherwise) {
    auto found = values.find(key);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
}

template <class T> static void Set(const std::string& key, const T& value) {
    // try_emplace leaves an existing value alone, so an equal one can be recognised and causes no
    // writing. A new entry equals `value` already, hence the test of isNew. For a value of another
    // type `old` is null, and it is replaced.
    auto [place, isNew] = values.try_emplace(key, value);
    T* old = std::get_if<T>(&place->second);
    if (!isNew && old && *old == value) return;
    place->second = value;
    isChanged = true;
}

int Settings::GetInt(const std::string& key, int otherwise) { return Get(key, otherwise); }
float Settings::GetFloat(const std::string& key, float otherwise) { return Get(key, otherwise); }
std::string Settings::GetText(const std::string& key, const std::string& otherwise) { return Get(key, otherwise); }
void Settings::SetInt(const std::string& key, int value) { Set(key, value); }
void Settings::SetFloat(const std::string& key, float value) { Set(key, value); }
void Settings::SetText(const std::string& key, const std::string& value) { Set(key, value); }
bool Settings::Has(const std::string& key) { return values.contains(key); }

std::vector<std::string> Settings::Keys() {
    std::vector<std::string> keys;
    for (auto& [key, value] : values) keys.push_back(key);
    return keys;
}

void Settings::Delete(const std::string& key) {
    if (values.erase(key) > 0) isChanged = true;
}

void Settings::Rename(const std::string& key, const std::string& to) {
    auto value = values.extract(key);
    if (value.empty()) return;
    value.key() = to;
    // insert does nothing if `to` is taken; the extracted value then ends with its node.
    values.insert(std::move(value));
    isChanged = true;
}

void Settings::DeleteAll() {
    // The next Step then writes a file that holds only END, over anything a job still under way
    // may put back after the removal.
    if (!values.empty()) isChanged = true;
    values.clear();
    std::error_code failed;
    std::filesystem::remove(file, failed); // deletes it first, since a full disk has no room for a new one
    if (!file.empty()) std::filesystem::remove(file + ASIDE, failed);
}
