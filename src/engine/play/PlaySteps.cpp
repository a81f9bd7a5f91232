#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/objects/Engine.h"
#include "engine/play/Play.h"
#include "engine/play/Seek.h"
#include "engine/play/TestInput.h"
#include "engine/widgets/text/Label.h"

namespace engine {
namespace {

// A player waits without a thought while a dialog opens or a text catches up with his click.
constexpr double kShortPatience = 1;

Object& RequireShown(const std::string& name) {
  const Ref<Object> object = SeekShown(name);
  if (!object) throw PlayFailure(WhyNotShown(name));
  return *object;
}

Object& ReadyForTouch(Play& play, const std::string& name) {
  std::string why;
  const auto isReady = [&] {
    try {
      TestInput::SpotOf(RequireShown(name));
      why = "input is off";
      return Service<Input>().IsOn();
    } catch (const std::exception& failure) {
      why = failure.what();
      return false;
    }
  };
  if (!play.Until(isReady, kShortPatience)) throw PlayFailure(why);
  return RequireShown(name);
}

/// The object if a finger could touch it now. "NAME/.." stands for its parent.
Ref<Object> SeekTouchable(const std::string& name) {
  constexpr std::string_view kParent = "/..";
  const bool meansParent = name.ends_with(kParent);
  Ref<Object> object = SeekShown(meansParent ? name.substr(0, name.size() - kParent.size()) : name);
  if (object && meansParent) object = object->Parent();
  if (!object || !Service<Input>().IsOn()) return nullptr;
  try {
    TestInput::SpotOf(object);
    return object;
  } catch (const CannotTouch&) {
    return nullptr;
  }
}

/// Clicks the first of the buttons that can be touched, again and again, until the goal is there.
void ClickThrough(Play& play, TestInput& hand, PlayLine& line) {
  constexpr double kGlance = 0.5;
  constexpr int kMostGlances = 600;
  const std::string goal = line.Word();
  std::vector<std::string> buttons;
  while (!line.IsOver()) buttons.push_back(line.Word());
  for (int glances = 0; glances < kMostGlances; ++glances) {
    play.Pass(kGlance);
    const Ref<Object> there = SeekShown(goal);
    if (there && (!there->Get<TapBox>() || SeekTouchable(goal))) return;
    const auto next =
        std::ranges::find_if(buttons, [](auto& name) { return bool(SeekTouchable(name)); });
    if (next != buttons.end()) hand.Click(SeekTouchable(*next));
  }
  throw PlayFailure(WhyNotShown(goal));
}

std::string TextOf(const std::string& name) {
  const Ref<Label> label = RequireShown(name).FirstBelow<Label>();
  if (!label) throw PlayFailure(name + " has no text");
  return label->Text();
}

}  // namespace

void Play::AddSteps() {
  const auto hand = std::make_shared<TestInput>([this] { Frame(); });

  AddStep("wait", [this](PlayLine& line) {
    const std::string name = line.Word();
    const auto isShown = [&] { return bool(SeekShown(name)); };
    if (!Until(isShown, line.Number(kPatience))) throw PlayFailure(WhyNotShown(name));
    const Ref<Object> object = SeekShown(name);
    if (!Until([&] { return !object || !isArriving(*object); }, kPatience)) {
      throw PlayFailure(name + " does not finish opening");
    }
  });
  AddStep("gone", [this](PlayLine& line) {
    const std::string name = line.Word();
    const auto isGone = [&] { return !SeekShown(name); };
    if (!Until(isGone, line.Number(kPatience))) throw PlayFailure(name + " is still shown");
  });
  AddStep("pass", [this](PlayLine& line) { Pass(line.Number()); });

  AddStep("click",
          [this, hand](PlayLine& line) { hand->Click(ReadyForTouch(*this, line.Word())); });
  AddStep("through", [this, hand](PlayLine& line) { ClickThrough(*this, *hand, line); });
  AddStep("press", [this, hand](PlayLine& line) {
    hand->Press(ReadyForTouch(*this, line.Word()));
    Pass(line.Number());
    hand->Release();
  });
  AddStep("hold", [this, hand](PlayLine& line) { hand->Press(ReadyForTouch(*this, line.Word())); });
  AddStep("release", [hand](PlayLine&) { hand->Release(); });
  AddStep("drag", [this, hand](PlayLine& line) {
    const std::string name = line.Word();
    const float x = float(line.Number()), y = float(line.Number());
    hand->Drag(ReadyForTouch(*this, name), Vector2(x, y));
  });
  AddStep("type", [this, hand](PlayLine& line) {
    hand->Click(ReadyForTouch(*this, line.Word()));
    hand->Type(line.Rest());
  });
  AddStep("retype", [this, hand](PlayLine& line) {
    constexpr int kLongerThanAnyField = 200;
    hand->Click(ReadyForTouch(*this, line.Word()));
    hand->Erase(kLongerThanAnyField);
    hand->Type(line.Rest());
  });
  AddStep("back", [hand](PlayLine&) { hand->Back(); });
  AddStep("submit", [](PlayLine&) { Service<Input>().Edit(EditKey::Enter); });

  AddStep("see", [this](PlayLine& line) {
    const std::string name = line.Word(), how = line.Word(), text = line.Rest();
    if (how != "=" && how != "~") throw PlayFailure("\"=\" or \"~\" is missing before the text");
    if (how == "~" && text.empty()) throw PlayFailure("every text holds an empty one");
    const auto fits = [&] {
      const std::string there = TextOf(name);
      return how == "=" ? there == text : there.find(text) != there.npos;
    };
    if (!Until(fits, kShortPatience)) {
      throw PlayFailure(name + " says \"" + TextOf(name) + "\"");
    }
  });

  AddStep("expect", [this](PlayLine& line) {
    if (line.IsOver()) throw PlayFailure("a part of the error's text is missing");
    errors.Expect(line.Rest());
  });

  AddStep("shot", [this](PlayLine& line) {
    Shoot(line.Word());
    std::string flaws;
    for (const std::string& finding : judge.Findings()) flaws += "\n  " + finding;
    if (!flaws.empty()) throw PlayFailure("the picture has flaws:" + flaws + "\n");
  });
  AddStep("kill", [this](PlayLine&) {
    errors.CheckExpected();
    kill ? kill() : std::_Exit(0);
  });
}

}  // namespace engine
