/*
 * Runs a general's page: his looks and skills, the ways to his other dialogs and scenes, and his
 * banner card. OnSetArgs keeps a pointer to his table row, and Record() derives the player's data
 * on him from it whenever needed. The banner part is filled later, when the server answers
 * AskForBanner, and is asked for again at each change of the handbook. bannerRecord carries the
 * result to the buttons, with 0 for no banner card.
 */
#include "features/home/handbook/PanelHandbookBox.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/QualityInfo.h"
#include "features/shared/growth/CardInfoSkill.h"
#include "net/Requests.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Equipment.pb.h"
#include "net/messages/Home.pb.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/RebirthBadge.h"

namespace game {
namespace {

constexpr TextId kHeIsNotCollected{3580};

constexpr int kFirstDetailTab = 1, kShownAsBanner = 1;

}  // namespace

void PanelHandbookBox::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnBook", [this] { OpenBiography(); });
  OnButton("BtnCloth", [this] { Leave(SceneType::SceneSkin, Args(mData->id)); });
  OnButton("BtnAbout", [this] { Open(PanelName::PanelGeneralAbout, mData->id); });
  OnButton("Btn_SenteValues", [this] { OpenPriority(); });
  // Passes a null card, because this button shows only while he has no banner card.
  OnButton("BtnFightFlag", [this] { Open(PanelName::PanelActiveBanner, Record(), CardRecord()); });
  // The dialog needs the whole present card, while the page knows only its record id, so the card
  // is fetched first and the dialog opens with the answer.
  OnButton("Btn_Change", [this] {
    WithBannerCard(
        [this](const CardRecord& card) { Open(PanelName::PanelActiveBanner, Record(), card); });
  });
  OnTap(headIcon, [this] {
    Leave(SceneType::SceneCardInfo, Args(bannerRecord, kFirstDetailTab, kShownAsBanner));
  });
  On(GetModel<HandbookModel>().changed, [this] { AskForBanner(); });

  // The preview is made once here, and OnSetArgs only changes the general in it.
  generalPreview = LogicCommon::CreateGPreview();
  generalPreview->GetObject().PutUnder(*figure);
  generalPreview->SetDepth(0);
}

void PanelHandbookBox::OnSetArgs(const Args& args) {
  // Keeps just the table row from the argument. The collected state and the priority values are
  // read afresh through Record(), so they don't go stale while the page is open.
  mData = args.Value<HandbookItemData>(0).data;
  if (!mData) return Close();
  name->SetText(mData->name);
  camp->SetSpriteName(Format("label_13_{0}", mData->country));
  profession->SetSpriteName(Format("label_14_{0}", int(mData->profession)));
  if (const RareInfo* rarity = RareInfoList::GetRareInfoById(mData->rare)) {
    rare->SetSpriteName(Format("bg_tx_s_{0}", rarity->color));
    rareName->SetText(
        Format("[{0}]{1}[-]", QualityInfoList::GetColorStrByColorId(rarity->color), rarity->name));
  }
  skills->GetOrAttach<CardInfoSkill>().InitData(*mData, true);
  generalPreview->SetGeneral(mData, true);
  btnBiography->SetActive(mData->chapter != 0);
  // Hiding the biography button would leave a gap in its row.
  LayOutAgain(*btnBiography->Parent());
  // Both banner parts stay hidden until the server answers. For a general who isn't collected no
  // question is sent, so they remain hidden.
  btnBanner->SetActive(false);
  bannerPanel->SetActive(false);
  AskForBanner();
}

// Here isNull is true for a collected general: when it is false, the tap ends in the tip that he
// isn't collected. The unlock check comes only after that.
void PanelHandbookBox::OpenBiography() {
  if (!Record().isNull) return Warn(kHeIsNotCollected);
  if (CheckUnlock(UnlockId::Biography, true))
    Leave(SceneType::SceneBiographies, Args(mData->id, 0));
}

void PanelHandbookBox::OpenPriority() {
  // One copy of the record serves the check and both values, so they belong together.
  const HandbookItemData record = Record();
  if (!record.isNull) return Warn(kHeIsNotCollected);
  Open(PanelName::PanelElevateSente, mData->id, record.add_priority_value, record.add_priority_num);
}

void PanelHandbookBox::Leave(SceneType scene, const Args& args) {
  SceneMgr::GetInstance().SwitchingScene(scene, args);
  Close();
}

// --- His banner card

void PanelHandbookBox::AskForBanner() {
  // The change event may come while no general is set, and Record() would then dereference null.
  if (!mData || !Record().isNull) return;
  server.Ask(Msg::Reqgetbannergeneralbase_Pb, OnlyId(mData->id),
             [this](const Resbannergeneral_Pb& banner) { ShowBanner(banner); });
}

void PanelHandbookBox::ShowBanner(const Resbannergeneral_Pb& banner) {
  // A card id of 0 in the answer means no banner card, whatever the record id says. Exactly one of
  // the button and the panel is then visible.
  bannerRecord = banner.c_id() != 0 ? banner.id() : 0;
  btnBanner->SetActive(bannerRecord == 0);
  bannerPanel->SetActive(bannerRecord != 0);
  if (bannerRecord == 0) return;
  ResourceMgr::SetUISprite(headIcon, ResourceType::IconGHead, std::to_string(mData->pic));
  flagLvl->SetText(banner.lv());
  // Widened before the addition: 2,000,000,000 + 500,000,000 wouldn't fit in 32 bits.
  flagFight->SetText(int64_t(banner.score()) + GetModel<UserModel>().otherScore);
  if (const CardInfo* card = CardInfoList::GetCardInfoById(banner.c_id())) {
    headIconQuality->SetSpriteName(Format("g_q_{0}", card->quality));
    SetCardRebirthIcon(headIcon->GetObject(), card->rebirth, {-28, 28, 0});
  }
}

// Needs a bannerRecord other than 0. The callback is copied into the handler because the answer
// comes after this method has returned.
void PanelHandbookBox::WithBannerCard(std::function<void(const CardRecord&)> use) {
  Reqgetgeneral_Pb request;
  request.set_id(bannerRecord);
  server.Ask(Msg::Reqgetgeneral_Pb, request,
             [use](const Resgetgeneral_Pb& details) { use(CardModel::Make(details)); });
}

}  // namespace game
