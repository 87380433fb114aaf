/*
 * Hands out the list of banners from a file and adds up how often they were clicked and viewed.
 * The file is read anew for each request, so an edit shows without a restart; the counts go to the
 * database.
 */
#include "backend/Request.h"
#include <fstream>

using backend::Database, backend::Json, backend::Refusal;

// Gives the banners in "banners.json", which whoever runs the server writes.
Answer backend::ReadBanners(Database& database, const Question&) {
    std::string name = database.folder + "/banners.json";
    std::ifstream file(name);
    // No file means no banners. Broken JSON doesn't throw here but gives a value that is no list,
    // which the next line reports.
    Json banners = file ? Json::parse(file, nullptr, false) : Json::array();
    if (!banners.is_array()) throw std::runtime_error(name + ": expected a list of banners");
    return Reply({{"banners", banners}, {"bannerOrders", Json::array()}});
}

// Counts one click, one view, or all clicks and views since the game's last report.
Answer backend::CountBanners(Database& database, const Question& question) {
    constexpr int MOST = 1'000'000;
    Json sent = Sent(question), counters = sent.value("bannerCounters", Json::array());
    if (!counters.is_array()) throw Refusal("bannerCounters is not a list");
    // Single reports become counters too, so that one loop handles all forms.
    if (sent.contains("bannerId")) counters.push_back({{"bannerId", sent["bannerId"]}, {"clicked", 1}});
    if (sent.contains("rawBannerIds")) counters.push_back({{"bannerId", sent["rawBannerIds"]}, {"viewed", 1}});
    database.Together([&] {
        for (auto& counter : counters)
            database.Change(
                "INSERT INTO banner VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET clicked = clicked + ?2, viewed = viewed + ?3",
                Text(counter, "bannerId"), Count(counter, "clicked", 0, MOST), Count(counter, "viewed", 0, MOST));
    });
    return Done();
}
