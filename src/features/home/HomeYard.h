#pragma once
#include <map>

#include "engine/widgets/Label.h"
#include "net/ServerLink.h"
#include "ui/generals/GPreview.h"
#include "ui/lists/Copies.h"

namespace game {

/// Where a general stands in the yard, with his name above his head.
struct YardPlace : Row {
  Ref<GPreview> preview;
  Part<Object> plate{this, "Plate"};
  Part<Label> name{this, "Plate/Name"}, level{this, "Plate/Level"};
};

/// The yard before the player's hall, where his strongest generals stand.
class HomeYard final : public Row {
 public:
  /// Asks which cards the player has.
  void Update() { server.Send(Msg::Reqgeneralbag_Pb); }

 private:
  struct Card {
    int general = 0, quality = 0, lv = 0, score = 0;
  };

  void Created() override;
  void Take(const ProtocolBuf::Resupgbagitem_Pb& news);
  static void Show(YardPlace& place, const Card& card);

  ServerLink server{this};
  std::map<int, Card> cards;  // by the number of the record
  Copies<YardPlace> places{this};
};

}  // namespace game
