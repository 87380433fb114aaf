/*
 * Checks how a pool passes objects between its lists of free and used ones, in which order it
 * hands them out, and when it makes a new one. Get(false) takes what is free or gives null;
 * Get(true) may also copy the original, for which it needs a parent.
 */
#include "core/util/SceneObjectPool.h"
#include "Allocations.h"
#include "engine/EngineTest.h"

class SceneObjectPoolTest : public EngineTest {
protected:
    SceneObject* Make(const char* name) { return new SceneObject(name, Scenes::Root()); }

    SceneObjectPool pool;
};

TEST_F(SceneObjectPoolTest, HandsOutTheOneThatHasBeenFreeForLongest) {
    SceneObject *a = Make("A"), *b = Make("B"), *stranger = Make("Stranger");
    pool.AddInUse(a);
    pool.AddInUse(b);
    pool.Release(b, false);
    pool.Release(stranger); // this object has never been in use
    pool.ReleaseAll();
    pool.Release(a);
    EXPECT_FALSE(a->IsActive());
    // Releasing a twice adds it once. The list is now b, stranger, a, in the order of release.
    EXPECT_EQ(pool.freeObjects.size(), 3u);
    EXPECT_EQ(pool.Get(false), b);
    EXPECT_TRUE(b->IsActive());
    stranger->DestroyNow();
    // The destroyed stranger was next in line and is passed over.
    EXPECT_EQ(pool.Get(false), a);
    EXPECT_EQ(pool.Get(false), nullptr);
}

TEST_F(SceneObjectPoolTest, GrowsOnlyWhereItFindsSomethingToCopyAndAPlaceForIt) {
    EXPECT_EQ(pool.Get(true), nullptr);
    Write("Note.json", R"({ "name": "Note", "PooledSceneObject": {} })");
    SceneObject* note = Resources::Template("Note"); // has no parent
    pool.original = note;
    EXPECT_EQ(pool.Get(true), nullptr);

    SceneObject *first = Make("First"), *lane = Make("Lane");
    first->SetParent(lane);
    pool.AddInUse(Make("Gone"));
    pool.AddInUse(first);
    pool.inUseObjects[0]->DestroyNow();
    int created = 0;
    pool.onCreated = [&](SceneObject* made) { created += made->Get<PooledSceneObject>()->pool == &pool; };
    EXPECT_EQ(pool.Get(false), nullptr);
    // The copy gets its parent from an object in use. "Gone" stands first in that list but is
    // destroyed, so "First" supplies the lane.
    SceneObject* made = pool.Get(true);
    ASSERT_TRUE(made);
    EXPECT_EQ(made->name, "Note");
    EXPECT_EQ(made->Parent(), lane);
    EXPECT_EQ(created, 1);

    Step(); // what is new in the scene starts
    long before = Allocations();
    // Once the pool has its object, taking and giving back must not allocate memory.
    for (int i = 0; i < 100; i++) pool.Release(made, false), made = pool.Get(true);
    EXPECT_EQ(Allocations(), before);
}
