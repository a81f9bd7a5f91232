/*
 * Feeds the skins from the server's messages into the skin model and presents new ones one dialog
 * at a time. Buying or wearing a skin only sends a request here; the model is updated when a skin
 * message arrives. That message and the closing of the dialog both move the queue `gained` on.
 */
#include "cards/LogicSkin.h"

#include "app/text/OutcomeTexts.h"
#include "cards/model/SkinListModel.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

Reqgeneralshape_Pb SkinRequest(int skin) {
  Reqgeneralshape_Pb request;
  request.set_id(skin);
  return request;
}

}  // namespace

LogicSkin::LogicSkin() {
  server.On(Msg::Resupshape_Pb, [this](auto& news) { TakeSkins(news); });
  server.On(Msg::ResBuyGeneralShape, [](auto& reply) {
    if (reply.is_ok() == 1) Done(kPurchased);
  });
  On(PanelMgr::GetInstance().OnPanelClosed, [this](PanelName closed) {
    // Put off with a zero delay, because `PresentNext` does nothing while it still finds the
    // closing dialog.
    if (closed == PanelName::PanelGainSkin) After(0, [this] { PresentNext(); });
  });
}

void LogicSkin::RefreshSkins() { server.Send(Msg::ReqGetGeneralShape); }

void LogicSkin::BuySkin(int skin) { server.Send(Msg::ReqBuyGeneralShape, SkinRequest(skin)); }

void LogicSkin::UseSkin(int skin) { server.Send(Msg::ReqUseGeneralShape, SkinRequest(skin)); }

void LogicSkin::TakeSkins(const Resupshape_Pb& news) {
  for (const Gshape& general : news.gshape()) GetModel<SkinListModel>().UpdateSkinModel(general);
  // Raised after the loop, so that listeners find the model already updated.
  if (news.is_new() == 1) onRefreshSkinsFinish.Raise();
  gained.insert(gained.end(), news.new_shape().begin(), news.new_shape().end());
  PresentNext();
}

/// There is only one dialog of a name, so several skins take turns in it.
void LogicSkin::PresentNext() {
  if (gained.empty() || PanelMgr::GetInstance().GetPanelExist(PanelName::PanelGainSkin)) return;
  Open(PanelName::PanelGainSkin, gained.front());
  gained.pop_front();
}

}  // namespace game
