/*
 * Turns what the player owns into a stronger team by rounds of requests, each repeated until it is
 * refused or has nothing left to work on. ChooseTeam fills the member team, on which feeding,
 * training, equipment, stars and skills then work. Train leaves in saved the coins that the next
 * quality lacks, and RaiseSkills and Draw hold back because of it. Cards and bags are copies, so
 * the loops can go on while their requests change the role, but fresh values have to be read
 * again.
 */
#include "world/rules/cards/Growth.h"

#include "app/text/TextParts.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Draw.pb.h"
#include "net/messages/Equipment.pb.h"
#include "net/messages/Exploration.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/months/Player.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Worn.h"

// How he makes his generals stronger, with all that he has.
namespace game::world {

using namespace ProtocolBuf;
using engine::Format;

// ChooseTeam and RaiseStars leave out cards from this profession on.
constexpr int kFirstMaterial = 7;  // among the professions
constexpr int kFoodGeneral = 90;

void Player::Grow() {
  // This still works with the team of the last time. On the first day the team is empty, so nobody
  // is hungry and the manuals stay closed until the next Grow.
  OpenThings();
  ChooseTeam();
  Feed();
  Wear();
  RaiseStars();
  saved = 0;
  for (const int card : team) Train(card);
  // A general whose quality has just risen may be able to learn again, and the second round of
  // training then starts from his new level.
  Feed();
  // Set back because Train only ever lowers a price that is already there; one from the first
  // round could be out of date.
  saved = 0;
  for (const int card : team) Train(card);
  // Comes last because it does nothing while saved is set.
  RaiseSkills();
}

/// Keeps whom he has raised, until another is two qualities better.
void Player::ChooseTeam() {
  std::vector<Card> cards = Cards();
  std::erase_if(cards, [&](const Card& card) { return Profession(card) >= kFirstMaterial; });
  std::ranges::stable_sort(cards, std::greater(), [&](const Card& card) {
    // Members get two qualities on top, and the score decides between equals. A member of quality
    // 3 counts as 5: he stays ahead of a newcomer of 4, is compared by score with one of 5 and
    // gives way to one of 6.
    const int head = std::ranges::count(team, card.id()) ? 2 : 0;
    return std::pair(QualityOf(card.c_id()) + head, card.score());
  });
  std::vector<int> chosen;
  std::set<int> generals;
  for (const Card& card : cards) {
    // The size is tested first, so a full team takes nobody else. The insertion fails for a second
    // card of the same general, and only the better one goes in.
    if (chosen.size() < size_t(kLineUpSize) && generals.insert(GeneralOf(card.c_id())).second)
      chosen.push_back(card.id());
  }
  // The same members in another order are no change, so nothing is sent and team keeps its old
  // order.
  if (std::ranges::is_permutation(chosen, team)) return;
  // Has to be set before the request, because TeamAs reads it.
  team = chosen;
  Ask(Msg::Reqcorpschangemem_Pb, "type: 1" + TeamAs("ids"));
}

bool Player::IsHungry() const {
  return std::ranges::any_of(team, [&](int record) {
    // A card that is gone counts as fed. The player's own level is the limit for his generals.
    const auto card = CardOf(record);
    return card && card->lv() < Level();
  });
}

/// Opens wine, purses and chests, and reads manuals while somebody can learn. Stamina is kept for
/// when he needs it.
void Player::OpenThings() {
  constexpr int kRations = 401, kBuns = 409, kManual = 601, kManualsAtOnce = 20;
  for (const Storageitem& item : Bag()) {
    const auto row = realm.rows.Item(ItemType(item.item_type()), item.item_id());
    if (!row || row->Int("is_use") == 0 || row->Int("need") > 0 || item.item_id() == kRations ||
        item.item_id() == kBuns)
      continue;
    if (item.item_id() != kManual) {
      Ask(Msg::Reqstorageuse_Pb, Format("id: {0} num: {1}", item.id(), item.item_num()));
      continue;
    }
    // 45 manuals are read as 20, 20 and 5. Feeding after each lot lets IsHungry see the new
    // levels, so the rest stays closed once all have learned enough.
    for (int left = item.item_num(); left > 0 && IsHungry(); left -= kManualsAtOnce) {
      Ask(Msg::Reqstorageuse_Pb,
          Format("id: {0} num: {1}", item.id(), std::min(left, kManualsAtOnce)));
      Feed();
    }
  }
}

void Player::Feed() {
  std::vector<Card> food = Cards();
  std::erase_if(food, [](const Card& card) { return GeneralOf(card.c_id()) != kFoodGeneral; });
  while (!food.empty()) {
    // Looked for again after each meal, so the food goes round and the levels stay close together.
    // On a tie the earlier member eats.
    std::optional<Card> weakest;
    for (const int record : team) {
      const auto card = CardOf(record);
      if (card && card->lv() < Level() && (!weakest || card->lv() < weakest->lv())) weakest = card;
    }
    // Nobody can learn any more, so all the food that is left is sold in one request.
    if (!weakest) {
      std::string sold;
      for (const Card& card : food) sold += Format(" sell: {0}", card.id());
      Ask(Msg::Reqsellbag_Pb, sold);
      return;
    }
    std::string eaten;
    // Up to five cards are taken from the end, so twelve go as 5, 5 and 2.
    for (int i = 0; i < 5 && !food.empty(); ++i, food.pop_back())
      eaten += Format(" use_ids: {0}", food.back().id());
    // After a refusal the cards stay in his bag; they have only left this copy of the list.
    if (!Ask(Msg::Reqaddgeneralexp_Pb, Format("id: {0}", weakest->id()) + eaten)) return;
  }
}

/// Raises a general's own five pieces, and with them and his level his quality.
void Player::Train(int record) {
  // Makes another pass as long as the last one was granted anything, since a better piece or
  // quality can open the next step. The flag is cleared as each pass begins.
  for (bool hasMoved = true; std::exchange(hasMoved, false);) {
    const auto card = CardOf(record);
    if (!card) return;
    const Growth growth = GrowthOf(Visit(realm, Self()), *card);
    for (int slot = 1; slot <= kOwnSlots; ++slot) {
      const Growth::Piece piece = growth.equipment[size_t(slot - 1)];
      const std::string which = Format("id: {0} pos: {1}", record, slot);
      if (piece.lv < kLevelsOfPiece) {
        // The operator |= evaluates its right side in any case, so the request is sent even if an
        // earlier slot has already moved.
        hasMoved |= Ask(Msg::Reqenhanced_Pb, which + " all: 1");
      } else if (piece.quality < QualityOf(card->c_id())) {
        // Only a piece at its highest level gets here, and its quality never goes past that of the
        // general.
        hasMoved |= Ask(Msg::Reqequipupqua_Pb, which);
      }
    }
    // Quality is asked for only at the highest level of the present one. The jump still checks
    // hasMoved, so progress with a piece brings another pass.
    if (card->lv() < HighestLevel(QualityOf(card->c_id()))) continue;
    if (Ask(Msg::Reqaddgeneralqua_Pb, Format("id: {0}", record))) {
      hasMoved = true;
    } else {
      for (const ItemData& price : realm.rows.Card(card->c_id())->ItemsIn("up_q_need")) {
        if (price.type == ItemType::Coin && price.num > Coins())
          saved = saved > 0 ? std::min(saved, price.num) : price.num;
      }
    }
  }
}

/// Raises the lowest first, since a rebirth asks for all of them.
void Player::RaiseSkills() {
  // Refused skills are not tried again in this call; otherwise the lowest one would be asked for
  // without end.
  std::set<std::pair<int, int>> done;
  while (Has(ItemType::SkillPoint) > 0 && saved == 0) {
    // Tuples compare by level first, then by card and skill. The start value loses to any real
    // skill, and its card of 0 shows below that none was left.
    std::tuple<int, int, int> next(INT_MAX, 0, 0);  // level, card, skill
    for (const int record : team) {
      const auto card = CardOf(record);
      if (!card) continue;
      for (const OwnSkill& skill :
           SkillsOf(realm.rows, card->c_id(), GrowthOf(Visit(realm, Self()), *card))) {
        if (!done.contains({record, skill.id})) next = std::min(next, {skill.lv, record, skill.id});
      }
    }
    const auto [level, card, skill] = next;
    if (card == 0) return;
    if (!Ask(Msg::Requpgeneralskill_Pb, Format("id: {0} s_id: {1}", card, skill)))
      done.insert({card, skill});
  }
}

/// Puts on the best pieces that he has or can buy, refined as far as it goes.
void Player::Wear() {
  constexpr int kRefiningStone = 2301, kStonesForPiece = 10;
  for (const Row& goods : realm.rows.All("DB/equip_pieces_shop_prop")) {
    // Only goods at the price for his level are bought: 40 below level 20, 120 below level 40 and
    // 400 from there on.
    const int piece = goods.Int("item_id"), finest = Level() < 20 ? 40 : Level() < 40 ? 120 : 400;
    if (goods.Int("item_type") == int(ItemType::CardNewEquip) && goods.Int("price") == finest &&
        Has(ItemType::CardNewEquip, piece) < kLineUpSize)
      Ask(Msg::Reqshopbuy_Pb, Format("type: 8 id: {0} num: 1", goods.Int("id")));
  }
  if (Has(ItemType::Prop, kRefiningStone) < kStonesForPiece)
    Ask(Msg::Reqshopbuy_Pb, "type: 8 id: 2309 num: 10");
  for (const int record : team) {
    for (const Storageitem& item : Bag()) {
      const Visit visit(realm, Self());
      // The card is read again for each item, so the comparison sees what an earlier item in the
      // bag has already replaced.
      const auto card = CardOf(record);
      const Newequipitem* piece = PieceOf(item.content(), visit);
      // A piece with a c_id above zero is already in use and is not taken from its wearer.
      if (!card || item.item_type() != int(ItemType::CardNewEquip) || !piece || piece->c_id() > 0)
        continue;
      const Row row = RowOfPiece(*piece, visit);
      const Newequipitem* worn = PieceOf(WornBy(*card)[size_t(row.Int("pos") - 1)], visit);
      // The worn piece counts with its refinement, the new one without: against 100 with 30
      // refined, a piece of 120 stays in the bag and one of 131 is put on.
      const int before = worn ? RowOfPiece(*worn, visit).Int("score") + worn->r_score() : 0;
      if (row.Int("score") > before)
        Ask(Msg::Requsenewequip_Pb, Format("id: {0} s_id: {1}", record, item.id()));
    }
    if (const auto card = CardOf(record)) {
      for (const int piece : WornBy(*card)) {
        if (piece == 0) continue;
        // Enhances until that is refused, then tries the quality, and after a success goes back to
        // enhancing. It ends when both are refused in a row.
        while (Ask(Msg::reqdonewenhanced, Format("id: {0} all: 1", piece)) ||
               Ask(Msg::reqdonewupquality, Format("id: {0}", piece))) {
        }
      }
    }
  }
}

/// Cards of the same general go into his stars. Of the rest he keeps a dozen.
void Player::RaiseStars() {
  constexpr size_t kKept = 12;
  std::vector<Card> spare;
  for (const Card& card : Cards()) {
    // Level 1 marks cards that nobody has invested in; raised ones, those in use and the team
    // itself are never given away.
    const bool isFree = Profession(card) < kFirstMaterial && IsIdle(card) && card.lv() == 1 &&
                        !std::ranges::count(team, card.id());
    if (!isFree) continue;
    const auto twin = std::ranges::find_if(team, [&](int record) {
      const auto other = CardOf(record);
      return other && GeneralOf(other->c_id()) == GeneralOf(card.c_id());
    });
    // A card without a twin in the team, or one that the twin cannot take, becomes spare.
    if (twin == team.end() ||
        !Ask(Msg::reqaddgeneralstarexp, Format("id: {0} use_ids: {1}", *twin, card.id())))
      spare.push_back(card);
  }
  if (spare.size() <= kKept) return;
  std::ranges::sort(spare, {}, [](const Card& card) { return QualityOf(card.c_id()); });
  // The lowest qualities stand first and resize cuts off the end, so the best twelve are left out
  // of the list and stay with him. Of 15 spare cards, the first 3 are released.
  spare.resize(spare.size() - kKept);
  std::string released;
  for (const Card& card : spare) released += Format(" sell: {0}", card.id());
  Ask(Msg::Reqdodecompose_Pb, released);
}

/// Raises goddesses, stars in the sky, mastery, the forge and the guild's crafts.
void Player::Bless() {
  constexpr int kForgeParts = 4, kSteel = 2302, kSteelForPieces = 30;
  for (const Row& goddess : realm.rows.All("DB/goddess_list")) {
    const std::string her = Format("id: {0}", goddess.Int("id"));
    Ask(Msg::Reqdoactivate_Pb, her);
    // Any success starts again with the first request, so the cheapest way to end is four refusals
    // in a row.
    while (Ask(Msg::Reqdouplv_Pb, her) || Ask(Msg::Reqdoupstar_Pb, her) ||
           Ask(Msg::reqdoUpSupLv, her) || Ask(Msg::reqdoUpSupEnhanced, her)) {
    }
  }
  // The numbers come from his notes and are read again each time, so mansions and nodes are opened
  // strictly in order.
  while (Ask(Msg::Reqactivatemansion, Format("id: {0}", Note("stars/mansions") + 1)) ||
         Ask(Msg::Reqactivatenode, Format("id: {0}", Note("stars/nodes") + 1))) {
  }
  for (const Row& node : realm.rows.All("DB/general_mastery_list")) {
    while (Ask(Msg::Reqmasteryuplv_Pb,
               Format("type: {0} m_id: {1}", node.Int("type"), node.Int("id")))) {
    }
  }
  // A set, so that two generals of one profession do not have it forged twice.
  std::set<int> professions;
  for (const int record : team) {
    if (const auto card = CardOf(record)) professions.insert(Profession(*card));
  }
  for (const int profession : professions) {
    for (int part = 1; part <= kForgeParts; ++part) {
      // Stops at 30 steel, which stays for his pieces.
      while (Has(ItemType::Prop, kSteel) > kSteelForPieces &&
             Ask(Msg::Reqdoforge, Format("id: {0} pos: {1}", profession, part))) {
      }
    }
  }
}

/// Buys what honour, feats, the guild's shares and the hunt's emblems can pay, the finest first.
void Player::SpendHonours() {
  constexpr struct {
    int shop;
    const char* table;
  } kShops[] = {{3, "DB/union_shop_prop"}, {4, "DB/sports_shop_prop"}, {5, "DB/feat_shop_prop"}};
  constexpr int kSoldFreely = 1, kMostRaffles = 10, kFullPurse = 100'000'000;
  if (Has(ItemType::Feats) > kFullPurse) return;  // it could buy all, and would hide what comes in
  const std::string senior = "id: 2", firstCard = "id: 1";
  for (const auto& [shop, table] : kShops) {
    std::vector<Row> goods = realm.rows.All(table);
    std::erase_if(goods, [](const Row& row) { return row.Int("sell_type") == kSoldFreely; });
    // Goes through the table from its end, so the last rows get the first claim on the currency.
    for (const Row& row : goods | std::views::reverse) {
      const std::string which = Format("type: {0} id: {1}", shop, row.Int("id"));
      // Tries the whole lot first, then single ones. If a lot has 5 and he can pay for 3, the lot
      // is refused and three single purchases follow.
      if (!Ask(Msg::Reqshopbuy_Pb, Format("{0} num: {1}", which, row.Int("sell_num")))) {
        while (Ask(Msg::Reqshopbuy_Pb, which + " num: 1")) {
        }
      }
    }
  }
  const std::vector<int> offered = ParseInts(device.Get(Msg::Reqreturnshop_Pb).shop_info());
  for (size_t i = 0; i < offered.size(); ++i) {
    const bool isTwin = std::ranges::any_of(team, [&](int record) {
      const auto card = CardOf(record);
      return card && GeneralOf(card->c_id()) == GeneralOf(offered[i]);
    });
    // The request counts the offers from 1, the vector from 0.
    if (isTwin) Ask(Msg::Reqbuygeneralbyreturn_Pb, Format("id: {0}", i + 1));
  }
  for (int i = 0; i < kMostRaffles; ++i) {
    // An item is picked only after a raffle was granted. The two raffles do not depend on each
    // other, so one may be refused while the other goes on.
    if (Ask(Msg::Reqdoraffle, senior)) Ask(Msg::Reqgetraffleitem, firstCard);
    if (Ask(Msg::Reqtreasuredoraffle_Pb, senior)) Ask(Msg::Reqstreasuregetraffleitem_Pb, firstCard);
  }
}

/// Draws all that is free, and ten at a time while he can pay it.
void Player::Draw() {
  constexpr int kCommonBag = 1, kCoinsForDraws = 500'000, kSeniorBag = 2, kMostDraws = 3,
                kDrawTicket = 3001, kGoldForRations = 500, kRationsOffer = 2, kEnoughBuns = 5,
                kTicketOffer = 4, kSkillPointsOffer = 6, kSweepTicket = 402, kTicketsADay = 30;
  for (const Row& bag : realm.rows.All("DB/general_card_bag"))
    Ask(Msg::Requsecardbag_Pb, Format("id: {0} free: 1 is_serial: 0", bag.Int("id")));
  Ask(Msg::Reqdodraw_Pb, "free: 1 is_serial: 0");
  // What is left after all growth goes into cards, for souls and stars.
  while (Coins() > kCoinsForDraws + saved &&
         Ask(Msg::Requsecardbag_Pb, Format("id: {0} free: 0 is_serial: 1", kCommonBag))) {
    // New cards go into stars or are released before the next draw. The loop leaves 500000 coins
    // plus those saved for a quality, so with 200000 saved it stops at 700000.
    RaiseStars();
  }
  while (Has(ItemType::Prop, kDrawTicket) > 0 &&
         Ask(Msg::Requsecardbag_Pb, Format("id: {0} free: 0 is_serial: 0", kSeniorBag))) {
    // The team is chosen first, so that a better newcomer joins it before RaiseStars looks for
    // cards to give away.
    ChooseTeam();
    RaiseStars();
  }
  for (int i = 0; i < kMostDraws; ++i) {
    if (!Ask(Msg::Requsecardbag_Pb, Format("id: {0} free: 0 is_serial: 1", kSeniorBag))) break;
    ChooseTeam();
    RaiseStars();
  }
  // With less than 500 gold he buys none of the supplies below.
  if (Gold() < kGoldForRations) return;
  if (Coins() > kCoinsForDraws && Has(ItemType::SkillPoint) == 0)
    Ask(Msg::Reqshopbuy_Pb, Format("type: 1 id: {0} num: 10", kSkillPointsOffer));
  if (Buns() < kEnoughBuns)
    Ask(Msg::Reqshopbuy_Pb, Format("type: 1 id: {0} num: 3", kRationsOffer));
  if (Has(ItemType::Prop, kSweepTicket) < kTicketsADay)
    Ask(Msg::Reqshopbuy_Pb, Format("type: 1 id: {0} num: {1}", kTicketOffer, kTicketsADay));
}

}  // namespace game::world
