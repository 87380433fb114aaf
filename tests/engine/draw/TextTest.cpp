/*
 * Draws texts on a hidden screen and examines the pixels, and counts how many letters and how much
 * memory the drawing costs. Draw lets frames pass and copies the screen, and Around finds the
 * rectangle of the pixels that look a certain way. The screen has 640 by 1138 pixels, one for each
 * canvas unit, so places in a picture can be worked out from those on the canvas.
 */
#include "engine/draw/Text.h"
#include "Allocations.h"
#include "engine/Tween.h"
#include "engine/draw/FontsTest.h"
#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/Painter.h"
#include <SDL2/SDL.h>
#include <algorithm>

class TextTest : public FontsTest {
protected:
    TextTest() { OpenScreen(); }

    Text* AddText(const std::string& text, Vec at = {}, Vec size = {}) {
        Text* made = Make<Text>("", canvas, at, size);
        made->text = text;
        return made;
    }

    using Picture = std::vector<Uint32>; // red, green, blue

    Picture Draw(int frames = 1) {
        Step(frames);
        Picture picture(std::size_t(Screen::Width() * Screen::Height()));
        SDL_RenderReadPixels(Screen::Renderer(), nullptr, SDL_PIXELFORMAT_ARGB8888, picture.data(), Screen::Width() * 4);
        // Alpha is dropped, so pictures are equal if their colours are.
        for (Uint32& pixel : picture) pixel &= 0xffffff;
        return picture;
    }

    // What surrounds all pixels that look so, from the screen's upper left corner.
    template <class Look> static Rect Around(const Picture& picture, Look look) {
        // It starts inside out, so the first pixel found sets all four sides. If none is found it
        // stays that way.
        Rect found{{1e9f, 1e9f}, {-1, -1}};
        for (std::size_t i = 0; i < picture.size(); i++) {
            if (!look(picture[i])) continue;
            Vec at{float(int(i) % Screen::Width()), float(int(i) / Screen::Width())};
            found.low = {std::min(found.low.x, at.x), std::min(found.low.y, at.y)};
            // The far sides lie behind the last pixel, so a single pixel has a size of 1.
            found.high = {std::max(found.high.x, at.x + 1), std::max(found.high.y, at.y + 1)};
        }
        return found;
    }

    static bool IsLit(Uint32 pixel) { return (pixel & 255) > 100; }
};

TEST_F(TextTest, LiesWhereItsRectangleSays) {
    Text* text = AddText("HHH", {}, {200, 100}); // the middle of the screen, 220 to 420 and 519 to 619
    text->size = 40;

    struct Case {
        Text::Alignment side;
        Text::Height height;
        Vec middle;
    };

    // An H is 0.765 of the letters' size wide and 0.714 high, so the three cover about 92 by 29
    // pixels. At the left their middle is thus 220 + 46 = 266.
    Vec ink{3 * 0.765f * 40, 0.714f * 40};
    float left = 220 + ink.x / 2, right = 420 - ink.x / 2, top = 519 + 25, bottom = 619 - 25; // half a line
    for (const Case& c : std::initializer_list<Case>{{Text::CENTER, Text::MIDDLE, {320, 569}},
                                                     {Text::LEFT, Text::TOP, {left, top}},
                                                     {Text::RIGHT, Text::BOTTOM, {right, bottom}}}) {
        text->side = c.side;
        text->height = c.height;
        Rect seen = Around(Draw(), IsLit);
        EXPECT_NEAR(seen.Centre().x, c.middle.x, 1.1f);
        EXPECT_NEAR(seen.Centre().y, c.middle.y, 1.1f);
        EXPECT_NEAR(seen.Size().y, ink.y, 1);
    }
}

TEST_F(TextTest, IsSharpAtRestWhereverItCameFrom) {
    Text* text = AddText("HILL", {0.2f, 0.5f});
    Picture still = Draw(2);
    // The last row with lit pixels. If the letters ended within a pixel, this row would be grey
    // and nowhere fully white.
    int feet = int(Around(still, IsLit).high.y) - 1;
    auto row = still.begin() + feet * Screen::Width();
    EXPECT_EQ(*std::max_element(row, row + Screen::Width()), 0xffffffu) << "the letters end from one row to the next";

    // The text goes elsewhere, is drawn small and comes back, and then not one pixel may differ:
    // neither its former size nor its way may leave a trace.
    text->object->at = {3.3f, 7.7f};
    text->object->scale = {0.2f, 0.2f};
    Draw(3);
    MoveTo(text->object, {0.2f, 0.5f}, 0.3f);
    ScaleTo(text->object, {1, 1}, 0.3f);
    EXPECT_EQ(Draw(30), still);
}

TEST_F(TextTest, ScalingDrawsFewLettersAnew) {
    Text* text = AddText("PERFECT");
    Draw(2);
    int before = GlyphAtlas::Drawn();
    ScaleTo(text->object, {1.25f, 1.25f}, 0.2f);
    Draw(10);
    EXPECT_EQ(GlyphAtlas::Drawn(), before) << "a small pulse takes what is there";
    // Otherwise two tweens might change the same scale.
    KillTweens(text->object);
    ScaleTo(text->object, {4, 4}, 1);
    Draw(55);
    // The word has seven letters, so they may be drawn anew at most twice while they grow to four
    // times their size.
    EXPECT_LE(GlyphAtlas::Drawn(), before + 2 * 7);
}

TEST_F(TextTest, ANumberThatChangesEveryFrameCostsNothingOnceSettled) {
    Text* text = AddText("");
    text->outline = 4;
    text->outlineColour = {0.1f, 0, 0.2f, 1};
    int number = 10000;
    char digits[32];
    auto count = [&](int frames) {
        while (frames-- > 0) {
            // The digits go into a fixed array, so the test itself asks for no memory while it
            // counts allocations.
            std::snprintf(digits, sizeof digits, "Score %d", number += 7);
            text->text = digits;
            Step(1);
        }
    };
    // The first 3000 numbers let the atlas and the buffers fill up. The number has five digits
    // from 10007 to 38000, so the text never grows longer afterwards.
    count(3000);
    int drawn = GlyphAtlas::Drawn();
    long allocated = Allocations();
    count(1000);
    EXPECT_EQ(GlyphAtlas::Drawn(), drawn);
    EXPECT_EQ(Allocations(), allocated);
    EXPECT_EQ(Screen::LastPicture().Calls(), 1);
}

TEST_F(TextTest, OutlinesLieUnderAllLetters) {
    auto isFace = [](Uint32 pixel) { return pixel == 0xffffff; };
    Text* text = AddText("WAVE");
    text->size = 60;
    Picture plain = Draw(2);
    text->outline = 5;
    text->outlineColour = {1, 0, 0, 1};
    Picture outlined = Draw(2);
    // If the outline of one letter covered part of its neighbour, there would be fewer white
    // pixels than without outlines.
    EXPECT_EQ(std::ranges::count_if(outlined, isFace), std::ranges::count_if(plain, isFace));
    auto isRed = [](Uint32 pixel) { return pixel == 0xff0000; };
    // An outline of 5 adds 5 pixels above and 5 below.
    EXPECT_NEAR(Around(outlined, isRed).Size().y, Around(plain, isFace).Size().y + 10, 1);
}

TEST_F(TextTest, AFullAtlasStartsAnewWithoutWrongLetters) {
    AddText("Still here", {0, 400}, {});
    Text* flood = AddText("", {0, -150}, {640, 700});
    flood->size = 150;
    // Keeps the upper 300 rows. The first text lies around row 169, and the flood's rectangle
    // begins at row 369, so these rows must stay the same.
    auto top = [](Picture picture) { return picture.resize(std::size_t(Screen::Width()) * 300), picture; };
    Picture expected = top(Draw(2));
    int generation = GlyphAtlas::Generation();
    for (int frame = 0; frame < 30; frame++) {
        flood->text.clear();
        for (int i = 0; i < 16; i++) {
            int character = 0x4e00 + frame * 16 + i;
            // Writes the character as the three bytes of UTF-8 that suit this range. The 30 frames
            // bring 480 different characters, none of them twice.
            flood->text += {char(0xe0 | character >> 12), char(0x80 | (character >> 6 & 63)), char(0x80 | (character & 63))};
        }
        Picture flooded = Draw();
        ASSERT_EQ(top(flooded), expected) << "in frame " << frame;
        // The second picture finds its letters in the atlas, so a difference would mean that the
        // first was spoilt when the atlas started anew.
        ASSERT_EQ(Draw(), flooded) << "in frame " << frame;
    }
    // Without a new start the comparisons above would have proved nothing.
    EXPECT_GT(GlyphAtlas::Generation(), generation);
}

TEST_F(TextTest, IsMeasuredWithoutAScreen) {
    Screen::Close();
    Text* text = AddText("one <color=#ff0000>two</color>\nthree!", {}, {40, 40});
    // 7 for the first line, 1 for the break and 6 for the second; the tags don't count.
    EXPECT_EQ(text->CharacterCount(), 14);
    Vec size = text->PreferredSize();
    EXPECT_NEAR(size.y, 2 * 35, 0.1f);
    text->object->size = size;
    EXPECT_EQ(text->PlaceOf(6).y, text->PlaceOf(0).y) << "a rectangle of the preferred size breaks no line";
    EXPECT_EQ(text->CharacterAt(text->PlaceOf(10)), 10);

    text->text = "far too long for this button";
    text->wraps = false;
    text->shrinks = true;
    float full = text->PreferredSize().x;
    text->object->size = {full * 0.7f, 40};
    EXPECT_GE(text->PlaceOf(0).x, -full * 0.35f);
    // The text has 28 characters, so 99 means its end. Shrunk, it must fit between the two sides,
    // 0.35 of its full width from the middle.
    EXPECT_LE(text->PlaceOf(99).x, full * 0.35f);
    text->object->size = {full * 0.1f, 40};
    // A tenth of the width would ask for letters a tenth as large, but they stop shrinking at half
    // their size and stick out.
    EXPECT_NEAR(text->PlaceOf(99).x - text->PlaceOf(0).x, full / 2, 0.1f) << "smaller letters couldn't be read";
}
