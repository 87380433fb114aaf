/*
 * Turns the text of a conversation into a list of spoken lines and registers ReadScript as the
 * loader of this asset type. ReadScript picks the file, and Parse picks the format by the first
 * visible character: an opening brace means JSON, anything else the format with colons. A script
 * that failed halfway is still used if at least one line was read.
 */
#include "menus/story/DialogScript.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Json.h"
#include "engine/data/Trim.h"
#include <algorithm>

void DialogLine::Describe(Fields& fields) {
    fields(FIELD(portrait))(FIELD(expression))(FIELD(text))(FIELD(boxState))(FIELD(sound));
}

void DialogScript::Describe(Fields& fields) { fields(FIELD(dialogue)); }

// Cuts the text up to the next colon off the line.
static std::string_view TakePart(std::string_view& line) {
    // Without a colon, find returns npos, which min turns into the length: the whole rest is the
    // part, and the line ends up empty.
    std::size_t end = std::min(line.find(':'), line.size());
    std::string_view part = line.substr(0, end);
    line.remove_prefix(std::min(end + 1, line.size()));
    return part;
}

static void ParseLines(std::string_view text, DialogScript& script) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        std::size_t end = std::min(text.find('\n'), text.size());
        if (std::string_view line = Trimmed(text.substr(0, end)); !line.empty()) lines.push_back(line);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    // ":badger:Ready?" has two colons and ":badger:Angry:Ready?" three. One line with two is
    // enough to turn expressions off for the whole script, and "Angry:Ready?" is then spoken as
    // text.
    script.hasExpression = std::ranges::all_of(lines, [](auto& line) { return std::ranges::count(line, ':') > 2; });
    for (std::string_view line : lines) {
        // Skips lines that have no room for more than their colons, such as "::".
        if (line.size() <= (script.hasExpression ? 3 : 2)) continue;
        line.remove_prefix(1);
        DialogLine& said = script.dialogue.emplace_back();
        said.portrait = TakePart(line);
        if (script.hasExpression) said.expression = TakePart(line);
        said.text = line;
    }
}

Result DialogScript::Parse(std::string_view text, DialogScript& script) {
    script = {};
    Result result;
    if (Trimmed(text).starts_with('{')) {
        result = FromJson(text, script);
        script.isJson = script.hasExpression = true;
    } else
        ParseLines(text, script);
    if (result && script.dialogue.empty()) return Result::Failed("expected somebody to say something");
    return result;
}

static std::shared_ptr<const void> ReadScript(const std::string& path, std::string& error) {
    std::string file = path + (Resources::Exists(path + ".json") ? ".json" : ".txt"), text = Resources::ReadText(file, &error);
    if (!error.empty()) return nullptr;
    auto script = std::make_shared<DialogScript>();
    Result result = DialogScript::Parse(text, *script);
    // Parse fails whenever it yields no dialogue, so there is an error to pass on here.
    if (script->dialogue.empty()) {
        error = result.error;
        return nullptr;
    }
    if (!result) LogError(file, ": ", result.error);
    return script;
}

ASSET(DialogScript, ReadScript);
