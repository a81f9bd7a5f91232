/*
 * Fills the player's page from UserModel and keeps it current while it is open. OnInitDone
 * connects the buttons and the listeners, OnSetArgs draws everything once, and after that each
 * listener redraws just the parts that its value affects. The buttons lead to other panels, to the
 * pay scene or to the login. A rename ends here as well: Renamed closes the input panel and asks
 * for a new login.
 */
#include "player/page/PanelHead.h"

#include "app/assets/ResourceMgr.h"
#include "app/start/AppData.h"
#include "app/text/ListTexts.h"
#include "app/text/OutcomeTexts.h"
#include "player/page/PanelGiftConvert.h"
#include "player/page/PanelHeadSelect.h"
#include "player/page/PanelRename.h"
#include "player/page/PanelSystemSet.h"
#include "ui/common/WayOut.h"

namespace game {
namespace {

constexpr TextId kLogInAgain{4263};
constexpr const char* kSpecialHead = "s_";

void LogOut() { Service<WayOut>().logOut(false); }

// Moves a button along its row only: height and depth come from the given line.
void PutAt(Object& button, float x, Vector3 line) { button.SetPosition({x, line.y, line.z}); }

}  // namespace

void PanelHead::OnInitDone() {
  OnTap(btnHead, [] { Open<PanelHeadSelect>(); });
  OnButton("BtnSwitch", [] { Open<PanelHeadSelect>(); });
  OnButton("BtnRename", [] { Open<PanelRename>(PanelRename::ByChoice); });
  OnButton("BtnSystemSet", [] { Open<PanelSystemSet>(); });
  OnButton("BtnGift", [] { Open<PanelGiftConvert>(); });
  OnButton("BtnNotice", [this] {
    Open(PanelName::PanelCallBoard);
    CloseImmediate();
  });
  OnButton("BtnBinding", [this] {
    Open(PanelName::PanelPassportBinding);
    CloseImmediate();
  });
  OnButton("BtnvipBG", [this] {
    SwitchTo(SceneType::ScenePay, 0);
    Close();
  });
  OnButton("BtnBackLogin", LogOut);
  OnButton("BtnClose", [this] { Close(); });
  ListenToPlayer();
}

void PanelHead::ListenToPlayer() {
  On(user.exp, [this] { UpdateExp(); });
  On(user.lv, [this] {
    UpdateLv();
    UpdateExp();  // another level needs another sum
  });
  On(user.headString, [this] {
    UpdateHead();
    UpdateHeadBg();
  });
  On(user.headQuality, [this] { UpdateHeadBg(); });
  On(user.rechangeName, [this] { Renamed(); });
  // The guild's controller clears these two, and the guild's model, when he leaves or is removed.
  On(user.UnionId, [this] { SetUnion(); });
  On(user.UnionName, [this] { SetUnion(); });
}

void PanelHead::OnSetArgs(const Args&) {
  lblAccountId->SetText(AppData::Get().uid);
  lblVip->SetText(user.vipLv);
  UpdateName();
  UpdateLv();
  UpdateExp();
  UpdateHead();
  UpdateHeadBg();
  UpdateExchangeOpen();
  SetUnion();
  UpdateBinding();
}

/// The way to another name and the VIP badge stand behind the name, however long that is.
void PanelHead::UpdateName() {
  lblName->SetText(user.name);
  // Measured after the new text is set, because the width depends on it. With an end of 100, the
  // rename button goes to 156 and the badge to 202; without that button the badge goes to 130.
  const float end = lblName->GetObject().Position().x + float(lblName->Width());
  const Vector3 rename = btnRename->Position();
  if (btnRename->IsActive()) {
    btnRename->SetPosition({end + 56, rename.y, 0});
    vipTran->SetPosition({end + 102, rename.y, 0});
  } else {
    vipTran->SetPosition({end + 30, vipTran->Position().y, 0});
  }
}

void PanelHead::UpdateLv() { lblLv->SetText(Format("LV.{0}", user.lv.Get())); }

void PanelHead::UpdateExp() {
  // The full level is asked first, as nextLvInfo is null then. A need of 0 shows "0/0" and a full
  // bar, which also avoids dividing by zero; 50 of 200 fills a quarter.
  const int needed = user.lvIsFull() ? 0 : user.nextLvInfo->needExp;
  lblExp->SetText(needed > 0 ? Format("{0}/{1}", user.exp.Get(), needed) : "0/0");
  expProgress->SetValue(needed > 0 ? float(user.exp) / float(needed) : 1);
}

void PanelHead::UpdateHead() {
  const TextParts parts(user.headString.Get(), '_');
  // The key "g_12" has two parts and shows icon "12". Before the head is loaded the text is empty,
  // and the picture stays as it is.
  if (parts.Count() < 2) return;
  ResourceMgr::SetUISprite(head, ResourceType::IconGHead, std::to_string(parts.Int(1)));
}

void PanelHead::UpdateHeadBg() {
  const std::string& key = user.headString;
  // A special head has a frame of its own, named by the whole key, so its quality plays no part.
  if (key.starts_with(kSpecialHead)) {
    ResourceMgr::SetUISprite(headBg, ResourceType::IconGHead, key);
  } else {
    ResourceMgr::SetUISprite(headBg, "Public/Atlases/Public",
                             Format("g_q_{0}", std::max(user.headQuality.Get(), 1)));
  }
}

void PanelHead::UpdateExchangeOpen() {
  const bool isOpen = ClientConfig::GetInt("ExchangeOpen") == 1;
  btnConvert->SetActive(isOpen);
  // The notice button fills the gap that the hidden gift button leaves. That button itself never
  // moves, so repeating this changes nothing.
  if (!isOpen) btnNotice->SetPosition(btnConvert->Position());
}

/// Only a guest is offered an account of his own.
void PanelHead::UpdateBinding() {
  const bool isGuest = AppData::Get().GuestLogined();
  // Read before the buttons move; only its height and depth are used. A guest sees three buttons
  // at -190, 0 and 190, anyone else two at -150 and 150.
  const Vector3 line = btnReLogin->Position();
  btnBinding->SetActive(isGuest);
  PutAt(*btnReLogin, isGuest ? -190 : -150, line);
  PutAt(*btnSystemSet, isGuest ? 0 : 150, line);
  PutAt(*btnBinding, 190, line);
}

void PanelHead::SetUnion() {
  // The id decides, so a name left over from a former guild is not shown while the id is 0.
  lblUnionName->SetText(user.UnionId != 0 ? user.UnionName.Get() : Text(kNoneText));
}

/// The server knows him by the new name only after he has logged in again.
void PanelHead::Renamed() {
  UpdateName();
  // The rename panel only sends the request and does not close itself on success, so it is closed
  // from here.
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelRename);
  Done(kChanged);
  PanelMgr::GetInstance().Alert(Text(kLogInAgain), LogOut);
}

}  // namespace game
