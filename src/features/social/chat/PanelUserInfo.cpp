/*
 * Loads a player's profile, shows it on a card and offers what can be done with him. `OnSetArgs`
 * hides the content and asks the server, and `Show` fills the card when the answer arrives. The
 * buttons set up through `onChoice` close the card before they act.
 */
#include "features/social/chat/PanelUserInfo.h"

#include "app/tables/CountryDef.h"
#include "features/social/LogicChat.h"
#include "features/social/LogicFriends.h"
#include "features/social/friends/SceneFriends.h"
#include "features/social/model/Profiles.h"

namespace game {

void PanelUserInfo::OnInitDone() {
  const auto onChoice = [this](const char* button, std::function<void()> choose) {
    OnButton(button, [this, choose] {
      Close();
      choose();
    });
  };
  onChoice("BtnClose", [] {});
  onChoice("BtnShielding", [this] { GetLogic<LogicChat>().AddBlacklist(player.uid); });
  onChoice("BtnChatPriv", [this] { Talk(); });
  onChoice("BtnAddFriend", [this] { GetLogic<LogicFriends>().AskFriendship(player.uid); });
  onChoice("BtnFight", [this] {
    // The fight starts only while the chat panel exists; otherwise the button just closes the
    // card.
    if (!PanelMgr::GetInstance().GetPanelExist(PanelName::PanelChat)) return;
    GetLogic<LogicFriends>().Fight(player.uid, player.uName);
  });
  server.OnAny(Msg::Resuserinfo_Pb, [this](const Resuserinfo_Pb* profile, const Answer& answer) {
    // An answer about another player can arrive here too, such as a late one for somebody asked
    // about before.
    if (answer.Asked<Requserinfo_Pb>().uid() != player.uid) return;
    // Without a profile the content would stay hidden, so the card closes.
    profile ? Show(*profile) : Close();
  });
}

void PanelUserInfo::OnSetArgs(const Args& args) {
  player.uid = args.Text(0);
  tapped = args.Value<ChatData>(1);
  content->SetActive(false);
  server.Send(Msg::Requserinfo_Pb, AboutUser(player.uid));
}

void PanelUserInfo::Show(const Resuserinfo_Pb& profile) {
  // The uid stays the one from the argument, since answers are matched against it.
  player = {player.uid, PlainName(profile.name()), profile.country(), profile.head_quality(),
            profile.head()};
  // A line without a uid takes over the loaded profile, so that `Talk` hands on a known partner.
  if (tapped.uid.empty()) static_cast<Speaker&>(tapped) = player;
  content->SetActive(true);
  head.Show(player.uHead, player.uHeadQuality);
  labelName->SetText(player.uName);
  labelLV->SetText(profile.lv());
  labelVIP->GetObject().SetActive(profile.vip_lv() >= 1);
  labelVIP->SetText(Format("VIP [ffffff]{0}[-]", profile.vip_lv()));
  labelUID->SetText(PlainName(profile.uid()));
  labelCountry->SetText(CountryDef::GetCountryNameById(player.uCountry));
}

void PanelUserInfo::Talk() {
  PanelMgr& panels = PanelMgr::GetInstance();
  if (panels.GetPanelExist(PanelName::PanelStateWarsChat)) {
    panels.HidePanel(PanelName::PanelStateWarsChat);
  }
  if (const Ref<SceneFriends> scene = SceneFriends::Enter()) scene->OpenTalkPanel(tapped);
}

}  // namespace game
