/*
 * Finds the pictures below the device's pictures folder and lets the player choose one or several.
 * Enabling the picker starts FindAll, which fills the list from a background search and then goes
 * over into ShowPictures, an endless loop that reads one small picture after another for the cells
 * in sight. Select runs beside it: it opens the sheet, waits until that is closed, and only then
 * gathers the choice from the flags that OnChosen has set on the items.
 */
#include "menus/profile/GalleryPicker.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Palette.h"
#include "engine/data/Files.h"
#include "engine/draw/Text.h"
#include "engine/platform/Device.h"
#include "engine/ui/Image.h"
#include <algorithm>
#include <filesystem>

COMPONENT(GalleryPicker, CellList);
COMPONENT(GalleryCell, CellView);

namespace fs = std::filesystem;

void GalleryCell::Describe(Fields& fields) { fields(FIELD(picture))(FIELD(broken))(FIELD(chosen)); }

void GalleryCell::Show() {
    picture->sprite = item->sprite;
    SetShown(picture, item->sprite != nullptr);
    // A picture that is still waiting to be read shows neither itself nor the sign for a broken
    // one.
    SetShown(broken, item->isBroken);
    SetShown(chosen, item->isChosen);
}

void GalleryPicker::Describe(Fields& fields) {
    CellList::Describe(fields);
    fields(FIELD(guide));
}

// ---- choosing
RoutineOf<std::vector<std::string>> GalleryPicker::Select(bool many) {
    Ref<Sheet> sheet = Get<Sheet>();
    isForMany = many;
    sheet->Open();
    co_yield Until([sheet] { return !sheet->IsOpen(); });
    std::vector<std::string> chosen;
    for (auto& picture : items)
        if (picture->isChosen) chosen.push_back(picture->path);
    co_return chosen;
}

RoutineOf<std::string> GalleryPicker::SelectImage() {
    auto chosen = co_await Select(false);
    co_return chosen.empty() ? "" : chosen[0];
}

void GalleryPicker::OnChosen(const GalleryPictureRef& picture) {
    // The flag has to change before the sheet closes, as closing ends the wait in Select, which
    // then reads the flags.
    picture->isChosen = !picture->isChosen;
    scroller->Refresh();
    if (!isForMany) Get<Sheet>()->Close();
}

RoutineOf<SquarePicture> GalleryPicker::Load(std::string path, int side) {
    constexpr std::size_t LARGEST = 100 << 20; // bytes
    auto picture = std::make_shared<SquarePicture>();
    // The worker shares ownership of the result, so it can still write there if this routine is
    // stopped. The colour is fetched here, before the work begins. If the file can't be read, the
    // result stays an empty picture.
    co_yield Worker::Run([picture, path, side, ground = Palette::Get("night")] {
        std::string bytes;
        if (Files::ReadWhole(path, bytes, LARGEST)) *picture = SquarePicture::Read(bytes, side, ground);
    });
    co_return std::move(*picture);
}

// ---- finding pictures
static bool IsPicture(const fs::path& path) {
    // The endings include the dot and match in any case: "Photo.JPG" is taken, "._Photo.jpg" is
    // left out for its leading dot.
    constexpr const char* ENDINGS[] = {".jpg", ".jpeg", ".png", ".webp", ".gif", ".bmp"};
    auto isEnding = [ending = path.extension().string()](const char* known) {
        return TextUtility::IsSameIgnoringCase(ending, known);
    };
    return std::ranges::any_of(ENDINGS, isEnding) && !path.filename().string().starts_with('.');
}

static std::vector<GalleryPictureRef> FindPictures(const std::string& folder) {
    constexpr int MOST = 100000; // files to look at
    constexpr std::size_t MOST_PICTURES = 5000;
    std::vector<std::pair<fs::file_time_type, std::string>> found;
    std::error_code error;
    fs::recursive_directory_iterator file(folder, fs::directory_options::skip_permission_denied, error);
    // A folder that can't be opened gives an empty list, and an error on the way keeps what was
    // found so far. Folders and other files count towards the limit too.
    for (int count = 0; !error && file != fs::recursive_directory_iterator() && count < MOST; count++, file.increment(error)) {
        // Kept apart from `error`, so that a file that vanishes during the search is skipped
        // without ending the loop.
        std::error_code isGone;
        if (!IsPicture(file->path()) || !file->is_regular_file(isGone)) continue;
        auto time = file->last_write_time(isGone);
        if (!isGone) found.emplace_back(time, file->path().string());
    }
    // Newest first, which must come before the cut so that the oldest ones are dropped. The
    // minimum keeps resize from adding empty entries: 12 found pictures stay 12.
    std::ranges::sort(found, std::greater());
    found.resize(std::min(found.size(), MOST_PICTURES));
    std::vector<GalleryPictureRef> pictures;
    for (auto& [time, path] : found) pictures.push_back(std::make_shared<GalleryPicture>(path));
    return pictures;
}

void GalleryPicker::OnEnabled() { StartRoutine(FindAll()); }

Routine GalleryPicker::FindAll() {
    auto pictures = std::make_shared<std::vector<GalleryPictureRef>>();
    SetShown(guide, false);
    SetItems({});
    co_yield Worker::Run([pictures, folder = Device::PicturesFolder()] { *pictures = FindPictures(folder); });
    // Asked before the vector is moved into the list below.
    SetShown(guide, pictures->empty());
    guide->text = TextUtility::FillIn(Translated("There are no pictures in {0}. You can also drop one on the game."),
                                      {Device::PicturesFolder()});
    SetItems(std::move(*pictures));
    co_await ShowPictures();
}

// ---- showing pictures
GalleryPictureRef GalleryPicker::NextInSight() const {
    for (auto& cell : scroller->VisibleCells()) {
        auto* picture = static_cast<GalleryCell*>(cell.Get());
        // Broken pictures are passed over, or the same file would be read again and again.
        if (picture && !picture->item->sprite && !picture->item->isBroken) return picture->item;
    }
    return nullptr;
}

Routine GalleryPicker::ShowPictures() {
    constexpr int SIDE = 160;         // pixels
    constexpr std::size_t KEPT = 200; // pictures
    while (true) {
        GalleryPictureRef next = NextInSight();
        if (!next) {
            // With nothing to read, the loop must give up control for a frame; it then looks
            // again, as the player may have scrolled.
            co_yield NextFrame();
            continue;
        }
        SquarePicture small = co_await Load(next->path, SIDE);
        next->isBroken = !small;
        if (small) next->sprite = small.ToSprite();
        loaded.push_back(next);
        // The 201st picture takes the sprite from the one loaded longest ago. NextInSight finds
        // that one again once it is back in sight.
        if (loaded.size() > KEPT) {
            loaded.front()->sprite = nullptr;
            loaded.pop_front();
        }
        scroller->Refresh();
    }
}
