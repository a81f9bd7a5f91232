#include "features/pvp/escort/EscortWidgets.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

/// The lords who would guard the carriage in place of the player's generals. It stands beside the
/// carriage, and the choice outlives it.
class PanelEscortHelpCorp final : public PvpDialog {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelEscortHelpCorp,
                                   .skin = "Game/Escort/PanelEscortHelpCorp",
                                   .showStyle = Nomal,
                                   .maskStyle = Alpha};

 private:
  struct ItemHelpCorp : Row {
    void InitItem(const Carryhelp& helper, bool isChosen) {
      lblName->SetText(helper.name());
      lblLv->SetText(helper.lv());
      lblAttack->SetText(helper.score());
      portrait.ShowLevel(helper.lv());
      portrait.ShowHead(helper.head());
      select->SetActive(isChosen);
    }

    Part<Label> lblName{this, "Name"};
    Part<Label> lblLv{this, "Lv"};
    Part<Label> lblAttack{this, "AttackNum"};
    EscortPortrait portrait{this, "TxBg"};
    Part<Object> select{this, "Select"};
  };

  void OnInitDone() override {
    On(model.GetFriendByCountry, [this](const Rescarryfriend_Pb& offer) { Show(offer); });
    GetLogic<LogicEscort>().GetFriendByCountrty();
  }

  void Show(const Rescarryfriend_Pb& offer) {
    const auto& usedList = offer.useids();
    const auto isUsed = [&](const std::string& uid) {
      return std::ranges::count(usedList, uid) > 0;
    };
    const int used =
        usedList.size() == 1 && usedList[0] == EscortModel::kNoHelper ? 0 : usedList.size();
    std::vector canUseList(offer.carryhelp().begin(), offer.carryhelp().end());
    std::erase_if(canUseList, [&](const Carryhelp& helper) { return isUsed(helper.uid()); });
    if (model.HasHelper() && isUsed(model.Help_id)) model.Help_id = EscortModel::kNoHelper;

    useTimes->SetText(Format("（{0}/{1}）", used, DBConfig::GetString("carry_help_max_num")));
    warn->SetActive(canUseList.empty());
    wrap.Show(std::move(canUseList), [this](ItemHelpCorp& row, const Carryhelp& helper) {
      row.InitItem(helper, helper.uid() == model.Help_id.Get());
      row.OnTap(&row, [this, uid = helper.uid()] { Choose(uid); });
    });
  }

  void Choose(std::string uid) {
    model.Help_id = uid == model.Help_id.Get() ? EscortModel::kNoHelper : uid;
    wrap.Refresh();
  }

  EscortModel& model = GetModel<EscortModel>();

  List<ItemHelpCorp> wrap{this, "ItemView/Items"};
  Part<Label> useTimes{this, "Times"};
  Part<Object> warn{this, "Warn"};
};

/// The lords who have guarded the player's carriages.
class PanelInviteFriend final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelInviteFriend, "Game/Escort/PanelEscortInvite");

 private:
  struct ItemInviteFriend : Row {
    Part<Label> lblName{this, "Name"};
    EscortPortrait portrait{this, "Txbg"};
  };

  void OnInitDone() override {
    On(GetModel<EscortModel>().GetHelpLog, [this](const Rescarryhelplog_Pb& reply) {
      warn->SetActive(reply.carryhelplog().empty());
      wrap.Show(reply.carryhelplog(), [](ItemInviteFriend& row, const Carryhelplog& helper) {
        row.lblName->SetText(helper.name());
        row.portrait.ShowHead(helper.head());
      });
    });
    GetLogic<LogicEscort>().GetHelpLog();
  }

  List<ItemInviteFriend> wrap{this, "ItemView/Items"};
  Part<Object> warn{this, "Warn"};
};

}  // namespace

void AddEscortHelpers(Screens& screens) { screens.Add<PanelEscortHelpCorp, PanelInviteFriend>(); }

}  // namespace game
