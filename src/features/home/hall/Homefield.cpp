/*
 * Puts the generals of the PVE line-up on the home stage with a name plate each, and keeps both in
 * step with the models. A change of the line-up rebuilds the cast, a change of skin dresses one
 * spot, and a change of level or card id redraws one plate. The hen is separate and follows the
 * state passed to setChicken.
 */
#include "features/home/hall/Homefield.h"

#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/SkinListModel.h"
#include "engine/skins/Skin.h"
#include "ui/Toolkit.h"
#include "ui/generals/RebirthBadge.h"

namespace game {

// --- A name plate

void HomefieldGLabel::Show(CardRecord card) {
  if (card == cardModel) return;
  cardModel = std::move(card);
  // A plate can be given another card, and without this the former card would go on redrawing it.
  following.Clear();
  following.On(cardModel->lv, [this] { UpdateView(); });
  following.On(cardModel->cardid, [this] { UpdateView(); });
  PointerEvents::Of(GetObject()).onClick = [this] {
    SwitchTo(SceneType::SceneCardInfo, cardModel->id);
  };
  UpdateView();
}

// Centres the text and the mark as one group. With a text 100 wide and a mark 26 wide the group is
// 130, the text sits at -15, the mark at 52, and the background becomes 160. The text has to be
// set first, because its width is measured.
void HomefieldGLabel::UpdateView() {
  constexpr int kGap = 4, kMargin = 30;
  const QualityInfo* quality = cardModel->cardInfo->qualityInfo();
  uilabel->SetText(
      Format("[ffb813]Lv{0}[-]  {1}", cardModel->lv.Get(), cardModel->generalInfo->name));
  uiSprite->SetSpriteName(Format("btn_45_n_{0}", quality ? quality->color : 1));

  const int width = uilabel->Width() + kGap + uiSprite->Width();
  const float markX = float(width - uiSprite->Width()) / 2;
  uilabel->GetObject().SetPosition({float(uilabel->Width() - width) / 2, 0, 0});
  uiSprite->GetObject().SetPosition({markX, 0, 0});
  GetObject().Get<Sprite>()->SetWidth(width + kMargin);
  SetCardRebirthIcon(GetObject(), cardModel->cardInfo->rebirth, {markX + 24, 4, 0});
}

// --- The field

/// The plates stay below a second line of lanterns, which never reaches the middle.
Homefield::Homefield()
    : GeneralStage({.plate = "Game/Home/HomefieldGLabel",
                    .pause = 0.1,
                    .highestPlate = 68,
                    .firstAbove = 36}) {}

void Homefield::Created() {
  FollowSceneEffect(ClientConfig::GetInt("shenhe_scenehome_open", 0) != 1);
  if (const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE)) {
    On(lineUp->updateFinish, [this] { UpdateCorps(); });
    UpdateCorps();
  }
}

void Homefield::UpdateCorps() {
  // The old skin listeners carry spot numbers of the former cast, so they go together with the
  // cards.
  cards.clear();
  wardrobes.Clear();
  std::vector<Actor> cast;
  const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE);
  for (const CorpsMember& member : lineUp->corpsMembers()) {
    const CardRecord card = GetModel<CardLibraryModel>().GetCard(member.cardIndex);
    // A member without a card leaves no gap: if the second of three is missing, the third takes
    // spot 1. Members beyond kSpots are passed over.
    if (!card || cards.size() == kSpots) continue;
    SkinModel& wardrobe = GetModel<SkinListModel>().GetSkinModelByGid(card->generalInfo->id);
    // The size before the push is the spot that this card is about to get.
    wardrobes.On(wardrobe.crtSkin,
                 [this, spot = int(cards.size())](int, int skin) { Dress(spot, skin); });
    cast.push_back({card->generalInfo, wardrobe.crtSkin});
    cards.push_back(card);
  }
  Present(std::move(cast));
}

void Homefield::FillPlate(Object& plate, int spot) {
  plate.GetOrAttach<HomefieldGLabel>().Show(cards[size_t(spot)]);
}

// --- The daily egg

void Homefield::setChicken(int state) {
  constexpr double kDelay = 0.2;
  After(kDelay, [this, state] { setDelayChicken(state); });
}

// The hen is made at the first state other than NoEgg and is kept from then on; a later NoEgg only
// hides it.
void Homefield::setDelayChicken(int state) {
  if (!hen && state != NoEgg) {
    hen = Skin::Make("Game/Home/MeiRiJi", nest);
    hen->SetName("MeiRiJi");
    OnTap(hen, [] { Open(PanelName::PanelMeiRiJi); });
  }
  if (!hen) return;
  hen->SetActive(state != NoEgg);
  const bool isResting = state == EggsClaimed;
  hen->Find("Resting")->SetActive(isResting);
  hen->Find("Laying")->SetActive(!isResting);
  const float height = isResting ? 80 : 100;
  // Moving the area up by half its height keeps its foot in place, whether it is 80 or 100 high.
  hen->Get<TapBox>()->SetArea({100, height}, {0, height / 2});
}

}  // namespace game
