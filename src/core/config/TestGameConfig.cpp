/*
 * Reads a TestGameConfig from JSON and registers the reader for that asset type. If the text can't
 * be read or parsed, the result is null and `error` says why.
 */
#include "core/config/TestGameConfig.h"
#include "engine/Document.h"
#include "engine/Resources.h"

static std::shared_ptr<const void> ReadConfig(const std::string& path, std::string& error) {
    std::string text = Resources::ReadText(path + ".json", &error);
    if (!error.empty()) return nullptr;
    Document document = Document::Parse(text, error);
    if (!document) return nullptr;
    auto config = std::make_shared<TestGameConfig>();
    // The field's own initial value serves as the fallback, so without this number it stays 2.
    config->timeOffsetEventSkip = float(document.Root()["timeOffsetEventSkip"].Number(config->timeOffsetEventSkip));
    Value events = document.Root()["skipEventList"];
    for (std::size_t i = 0; i < events.Size(); i++) config->skipEventList.push_back(events[i].Text());
    return config;
}

ASSET(TestGameConfig, ReadConfig);
