#pragma once
#include "net/messages/Player.pb.h"
#include "player/bag/details/PropDetail_Base.h"

namespace game {

inline constexpr TextId kItIsPrecious{1306};

/// A pane whose items can be used or sold, as many at a time as the player sets.
class PropDetail_Deals : public PropDetail_Base {
 public:
  void OnItemCountChange() override;

 protected:
  struct Deals {
    bool use = false;
    int price = 0;         // of one; below 1 it is not for sale
    bool several = false;  // he may choose how many
    bool barred = false;   // both buttons show, but nothing can be done now
  };
  /// Shows the buttons for what can be done. The choice begins with one.
  void Offer(Deals deals);

  int Num() const { return num; }
  void SetNum(int value);
  /// Red while he lacks what so many would use up.
  void ColourNum(const Items& needs);

  virtual void NumChanged() {}
  virtual void Use() = 0;
  virtual bool IsPrecious() const;
  /// Asks first when the item is precious.
  virtual void Sell();
  void AskToSell(const std::string& question);
  void SellAtOnce() { server.Send(Msg::Reqsellitem_Pb, Sale()); }

  static constexpr int kPrecious = 7;  // the quality from which on he is asked

  void Created() override;

 private:
  void PlaceButtons();
  Reqsellitem_Pb Sale() const;  // as it is set now

  Part<Object> btnUse{this, "BtnUse"}, btnSell{this, "BtnSell"};
  Part<Object> pricGO{this, "Price"}, numsGO{this, "Nums", Optional};
  Part<Label> pircLabel{this, "Price/Label"}, numLabel{this, "Nums/Num", Optional};
  Part<Object> btnReduction{this, "Nums/BtnReduction", Optional},
      btnIncrease{this, "Nums/BtnIncrease", Optional},
      btnCeiling{this, "Nums/BtnCeiling", Optional};

  Deals offered;
  int num = 1;
};

}  // namespace game
