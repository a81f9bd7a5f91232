/*
 * Runs two dialogs about banners: an overview of the score with its bonuses, and the choice of the
 * card that stands for one general. The second first learns which cards the star boss holds, then
 * lists the remaining ones. It moves cards between the chosen place and the list only when the
 * server has agreed.
 */
#include "features/home/handbook/BannerDialogs.h"

#include "app/assets/ResourceMgr.h"
#include "cards/LogicRebirth.h"
#include "cards/model/CardLibraryModel.h"
#include "features/home/model/BannerEftInfo.h"
#include "features/home/model/HandbookModel.h"
#include "net/Requests.h"
#include "net/messages/Home.pb.h"
#include "net/messages/Stars.pb.h"

namespace game {
namespace {

constexpr TextId<1> kNeedsTenThousandsOfScore{2083}, kNeedsBannerScore{2084};
constexpr TextId kNoCardForTheBanner{2085};

void OpenBannerHelp() {
  constexpr int kBannerHelp = 12;
  Open(PanelName::PanelHelp, kBannerHelp);
}

}  // namespace

// --- The overview

void PanelBanner::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnHelp", OpenBannerHelp);
  server.On(Msg::Resgetbannerinfo_Pb, [this](const Resbannerinfo_Pb& reply) { Show(reply); });
  server.Send(Msg::Reqgetbannerinfo_Pb);
}

void PanelBanner::Show(const Resbannerinfo_Pb& banners) {
  score->SetText(banners.score());
  for (int i = 0; i < ornaments.Count(); ++i) {
    // An ornament needs more than its threshold, while a bonus below is held at exactly its
    // need_score. The settings count from 1, so the first ornament reads bannerscore_1.
    ornaments[i]->SetActive(banners.score() >
                            ClientConfig::GetInt(Format("bannerscore_{0}", i + 1)));
  }
  // The reply is captured as a copy, so the cells do not depend on the message outliving its
  // handler.
  wrap.Show(All<BannerEftInfo>(), [banners](ItemBanner& cell, const BannerEftInfo& bonus) {
    constexpr int kTenThousand = 10000;
    const auto told = std::ranges::find(banners.banner(), bonus.id, &Banner::b_id);
    const bool isTold = told != banners.banner().end();
    // A bonus that the server did not list is measured against a score of 0, however high the real
    // one is.
    const bool holds = (isTold ? banners.score() : 0) >= bonus.need_score;
    cell.icon->SetSpriteName(bonus.pic);
    cell.title->SetText(bonus.name);
    cell.value->GetObject().SetActive(holds);
    cell.value->SetText(isTold ? told->b_val() : 0);
    cell.valueMore->GetObject().SetActive(!holds);
    // From ten thousand on the need is told in units of that size: 30000 appears as 3 in the other
    // text, while 9999 is written out.
    cell.valueMore->SetText(bonus.need_score < kTenThousand
                                ? Text(kNeedsBannerScore, bonus.need_score)
                                : Text(kNeedsTenThousandsOfScore, bonus.need_score / kTenThousand));
  });
}

// --- One general's card

void PanelActiveBanner::ItemActiveBanner::Show(const CardModel& card) {
  level->SetText(card.lv);
  quality->SetSpriteName(Format("g_q_{0}", card.cardInfo->quality));
  ResourceMgr::SetUISprite(head, ResourceType::IconGHead, std::to_string(card.generalInfo->pic));
  LogicRebirth::SetIconInCardBG(*quality, card.cardid);
}

void PanelActiveBanner::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnHelp", OpenBannerHelp);
  // Tapping the chosen card asks to take it off; the general's id is sent here, whereas choosing a
  // card sends the card's id.
  OnTap(selectItem, [this] { server.Send(Msg::Reqoutbanner_Pb, OnlyId(gid)); });
  server.On(Msg::ResgetUserStarBoss, [this](const Resgetuserstarboss_Pb& reply) {
    ListCandidates(ParseInts(reply.general_info()));
  });
  server.On(Msg::Resinbanner_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return;
    // The reply says only whether it worked, so the card is known from the request.
    const int record = answer.Asked<Reqonlyidint_Pb>().id();
    GetModel<HandbookModel>().Change(gid, record);
    Replace(GetModel<CardLibraryModel>().GetCard(record));
  });
  server.On(Msg::Resoutbanner_Pb, [this](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    GetModel<CardLibraryModel>().BannerCardModel = nullptr;
    // A record of 0 stands for no card on this general's banner.
    GetModel<HandbookModel>().Change(gid, 0);
    Replace(nullptr);
  });
}

void PanelActiveBanner::OnSetArgs(const Args& args) {
  const GeneralInfo* general = args.Value<HandbookItemData>(0).data;
  if (!general) return Close();
  gid = general->id;
  currCardModel = args.Get<CardModel>(1);
  // The candidates wait for this reply, because the cards held by the star boss must be left out.
  server.Send(Msg::ReqgetUserStarBoss);
}

void PanelActiveBanner::ListCandidates(const std::vector<int>& heldByStarBoss) {
  // Starts from all the player's cards of this general and drops those in the PVE line-up, with
  // the star boss or already chosen.
  cardModels = GetModel<CardLibraryModel>().GetCardByGid(gid);
  std::erase_if(*cardModels, [&](const CardRecord& card) {
    return card->InPveCorps() || std::ranges::count(heldByStarBoss, card->id) > 0 ||
           (currCardModel && card->id == currCardModel->id);
  });
  Draw();
}

/// The banner card before goes back to the end of the candidates.
void PanelActiveBanner::Replace(CardRecord card) {
  const CardRecord before = std::exchange(currCardModel, std::move(card));
  // Until the first list has arrived there is nothing to rearrange; ListCandidates will draw with
  // the new card.
  if (!cardModels) return;
  if (before) cardModels->push_back(before);
  // Runs after the former card was added, so that even choosing the same card again cannot leave
  // it in both places.
  std::erase_if(*cardModels, [this](const CardRecord& one) {
    return currCardModel && one->id == currCardModel->id;
  });
  Draw();
}

// Needs cardModels to be filled, which both callers see to. The chosen card and the candidates
// share one kind of cell, and the prompt appears when no candidate is left.
void PanelActiveBanner::Draw() {
  selectItem->SetActive(currCardModel != nullptr);
  if (currCardModel) selectItem->GetOrAttach<ItemActiveBanner>().Show(*currCardModel);
  wrap.Show(*cardModels, [this](ItemActiveBanner& cell, const CardRecord& card) {
    cell.Show(*card);
    cell.GetObject().SetName(Format("Card{0}", cell.index));
    cell.OnTap(&cell, [this, id = card->id] { server.Send(Msg::Reqinbanner_Pb, OnlyId(id)); });
  });
  promptDialog.Show(cardModels->empty(), kNoCardForTheBanner);
}

}  // namespace game
