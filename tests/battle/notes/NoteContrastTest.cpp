#include "battle/SongTest.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "songs/Catalogue.h"
#include "stage/cosmetics/NoteThemeData.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <SDL.h>

// Looks at notes as they lie over the floor of a stage.
class NoteContrastTest : public SongTest {
protected:
    NoteContrastTest() {
        std::string error;
        Screen::Close();
        EXPECT_TRUE(Screen::Open(Screen::HIDDEN, 270, 480, error)) << error;
    }
    using Light = std::vector<float>;                          // brightness of each pixel, from 0 to 1, as the eye sees it
    static constexpr int WIDTH = 270, HEIGHT = 480, SIZE = 64; // SIZE: side of a square around a note

    static Light Look() {
        Screen::Draw();
        std::vector<std::uint8_t> seen(WIDTH * HEIGHT * 4);
        SDL_RenderReadPixels(Screen::Renderer(), nullptr, SDL_PIXELFORMAT_RGBA32, seen.data(), WIDTH * 4);
        Light light;
        for (std::size_t i = 0; i < seen.size(); i += 4) {
            auto part = [&](std::size_t colour) { return std::pow(float(seen[i + colour]) / 255, 2.2f); };
            light.push_back(0.2126f * part(0) + 0.7152f * part(1) + 0.0722f * part(2));
        }
        return light;
    }
    struct Seen {
        float contrast; // contrast of the note's lightest fifth to the floor that it covers
        float light;    // brightness of all that can be seen of the note
    };
    static Vec PlaceOf(int lane, bool isOpponent) { return {-2.1f + 1.4f * float(lane), isOpponent ? 0.4f : -1}; }
    static Seen Compare(const Light& floor, const Light& with, Vec place) {
        Vec middle = GameController::THIS->mainCamera->ToPixels() * place;
        Light own;
        float covered = 0, light = 0;
        for (int y = int(middle.y) - SIZE / 2; y < int(middle.y) + SIZE / 2; y++)
            for (int x = std::max(0, int(middle.x) - SIZE / 2); x < std::min(WIDTH, int(middle.x) + SIZE / 2); x++) {
                std::size_t i = std::size_t(y * WIDTH + x);
                if (std::abs(with[i] - floor[i]) < 0.004f) continue;
                own.push_back(with[i]);
                covered += floor[i];
                light += with[i];
            }
        if (own.empty()) return {};
        std::ranges::sort(own);
        float count = float(own.size());
        return {(own[own.size() * 4 / 5] + 0.05f) / (covered / count + 0.05f), light / count};
    }
    static Light Show(const BoxBase& note) { // shows a copy on each lane for both sides
        auto* all = new SceneObject("Shown", GameController::THIS->object);
        for (int lane = 0; lane < 4; lane++)
            for (bool isOpponent : {false, true}) {
                auto* shown = new SceneObject("", all);
                shown->SetWorldAt(PlaceOf(lane, isOpponent));
                shown->scale = shown->scale * GameConfig::NOTE_SCALE_RATIO;
                auto* picture = shown->Add<SpriteRenderer>();
                picture->order = 104;
                picture->sprite = (isOpponent ? note.iconSpriteListOpponent : note.iconSpriteList).at(std::size_t(lane));
            }
        Light seen = Look();
        all->DestroyNow();
        return seen;
    }
};

// The opponent's notes are paler than the player's.
TEST_F(NoteContrastTest, NotesOfEveryThemeAreSeenOnEveryStage) {
    for (const SongRef& song : Catalogue::ins->listAllSong) {
        Open(Nobody, "easy", 0, 0, song->id);
        while (GameController::THIS->clock.songTime < 2) Engine::Step(0.05, false); // the veil has come
        GameController::THIS->boxsContainer->SetActive(false);                      // the veil stays for this frame
        Light floor = Look();
        for (auto& item : SelectedCosmetics::Instance()->GetCollection(CosmeticKind::NoteTheme)->characterResources) {
            Light seen = Show(*Resources::Template("notethemes/" + item.id)->Get<NoteThemeData>()->shortNote->Get<BoxBase>());
            for (int lane = 0; lane < 4; lane++) {
                Seen mine = Compare(floor, seen, PlaceOf(lane, false)), theirs = Compare(floor, seen, PlaceOf(lane, true));
                SCOPED_TRACE(Join(item.id, ", lane ", lane, ", ", song->id));
                EXPECT_GT(mine.contrast, 4.5);
                EXPECT_GT(theirs.contrast, 2);
                EXPECT_LT(theirs.light, mine.light * 0.7f);
            }
        }
    }
}
