/*
 * Shows the escort's talents on tabs and lets the player raise them, and announces a new escort
 * level. `PanelEscortSkill` asks the server for the talents once its handlers are set; the answer
 * fills `levels` and the points in the shared `EscortModel`, then shows a tab. A tap on a row only
 * checks and sends the wish: levels and points change when the server confirms it through
 * `CountRaise`.
 */
#include "features/pvp/escort/EscortWidgets.h"
#include "features/pvp/model/EscortTables.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

constexpr TextId kNoTalentPoints{4093}, kTalentIsHighest{4094};

/// The escort's talents, on a tab for each type of points.
class PanelEscortSkill final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelEscortSkill, "Game/Escort/PanelEscortSkill", CenterScaleBigNomal);

 private:
  struct ItemTalent : Row {
    void Show(const CarryTalentInfo& talent, int level) {
      lblName->SetText(talent.name);
      icon->SetSpriteName(talent.pic);
      // Level 4 of a talent with an `add_value` of 5 shows "+20".
      lblAdd->SetText(Format("+{0}", level * talent.add_value));
      // Level 3 with a `max_lv` of 10 reads "3/10"; without a usable maximum, or at the highest
      // level, the number stands alone.
      const bool standsAlone = talent.max_lv < 1 || talent.IsHighest(level);
      lblLv->SetText(standsAlone ? std::to_string(level) : Format("{0}/{1}", level, talent.max_lv));
    }

    Part<Sprite> icon{this, "Icon"};
    Part<Label> lblName{this, "Name"};
    Part<Label> lblAdd{this, "Add"};
    Part<Label> lblLv{this, "Lv"};
    Part<Object> btnAdd{this, "BtnAdd"};
  };

  void OnInitDone() override {
    CloseOn("Btn");
    // Tabs count from 0 and types from 1, so tab 0 takes the name of type 1. A type that the table
    // lacks gets the name of a default record.
    for (int i = 0; i < tabs.Count(); ++i) {
      const std::string name =
          Find<CarryTalentTypeInfo>(i + 1).value_or(CarryTalentTypeInfo()).name;
      for (const Ref<Label>& words : tabs.Button(i).Below<Label>(Sweep::All)) words->SetText(name);
      typeNames[i]->SetText(name);
    }
    On(tabs.selected, [this](int tab) { ShowType(tab + 1); });
    On(model.GetTalent, [this](const Rescarrytalent_Pb& reply) { TakeTalents(reply); });
    On(model.UpLvTalent, [this](int id) { CountRaise(id); });
    // Comes last, so that the handlers above are in place before an answer can arrive.
    GetLogic<LogicEscort>().GetTalent();
  }

  void TakeTalents(const Rescarrytalent_Pb& reply) {
    // `emplace` keeps an entry that is already there, so old levels must go first.
    levels.clear();
    for (const Carrytalent& talent : reply.carrytalent()) levels.emplace(talent.id(), talent.lv());
    // "1:3|2:0" gives type 1 three points and type 2 none. Types that the model doesn't know are
    // skipped.
    for (const TextParts& entry : TextParts::Entries(reply.skill(), '|', ':', 2)) {
      if (int* points = model.PointsOf(entry.Int(0))) *points = entry.Int(1);
    }
    ShowPoints();
    // If the first tab is already selected it is filled directly; otherwise the selection does it
    // through `tabs.selected`.
    tabs.Selected() == 0 ? ShowType(1) : tabs.Select(0);
  }

  void ShowPoints() {
    for (int i = 0; i < counts.Count(); ++i) counts[i]->SetText(*model.PointsOf(i + 1));
    // The flag is 1 as soon as one type has a point left. The list must not be empty for `max`.
    model.Have_carry_talent = std::ranges::max(model.TalentPointList) >= 1 ? 1 : 0;
  }

  void ShowType(int type) {
    wrap.Show(Where(&CarryTalentInfo::talent, type),
              [this](ItemTalent& row, const CarryTalentInfo& talent) {
                // A talent that the server didn't name is entered here with level 0.
                row.Show(talent, levels[talent.id]);
                row.OnTap(row.btnAdd, [this, talent] { Raise(talent); });
              });
  }

  void Raise(const CarryTalentInfo& talent) {
    const int* points = model.PointsOf(talent.talent);
    if (!points || *points < 1) return Warn(kNoTalentPoints);
    if (talent.IsHighest(levels[talent.id])) return Warn(kTalentIsHighest);
    GetLogic<LogicEscort>().UpLvTalent(talent.id);
  }

  void CountRaise(int id) {
    const auto talent = Find<CarryTalentInfo>(id);
    if (!talent) return;
    // The points stop at 0, while the confirmed level below is counted in either case.
    if (int* points = model.PointsOf(talent->talent); points && *points > 0) --*points;
    ShowPoints();
    ++levels[id];
    wrap.Refresh();
  }

  EscortModel& model = GetModel<EscortModel>();
  std::map<int, int> levels;  // by the talent's id

  Tabs tabs{this, "PanelEscortSkill", {"BtnCore", "BtnAttack", "BtnDefense", "BtnLast"}};
  List<ItemTalent> wrap{this, "ItemView/Items", {.wrapType = UpSide}};
  Parts<Label> typeNames{this, "Type{0}", 1, EscortModel::kTalentTypes};
  Parts<Label> counts{this, "Num{0}", 1, EscortModel::kTalentTypes};
};

/// Celebrates a new escort level. Arguments: the level, and the talent points that it brings.
class PanelEscortLvUp final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelEscortLvUp,
                                   .skin = "Game/Escort/PanelCarryLvUp",
                                   .layerType = LayerType::Notice,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override {
    OnButton("BtnClose", [this] { Close(); });
  }

  void OnSetArgs(const Args& args) override {
    level->SetText(args.Int(0));
    talent->SetText(args.Int(1));
  }

  void OnShowDone() override {
    constexpr double kBurstSeconds = 1.1;
    // The burst has 1.1 seconds to play before the glow takes its place.
    After(kBurstSeconds, [this] {
      glow->SetActive(true);
      burst->SetActive(false);
    });
  }

  Part<Label> level{this, "Lv"};
  Part<Label> talent{this, "Talent"};
  Part<Object> burst{this, "Scence_Upgrade_UI_gharry"};
  Part<Object> glow{this, "Scence_Upgrade_UI_gharry_loop"};
};

}  // namespace

void AddEscortTalents(Screens& screens) { screens.Add<PanelEscortSkill, PanelEscortLvUp>(); }

}  // namespace game
