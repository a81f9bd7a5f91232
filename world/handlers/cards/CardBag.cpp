// Selling, releasing, resetting and inheriting.
#include "world/handlers/cards/CardHandlers.h"
#include "world/rules/cards/Growth.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kCannotInherit{2008}, kNothingToReset{2014};

// --- Selling and releasing

void SellCards(const Reqsellbag_Pb& asked, Visit& visit) {
  const auto sold = UseUpCards(asked.sell(), visit);
  // With no cards used up there is nothing to pay for, so the handler stops without an answer of
  // its own.
  if (sold.empty()) return;
  int coins = 0;
  for (const Gbagitem& card : sold) coins += RowOfCard(card, visit).Int("sell_price");
  visit.Give({ItemType::Coin, 0, coins});
  Ressellcom_Pb reply;
  reply.set_coin(coins);
  visit.Answer(Msg::Ressellcom_Pb, reply);
}

void ReleaseCards(const Reqsellbag_Pb& asked, Visit& visit) {
  const auto released = UseUpCards(asked.sell(), visit);
  if (released.empty()) return;
  // Returns are summed by type and id, so two cards that give 3 and 5 of the same item yield one
  // entry of 8.
  std::map<std::pair<ItemType, int>, int> sums;
  for (const Gbagitem& card : released) {
    // One material card is enough to refuse the request, before any return is given.
    if (IsMaterial(card, visit)) return visit.Refuse(kWrongKindOfCard);
    for (const ItemData& item : RowOfCard(card, visit).ItemsIn("card_return")) {
      sums[{item.type, item.id}] += item.num;
    }
  }
  Items returns;
  for (const auto& [kind, num] : sums) returns.emplace_back(kind.first, kind.second, num);
  visit.Give(returns);
  Resdodecompose_Pb reply;
  WriteItems(returns, *reply.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::Resdodecompose_Pb, reply);
}

// --- Resetting

int PriceOfReset(const Gbagitem& card, const Visit& visit) {
  // Both the price told beforehand and the one charged come from here, so they agree for the same
  // level. At 5 gold per level a card of level 20 costs 100.
  return card.lv() * visit.realm.rows.Setting("general_reset_gold_per_lv");
}

void TellResetPrice(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  Resresetgeneralneedgold_Pb reply;
  reply.set_need_gold(PriceOfReset(*card, visit));
  visit.Answer(Msg::Resresetgeneralneedgold_Pb, reply);
}

/// Level, equipment and skills begin anew; quality and stars stay.
void ResetCard(const Reqonlyidint_Pb& asked, Visit& visit) {
  Rows& rows = visit.realm.rows;
  auto card = IdleCard(asked.id(), visit);
  if (!card) return;
  if (IsMaterial(*card, visit)) return visit.Refuse(kWrongKindOfCard);

  Items returns;
  // Collects what a row gives back on reset; a missing row adds nothing.
  const auto giveBack = [&](const std::optional<Row>& row) {
    if (row) std::ranges::copy(row->ItemsIn("reset_get"), std::back_inserter(returns));
  };
  // What the card has grown to is read before anything changes, since the returns depend on the
  // old level, equipment and skills.
  const Growth growth = GrowthOf(visit, *card);
  const int rebirth = RebirthOf(card->c_id());
  giveBack(rows.FindWhere("DB/general_card_lv", {{"lv", card->lv()}, {"rebirth", rebirth}}));
  for (int slot = 0; slot < kOwnSlots; ++slot) {
    giveBack(EnhanceRow(rows, slot, growth.equipment[size_t(slot)]));
  }
  for (const OwnSkill& skill : SkillsOf(rows, card->c_id(), growth)) {
    giveBack(SkillLevelRow(rows, skill.lv, rebirth));
  }
  // A card of level 1 can still be reset if its equipment or skills give something back. Only when
  // there is neither level nor return is it refused.
  if (card->lv() == 1 && returns.empty()) return visit.Refuse(kNothingToReset);
  if (!visit.Pay({{ItemType::Gold, 0, PriceOfReset(*card, visit)}})) return;
  visit.Give(returns);

  Growth fresh = FirstGrowth(rows, card->c_id());
  // The experience towards the next star lies in the growth, not on the card, so it has to be
  // carried over by hand. The stars themselves are on the card and are simply not touched.
  fresh.starExp = growth.starExp;
  SetGrowth(visit, card->id(), fresh);
  card->set_lv(1);
  card->set_exp(0);
  visit.ChangeCard(*card);
  visit.Answer(Msg::ResresetGeneral_Pb, Granted());
}

// --- Inheriting: two generals exchange quality, level, stars, equipment and skills

struct Inheritance {
  // Both are copies from before the exchange, so GrownLike can still read the old values of either
  // card after the other has been changed.
  Gbagitem giver, heir;
  int souls = 0, coins = 0;
};

// Checks the pair and works out the price for both the preview and the exchange itself. The
// callers just stop when it returns nothing.
std::optional<Inheritance> InheritanceOf(const Reqgeneralinherit_Pb& asked, Visit& visit) {
  Rows& rows = visit.realm.rows;
  const auto giver = IdleCard(asked.c_id(), visit);
  // The second card is looked up only if the first one passed.
  const auto heir = giver ? IdleCard(asked.j_id(), visit) : std::nullopt;
  if (!heir) return std::nullopt;
  const auto rarity = [&](const Gbagitem& card) {
    return rows.Find("DB/general_list", GeneralOf(card.c_id())).value().Int("rare_id");
  };
  const int quality = QualityOf(giver->c_id());
  // The two must be different cards, neither a material, and of equal rarity. The giver needs the
  // minimum quality and may not be below the heir; equal quality is allowed.
  if (giver->id() == heir->id() || IsMaterial(*giver, visit) || IsMaterial(*heir, visit) ||
      rarity(*giver) != rarity(*heir) || quality < rows.Setting("general_inherit_quality") ||
      quality < QualityOf(heir->c_id())) {
    visit.Refuse(kCannotInherit);
    return std::nullopt;
  }
  // Only the giver sets the price. With quality 6 at 10 souls each and level 30 at 1000 coins
  // each, it is 60 souls and 30000 coins.
  return Inheritance{*giver, *heir, quality * rows.Setting("general_inherit_souls_per_quality"),
                     giver->lv() * rows.Setting("general_inherit_coin_per_lv")};
}

/// The card with what the other one has grown to.
Gbagitem GrownLike(Gbagitem card, const Gbagitem& other) {
  // The card keeps its own id and general; only the quality part of its card id comes from the
  // other one.
  card.set_c_id(CardId(GeneralOf(card.c_id()), QualityOf(other.c_id())));
  card.set_lv(other.lv());
  card.set_exp(other.exp());
  card.set_star(other.star());
  return card;
}

void ExchangeGrowth(const Inheritance& pair, Visit& visit) {
  // Both growths are read before either is written. Otherwise the second read would return what
  // the first write had just put there.
  const Growth givers = GrowthOf(visit, pair.giver), heirs = GrowthOf(visit, pair.heir);
  SetGrowth(visit, pair.giver.id(), heirs);
  SetGrowth(visit, pair.heir.id(), givers);
}

void WritePreview(const Gbagitem& card, const Visit& visit, Ginheritinfo& preview) {
  CopyShared(card, preview);
  // The strength counts the growth stored for this card's id, so the exchange must already have
  // been made when this is called.
  preview.set_score(StrengthOf(visit, card).power.score + visit.Main().other_score());
  // Bare, like the present values that the dialog shows beside them.
  const Row row = RowOfCard(card, visit);
  preview.set_atk(AtLevel(row.Int("atk"), row.Float("atk_add"), card.lv()));
  preview.set_red(AtLevel(row.Int("red"), row.Float("red_add"), card.lv()));
  preview.set_quality(QualityOf(card.c_id()));
  preview.set_rebirth(RebirthOf(card.c_id()));
}

void PreviewInheritance(const Reqgeneralinherit_Pb& asked, Visit& visit) {
  const auto pair = InheritanceOf(asked, visit);
  if (!pair) return;
  Resginheritinfo_Pb reply;
  reply.set_use_return(pair->souls);
  reply.set_use_coin(pair->coins);
  // The exchange is really carried out on the notes, so that StrengthOf counts the new equipment
  // and skills, and then taken back. Nothing between here and the restoring line may return early,
  // or the exchange would stay without being paid for.
  const Notes before = visit.role.notes;
  ExchangeGrowth(*pair, visit);
  // The giver's card comes first in the reply, then the heir's.
  WritePreview(GrownLike(pair->giver, pair->heir), visit, *reply.add_ginheritinfo());
  WritePreview(GrownLike(pair->heir, pair->giver), visit, *reply.add_ginheritinfo());
  visit.role.notes = before;
  visit.Answer(Msg::Resinheritinfo_PbData, reply);
}

void Inherit(const Reqgeneralinherit_Pb& asked, Visit& visit) {
  // The pair is checked and priced anew, because the cards may have changed since a preview.
  const auto pair = InheritanceOf(asked, visit);
  if (!pair) return;
  if (!visit.Pay({{ItemType::GeneralSoul, 0, pair->souls}, {ItemType::Coin, 0, pair->coins}}))
    return;
  ExchangeGrowth(*pair, visit);
  // Growth and card are stored apart, so an exchange needs both ExchangeGrowth and these two
  // changes.
  visit.ChangeCard(GrownLike(pair->giver, pair->heir));
  visit.ChangeCard(GrownLike(pair->heir, pair->giver));
  visit.Answer(Msg::Resgeneralinherit_PbBack, Granted());
}

}  // namespace

void AddCardBag(Handlers& handlers) {
  handlers.On(Msg::Reqsellbag_Pb, SellCards);
  handlers.On(Msg::Reqdodecompose_Pb, ReleaseCards);
  handlers.On(Msg::Reqresetgeneralneedgold_Pb, TellResetPrice);
  handlers.On(Msg::ReqresetGeneral_Pb, ResetCard);
  // This request and the next carry the same message type: the one ending in PbData only previews,
  // the one ending in PbBack pays and exchanges.
  handlers.On(Msg::Reqgeneralinherit_PbData, PreviewInheritance);
  handlers.On(Msg::Reqgeneralinherit_PbBack, Inherit);
}

}  // namespace game::world
