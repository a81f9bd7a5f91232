/*
 * Keeps a page for each general he has collected, with the record number of the card that serves
 * as that general's banner and the priority added by props. Collect makes the pages, both when the
 * handbook is opened and when a card is gained. The banner handlers move cards between the bag and
 * the banners, and have to keep g_b_id in step with each move. AddBonds, AddBanners and
 * AddRaisedPriority read the pages when the strength of a card is reckoned.
 */
#include "app/text/TextParts.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"
#include "world/handlers/home/Home.h"
#include "world/rules/cards/Banners.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"

// The handbook with its bonds, banners and priority values.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kCardIsInTheLineUp{2204}, kNoMoreStones{2205}, kCardIsAway{2206};

const auto& PagesOf(const Visit& visit) {
  return visit.role.game.Read(Msg::Reqgeneralhandbook_Pb).ghandbook();
}

/// Returns null for a general who is not collected.
const Ghandbook* PageOfGeneral(int general, const Visit& visit) {
  const auto found = std::ranges::find(PagesOf(visit), general, &Ghandbook::g_id);
  return found == PagesOf(visit).end() ? nullptr : &*found;
}

// Finds the general's page or adds an empty one, so callers that must not create a page have to
// check PageOfGeneral first. A g_b_id of 0 means that no banner is set.
Ghandbook& ChangePage(int general, Visit& visit) {
  auto& pages = *visit.role.game.Change(Msg::Reqgeneralhandbook_Pb).mutable_ghandbook();
  const auto found = std::ranges::find(pages, general, &Ghandbook::g_id);
  if (found != pages.end()) return *found;
  Ghandbook& page = *pages.Add();
  page.set_g_id(general);
  page.set_g_b_id(0);
  page.set_add_priority_value(0);
  page.set_add_priority_num(0);
  return page;
}

// An empty result means that the card is free to become a banner. Standing in a line-up is
// reported before being away.
std::optional<Report> WhyNoBanner(const Gbagitem& card) {
  if (!TextParts::Entries(card.corps()).empty()) return kCardIsInTheLineUp;
  return card.is_explore() > 0 ? std::optional(kCardIsAway) : std::nullopt;
}

/// Enters the general of each card that he has now.
void Collect(Visit& visit) {
  for (const Gbagitem& card : visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem()) {
    // The page is looked for by reading first, so ChangePage runs only for a general who is new;
    // further cards of the same general find the page already there.
    if (!PageOfGeneral(GeneralOf(card.c_id()), visit)) ChangePage(GeneralOf(card.c_id()), visit);
  }
  // The pages are read anew by index at each step, because the body changes them through
  // ChangePage.
  for (int i = 0; i < PagesOf(visit).size(); ++i) {
    const int banner = PagesOf(visit)[i].g_b_id();
    // Nothing is to be mended where no banner is set, or where its card already lies among the
    // banners.
    if (banner == 0 || BannerCard(banner, visit)) continue;
    // In older saves it still lies in the card bag, or may have left it.
    const Gbagitem* card = visit.Card(banner);
    if (card && !WhyNoBanner(*card)) {
      MoveToBanner(banner, visit);
    } else {
      // The card is gone or in use elsewhere, so the page forgets it and the general has no
      // banner.
      ChangePage(PagesOf(visit)[i].g_id(), visit).set_g_b_id(0);
    }
  }
}

/// A bond strengthens each of its generals once all of them have been collected.
void AddBonds(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power&) {
  // Bonds are tested one by one, so a general who belongs to two complete bonds gets the effects
  // of both. What counts is the page, not the card: a general stays collected after his card has
  // left the bag.
  for (const Row& bond : visit.realm.rows.All("DB/general_friend")) {
    const std::vector<int> generals = ParseInts(bond.Text("need_general"));
    if (std::ranges::count(generals, GeneralOf(card.c_id())) > 0 &&
        std::ranges::all_of(generals, [&](int general) { return PageOfGeneral(general, visit); })) {
      AddAttributes(record, bond.Text("add_eft"));
    }
  }
}

// --- Banners

/// The bare power of a card, since the banners themselves add to its whole one.
int ScoreAsBanner(const Gbagitem& card, const Visit& visit) {
  const auto row = visit.realm.rows.Card(card.c_id());
  // A card without a row in the tables counts as 0 rather than stopping the sum.
  return row ? AtLevel(row->Int("score"), row->Int("score_add"), card.lv()) : 0;
}

int ScoreOfBanners(const Visit& visit) {
  int score = 0;
  for (const Gbagitem& card : BannerCards(visit)) score += ScoreAsBanner(card, visit);
  return score;
}

void SetBanner(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Gbagitem* card = visit.Card(asked.id());
  if (!card) return visit.Refuse();
  if (const auto why = WhyNoBanner(*card)) return visit.Refuse(*why);
  // The page belongs to the general, not to the card, so each general has one banner at most, and
  // a second card of his takes the place of the first.
  Ghandbook& page = ChangePage(GeneralOf(card->c_id()), visit);
  // The former card must go back while g_b_id still names it; the new number is written last.
  ReturnToBag(page.g_b_id(), visit);
  MoveToBanner(asked.id(), visit);
  page.set_g_b_id(asked.id());
}

void TakeBannerOff(const Reqonlyidint_Pb& asked, Visit& visit) {
  // The id is a general's here, whereas SetBanner is asked with the record number of a card.
  const Ghandbook* page = PageOfGeneral(asked.id(), visit);
  if (!page || page->g_b_id() == 0) return visit.Refuse();
  ReturnToBag(page->g_b_id(), visit);
  ChangePage(asked.id(), visit).set_g_b_id(0);
}

void TellBannerCard(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Ghandbook* page = PageOfGeneral(asked.id(), visit);
  // A general without a page is answered with zeros and not refused.
  const auto card = page ? BannerCard(page->g_b_id(), visit) : std::nullopt;
  Resbannergeneral_Pb answer;
  answer.set_id(card ? card->id() : 0);
  answer.set_c_id(card ? card->c_id() : 0);
  answer.set_lv(card ? card->lv() : 0);
  answer.set_score(card ? ScoreAsBanner(*card, visit) : 0);
  visit.Answer(Msg::Resgetbannergeneralbase_Pb, answer);
}

void TellBanners(Visit& visit) {
  Resbannerinfo_Pb answer;
  answer.set_score(ScoreOfBanners(visit));
  // All the bonuses are told, also those that the score does not reach yet.
  for (const Row& bonus : visit.realm.rows.All("DB/banner_eft")) {
    Banner& told = *answer.add_banner();
    told.set_b_id(bonus.Int("id"));
    told.set_b_val(bonus.Int("value"));
  }
  visit.Answer(Msg::Resgetbannerinfo_Pb, answer);
}

void AddBanners(const Visit& visit, const Gbagitem&, Generalinfo_Pb& record, Power& power) {
  const int score = ScoreOfBanners(visit);
  if (score == 0) return;
  for (const Row& bonus : visit.realm.rows.All("DB/banner_eft")) {
    // Every threshold that is reached counts, not just the highest: with thresholds of 100, 200
    // and 300, a score of 250 brings the first two bonuses.
    if (score < bonus.Int("need_score")) continue;
    AddAttribute(record, bonus.Int("e_id"), bonus.Int("value"));
    power.score += bonus.Int("score");
  }
}

// --- Priority values

void RaisePriority(const Reqaddhandbookpriority_Pb& asked, Visit& visit) {
  // Two kinds of prop will do: a level-up stone of the general's own rarity, whose number is
  // limited, or the prop that his row names, which has no limit here.
  const auto general = visit.realm.rows.Find("DB/general_list", asked.gid());
  const Storageitem prop = visit.Record(asked.id());
  const auto propRow = visit.realm.rows.Find("DB/prop_list", prop.item_id());
  // The page must exist already, so that ChangePage below finds it and does not collect a general
  // he never had.
  if (!general || !propRow || !PageOfGeneral(asked.gid(), visit)) return visit.Refuse();

  const std::string ownProp = general->Text("add_priority_prop");
  // Part 1 is the id of the general's own prop, and part 2 the priority that one of them gives.
  const TextParts own(ownProp, ':');
  const bool isStone = ItemType(prop.item_type()) == ItemType::CardLevelUpStone &&
                       propRow->Int("rare") == general->Int("rare_id");
  if (asked.num() < 1 || (!isStone && prop.item_id() != own.Int(1))) return visit.Refuse();
  Ghandbook& page = ChangePage(asked.gid(), visit);
  // The limit holds for all stones ever used on him: with 10 allowed and 8 used, 2 more pass and 3
  // are refused.
  if (isStone && asked.num() > general->Int("priority_use_num") - page.add_priority_num()) {
    return visit.Refuse(kNoMoreStones);
  }
  // The props are taken before the page is touched, so having too few leaves its values as they
  // were.
  if (!visit.TakeFromRecord(asked.id(), asked.num())) return visit.Refuse(TooFewItems);
  const int amount = isStone ? general->Int("add_priority") : own.Int(2);
  // Three props worth 5 each add 15. The sum is stored, so a later change in the tables does not
  // alter what was gained before.
  page.set_add_priority_value(page.add_priority_value() + asked.num() * amount);
  if (isStone) page.set_add_priority_num(page.add_priority_num() + asked.num());
}

void AddRaisedPriority(const Visit& visit, const Gbagitem& card, Generalinfo_Pb&, Power& power) {
  const Ghandbook* page = PageOfGeneral(GeneralOf(card.c_id()), visit);
  // The value belongs to the general, so each of his cards gets it in full.
  if (page) power.priority += page->add_priority_value();
}

}  // namespace

bool IsBannerCard(int record, const Visit& visit) {
  // Expects the record number of a real card, since 0 would match any page without a banner.
  return std::ranges::count(PagesOf(visit), record, &Ghandbook::g_b_id) > 0;
}

void AddHandbook(Handlers& handlers) {
  handlers.On(Msg::Reqgeneralhandbook_Pb, Collect);
  // A new card is entered at once, so its general counts for bonds before the handbook is next
  // opened.
  handlers.OnGain([](const ItemData& item, Visit& visit) {
    if (item.type == ItemType::Card) Collect(visit);
  });
  handlers.On(Msg::Reqinbanner_Pb, SetBanner);
  handlers.On(Msg::Reqoutbanner_Pb, TakeBannerOff);
  handlers.On(Msg::Reqgetbannergeneralbase_Pb, TellBannerCard);
  handlers.On(Msg::Reqgetbannerinfo_Pb, TellBanners);
  handlers.On(Msg::Reqaddhandbookpriority_Pb, RaisePriority);
  handlers.AddBonus(AddBonds);
  handlers.AddBonus(AddBanners);
  handlers.AddBonus(AddRaisedPriority);
}

}  // namespace game::world
