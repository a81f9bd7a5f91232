/*
 * Lets the player choose an heir for a general's growth, shows what the server forecasts for both,
 * and sends the order. Control runs from PickHeir through SelectBack and TakePreview to Inherit
 * and Finish. The optional `preview` ties these together: it holds the heir, both outcomes and the
 * price, and nothing can be ordered while it is empty.
 */
#include "cards/inherit/PanelCardSwitch.h"

#include "app/text/OutcomeTexts.h"
#include "cards/inherit/PanelCardSwitchSelector.h"
#include "cards/inherit/PanelCardSwitchSuccess.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr Color kAffordable{0, 1, 0}, kTooDear{1, 0, 0};

// Serves both the forecast and the order, so that both name the pair in the same roles: c_id
// gives, j_id receives.
Reqgeneralinherit_Pb PairOf(const CardModel& giver, const CardModel& heir) {
  Reqgeneralinherit_Pb request;
  request.set_c_id(giver.id);
  request.set_j_id(heir.id);
  return request;
}

}  // namespace

void PanelCardSwitch::OnInitDone() {
  left = leftGroup->GetOrAttach<InheritSide>();
  right = rightGroup->GetOrAttach<InheritSide>();
  OnTap(btnSelect, [this] { PickHeir(); });
  OnButton("BtnDo", [this] { Inherit(); });
  OnButton("BtnClose", [this] { Close(); });
}

void PanelCardSwitch::OnSetArgs(const Args& args) {
  modelLeft = args.Get<CardModel>(0);
  preview.reset();
  // An answer still under way for heir 57 now fails the test 57 == 0 and is not shown with the new
  // card.
  lastAsked = 0;
  left->Clear();
  right->Clear();
  InitNeed();
  if (!modelLeft) return;
  left->Show(*modelLeft->generalInfo, CardStanding::Of(*modelLeft));
  left->InitRare(*modelLeft->generalInfo);
  right->InitRare(*modelLeft->generalInfo);
}

void PanelCardSwitch::PickHeir() {
  if (!modelLeft) return;
  // The selector holds this callback, so it checks through the Ref that this panel still exists.
  const PanelCardSwitchSelector::SelectCard picked = [self =
                                                          Ref<PanelCardSwitch>(this)](auto& heir) {
    if (self) self->SelectBack(heir);
  };
  Open<PanelCardSwitchSelector>(modelLeft, picked);
}

// --- The preview. Until it comes, the pair that is shown stays the one that would be sent.

void PanelCardSwitch::SelectBack(const CardRecord& heir) {
  lastAsked = heir->id;
  server.Ask(Msg::Reqgeneralinherit_PbData, PairOf(*modelLeft, *heir), [this, heir](auto& reply) {
    // If heir 7 and then heir 9 are picked, lastAsked is 9, and a late answer for 7 is dropped.
    if (heir->id == lastAsked) TakePreview(heir, reply);
  });
}

void PanelCardSwitch::TakePreview(const CardRecord& heir, const Resginheritinfo_Pb& reply) {
  const auto& both = reply.ginheritinfo();
  if (both.size() < 2) return Debugger::LogError("the preview of an inheritance lacks a card");
  // The reply's order is not relied on: if the giver is not the first entry he is taken to be the
  // second, and `1 - first` is the heir.
  const int first = both[0].id() == modelLeft->id ? 0 : 1;
  preview = {.modelRight = heir,
             .leftSw = CardStanding::Of(both[first]),
             .rightSw = CardStanding::Of(both[1 - first]),
             .general_return = reply.use_return(),
             .coins = reply.use_coin()};
  // The right side needs its present values before ShowNext can colour the change; the left side
  // got its own in OnSetArgs.
  right->Show(*heir->generalInfo, CardStanding::Of(*heir));
  left->ShowNext(preview->leftSw);
  right->ShowNext(preview->rightSw);
  InitNeed();
}

// Also runs without a preview: the placeholders then stand in for the prices and the button looks
// disabled. Owning exactly the price counts as enough, so 500 of 500 is green.
void PanelCardSwitch::InitNeed() {
  const UserModel& user = GetModel<UserModel>();
  const std::array<int, 2> owned{user.general_return, user.coin};
  const auto price =
      preview ? std::array{preview->general_return, preview->coins} : std::array{0, 0};
  const bool costs = price != std::array{0, 0};
  for (int i = 0; i < prices.Count(); ++i) {
    placeholders[i]->SetActive(!costs);
    prices[i]->SetText(costs ? std::to_string(price[size_t(i)]) : "");
    prices[i]->SetColor(owned[size_t(i)] < price[size_t(i)] ? kTooDear : kAffordable);
  }
  SetLook(btnDo, "btn_1", preview ? ButtonLook::Normal : ButtonLook::Disabled);
}

// --- The inheritance

void PanelCardSwitch::Inherit() {
  if (!preview) return;
  const UserModel& user = GetModel<UserModel>();
  if (user.coin < preview->coins) return Warn(kTooFewCoins);
  if (user.general_return < preview->general_return) return Warn(kTooFewSouls);
  server.Ask(Msg::Reqgeneralinherit_PbBack, PairOf(*modelLeft, *preview->modelRight),
             [this, asked = *preview](auto& reply) {
               // `asked` is a copy, so Finish reports the pair that was sent even if another
               // preview has replaced it since. Any other value of is_ok leaves the panel open.
               if (reply.is_ok() == 1) Finish(asked);
             });
}

void PanelCardSwitch::Finish(const Preview& done) {
  Open<PanelCardSwitchSuccess>(modelLeft->generalInfo, done.modelRight->generalInfo, done.leftSw,
                               done.rightSw);
  GetModel<UserModel>().general_return -= done.general_return;
  CloseImmediate();
}

}  // namespace game
