#include "login/accounts/PanelPassportSelect.h"

#include "app/Toolkit.h"
#include "app/device/Identity.h"
#include "app/start/AppData.h"
#include "login/sdk/SDKListener.h"

namespace game {
namespace {

constexpr const char* kGuestChannel = "kv5520";
constexpr TextId kGuest{1200};  // what the guest is called, whose name is the device's address

const std::vector<PassportMgrModel::Passport>& Saved() {
  return GetModel<PassportMgrModel>().List();
}

bool IsGuest(const std::string& account) { return account == PhysicalNetworkInterface::Mac(); }

std::string NameOf(const std::string& account) { return IsGuest(account) ? Text(kGuest) : account; }

}  // namespace

void PanelPassportSelect::OnInitDone() {
  choice->SetActive(false);
  const std::string& account = AppData::Get().channelAccount;
  SetCurrent(!account.empty() || Saved().empty() ? account : Saved().front().passport);
  OnButton("BtnLogin", [this] { Login(); });
  OnButton("BtnBack", [this] { GoTo(PanelName::PanelPassportPortal); });
  OnButton("BtnPulldown", [this] {
    choice->SetActive(!choice->IsActive());
    if (choice->IsActive()) ShowChoice();
  });
  items.OnClick([this](PassportRow& row, Object& clicked) {
    clicked.Name() == "BtnDel" ? Delete(row) : Choose(row);
  });
}

void PanelPassportSelect::SetCurrent(const std::string& account) {
  current = account;
  labelCurrent->SetText(NameOf(account));
}

// --- The login

void PanelPassportSelect::Login() {
  const AppData& app = AppData::Get();
  const bool hasJustLoggedIn = !app.channelAccount.empty() && !app.channelToken.empty();
  if (hasJustLoggedIn && current == app.channelAccount) return Succeeded();

  if (IsGuest(current)) {
    Close();
    UseGuest();
    return SDKListener::GetInstance().CheckLogin(current, kGuestChannel);
  }
  const Passport* saved = GetModel<PassportMgrModel>().GetPassport(current);
  const std::string password = saved ? saved->password : "";
  if (password.empty()) return GoTo(PanelName::PanelPassportLogin, current);
  Ask(&LogicPassport::PassportLogin, *btnLogin, current, password);
}

void PanelPassportSelect::Succeeded() {
  Close();
  SDKListener::GetInstance().OnLoginSuccess();
}

// --- The choice

void PanelPassportSelect::ShowChoice() {
  items.Show(Saved(), [](PassportRow& row, const Passport& saved) {
    row.account = saved.passport;
    row.LabelContent->SetText(NameOf(saved.passport));
  });
}

void PanelPassportSelect::Choose(const PassportRow& row) {
  SetCurrent(row.account);
  choice->SetActive(false);
}

void PanelPassportSelect::Delete(const PassportRow& row) {
  const std::string deleted = row.account;
  GetModel<PassportMgrModel>().DelPassport(deleted);
  if (Saved().empty()) return GoTo(PanelName::PanelPassportPortal);
  if (current == deleted) SetCurrent(Saved().front().passport);
  ShowChoice();
}

}  // namespace game
