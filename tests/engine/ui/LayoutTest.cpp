/*
 * Checks where a Layout puts and how it sizes its children, by building small trees on an empty
 * canvas, running frames and comparing places in canvas units. The places that children are made
 * with don't count, because the layout sets them during Engine::Step; so the tests look only after
 * a Step. Nested, growing and shrinking layouts and one that opens in the middle of a frame are
 * tried too, since there the order of work within a frame matters.
 */
#include "engine/ui/Layout.h"
#include "engine/ui/MenuTest.h"

namespace {
// Activates the popup from an update, when the frame has already begun; the layout has to catch up
// before that same frame ends.
struct Opener : Component {
    Ref<SceneObject> popup;

    void Update() override { popup->SetActive(true); }
};

COMPONENT(Opener, Component);
} // namespace

class LayoutTest : public MenuTest {};

// World places are canvas units divided by UNITS, hence the factor. Taking the centre of the rect
// makes the result independent of the pivot.
static Vec MiddleOf(const SceneObject& o) { return o.World() * o.LocalRect().Centre() * Canvas::UNITS; }

TEST_F(LayoutTest, ChildrenLieInOrder) {
    struct Case {
        Layout::Kind kind;
        Layout::Alignment align;
        Vec middles[3];
        int rows = 0;
    };

    // In 400 x 300 units, 10 of them left free at the left and 20 at the top; children of 100 x 50, 60 x 50 and 100 x 50.
    for (const Case& c : {Case{Layout::COLUMN, Layout::START, {{-140, 105}, {-160, 50}, {-140, -5}}},
                          {Layout::COLUMN, Layout::MIDDLE, {{5, 105}, {5, 50}, {5, -5}}},
                          {Layout::ROW, Layout::END, {{-140, -125}, {-55, -125}, {30, -125}}},
                          {Layout::GRID, Layout::MIDDLE, {{-47.5, 105}, {57.5, 105}, {-47.5, 50}}},
                          {Layout::GRID, Layout::MIDDLE, {{-47.5, 105}, {-47.5, 50}, {57.5, 105}}, 2}}) {
        // For the column at START the free area begins at -200 + 10 = -190 and its top is 150 - 20
        // = 130. The first middle is thus at -190 + 50 = -140 and 130 - 25 = 105, and the next one
        // lies 50 + 5 lower.
        Layout* layout = Make<Layout>("Rows", canvas, {}, {400, 300});
        layout->kind = c.kind;
        layout->align = c.align;
        // With 0 rows the three children fill a grid of two columns line by line; with 2 rows they
        // go down the first column before the second begins.
        layout->rows = c.rows;
        layout->gap = 5;
        layout->padding = {{10, 0}, {0, 20}};
        std::vector<SceneObject*> children;
        for (float width : {100, 60, 100}) {
            children.push_back(Make("Row", layout->object, {7, 7}, {width, 50}));
            children.back()->pivot = {width / 100, 0}; // wherever they are held
            // Neither the inactive nor the destroyed child may take room or a gap, or the children
            // after it would be shifted.
            Make("Hidden", layout->object, {}, {90, 90})->SetActive(false);
            Make("Gone", layout->object, {}, {90, 90})->Destroy();
        }
        Step();
        for (std::size_t i = 0; i < 3; i++) {
            EXPECT_NEAR(MiddleOf(*children[i]).x, c.middles[i].x, 0.01) << c.kind << " " << i;
            EXPECT_NEAR(MiddleOf(*children[i]).y, c.middles[i].y, 0.01) << c.kind << " " << i;
        }
        layout->object->DestroyNow();
    }
}

TEST_F(LayoutTest, NestedLayoutsAreRightInTheFirstFrame) {
    Layout* page = Make<Layout>("Page", canvas, {}, {400, 10});
    page->grows = true;
    page->object->pivot = {0.5f, 1};
    std::vector<SceneObject*> leaves;
    for (int i = 0; i < 2; i++) {
        Layout* group = Make<Layout>("Group", page->object, {}, {400, 0});
        group->grows = true;
        group->padding.high.y = 20;
        for (int j = 0; j < 3; j++) {
            leaves.push_back(Make("Leaf", group->object, {}, {0, 30}));
            leaves.back()->anchorLow.x = 0, leaves.back()->anchorHigh.x = 1; // each leaf is as wide as its group
        }
    }
    Step();
    // A group is 3 * 30 + 20 = 110 high, so the page grows from 10 to 220. Its upper edge stays at
    // 0 because of the pivot, which puts the last leaf at -(110 + 20 + 60 + 15) = -205.
    EXPECT_EQ(page->object->size.y, 220);
    EXPECT_NEAR(MiddleOf(*leaves[5]).y, -205, 0.01);
    EXPECT_NEAR(MiddleOf(*leaves[5]).x, 0, 0.01);
    leaves[0]->SetActive(false);
    Step();
    EXPECT_NEAR(MiddleOf(*leaves[5]).y, -175, 0.01);
}

TEST_F(LayoutTest, ALayoutThatOpensIsRightInTheSameFrame) {
    Layout* popup = Make<Layout>("Popup", canvas, {}, {100, 200});
    SceneObject* row = Make("Row", popup->object, {}, {100, 50});
    popup->object->SetActive(false);
    canvas->Add<Opener>()->popup = popup->object;
    Step();
    EXPECT_EQ(row->LocalAt().y, 75);
}

TEST_F(LayoutTest, AListThatNeedsMoreRoomBecomesSmallerAndFits) {
    Layout* list = Make<Layout>("List", canvas, {}, {100, 110});
    list->shrinks = true;
    list->gap = 10;
    list->object->scale = {0.5f, 0.5f};
    for (auto [height, scale] : {std::pair(50.f, 0.5f), {50, 0.5f}, {100, 0.25f}}) {
        SceneObject* row = Make("Row", list->object, {}, {100, height});
        // Two rows need 50 + 10 + 50 = 110 and just fit. The third makes it 220, twice the room,
        // so the scale of 0.5 is halved.
        Step();
        EXPECT_EQ(list->object->scale, (Vec{scale, scale}));
        if (scale < 0.5f) row->Destroy();
    }
    // Once the large row is gone, the list has to return to the scale it was given.
    Step(), Step();
    EXPECT_EQ(list->object->scale, (Vec{0.5f, 0.5f}));
}
