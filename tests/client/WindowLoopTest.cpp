/*
 * Feeds SDL events to the window loop and checks what reaches the window, the widgets and the text
 * fields. Happen() queues an event, lets the loop take it and then steps the game once, so a test
 * sees the outcome right after the call. WindowIs() and Key() only build the events for it.
 */
#include <SDL.h>

#include "client/WindowLoop.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/host/RecordingHost.h"
#include "engine/widgets/text/TextInput.h"
#include "support/TouchTest.h"

namespace game {
namespace {

using namespace engine;

/// Notes how sharp the screen was each time that it was built.
struct SharpBlock : Widget {
  // The length of this list also tells how often the block was built.
  std::vector<float> built;
  void Build(DrawList&) override { built.push_back(Service<Window>().PixelsPerUnit()); }
};

/// A shown window on a screen that nobody sees.
class WindowLoopTest : public TouchTest {
 protected:
  WindowLoopTest() {
    // The hint must be set before SDL starts its video, so it precedes the first use of the
    // window.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Window::Choose({.shown = true});
    EXPECT_TRUE(Service<Window>().Renderer());
  }
  // The choice of window outlives the fixture, so it is put back for the tests that follow.
  ~WindowLoopTest() override { Window::Choose({}); }

  void Happen(SDL_Event event) {
    SDL_PushEvent(&event);
    loop.TakeEvents();
    game.Step();
  }
  void WindowIs(SDL_WindowEventID what) {
    Happen({.window = {.type = SDL_WINDOWEVENT, .event = uint8_t(what)}});
  }
  void Key(int key, uint16_t held = 0) {
    Happen({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = key, .mod = held}}});
  }

  WindowLoop loop;
};

TEST_F(WindowLoopTest, AResizedWindowShowsTheWholeDesignAtItsNewSharpness) {
  auto& block = Object::Make("Block", game.UiRoot()).Attach<SharpBlock>();
  game.Step();
  // The block is hidden during the resize, so it has to catch up with the new sharpness when it is
  // shown.
  block.GetObject().SetActive(false);
  Service<Window>().Resize(568, 600);
  block.GetObject().SetActive(true);
  game.Step();
  EXPECT_EQ(block.built, (std::vector{1.0f, 0.5f}));
  // The width decides the scale: 568 / 1136 = 0.5. The design is then 320 high in a window of 600,
  // which leaves 140 below it, so its top right corner lies at 140 + 320 = 460.
  EXPECT_EQ(Vector2(game.UiCamera().Get<Camera>()->ToScreen({568, 320, 0})), Vector2(568, 460));

  EXPECT_EQ(Window::Fitted({1136, 640}, {568, 700}), glm::ivec2(568, 320));
  EXPECT_EQ(Window::Fitted({1136, 640}, {1920, 1080}), glm::ivec2(1136, 640));
}

TEST_F(WindowLoopTest, AMinimisedWindowDrawsNothing) {
  WindowIs(SDL_WINDOWEVENT_MINIMIZED);
  auto& block = Object::Make("Block", game.UiRoot()).Attach<SharpBlock>();
  game.Step();
  EXPECT_TRUE(block.built.empty());
  // The step inside WindowIs() already draws, so one build is expected without another step.
  WindowIs(SDL_WINDOWEVENT_MAXIMIZED);
  EXPECT_EQ(block.built.size(), 1u);
}

TEST_F(WindowLoopTest, TabAndPasteReachTheFields) {
  auto& account = MakeBlock("Account", {}, {300, 40}).Attach<TextInput>();
  auto& password = MakeBlock("Password", {0, -100, 0}, {300, 40}).Attach<TextInput>();
  password.label = Object::Make("Label", password.GetObject()).Attach<Label>();
  hand.Click("Account");
  SDL_SetClipboardText("peach");
  Key(SDLK_TAB);
  // Without Ctrl this key must not paste, or the field would hold "peach" twice.
  Key(SDLK_v);
  Key(SDLK_v, KMOD_LCTRL);
  EXPECT_EQ(account.Value(), "");
  EXPECT_EQ(password.Value(), "peach");
  Key(SDLK_a, KMOD_LCTRL);
  Key(SDLK_x, KMOD_LCTRL);
  EXPECT_EQ(password.Value(), "");
  EXPECT_EQ(static_cast<RecordingHost&>(Host::Get()).clipboard, "peach");
}

}  // namespace
}  // namespace game
