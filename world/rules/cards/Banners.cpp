/*
 * Keeps a banner card as protobuf text in a note named by its record id, apart from the bag.
 * MoveToBanner and ReturnToBag carry a card between the two places, and ChangeBannerCard merges a
 * partial change into the saved text and queues the news for the client.
 */
#include "world/rules/cards/Banners.h"

#include <google/protobuf/text_format.h>

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr std::string_view kBannerNote = "handbook/banner/";

std::string NoteOfBanner(int record) { return std::string(kBannerNote) + std::to_string(record); }

Gbagitem CardIn(const std::string& note) {
  Gbagitem card;
  google::protobuf::TextFormat::ParseFromString(note, &card);
  return card;
}

}  // namespace

std::vector<Gbagitem> BannerCards(const Visit& visit) {
  std::vector<Gbagitem> cards;
  const auto& texts = visit.role.notes.texts;
  // The notes are sorted by name, so all banner notes lie together and the walk ends at the first
  // other name. The order is that of text: record 10 comes before 9.
  for (auto note = texts.lower_bound(std::string(kBannerNote));
       note != texts.end() && note->first.starts_with(kBannerNote); ++note) {
    if (!note->second.empty()) cards.push_back(CardIn(note->second));
  }
  return cards;
}

std::optional<Gbagitem> BannerCard(int record, const Visit& visit) {
  const std::string note = std::as_const(visit.role.notes).Text(NoteOfBanner(record));
  return note.empty() ? std::nullopt : std::optional(CardIn(note));
}

void MoveToBanner(int record, Visit& visit) {
  const Gbagitem* card = visit.Card(record);
  if (!card) return;
  // The card is written down before it is taken, as `card` points to what the bag holds.
  visit.role.notes.Text(NoteOfBanner(record)) = ToText(*card);
  visit.TakeCard(record);
}

void ReturnToBag(int record, Visit& visit) {
  const auto card = BannerCard(record, visit);
  if (!card) return;
  visit.role.notes.texts.erase(NoteOfBanner(record));
  visit.ChangeCard(*card);
}

bool ChangeBannerCard(const Gbagitem& change, Visit& visit) {
  auto card = BannerCard(change.id(), visit);
  if (!card) return false;
  Resupgbagitem_Pb news;
  news.set_is_new(0);
  Gbagitem& told = *news.add_gbagitem();
  told = change;
  // Without a kind, nobody takes it for a new card of the bag.
  if (told.c_id() == card->c_id()) told.clear_c_id();
  // Only the fields set in `change` replace those of the saved card; the others stay.
  card->MergeFrom(change);
  visit.role.notes.Text(NoteOfBanner(change.id())) = ToText(*card);
  visit.role.news.emplace_back(Msg::Resupgbagitem_Pb, news.SerializePartialAsString());
  return true;
}

}  // namespace game::world
