/*
 * Opens small pages in a WebView and checks what they draw, hear, tell and are kept from. Show
 * writes a page and opens it, and Comes runs frames until something has happened. The view works
 * only while Comes steps it, so loading, pictures, messages and the answers to scripts are all
 * awaited through it. Where there is no web engine, the tests are skipped.
 */
#include "engine/platform/WebView.h"
#include "engine/EngineTest.h"
#include "engine/Time.h"
#include <chrono>

// Pages in the real engine, where there is one.
class WebViewTest : public EngineTest {
protected:
    // Addresses the page sends to the game are collected in told, each followed by a space. The
    // callback refers to this fixture, which owns the view.
    void Show(const std::string& script) {
        Write("page.html", "<!doctype html><meta name=viewport content='width=device-width'><title>x</title><body><script>" +
                               script + "</script>");
        view = WebView::Open(folder / "page.html", WIDTH, HEIGHT);
        view->onMessage = [this](const std::string& address) { told += address + " "; };
    }

    // One frame after another until it is so; false: it takes too long.
    bool Comes(const std::function<bool()>& isSo, double seconds = 60) {
        // Each round steps the view and fetches its picture before it asks, so the condition sees
        // the newest state. isNew stays set until a test resets it.
        for (double end = Time::real + seconds; Time::real < end; Step(1, 1. / 60)) {
            view->Step();
            isNew |= view->TakePicture(picture);
            if (isSo()) return true;
        }
        return false;
    }

    WebView::State Loaded() {
        Comes([this] { return view->GetState() != WebView::LOADING; });
        return view->GetState();
    }

    // The answer comes through the callback while Comes runs. Result and error are joined, so a
    // failed script shows up as text as well; "nothing" means that no answer came in time.
    std::string Ask(const std::string& script) {
        std::optional<std::string> answer;
        view->Run(script, [&](const std::string& result, const std::string& error) { answer = result + error; });
        Comes([&] { return answer.has_value(); });
        return answer.value_or("nothing");
    }

    static constexpr int WIDTH = 320, HEIGHT = 200;
    std::unique_ptr<WebView> view;
    std::string told;
    Texture::Pixels picture;
    bool isNew = false;
};

// A macro, because skipping and failing return only from the function they stand in, which has to
// be the test itself. The second call of Loaded returns at once, as the state is no longer
// LOADING.
#define ASSERT_OPENS()                                                                                                           \
    if (Loaded() == WebView::MISSING) GTEST_SKIP() << "no web engine here: " << view->Error();                                   \
    ASSERT_EQ(Loaded(), WebView::OPEN) << view->Error()

TEST_F(WebViewTest, APageIsSeenTouchedAndTellsTheGame) {
    Show(R"(document.body.style.background = "#ff8000"; window.heard = "";
        for (const kind of ["touchstart", "touchend"])
            addEventListener(kind, e => heard += kind + e.touches.length + "@" + e.changedTouches[0].clientX + " ");
        addEventListener("touchend", () => location = "zuvo://tap");)");
    ASSERT_OPENS();
    // The first pictures may still be blank, so this waits for the page's own colour: 80 is the
    // green in ff8000.
    ASSERT_TRUE(Comes([this] { return !picture.empty() && picture[1] == 0x80; }));
    EXPECT_EQ(picture.size(), std::size_t(WIDTH * HEIGHT * 4));
    EXPECT_EQ(picture[0], 0xff) << "red comes first";
    view->Put({0, Touch::BEGAN, {100, 50}});
    view->Put({1, Touch::BEGAN, {200, 50}});
    view->Put({0, Touch::ENDED, {100, 50}});
    EXPECT_TRUE(Comes([this] { return told == "zuvo://tap "; })) << told;
    // The number after the name counts the fingers still on the page: 1, 2, and 1 again after the
    // first is lifted. That the page answers at all shows that setting the location told the game
    // something without leaving the page.
    EXPECT_EQ(Ask("heard"), "touchstart1@100 touchstart2@200 touchend1@100 ");
    EXPECT_NE(Ask("vm.runtime.stopAll()").find("vm"), std::string::npos) << "the failure of a script is told";
}

TEST_F(WebViewTest, APausedPageRests) {
    // The colour changes with every n, so each drawing gives a new picture, and n shows whether
    // the page is still drawing.
    Show("let n = 0; (function draw() { n++; document.body.style.background = `rgb(${n % 200}, 0, 0)`; "
         "requestAnimationFrame(draw) })()");
    ASSERT_OPENS();
    ASSERT_TRUE(Comes([this] { return std::exchange(isNew, false); }));
    view->SetPaused(true);
    EXPECT_EQ(Ask("document.hidden"), "true");
    std::string drawn = Ask("n");
    // Nothing is awaited here; it just lets half a second pass, in which a page that isn't resting
    // would count on.
    Comes([] { return false; }, 0.5);
    EXPECT_EQ(Ask("n"), drawn);
    view->SetPaused(false);
    isNew = false;
    EXPECT_TRUE(Comes([this] { return isNew; }));
}

TEST_F(WebViewTest, NothingGetsOutOfTheCage) {
    Write("secret.txt", "secret");
    // The raw string is interrupted to insert the path of the secret file. Each address is tried
    // by fetch and in a frame, and later the page tries to leave for a file or open one.
    Show(R"(window.found = ""; window.tried = 0;
        const all = ["file:///etc/passwd", "file://)" +
         (folder / "secret.txt").string() + R"(", "http://127.0.0.1:1/"];
        for (const address of all) {
            fetch(address).then(() => found += "fetched " + address, () => tried++);
            const frame = document.createElement("iframe");
            frame.src = address;
            document.body.append(frame);
        }
        alert("waits for nobody");
        setTimeout(() => location = "file:///etc/passwd", 100);
        setTimeout(() => open("file:///etc/passwd"), 150);)");
    ASSERT_OPENS();
    Comes([] { return false; }, 0.5);
    // found is empty, tried is 3 because all three fetches failed, and the frames add no text.
    // Anything that got through would make the answer longer.
    EXPECT_EQ(Ask("found + tried + [...document.querySelectorAll('iframe')].map(f => { try { return "
                  "f.contentDocument.body.innerText } catch (e) { return '' } }).join('')"),
              "3");
    EXPECT_EQ(Ask("location.href"), "zuvo-page://game");
}

TEST_F(WebViewTest, NoPageHoldsUpTheGame) {
    // The timers let the page finish loading before it misbehaves. The last one fills 375 arrays
    // of 16 million bytes, 6 GB in all, and then loops for ever to keep them.
    struct {
        const char *script, *end; // empty: it goes on
    } const pages[] = {
        {"setTimeout(() => { for (;;); }, 100)", ""},
        {"setInterval(() => { location = 'zuvo://tap'; for (let i = 0; i < 1000; i++) document.title = i }, 0)", ""},
        {"setTimeout(() => { const all = []; for (let i = 0; i < 375; i++) all.push(new Uint8Array(16e6).fill(i + 1)); for (;;); "
         "}, 100)",
         "it took too much memory"}};

    for (auto& bad : pages) {
        Show(bad.script);
        ASSERT_OPENS();
        // A page that should go on is watched for one second, one that should be ended for up to
        // 60.
        bool hasEnded = Comes([this] { return view->GetState() == WebView::BROKEN; }, *bad.end ? 60 : 1);
        EXPECT_EQ(hasEnded ? view->Error() : "", bad.end) << bad.script;
        auto begin = std::chrono::steady_clock::now();
        // Closing must not wait for the page's script, which may be in an endless loop.
        view = nullptr;
        EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(1)) << "closed at once: " << bad.script;
    }
}
