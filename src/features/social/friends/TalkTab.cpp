#include "features/social/friends/TalkTab.h"

#include "app/text/OutcomeTexts.h"
#include "features/social/LogicChat.h"
#include "features/social/model/Profiles.h"
#include "ui/buttons/EnterPresses.h"

namespace game {
namespace {

constexpr TextId kNoPartner{4089}, kEndEditing{4137}, kBeginEditing{4138};

}  // namespace

void TalkTab::Init() {
  scene.OnButton("BtnSendMess", [this] { Send(); });
  EnterPresses::Connect(talkInput->GetObject(), *btnSend);
  scene.OnButton("BtnEdit", [this] { ToggleEditing(); });
  nameWrap.OnClick([this](TalkNameItem& row) {
    const Talker partner = talkerList.at(size_t(row.index));
    isEdit ? Delete(partner) : Choose(partner);
  });
  const auto showDot = [this] { newMessageIcon->SetActive(chat.CheckHaveNewMessage()); };
  for (const bool isStateWar : {false, true}) {
    PrivateTalks& talks = chat.TalksOf(isStateWar);
    scene.On(talks.OnReceivePrivate,
             [=, this](const ChatData& line) { TakeLine(line, isStateWar); });
    scene.On(talks.OnTalkerChange, [this] { ListPartners(); });
    scene.On(talks.OnUnreadChangePrivate, showDot);
  }
  showDot();
}

void TalkTab::SetShown(bool shown) {
  talkPanel->SetActive(shown);
  ListPartners();
}

void TalkTab::OpenTalk(const Talker& partner) {
  TurnTo(partner);
  chat.TalksOf(partner.isFromStateWar).AddTalker(partner);
}

/// What was written for another partner and not sent waits with him.
void TalkTab::TurnTo(std::optional<Talker> partner) {
  const auto lineFor = [this](const std::optional<Talker>& one) -> std::string& {
    return one ? unsent[{one->uid, one->isFromStateWar}] : unsent[{}];
  };
  lineFor(current) = talkInput->Value();
  current = std::move(partner);
  talkInput->SetValue(lineFor(current));
}

bool TalkTab::IsCurrent(const std::string& uid, bool isStateWar) const {
  return current && current->uid == uid && current->isFromStateWar == isStateWar;
}

void TalkTab::ListPartners() {
  if (!talkPanel->IsActive()) return conversation.Show(nullptr);
  talkerList = chat.talks.ChatTalkers();
  std::ranges::copy(chat.stateWarTalks.ChatTalkers(), std::back_inserter(talkerList));
  std::ranges::reverse(talkerList);
  const auto isCurrent = [this](const Talker& one) {
    return IsCurrent(one.uid, one.isFromStateWar);
  };
  if (std::ranges::none_of(talkerList, isCurrent)) {
    TurnTo(talkerList.empty() ? std::nullopt : std::optional(talkerList.front()));
  }
  ShowConversation();
  nameWrap.Show(&talkerList,
                [this](TalkNameItem& row, const Talker& partner) { FillPartner(row, partner); });
}

void TalkTab::FillPartner(TalkNameItem& row, const Talker& partner) {
  row.head.Show(partner.gid, partner.quality, partner.isspec);
  row.nameLbl->SetText(partner.name);
  row.bg->SetSpriteName(IsCurrent(partner.uid, partner.isFromStateWar) ? "bg_12_1" : "bg_12");
  row.newIcon->SetActive(!isEdit && chat.TalksOf(partner.isFromStateWar).HasNewFrom(partner.uid));
  row.btnDelete->SetActive(isEdit);
}

void TalkTab::Choose(const Talker& partner) {
  TurnTo(partner);
  ShowConversation();
  nameWrap.Refresh();
}

void TalkTab::Delete(const Talker& partner) {
  if (!partner.isFromStateWar) server.Send(Msg::ReqDelChatInfo_Pb, AboutUser(partner.uid));
  chat.TalksOf(partner.isFromStateWar).DeleteTalk(partner.uid);
}

void TalkTab::ShowConversation() {
  if (!current) return conversation.Show(nullptr);
  PrivateTalks& talks = chat.TalksOf(current->isFromStateWar);
  conversation.Show(talks.GetTalkList(current->uid));
  talks.ClearNewNumByKey(current->uid);
}

void TalkTab::TakeLine(const ChatData& line, bool isStateWar) {
  if (!talkPanel->IsActive()) return;
  if (IsCurrent(line.IsOwn() ? line.target : line.uid, isStateWar)) return ShowConversation();
  nameWrap.Refresh();
}

void TalkTab::ToggleEditing() {
  isEdit = !isEdit;
  btnDeleteLbl->SetText(Text(isEdit ? kEndEditing : kBeginEditing));
  nameWrap.Refresh();
}

void TalkTab::Send() {
  const std::string words = LogicChat::ClearWords(talkInput->Value());
  if (words.empty()) return Warn(kNothingWritten);
  if (!current) return Warn(kNoPartner);
  if (chat.TalksOf(current->isFromStateWar).SendMsgPrivate(words, current->uid)) {
    talkInput->SetValue("");
  }
}

}  // namespace game
