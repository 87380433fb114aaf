/*
 * Asks up to two questions in the one shared popup: a yes to the first replaces it with the
 * second, and a yes to that opens the store. A no just hides the popup.
 */
#include "menus/support/RatePopup.h"
#include "core/GameLog.h"
#include "core/GameStatic.h"
#include "core/storage/StoredValue.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/Random.h"

static const StoredValue<bool> IS_RATED{"Rated", false};

static void Ask(const char* question, const char* yes, std::function<void()> onYes, const char* no) {
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", Translated(question), {{Translated(yes), std::move(onYes)}, {Translated(no), popup, &CommonPopup::Hide}},
                true);
}

static void RateNow() {
    CommonPopup::ins()->Hide();
    GameStatic::openStore();
    // Going to the store is what counts, whether or not the player writes anything there. Only
    // RandomShow looks at this value.
    IS_RATED.Set(true);
}

static void ShowLike() { Ask("Hãy bình luận trên trang ứng dụng giúp mình nhé?", "Ngay và luôn", RateNow, "Biến !!!"); }

void RatePopup::ShowLikeQuestion() {
    Ask("Bạn yêu quí có thích trò chơi này hay cần thêm bài hát không?", "Có chứ <3", ShowLike, "Ghét vãi");
}

void RatePopup::RandomShow() {
    GameLog::Log(" Is rate ", IS_RATED() ? "True" : "False");
    if (!IS_RATED() && Random::Below(3) == 0) ShowLikeQuestion();
}
