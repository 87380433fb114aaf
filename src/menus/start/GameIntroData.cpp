/*
 * Reads the list of intro videos from a JSON file as an asset; the text is parsed only if reading
 * it succeeded, and an error in either step gives null with the reason in `error`.
 */
#include "menus/start/GameIntroData.h"
#include "engine/Resources.h"
#include "engine/data/Json.h"

void GameIntroData::Describe(Fields& fields) { fields(FIELD(url))(FIELD(startTime))(FIELD(endTime)); }
void GameIntroDataConfig::Describe(Fields& fields) { fields(FIELD(listGameIntroData)); }

static std::shared_ptr<const void> ReadIntros(const std::string& path, std::string& error) {
    auto intros = std::make_shared<GameIntroDataConfig>();
    std::string text = Resources::ReadText(path + ".json", &error);
    if (error.empty()) error = FromJson(text, *intros).error;
    return error.empty() ? intros : nullptr;
}
ASSET(GameIntroDataConfig, ReadIntros);
