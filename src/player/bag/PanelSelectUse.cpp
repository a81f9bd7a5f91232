#include "player/bag/PanelSelectUse.h"

#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "player/model/CreditPlayer.h"
#include "ui/items/Rewards.h"

namespace game {

void PanelSelectUse::OnInitDone() {
  OnButton("BtnTrue", [this] { Take(); });
}

void PanelSelectUse::OnSetArgs(const Args& args) {
  record = args.Int(0);
  offered = ParseItems(args.Text(1), SkipBroken);
  choices.Show(offered, [this](ItemReward& choice, const ItemData& item) {
    choice.GetObject().SetName(std::to_string(choice.index));
    choice.InitData(item);
    SetTap(choice.GetObject(), [this, index = choice.index] { Select(index); });
  });
  selectIcon->SetActive(!offered.empty());
  if (!offered.empty()) Select(0);
}

void PanelSelectUse::Select(int index) {
  selected = index;
  selectIcon->PutUnder(choices[index].GetObject(), Vector3(0));
}

void PanelSelectUse::Take() {
  if (offered.empty()) return;
  const ItemData chosen(offered[size_t(selected)]);
  Reqstorageuseselect_Pb request;
  request.set_id(record);
  request.set_num(1);
  request.set_item_type(int(chosen.type));
  request.set_item_id(chosen.id);
  server.Ask(Msg::Reqstorageuseselect_Pb, request, [this, chosen](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    CreditPlayer({chosen}, {ItemType::GeneralSoul});
    ShowRewards({chosen});
    Close();
  });
}

}  // namespace game
