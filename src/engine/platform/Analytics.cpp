/*
 * Points the four reporting hooks at functions that write to the log, so whatever is reported from
 * then on becomes a line there.
 */
#include "engine/platform/Analytics.h"
#include "engine/Log.h"

void Analytics::WriteToLog() {
    service = [](const std::string& event, int value) { LogInfo("told: ", event, " ", value); };
    progressService = [](Progress progress, const std::string& name, int score) {
        // In the order of Progress, whose value serves as the index.
        constexpr const char* NAMES[] = {"Start", "Complete", "Fail"};
        LogInfo("told: ", NAMES[progress], " ", name, " ", score);
    };
    resourceService = [](const Resource& r) {
        LogInfo("told: ", r.flow == SINK ? "-" : "+", r.amount, " ", r.currency, " ", r.itemType, " ", r.itemId);
    };
    adService = [](const std::string& type, const std::string& unit) { LogInfo("told: ", type, " ad ", unit); };
}
