#pragma once
#include <functional>

#include "ui/common/CurrencyBox.h"
#include "ui/common/RollingNumber.h"
#include "ui/lists/Row.h"

namespace game {

/// The bar above a full-screen scene: its title, the way back, help, and the player's purses, which
/// count up and down as he earns and spends. A skin may leave out any of it.
class BoxTopTitle final : public Row {
 public:
  enum class Titletype { scenetype = 1, paneltype = 2 };

  std::function<void()> btnBackDelegate;  // takes the place of the bar's own way back
  bool ShowChange = true;                 // what comes and goes floats away below the purse

  void OutSideInit(const std::string& title, Titletype type);
  /// A long title gets smaller letters, so that it ends before the running notice.
  void SetTitle(const std::string& title);
  void SetHelp(int helpId);
  void btnEnabled(bool value);  // help and the three "+"
  Ref<Object> BtnBack() { return btnBack; }

 protected:
  void Created() override;
  void Disabled() override { ActionTipShow(false); }  // hidden, it hears of no release
  void Destroyed() override;

 private:
  void ShowMoney(CurrencyBox& purse, RollingNumber& number, int before, int now);
  void ShowAction(int before, int now);
  void TakeLevel(int level);
  void NumberTipsShow(Label& parent, int change);
  void PlaceHelp();
  void GoBack();
  void ActionTipShow(bool pressed);

  Titletype titleType = Titletype::scenetype;
  int help = 0;
  int maxAction = 0;

  Part<Label> mTitle{this, "Top/Title", Optional};
  CurrencyBox coin{this, "Top/Coin/Count", ItemType::Coin, {}, Optional};
  CurrencyBox gold{this, "Top/Gold/Count", ItemType::Gold, {}, Optional};
  Part<Label> labelAction{this, "Top/Action/Count", Optional};
  Part<Object> btnAddCoin{this, "Top/Coin/btnAdd", Optional},
      btnAddGold{this, "Top/Gold/btnAdd", Optional},
      btnAddAction{this, "Top/Action/btnAdd", Optional}, btnBack{this, "Top/btnReturn", Optional},
      btnHelp{this, "Top/btnHelp", Optional};
  Part<Object> numberTips{this, "NumberTips", Optional};
  RollingNumber coinNumber, goldNumber, actionNumber;
  Ref<Object> actionTips;
};

}  // namespace game
