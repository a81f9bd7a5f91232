#include "player/bag/details/PropDetail_Skin.h"

#include "app/session/Session.h"
#include "app/text/TextParts.h"
#include "cards/model/SkinListModel.h"
#include "net/messages/Cards.pb.h"

namespace game {

void PropDetail_Skin::OnItemCountChange() {
  PropDetail_Deals::OnItemCountChange();
  UpdateBtn();
}

void PropDetail_Skin::UpdateBtn() {
  const PropInfo* row = Find<PropInfo>(prop->item_id);
  if (!row) return Offer({});
  const TextParts effect(row->effect, ':');  // the skin, and how many chips make it
  const auto skin = SkinInfoList::GetSkinInfo(effect.Int(0));
  const bool canMake = skin && prop->item_num >= effect.Int(1) &&
                       !GetModel<SkinListModel>().GetSkinModelByGid(skin->g_id).hasSkin(skin->id);
  Offer({.use = canMake, .price = canMake ? 0 : row->sell_price, .several = row->over_max > 1});
}

void PropDetail_Skin::NumChanged() {
  const PropInfo* row = prop ? Find<PropInfo>(prop->item_id) : nullptr;
  ColourNum(row ? row->needs : Items());
}

void PropDetail_Skin::Use() {
  Reqgeneralshape_Pb request;
  request.set_id(prop->id);
  server.Send(Msg::ReqComposeShape, request);
}

}  // namespace game
