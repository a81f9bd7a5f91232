/*
 * Turns a card, or the server's forecast for it, into one common set of values and draws that set
 * for one side of an inheritance. Show fills the card, the present column and the experience bar,
 * and keeps the values in `present`. ShowNext fills the second column and colours it against
 * `present`, so Show has to come first.
 */
#include "cards/inherit/InheritSide.h"

#include "cards/model/QualityInfo.h"
#include "cards/model/growth/CardLevels.h"
#include "net/messages/Cards.pb.h"

namespace game {

CardStanding CardStanding::Of(const CardModel& card) {
  const CardInfo& row = *card.cardInfo;
  // Level 1 has the bare values of the row, so growth counts from the level above it: atk 100 with
  // atk_add 2.5 gives 125 at level 11.
  const auto gained = float(card.lv - 1);
  return {.lv = card.lv,
          .exp = card.cardExp,
          .quality = row.quality,
          .rebirth = row.rebirth,
          .star = card.star,
          .score = card.score(),
          .atk = ToInt32(row.atk_add * gained + float(row.atk)),
          .red = ToInt32(row.red_add * gained + float(row.red))};
}

CardStanding CardStanding::Of(const ProtocolBuf::Ginheritinfo& preview) {
  return {.lv = preview.lv(),
          .exp = preview.exp(),
          .quality = preview.quality(),
          .rebirth = preview.rebirth(),
          .star = preview.star(),
          .score = preview.score(),
          .atk = preview.atk(),
          .red = preview.red()};
}

// Switches its own object on again, since InheritSide::Clear hides it; a quality missing from the
// table leaves the name blank.
void StandingColumn::InitInfo(const CardStanding& standing) {
  const QualityInfo* grade = QualityInfoList::GetQualityInfoById(standing.quality);
  GetObject().SetActive(true);
  lv->SetText(standing.lv);
  quality->SetText(grade ? grade->name : "");
  rebirth->SetText(standing.rebirth);
  score->SetText(standing.score);
  atk->SetText(standing.atk);
  hp->SetText(standing.red);
  star->SetText(standing.star);
}

void StandingColumn::Compare(const CardStanding& now, const CardStanding& before) {
  // Works on the numbers and not on the shown texts, so quality is compared by its id: from 4 to 5
  // is a gain of 1 and turns green. Equal values are set to white, which also removes the colour
  // of an earlier comparison.
  const auto colour = [&](Label& value, int CardStanding::*field) {
    const int gain = now.*field - before.*field;
    value.SetColor(gain > 0 ? Color(0, 1, 0) : gain < 0 ? Color(1, 0, 0) : Color(1, 1, 1));
  };
  colour(*lv, &CardStanding::lv);
  colour(*quality, &CardStanding::quality);
  colour(*rebirth, &CardStanding::rebirth);
  colour(*score, &CardStanding::score);
  colour(*atk, &CardStanding::atk);
  colour(*hp, &CardStanding::red);
  colour(*star, &CardStanding::star);
}

void InheritSide::Show(const GeneralInfo& general, const CardStanding& standing) {
  present = standing;
  // The row is sought by the quality in `standing`, which for a forecast may differ from that of
  // the card itself. Without a row the card is hidden, but the values still show.
  const CardInfo* row = CardInfoList::GetCardInfoByGeneralId(general.id, standing.quality);
  card->SetActive(row != nullptr);
  if (row) card->GetOrAttach<CardItem>().InitData(*row, standing.lv, standing.star);
  curInfo->GetOrAttach<StandingColumn>().InitInfo(standing);

  using Levels = General_CardInfo_Lv_Info;
  // At level 10 the bar is measured against Need_exp of the row for level 11; if there is no such
  // row, NeedExp for level 10 is used.
  const auto next = Levels::GetCardInfoByLv(standing.lv + 1, standing.rebirth);
  bar.Show(standing.exp, next ? next->Need_exp : Levels::NeedExp(standing.lv, standing.rebirth), 1);
}

void InheritSide::ShowNext(const CardStanding& standing) {
  auto& column = nextInfo->GetOrAttach<StandingColumn>();
  column.InitInfo(standing);
  column.Compare(standing, present);
}

void InheritSide::InitRare(const GeneralInfo& general) {
  const RareInfo* rarity = RareInfoList::GetRareInfoById(general.rare);
  rare->GetObject().SetActive(rarity != nullptr);
  if (!rarity) return;
  rare->SetSpriteName(Format("bg_tx_s_{0}", rarity->color));
  rareName->SetText(
      Format("[{0}]{1}[-]", QualityInfoList::GetColorStrByColorId(rarity->color), rarity->name));
}

void InheritSide::Clear() {
  card->SetActive(false);
  curInfo->SetActive(false);
  nextInfo->SetActive(false);
  bar.Clear();
}

}  // namespace game
