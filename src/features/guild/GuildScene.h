#pragma once

#include "engine/text/Utf8.h"
#include "features/guild/GuildScreens.h"
#include "features/guild/LogicArmGroup.h"
#include "features/guild/model/Granted.h"
#include "features/guild/model/GuildTexts.h"
#include "net/Requests.h"
#include "net/messages/Guild.pb.h"
#include "ui/Toolkit.h"
#include "ui/common/CurrencyBox.h"
#include "ui/common/LogicCommon.h"

namespace game {

/// Base of the guild's scenes.
class GuildScene : public SceneBase {
 protected:
  static constexpr SceneSpec SpecOf(SceneType type, const char* skin, bool recorder = true) {
    return {.type = type, .skin = skin, .music = "scene_02home_music", .recorder = recorder};
  }

  void ShowTitle(const std::string& title, int help = 0) {
    LogicCommon::CreateSceneTopTitle(*skin(), title, help);
  }

  LogicArmGroup& logicArmGroup = GetLogic<LogicArmGroup>();
  ArmGroupModel& armModel = GetModel<ArmGroupModel>();
};

/// Base of the guild's dialogs over a dark mask.
class GuildDialog : public PanelBase {
 protected:
  static constexpr DialogSpec SpecOf(PanelName name, const char* skin) {
    return {.panelSign = name, .skin = skin, .maskStyle = BlackAlpha, .endsWithScene = true};
  }

  LogicArmGroup& logicArmGroup = GetLogic<LogicArmGroup>();
  ArmGroupModel& armModel = GetModel<ArmGroupModel>();

 private:
  void OnInitSkinDone() final {
    OnButton("BtnClose", [this] { Close(); });
  }
};

inline constexpr ShortRule kGuildMoneyForm{100000, Suffix199}, kScoreForm{99999, Suffix199};

/// A guild's seal: the colour of its country, and the first character of its name in "Label".
class GuildBadge {
 public:
  GuildBadge(PartOwner* owner, const std::string& path)
      : seal(owner, path), letter(owner, path + "/Label") {}

  void Show(int country, const std::string& name) {
    seal->SetSpriteName(Format("label_{0}-1", country == 1 ? 69 : country == 2 ? 68 : 67));
    letter->SetText(std::string(CutCharacters(PlainName(name), 0, 1)));
  }

 private:
  Part<Sprite> seal;
  Part<Label> letter;
};

inline void SetUsable(Object& button, const char* family, bool isUsable) {
  SetLook(button, family, isUsable ? ButtonLook::Normal : ButtonLook::Disabled);
}

/// Returns a number in the colour of a shortage unless there is enough.
inline std::string RedUnless(bool isEnough, const std::string& number) {
  return isEnough ? number : "[ff0000]" + number;
}

/// Shows an object while a finger rests on its parent.
inline void ShowWhilePressed(Object& tip) {
  PointerEvents::Of(*tip.Parent()).onPress = [&tip](bool down) { tip.SetActive(down); };
}

/// Returns a copy of a reply's list that a `List` can keep.
template <class Records>
auto Listed(const Records& records) {
  return std::vector(records.begin(), records.end());
}

}  // namespace game
