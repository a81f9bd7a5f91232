#pragma once
#include <functional>
#include <string>

#include "features/state_war/model/WarRules.h"
#include "net/WithId.h"
#include "ui/Toolkit.h"

// What several screens of the state war are made of.
namespace game {

/// The settings of most of the war's dialogs. The war may close at any moment.
constexpr DialogSpec WarDialog(PanelName name, const char* skin) {
  return {.panelSign = name,
          .skin = skin,
          .maskStyle = PanelMaskStyle::BlackAlpha,
          .endsWithScene = true};
}

/// Base of the war's dialogs: each has a cross, and talks to the war's server.
class WarPanel : public PanelBase {
 protected:
  void OnInitSkinDone() final {
    OnButton("BtnClose", [this] { Close(); });
  }

  WarLink war{this};
};

/// Returns null if that dialog is not there.
template <class T>
Ref<T> OpenedDialog() {
  const Ref<PanelBase> panel = PanelMgr::GetInstance().GetPanelByName(T::spec.panelSign);
  return panel ? panel->Get<T>() : Ref<T>();
}

/// Logs a reply that did not come, and returns whether it did.
bool HasCome(const void* reply, const Answer& answer);

/// What the names of a country's pictures begin with: "wei_". Empty for nobody's.
std::string PicturePrefixOf(int country);

/// Shows a city in its owner's colours; the size follows its rank.
void ShowCityPicture(Sprite& picture, int country, int city_type);

/// The board that explains a counter while a finger rests on it ("Game/StateWars/CounterTip").
class CounterTip {
 public:
  CounterTip(SpriteBase* screen, const std::string& path);

  /// `setting` names the client setting "title|description". The board stands at `x`.
  void Explain(Label& counter, const char* setting, float x, std::function<std::string()> value);

 private:
  SpriteBase& screen;
  Part<Object> board;
  Part<Sprite> bg;
  Part<Label> title, desc, valueLine;
};

/// The two tabs of a log or a ranking. Unlike `Tabs`, the chosen one can be pressed again.
class WarTabs {
 public:
  enum Tab { All, Own };

  explicit WarTabs(SpriteBase* screen);
  void OnPress(std::function<void(Tab)> run);
  void Mark(Tab tab);
  void Hide();

 private:
  SpriteBase& screen;
  Part<Object> btnAll, btnOwn, allChoice, ownChoice;
};

/// A line of a log.
struct ItemStateWarsBatLog final : Row {
  void Show(const WarLogLine& line) {
    content->SetText(line.content);
    time->SetText(line.time);
  }

  Part<Label> content{this, "TxtContent"};
  Part<Label> time{this, "TxtTime"};
};

/// The lines of a log, or a note that there are none.
class WarLogList {
 public:
  explicit WarLogList(PartOwner* screen)
      : list(screen, "ScrollView/Child"), nothing(screen, "PanelContent") {}
  void Show(std::vector<WarLogLine> lines);

 private:
  List<ItemStateWarsBatLog> list;
  EmptyNote nothing;
};

}  // namespace game
