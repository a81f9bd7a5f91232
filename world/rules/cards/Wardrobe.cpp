/*
 * Keeps a player's skins in his notes, one note for each skin owned and one for each general's
 * current look. Giving or wearing a skin writes the note first and then tells the general's whole
 * wardrobe, which is read back from the notes.
 */
#include "world/rules/cards/Wardrobe.h"

#include <set>

#include "net/messages/Cards.pb.h"

namespace game::world {
namespace {

std::string OwnedNote(int skin) { return "cards/skin/" + std::to_string(skin); }
std::string WornNote(int general) { return "cards/wears/" + std::to_string(general); }

// Lists the owned skins in the order of the table: 3 and 7 become "3|7", and none an empty text.
ProtocolBuf::Gshape WardrobeOf(int general, const Visit& visit) {
  std::string owned;
  for (const Row& skin : visit.realm.rows.All("DB/general_shape")) {
    if (skin.Int("g_id") != general || !HasSkin(skin.Int("id"), visit)) continue;
    owned += (owned.empty() ? "" : "|") + skin.Text("id");
  }
  ProtocolBuf::Gshape wardrobe;
  wardrobe.set_g_id(general);
  wardrobe.set_cur_shape(WornSkin(general, visit));
  wardrobe.set_have_shape(owned);
  return wardrobe;
}

ProtocolBuf::Resupshape_Pb WardrobeNews(int general, const Visit& visit) {
  ProtocolBuf::Resupshape_Pb news;
  news.set_is_new(0);
  *news.add_gshape() = WardrobeOf(general, visit);
  return news;
}

}  // namespace

bool HasSkin(int skin, const Visit& visit) {
  // The const overload just reads; the other hands out a reference to write through, as WearSkin
  // does.
  return std::as_const(visit.role.notes).Number(OwnedNote(skin)) != 0;
}

void GiveSkin(int skin, Visit& visit) {
  const auto row = visit.realm.rows.Find("DB/general_shape", skin);
  // The row is checked first, so an unknown skin leaves no note. Once must run before the news is
  // built, or the new skin would be missing from the list.
  if (!row || !visit.role.notes.Once(OwnedNote(skin))) return;
  auto news = WardrobeNews(row->Int("g_id"), visit);
  news.add_new_shape(skin);
  visit.Tell(Msg::Resupshape_Pb, news);
}

int WornSkin(int general, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(WornNote(general));
}

void WearSkin(int general, int skin, Visit& visit) {
  visit.role.notes.Number(WornNote(general)) = skin;
  visit.Tell(Msg::Resupshape_Pb, WardrobeNews(general, visit));
}

ProtocolBuf::Resupshape_Pb AllWardrobes(const Visit& visit) {
  // A set, so that a general with several skins gets one entry.
  std::set<int> generals;
  for (const Row& skin : visit.realm.rows.All("DB/general_shape")) {
    if (HasSkin(skin.Int("id"), visit)) generals.insert(skin.Int("g_id"));
  }
  ProtocolBuf::Resupshape_Pb all;
  all.set_is_new(1);
  for (const int general : generals) *all.add_gshape() = WardrobeOf(general, visit);
  return all;
}

}  // namespace game::world
