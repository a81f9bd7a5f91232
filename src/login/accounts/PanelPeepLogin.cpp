#include "login/accounts/PanelPeepLogin.h"

#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "login/sdk/SDKListener.h"
#include "ui/tips/Tips.h"

namespace game {

void PanelPeepLogin::OnInitDone() {
  for (Part<TextInput>* input : {&account, &gm, &channel, &zone}) {
    (*input)->SetValue(PlayerPrefsHelper::GetString(input->Path()).value_or(""));
  }
  OnButton("BtnLogin", [this] { Login(); });
}

void PanelPeepLogin::Login() {
  if (gm->Value().empty()) return Warn("请输入GM地址");
  if (channel->Value().empty()) return Warn("请输入GMChannel");
  if (account->Value().empty()) return Warn("请输入Account");
  if (zone->Value().empty()) return Warn("请输入服务器序号");
  for (Part<TextInput>* input : {&account, &gm, &channel, &zone}) {
    PlayerPrefsHelper::SetString(input->Path(), (*input)->Value());
  }
  btnLogin->SetEnabled(false);
  AppData& app = AppData::Get();
  app.gmUrl = gm->Value();
  app.gmChannel = channel->Value();
  app.channelUid = app.channelUidChecked = account->Value();
  app.zoneSName = zone->Value();
  SDKListener::GetInstance().OnLoginSuccess();
  Close();
}

}  // namespace game
