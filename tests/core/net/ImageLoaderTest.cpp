/*
 * Checks that an ImageLoader shows the picture it was last asked for and hides its object when
 * there is none to show. The pictures are made by the tests and served by a local server, and they
 * differ in width, so Width tells which one is on the screen.
 */
#include "core/net/ImageLoader.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/ui/Image.h"
#include "net/ContentServer.h"
#include <SDL2/SDL_image.h>

class ImageLoaderTest : public EngineTest {
protected:
    ImageLoaderTest() {
        Files::Open(folder / "files");
        Settings::Open(folder / "settings");
    }

    std::string Picture(int width, bool isPng = true) { // 10 high; its width tells it from others
        std::string file = folder / "picture", bytes;
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, 10, 32, SDL_PIXELFORMAT_RGBA32);
        EXPECT_EQ(isPng ? IMG_SavePNG(surface, file.c_str()) : IMG_SaveJPG(surface, file.c_str(), 90), 0);
        SDL_FreeSurface(surface);
        EXPECT_TRUE(Files::ReadWhole(file, bytes));
        return bytes;
    }

    // 0 while there is no sprite.
    float Width() const { return image->sprite ? image->sprite->size.x : 0; }

    ContentServer server;
    // Members are set up in the order they are declared, so the loader must stand before the image
    // that is taken from it.
    ImageLoader* loader = Spawn(R"({"name": "avatar", "Image": {}, "ImageLoader": {"image": "."}})")->Get<ImageLoader>();
    Image* image = loader->Get<Image>();
};

TEST_F(ImageLoaderTest, ShowsTheNewestOrHides) {
    server.Serve("/slow", {.body = Picture(20), .seconds = 0.3});
    server.Serve("/quick", {.body = Picture(30, false)});
    loader->LoadFromUrl(server.Address("/slow"), "avatars/a");
    while (server.CountOf("/slow") == 0) Step(1, 0.02);
    loader->LoadFromUrl(server.Address("/quick"), "avatars/b", 72);
    // 50 steps of 0.02 make a second, past the 0.3 of the slow picture, so its late arrival would
    // show as a width of 20.
    Step(50, 0.02);
    EXPECT_EQ(Width(), 30);
    // The middle of a picture 30 wide and 10 high.
    EXPECT_EQ(image->sprite->pivot, (Vec{15, 5}));

    loader->LoadFromUrl(ContentServer::DEAD);
    Step(5);
    EXPECT_FALSE(loader->object->IsActive());
    loader->LoadFromUrl(server.Address("/quick"), "avatars/b", 72); // a hidden one comes back
    Step(5);
    EXPECT_TRUE(loader->object->IsActive());
    // The second showing came from the kept file, which is good for 72 hours.
    EXPECT_EQ(server.CountOf("/quick"), 1);
    loader->LoadFromUrl("");
    EXPECT_FALSE(loader->object->IsActive());

    loader->LoadFromUrl(server.Address("/slow"));
    Step(1, 0.02);
    loader->object->Destroy(); // the object goes while a picture is loading
    Step(5);
    EXPECT_EQ(errors, "");
}

TEST_F(ImageLoaderTest, TakesNothingElseForAPicture) {
    std::string jpeg = Picture(300, false), png = Picture(300);
    // Some of these start like a picture or hold one: a page with an SVG inside, a JPEG and a PNG
    // cut at three quarters, the first three bytes of a JPEG, and a whole PNG that is 9000 wide.
    for (std::string body :
         {std::string("<html><svg width='9' height='9'><rect width='5' height='5'/></svg>Log in first.</html>"),
          jpeg.substr(0, jpeg.size() * 3 / 4), png.substr(0, png.size() * 3 / 4), std::string("\xff\xd8\xff"), Picture(9000)}) {
        server.Serve("/a", {.body = body});
        // The case before left the object hidden, which would make the check below pass by itself.
        loader->object->SetActive(true);
        loader->LoadFromUrl(server.Address("/a"), "avatars/a", 72);
        Step(5);
        EXPECT_FALSE(loader->object->IsActive()) << body.substr(0, 4);
        // A refused body must not be kept either, or it would be found there for 72 hours.
        EXPECT_FALSE(Files::Exists("avatars/a"));
    }
}
