/*
 * Draws through a Painter into a hidden or dummy SDL display and checks the pixels that come out,
 * then checks whole pictures made from a tree of objects, and at last the events and the running
 * loop of an opened window. The picture is read back from TheFrame(), which painters share, so a
 * test that needs a fresh one calls Display::NewFrame() and draws with what it returns. Tests with
 * objects add them first, let Engine::Step() run and then call Display::Draw(). Engine, display
 * and image cache are static and outlive a test, which is why such tests reset the engine
 * themselves or in TearDown().
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "platform/devices/display.h"
#include "platform/drawing/frame.h"
#include "platform/drawing/image_cache.h"
#include "platform/drawing/visual.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"

namespace {
constexpr Color Red = Color::Hex(0xff0000), Blue = Color::Hex(0x0000ff);
// Has two colours, a border and a shadow, so that one comparison of pictures covers all of them.
const Shape Box = Shape::Box({700, 400}, 40, Red, Blue).WithBorder(9, Red).WithShadow(12, 16, Color::Hex(0));

class PainterTest : public testing::Test {
  protected:
    // The comma makes the display open before NewFrame() runs, as the painter needs its frame. The
    // window is half the canvas of 1080 by 1920, so one pixel covers two canvas units.
    PainterTest() : painter((Display::OpenHidden(540, 960), Display::NewFrame())) {}
    ~PainterTest() override { Display::Close(); }

    // The colour at a place of the canvas.
    static uint32_t At(Vec2 canvas) {
        // Canvas units become pixels, and the fraction is cut off: with a scale of 0.5, {600, 580}
        // reads column 300 of row 290. The mask then drops the top byte, so results compare with
        // plain 0xRRGGBB numbers.
        Vec2 at = canvas * TheFrame().Scale();
        return TheFrame().Picture.Row(static_cast<int>(at.y))[static_cast<int>(at.x)] & 0xffffff;
    }
    // How many pixels of the picture have a colour like this.
    template <class Like>
    static int Count(Like like) {
        int count = 0;
        // The answer of the predicate is added as 0 or 1; it gets red, green and blue from 0 to
        // 255.
        for (Pixel p : TheFrame().Picture.Pixels) count += like(p >> 16 & 255, p >> 8 & 255, p & 255);
        return count;
    }
    // The largest one of any channel.
    static int Difference(const std::vector<Pixel>& one, const std::vector<Pixel>& other) {
        // Both pictures must have the same size, since the loop follows the length of the first.
        // 0x102030 against 0x10252F gives 5, from the green channel; the top byte is left out.
        int most = 0;
        for (size_t i = 0; i < one.size(); i++)
            for (int shift : {0, 8, 16})
                most = std::max(most, std::abs(static_cast<int>(one[i] >> shift & 255) -
                                               static_cast<int>(other[i] >> shift & 255)));
        return most;
    }

    Painter painter;
};
}  // namespace

TEST_F(PainterTest, ScopesPlaceTurnMirrorAndFadeWhatIsDrawnInThem) {
    Painter::Scope outer(painter, {500, 500}, {2, 2});
    {
        // The origin lands at 500 + 50 * 2 = 600 across, because the inner place is measured in
        // the doubled units of the outer scope.
        Painter::Scope inner(painter, {50, 0}, {1, 1}, 90);
        painter.Fill({40, 0}, Shape::Box({60, 10}, 0, Red));  // now points down
    }
    {
        // Mirroring turns 100 to the right into 500 - 100 * 2 = 300, and half opacity over black
        // leaves about 0x80 of the blue.
        Painter::Scope mirrored(painter, {0, 0}, {-1, 1}, 0, 0.5f);
        painter.Fill({100, 0}, Shape::Box({20, 20}, 0, Blue));
    }
    // Turned by 90 degrees, the box is centred 80 below {600, 500} and 120 long, so it covers 520
    // to 640 downwards. Both places lie in it.
    EXPECT_EQ(At({600, 580}), 0xff0000u);
    EXPECT_EQ(At({600, 630}), 0xff0000u);
    // The box would be here if the turn had been ignored.
    EXPECT_EQ(At({680, 500}), 0u);
    EXPECT_NEAR(At({300, 500}), 0x80, 2);
}

TEST_F(PainterTest, WindowsCutOffAndNest) {
    // Covers 100 to 300 both ways. The nested window begins at 200 across, so only the strip from
    // 200 to 300 can be painted while both are alive.
    Painter::Window window(painter, {100, 100, 200, 200});
    {
        Painter::Window narrower(painter, {200, 0, 1000, 1000});
        painter.Fill({540, 960}, Shape::Box(CanvasSize, 0, Red));
    }
    // 190 is outside the inner window and 310 outside the outer one, though the inner alone would
    // reach to 1200.
    EXPECT_EQ(At({190, 200}), 0u);
    EXPECT_EQ(At({210, 200}), 0xff0000u);
    EXPECT_EQ(At({310, 200}), 0u);
    // The inner window is gone with its block, so the outer one alone limits this fill and 110 is
    // reachable again.
    painter.Fill({540, 960}, Shape::Box(CanvasSize, 0, Blue));
    EXPECT_EQ(At({110, 200}), 0x0000ffu);
}

TEST_F(PainterTest, WhatIsLaidFromTheMiddleReachesAllEdges) {
    const Vec2 middle = CanvasSize / 2;
    for (int width : {270, 405, 585, 607, 719})
        for (float camera : {1.f, 0.94f, 0.81f}) {
            // The height is 16/9 of the width, rounded up: 607 gives 1080 and 719 gives 1279. Such
            // sizes make the scale an uneven number.
            Display::OpenHidden(width, (width * 16 + 8) / 9);
            Painter all = Display::NewFrame();
            Painter::Scope world(all, middle);
            Painter::Zoom far(all, camera);
            // Undoes the zoom before it, but only up to the rounding of floats, so an edge can
            // land a little beside the border of the picture.
            Painter::Zoom near(all, 1 / camera);
            Painter::Scope corner(all, middle * -1);
            all.Cached("floor", 0, {0, 0, CanvasSize.x, CanvasSize.y},
                       [&] { all.Fill(middle, Shape::Box(CanvasSize, 0, Red)); });
            const Bitmap& picture = TheFrame().Picture;
            ASSERT_EQ(picture.Width, width);
            // The first and the last pixel are opposite corners; a gap along any edge would leave
            // one of them without red.
            for (Pixel corner : {picture.Pixels.front(), picture.Pixels.back()})
                ASSERT_EQ(corner & 0xffffff, 0xff0000u) << width;
        }
}

TEST_F(PainterTest, GlyphsInsideTextsKeepTheirColours) {
    // The ink is white, so red pixels can only come from the glyph's own colours and white ones
    // show that the digits still took the ink.
    painter.Write("12 🍅", {540, 960}, {.Size = 100, .Ink = {255, 255, 255, 255}});
    auto white = [](int r, int g, int b) { return r > 240 && g > 240 && b > 240; };
    auto red = [](int r, int g, int b) { return r > 150 && g < 90 && b < 90; };
    EXPECT_GT(Count(white), 300);
    EXPECT_GT(Count(red), 300);
}

TEST_F(PainterTest, LongTextsWrapAtTheirWidth) {
    TextStyle style{.Size = 40};
    std::string text = "Come back every day for more!";
    Vec2 line = Painter::Measure(text, style);
    // At six tenths of its length the text needs exactly two lines, hence twice the height below.
    style.Width = line.x * 0.6f;
    Vec2 wrapped = Painter::Measure(text, style);
    EXPECT_LE(wrapped.x, style.Width);
    EXPECT_FLOAT_EQ(wrapped.y, line.y * 2);
    // Only the last word no longer fits. Filling the first line up would leave 23 of the 28
    // characters there, about eight tenths of the length; less than 0.7 shows that the words are
    // shared out more evenly.
    style.Width = line.x * 0.95f;
    EXPECT_LT(Painter::Measure(text, style).x, line.x * 0.7f) << "a single word stands on the last line";
    // A colour tag takes no room.
    EXPECT_FLOAT_EQ(Painter::Measure("a <color=#00FF0C>b</color>", {}).x, Painter::Measure("a b", {}).x);
}

TEST_F(PainterTest, KeptAreasAreDrawnAgainOnlyForANewVersion) {
    int drawn = 0;
    // The four calls run the drawing 2, 0, 1 and 0 times.
    for (int version : {1, 1, 2, 2})
        painter.Cached("floor", version, {100, 100, 200, 200}, [&] {
            drawn++;
            // The box reaches from 0 to 400, well past the kept area of 100 to 300, so the pixel
            // at 303 shows whether the area cuts it off.
            painter.Fill({200, 200}, Shape::Box({400, 400}, 0, version == 1 ? Red : Blue));
        });
    EXPECT_EQ(drawn, 3);  // the first time twice: once to see what it needs
    EXPECT_EQ(At({101, 101}), 0x0000ffu);
    EXPECT_EQ(At({299, 299}), 0x0000ffu);
    EXPECT_EQ(At({303, 200}), 0u);
}

TEST_F(PainterTest, NothingOfTheLastPictureIsLeft) {
    struct Wall : Visual {
        Color Upper = Red;
        bool Lower = true;
        void Draw(Painter& painter) override {
            // Moves the origin from the middle to the upper left corner, so that the places below
            // are the same canvas places that At() takes.
            Painter::Scope corner(painter, CanvasSize / -2);
            painter.Fill({540, 480}, Shape::Box({1080, 960}, 0, Upper));
            if (Lower) painter.Fill({540, 1440}, Shape::Box({1080, 960}, 0, Red));
            // Covers 440 to 640 across and 1100 to 1300 down, which keeps it clear of the column
            // at 100 that is checked.
            painter.Fill({540, 1200}, Shape::Box({200, 200}, 0, Blue));
        }
    };
    Engine::Reset();
    Object* screen = Object::New("screen");
    screen->Canvas = true;
    Wall* wall = screen->Add<Wall>();
    Engine::Step();
    Display::Draw();
    EXPECT_EQ(At({100, 1200}), 0xff0000u);
    wall->Upper = Blue;
    // From now on nothing is painted at 100 across below 960, so red found there would be left
    // from the picture before.
    wall->Lower = false;
    Display::Draw();
    EXPECT_EQ(At({100, 100}), 0x0000ffu);
    for (float y : {970.f, 1200.f, 1900.f}) EXPECT_EQ(At({100, y}), 0u) << y;
    Engine::Reset();
}

// Of a large box only the corners are kept.
TEST_F(PainterTest, ABoxIsTheSameFromAllSides) {
    // Plain, mirrored, slightly stretched, mirrored and shrunk, and without any width at all.
    for (Vec2 scale : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{1.04f, 1}, Vec2{-0.7f, 0.9f}, Vec2{0, 1}}) {
        std::vector<Pixel> pictures[2];
        // The same box is drawn once as a whole and once through 33 windows side by side. Each
        // strip is 1080 / 33 = 32.7 units wide, so its edges fall inside pixels and a part chosen
        // wrongly would show as a seam.
        for (int strips : {1, 33}) {
            Painter fresh = Display::NewFrame();
            fresh.Fill({540, 960}, Shape::Box(CanvasSize, 0, Blue));
            for (int i = 0; i < strips; i++) {
                const float width = CanvasSize.x / static_cast<float>(strips);
                Painter::Window strip(fresh, {width * static_cast<float>(i), 0, width, CanvasSize.y});
                Painter::Scope scope(fresh, {540, 960}, scale);
                fresh.Fill({30, 500}, Box);
            }
            pictures[strips > 1] = TheFrame().Picture.Pixels;
        }
        // Up to 2 steps of a channel are allowed for rounding.
        EXPECT_LT(Difference(pictures[0], pictures[1]), 3) << scale.x;
    }
}

// What breathes has a quick way of its own, also when it looks to the left.
TEST_F(PainterTest, StretchedLooksLikeHardlyTurned) {
    for (float side : {1.f, -1.f}) {
        std::vector<Pixel> pictures[2];
        for (int turned : {0, 1}) {
            Painter fresh = Display::NewFrame();
            fresh.Fill({540, 960}, Shape::Box(CanvasSize, 0, Color::Hex(0x80C0A0)));
            // A turn of 0.01 degrees moves a point 500 units away by less than a tenth of a unit,
            // which nobody sees, yet it is no longer a mere stretch. The two ways of drawing must
            // therefore agree.
            Painter::Scope scope(fresh, {540, 960}, {side, 1.04f}, static_cast<float>(turned) * 0.01f);
            fresh.Glyph("🍕", {30, 0}, 300);
            fresh.Fill({30, 500}, Box);
            pictures[turned] = TheFrame().Picture.Pixels;
        }
        EXPECT_LT(Difference(pictures[0], pictures[1]), 12) << side;
        // Two pictures without anything on them would agree as well, so enough pixels must differ
        // from the background.
        EXPECT_GT(std::ranges::count_if(pictures[0], [](Pixel p) { return (p & 0xffffff) != 0x80c0a0; }),
                  8000)
            << side;
    }
}

// Also those of one window, and of a picture that is kept as a whole.
TEST_F(PainterTest, ManyNewImagesAreSpreadOverSomePictures) {
    struct Poster : Visual {
        void Draw(Painter& painter) override {
            auto write = [&](const std::string& text, float y) {
                painter.Write(text, {0, y}, {.Size = 90, .Outline = 8, .OutlineColor = Red});
            };
            // The name differs for each poster, so each needs an image of its own, while the kept
            // area has the same key and content for all five.
            write(Host().Name, 0);
            painter.Cached("soups", 0, {-300, 60, 600, 400}, [&] {
                for (int i = 0; i < 4; i++)
                    write("Soup " + std::to_string(i), 120 + 80 * static_cast<float>(i));
            });
        }
    };
    Engine::Reset();
    Object* window = Object::New("window");
    for (int i = 0; i < 5; i++) Object::New("poster " + std::to_string(i), window)->Add<Poster>();
    Engine::Step();
    // Images left by earlier tests would make the count below too small.
    ImageCache::Get().Clear();
    // Draw() answers false while images are still missing, and the tiny allowance is used up by
    // the first one made. Five names, four soups and the kept area make 10.
    int pictures = 1;
    while (!Display::Draw(1e-9)) pictures++;
    EXPECT_EQ(pictures, 10);  // each makes no more than one image; the kept one is the last of them
    const auto whole = TheFrame().Picture.Pixels;
    ImageCache::Get().Clear();
    EXPECT_TRUE(Display::Draw());
    // Built up bit by bit or drawn at once with no limit, the finished picture must be the same to
    // the pixel.
    EXPECT_EQ(TheFrame().Picture.Pixels, whole);
    Engine::Reset();
}

TEST_F(PainterTest, WhatIsOutOfSightNeedsNoImage) {
    Painter fresh = Display::NewFrame();
    // Ends at 500. The box centred at 600 begins at 550, the glyph at about 650 and the kept area
    // at 520, so none of them touches it.
    Painter::Window list(fresh, {0, 0, 1080, 500});
    ImageCache::Get().Clear();
    const Shape box = Shape::Box({300, 100}, 20, Blue);
    fresh.Write("Far below", {540, 600}, {.Size = 60});
    fresh.Glyph("🍕", {540, 700}, 100);
    fresh.Fill({540, 600}, box);
    fresh.Cached("photo", 0, {0, 520, 1080, 600}, [&] { fresh.Fill({540, 800}, box); });
    EXPECT_EQ(Display::CacheBytes(), 0u);
    // Now the box begins at 540 - 50 = 490, and the 10 units above the window's end must appear.
    fresh.Fill({540, 540}, box);  // its upper edge shows
    EXPECT_EQ(At({540, 495}), 0x0000ffu);
}

TEST_F(PainterTest, TheWorldUnderAVeilIsRenewedTenTimesASecond) {
    struct Counter : Visual {
        int Drawn = 0;
        void Draw(Painter& painter) override {
            Drawn++;
            painter.Fill({}, Shape::Box({5000, 5000}, 0, {255, 255, 255, 255}));
        }
    };
    Engine::Reset();
    Counter* world = Object::New("world")->Add<Counter>();
    Object* screen = Object::New("screen");
    screen->Canvas = true;
    screen->Order = 5;
    // Starts inactive, so the veil has no effect until SetActive(true).
    Object* window = Object::New("window", screen, false);
    window->Add<Veil>(0.5f);
    // Runs that many steps of a sixtieth of a second, with a picture after each, and tells how
    // often the world was drawn meanwhile.
    auto drawnIn = [&](int frames) {
        int before = world->Drawn;
        for (int i = 0; i < frames; i++) {
            Engine::Step(1.0 / 60);
            Display::Draw();
        }
        return world->Drawn - before;
    };
    EXPECT_EQ(drawnIn(60), 60);
    window->SetActive(true);
    drawnIn(1);  // more than once: which images are missing is seen first
    EXPECT_NEAR(drawnIn(60), 10, 1);
    Color half = Color::Hex(At({500, 500}));
    // The veil covers half: white mixed with its red of 0x4A gives (255 + 74) / 2 = 164.
    EXPECT_NEAR(half.r, (255 + 0x4A) / 2, 2);
    window->SetActive(false);
    drawnIn(1);
    EXPECT_EQ(drawnIn(60), 60);
    Engine::Reset();
}

namespace {
// SDL's dummy driver, whatever the environment says.
class DisplayTest : public testing::Test {
  protected:
    void SetUp() override { setenv("SDL_VIDEODRIVER", "dummy", 1); }
    void TearDown() override {
        // Objects made by a test go first, then the display, and only then the variable gets its
        // former value.
        Engine::Reset();
        Display::Close();
        before.empty() ? unsetenv("SDL_VIDEODRIVER") : setenv("SDL_VIDEODRIVER", before.c_str(), 1);
    }

  private:
    // Read while the fixture is constructed, before SetUp() puts the dummy driver in. Empty stands
    // for a variable that was not set.
    std::string before = getenv("SDL_VIDEODRIVER") ? getenv("SDL_VIDEODRIVER") : "";
};
}  // namespace

TEST_F(DisplayTest, WithoutAScreenSaysSoInsteadOfDrawingIntoNothing) {
    // Replaces the driver chosen in SetUp(); a failed Open() must also leave the display closed.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    EXPECT_THROW(Display::Open("Test"), std::runtime_error);
    EXPECT_FALSE(Display::IsOpen());
}

TEST_F(DisplayTest, PassesTouchesKeysAndClosingOn) {
    struct Target : Touchable {
        Vec2 Pressed;
        int Taps = 0;
        void OnPress(Vec2 at) override { Pressed = at; }
        void OnTap() override { Taps++; }
    };
    Display::Open("Test");
    SDL_Window* window = TheFrame().Window;
    // 640 high allows a width of 640 * 9 / 16 = 360, and (900 - 360) / 2 = 270 stays free on
    // either side.
    SDL_SetWindowSize(window, 900, 640);  // the picture is 360 wide, with 270 on its left
    Display::NewFrame();
    Display::Show();
    ASSERT_EQ(TheFrame().Left, 270);

    Object* screen = Object::New("screen");
    screen->Canvas = true;
    Object* button = Object::New("button", screen);
    button->Size = {100, 100};
    Target* target = button->Add<Target>();
    int backs = 0;
    Touch::SetBack({target, [&] { backs++; }});

    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    // The picture's middle is at 180, so this is 10 pixels right of it. At 1080 / 360 = 3 units a
    // pixel that is {30, 0}, within the button's 50 to each side.
    event.button.x = 270 + 190;
    event.button.y = 320;
    SDL_PushEvent(&event);
    // SDL copies an event when it is pushed, so the same one can be changed and used again. The
    // release keeps the place of the press and so counts as a tap.
    event.type = SDL_MOUSEBUTTONUP;
    SDL_PushEvent(&event);
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = SDLK_ESCAPE;
    SDL_PushEvent(&event);
    Engine::Step();
    EXPECT_EQ(target->Taps, 1);
    EXPECT_EQ(target->Pressed, (Vec2{30, 0}));
    EXPECT_EQ(backs, 1);

    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
    Engine::Step();
    EXPECT_TRUE(Engine::Closing());
}

// Real time passes here: a busy machine may show fewer pictures, but never more.
TEST_F(DisplayTest, ShowsAsManyPicturesAsAnybodySees) {
    // Static because the methods of a local struct cannot reach the ordinary variables of the
    // function around it.
    static int frames, pictures;
    struct Witness : Visual {
        void OnFrame() override {
            frames++;
            if (Time::Real() > 0.5) Engine::Close();
        }
        void Draw(Painter&) override { pictures++; }
    };
    struct Case {
        bool Focus, Calm;
        int Most;
    };
    // Each case lasts half a second, so 32 pictures mean hardly more than 60 a second although the
    // engine steps 120 times. Calm and a lost focus lower the limit further.
    for (const Case& c : {Case{true, false, 32}, {true, true, 17}, {false, false, 8}}) {
        Engine::Reset();
        Display::Open("Test");
        Engine::SetFrameRate(120);
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = c.Focus ? SDL_WINDOWEVENT_FOCUS_GAINED : SDL_WINDOWEVENT_FOCUS_LOST;
        SDL_PushEvent(&event);  // after what the window itself told when it opened
        Engine::SetCalm(c.Calm);
        frames = pictures = 0;
        Object::New("witness")->Add<Witness>();
        Engine::Run();
        EXPECT_LE(pictures, c.Most) << c.Focus << c.Calm;
        EXPECT_GE(pictures, 1);
        EXPECT_GT(frames, pictures);
        Display::Close();
    }
    // TearDown() does not touch the frame rate, so the tests that follow get 60 from here.
    Engine::SetFrameRate(60);
}
