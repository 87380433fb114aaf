#include "menus/support/RatePopup.h"
#include "core/GameLog.h"
#include "core/GameStatic.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/Random.h"

static const std::string RATED = "Rated";

static void Ask(const char* question, const char* yes, std::function<void()> onYes, const char* no) {
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", Translated(question), {{Translated(yes), std::move(onYes)}, {Translated(no), popup, &CommonPopup::Hide}},
                true);
}
static void RateNow() {
    CommonPopup::ins()->Hide();
    GameStatic::openStore();
    PlayerDataKeys::Store(RATED, 1);
}
static void ShowLike() { Ask("Hãy bình luận trên trang ứng dụng giúp mình nhé?", "Ngay và luôn", RateNow, "Biến !!!"); }
void RatePopup::ShowLikeQuestion() {
    Ask("Bạn yêu quí có thích trò chơi này hay cần thêm bài hát không?", "Có chứ <3", ShowLike, "Ghét vãi");
}
void RatePopup::RandomShow() {
    bool isRated = Settings::GetInt(RATED) == 1;
    GameLog::Log(" Is rate ", isRated ? "True" : "False");
    if (!isRated && Random::Below(3) == 0) ShowLikeQuestion();
}
