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
    pool.Release(stranger); // it has never been in use
    pool.ReleaseAll();
    pool.Release(a);
    EXPECT_FALSE(a->IsActive());
    EXPECT_EQ(pool.freeObjects.size(), 3u);
    EXPECT_EQ(pool.Get(false), b);
    EXPECT_TRUE(b->IsActive());
    stranger->DestroyNow();
    EXPECT_EQ(pool.Get(false), a);
    EXPECT_EQ(pool.Get(false), nullptr);
    pool.DestroyAll();
    EXPECT_TRUE(Scenes::Root()->Children().empty());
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
    SceneObject* made = pool.Get(true);
    ASSERT_TRUE(made);
    EXPECT_EQ(made->name, "Note");
    EXPECT_EQ(made->Parent(), lane);
    EXPECT_EQ(created, 1);

    Step(); // what is new in the scene starts
    long before = Allocations();
    for (int i = 0; i < 100; i++) pool.Release(made, false), made = pool.Get(true);
    EXPECT_EQ(Allocations(), before);
}

TEST_F(SceneObjectPoolTest, FillsItselfAheadOfUseOverSomeFrames) {
    SceneObject *original = Make("Spark"), *host = Make("Host");
    auto* runner = host->Add<PooledSceneObject>();
    pool.Release(original);
    runner->Run(pool.PrewarmRoutine(original, host, 2));
    EXPECT_EQ(host->Children().size(), 1u);
    Step(3);
    EXPECT_EQ(host->Children().size(), 2u);
    runner->Run(pool.PrewarmRoutine(original, host, 3)); // as many are free already
    EXPECT_EQ(host->Children().size(), 2u);
}

TEST_F(SceneObjectPoolTest, TakesObjectsBackLater) {
    SceneObject *kept = Make("Kept"), *later = Make("Later"), *gone = Make("Gone");
    auto other = std::make_unique<SceneObjectPool>();
    for (SceneObject* object : {kept, later, gone}) pool.AddInUse(object);
    pool.ReleaseAfter(kept, 0);
    pool.ReleaseAfter(later, 0.25f);
    pool.ReleaseAfter(gone, 0.25f);
    other->ReleaseAfter(later, 0.25f);
    gone->DestroyNow();
    other = nullptr;
    Step(2);
    EXPECT_TRUE(pool.freeObjects.empty());
    Step(2);
    ASSERT_EQ(pool.freeObjects.size(), 1u);
    EXPECT_EQ(pool.freeObjects[0], later);
    EXPECT_EQ(errors, "");
}
