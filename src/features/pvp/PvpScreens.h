#pragma once
#include "app/text/ListTexts.h"
#include "ui/Toolkit.h"
#include "ui/common/LogicCommon.h"
#include "ui/common/ShortNumber.h"
#include "ui/generals/GPreview.h"

// What the screens of the arena, the ladder, the world boss and the escort have in common.

namespace game {

// One for each family of screens. They open one another by name.
void AddArenaScene(Screens& screens);
void AddArenaDialogs(Screens& screens);
void AddLadderScene(Screens& screens);
void AddHonorShop(Screens& screens);
void AddRivalDialogs(Screens& screens);
void AddLadderLists(Screens& screens);
void AddWorship(Screens& screens);
void AddBossScene(Screens& screens);
void AddEscortScene(Screens& screens);
void AddEscortSetUp(Screens& screens);
void AddEscortRunDialogs(Screens& screens);
void AddEscortTalents(Screens& screens);
void AddEscortRanking(Screens& screens);
void AddEscortHelpers(Screens& screens);
void AddInterceptLists(Screens& screens);
void AddInterceptScene(Screens& screens);

inline constexpr const char* kPvpMusic = "scene_02home_music";
/// The place in which the arena's and the ladder's fights are held.
inline constexpr int kDuelGround = 13;
/// Ranks of five digits and more are written in ten-thousands.
inline constexpr ShortRule kRankRule{9999, Suffix199};

/// A window over a dark mask, with a cross that closes it.
class PvpDialog : public PanelBase {
 protected:
  static constexpr DialogSpec SpecOf(PanelName name, const char* skin,
                                     PanelShowStyle style = PanelShowStyle::Nomal) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = style,
            .maskStyle = BlackAlpha,
            .endsWithScene = true};
  }

  void CloseOn(std::string button) {
    OnButton(std::move(button), [this] { Close(); });
  }

 private:
  void OnInitSkinDone() override { CloseOn("BtnClose"); }
};

/// A general who stands on a node of the skin, in its scale and behind its later siblings.
class StandingGeneral {
 public:
  StandingGeneral(PartOwner* owner, std::string path) : place(owner, std::move(path)) {}

  /// 0 leaves the place empty.
  void Show(int generalId) {
    place->SetActive(generalId != 0);
    if (generalId == 0) return;
    if (!preview) {
      preview = LogicCommon::CreateGPreview(false, false);
      preview->GetObject().PutUnder(*place);
      preview->SetDepth(0);
    }
    preview->SetGeneralByGId(generalId);
  }

 private:
  Part<Object> place;
  Ref<GPreview> preview;
};

/// Returns a server's records as a list of their own, the best rank first.
template <class Records>
auto ByRank(const Records& records) {
  std::vector sorted(records.begin(), records.end());
  std::ranges::stable_sort(sorted, {}, [](const auto& record) { return record.rank(); });
  return sorted;
}

}  // namespace game
