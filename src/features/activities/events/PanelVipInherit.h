/*
 * Declares a page with two exclusive views, `offer` and `plan`, both filled from the one stored
 * answer `inheritance`. Opening the page only sends the request; the views are switched when the
 * answer arrives. After that, `FillDay` builds each row of the plan from the same answer.
 */
#pragma once
#include "features/shared/events/ActivityView.h"
#include "features/shared/events/ClaimButton.h"
#include "features/shared/events/EventClock.h"
#include "features/shared/events/HubPage.h"
#include "net/messages/Shops.pb.h"

namespace game {

/// Carries VIP experience over from another role: first the offer, then a share for each day on
/// which the player pays.
class PanelVipInherit final : public HubPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelVipInherit, "Game/Activity/PanelVipInherit");

 private:
  struct ItemVipInherit : ClaimRow {
    Part<Object> btnPay{this, "BtnPay"};
    // Hidden by `FillDay` whenever `btnPay` is shown.
    Part<Object> cannotPay{this, "Locked"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override { server.Send(Msg::ReqGetvipinherit); }
  void ShowOffer();
  void ShowPlan();
  void FillDay(ItemVipInherit& row, int day);
  bool HasPaidToday() const;
  void Claim();

  ActivityView activity{ActivityId::VipInherit};
  // Replaced as a whole by each answer. Until the first one it holds the message's defaults, with
  // no paid or claimed days.
  Resgetvipinherit_Pb inheritance;

  Part<Object> btnDes{this, "Banner/BtnDes"};
  Part<Label> time{this, "Banner/Time/Label"};
  // Drives the same label as `time`: the offer writes the event's period there, the plan a
  // countdown.
  EventClock timeLeft{this, "Banner/Time/Label"};
  Part<Label> description{this, "Banner/Content"};
  Part<Object> offer{this, "PanelNotActivate"};
  Part<Label> vipGain{this, "PanelNotActivate/GetVipLvLabel"};
  Part<Label> goldGain{this, "PanelNotActivate/GetGoldLabel"};
  Part<Label> otherName{this, "PanelNotActivate/MNameLabel"};
  Part<Label> otherLevel{this, "PanelNotActivate/MVipLvLabel"};
  Part<Label> otherServer{this, "PanelNotActivate/MSNameLabel"};
  Part<Label> claimPeriod{this, "PanelNotActivate/GetDateLabel"};
  Part<Object> btnInherit{this, "PanelNotActivate/BtnGoInherit"};
  Part<Object> plan{this, "List"};
  List<ItemVipInherit> days{this, "List/Items"};
};

}  // namespace game
