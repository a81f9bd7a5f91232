#include <gmock/gmock.h>

#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/host/DebugText.h"
#include "engine/host/DesktopHost.h"
#include "engine/host/RecordingHost.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

using testing::Contains;
using testing::ElementsAre;

class Hosts : public EngineTest {};

TEST_F(Hosts, OnlyWebAddressesAreOpened) {
  RecordingHost host;
  EXPECT_TRUE(host.OpenAddress("https://example.com/a b"));
  for (const char* address : {"", "file:///etc/passwd", "--help", "example.com"}) {
    EXPECT_FALSE(host.OpenAddress(address)) << address;
  }
  EXPECT_THAT(host.opened, ElementsAre("https://example.com/a%20b"));
}

TEST_F(Hosts, ADesktopWithoutABrowserOpensNothing) {
  const std::string path = std::getenv("PATH");
  setenv("PATH", "", 1);
  EXPECT_FALSE(DesktopHost().OpenAddress("https://example.com"));
  setenv("PATH", path.c_str(), 1);
  EXPECT_EQ(warnings.size(), 1u);
}

TEST_F(Hosts, AlarmsAreShownWhenTheyAreDue) {
  struct Desk : DesktopHost {
    std::vector<std::string> shown;
    void Notify(const std::string& title, const std::string& text) override {
      shown.push_back(title + ": " + text);
    }
  } desk;
  desk.Register({.id = 1, .title = "Game", .text = "replaced", .seconds = 10});
  desk.Register({.id = 1, .title = "Game", .text = "stamina", .seconds = 20});
  desk.Register({.id = 2, .title = "Game", .text = "meal", .seconds = 30, .repeats = true});
  desk.Register({.id = 3, .title = "Game", .text = "taken back", .seconds = 5});
  desk.Unregister(3);
  game.Time().SetTimeScale(0);  // a paused battle holds no alarm
  game.Step(1, 40);
  EXPECT_THAT(desk.shown, ElementsAre("Game: stamina", "Game: meal"));
  game.Step(86400);
  EXPECT_EQ(desk.shown.size(), 3u);
  desk.CancelAllAlarms();
  game.Step(86400);
  EXPECT_EQ(desk.shown.size(), 3u);
}

TEST_F(Hosts, TheDesktopKnowsItself) {
  DesktopHost desk;
  EXPECT_THAT(desk.NetworkAddresses(), Contains("127.0.0.1"));
  EXPECT_EQ(desk.DeviceId(), DesktopHost().DeviceId());
  std::string order;
  desk.Pay({"1", "gold", "order-7"});
  EXPECT_EQ(warnings.size(), 1u);
  desk.cashier = [&](const Host::PayTexts& texts) { order = texts[2]; };
  desk.Pay({"1", "gold", "order-7"});
  EXPECT_EQ(order, "order-7");
}

TEST_F(Hosts, DebugTextStandsInPixelsOfTheWindow) {
  Window::Choose({.width = 1500, .height = 1280});
  const Ref<Label> label = MakeDebugText({10, 20, 200, 100}, 14, {0, 1, 0, 1});
  label->SetText("FPS:40.00\n[plain]");
  game.Step();
  const Camera& camera = *Engine::Get().UiCamera().Get<Camera>();
  const auto pixel = [&](Vector2 corner) {
    return Vector2(camera.ToScreen(label->GetObject().ToWorld({corner.x, corner.y, 0})));
  };
  const Rect local = label->LocalRect();
  EXPECT_LT(glm::distance(pixel({local.x, local.y + local.height}), {10, 1260}), 0.01f);
  EXPECT_LT(glm::distance(pixel({local.x + local.width, local.y}), {210, 1160}), 0.01f);
  Window::Choose({});
}

}  // namespace
}  // namespace engine
