#include "net/messages/Cards.pb.h"
#include "net/messages/Draw.pb.h"
#include "world/handlers/social/SocialHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Mail.h"

// Reading, emptying and deleting mails, and the mails that belong to no other feature.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kNoSuchMail{2504}, kMailNotEmptied{2505};
constexpr int kEveryAttachment = 99, kEveryReadMail = 0;
constexpr int kMailLife = 31 * kDay;

void ListMails(const Reqpage_Pb& asked, Visit& visit) {
  const std::vector<Mail> mails = MailsOf(visit);
  Resgetmail_Pb answer;
  answer.set_count_num(int(mails.size()));
  answer.set_new_num(visit.Main().new_mail());
  for (const Mail& mail : PageOfList(mails, asked.page(), asked.num())) {
    Maillist& entry = *answer.add_maillist();
    entry.set_id(mail.id);
    entry.set_uid(visit.role.uid);
    entry.set_subject(mail.subject);
    entry.set_is_read(mail.isRead);
    entry.set_have_affix(!mail.attachments.empty());
    entry.set_send_time(mail.time);
  }
  visit.Answer(Msg::Resgetmail_Pb, answer);
}

void ReadMail(const Reqreadmail_Pb& asked, Visit& visit) {
  auto mail = FindMail(visit, asked.id());
  if (!mail) return visit.Refuse(kNoSuchMail);
  mail->isRead = true;
  KeepMail(visit, *mail);
  Resreadmail_Pb answer;
  answer.set_id(mail->id);
  answer.set_subject(mail->subject);
  answer.set_content(mail->text);
  answer.set_affix(PackedAttachments(*mail));
  answer.set_send_time(mail->time);
  answer.set_url("");
  visit.Answer(Msg::Resreadmail_Pb, answer);
}

void TakeAttachments(const Reqgetaffix_Pb& asked, Visit& visit) {
  auto mail = FindMail(visit, asked.id());
  if (!mail) return visit.Refuse(kNoSuchMail);
  Items taken;
  int pos = 0;
  for (const ItemData& item : std::exchange(mail->attachments, {})) {
    const bool isAsked = pos++ == asked.pos() || asked.pos() == kEveryAttachment;
    (isAsked ? taken : mail->attachments).push_back(item);
  }
  if (taken.empty()) return visit.Refuse(HadAlready);
  mail->isRead = true;
  KeepMail(visit, *mail);
  visit.Give(taken);
  Resgetaffix_Pb answer;
  WriteItems(taken, *answer.mutable_mailaffix());
  visit.Answer(Msg::Resgetaffix_Pb, answer);
}

void DeleteMails(const Reqdelmail_Pb& asked, Visit& visit) {
  for (const Mail& mail : MailsOf(visit)) {
    const bool isAsked = mail.id == asked.id(), isEmptied = mail.attachments.empty();
    if (isAsked && !isEmptied) return visit.Refuse(kMailNotEmptied);
    if (isAsked || (asked.id() == kEveryReadMail && mail.isRead && isEmptied)) {
      DeleteMail(visit, mail.id);
    }
  }
  AnswerYes(visit, Msg::Resdelmail_Pb);
}

void SendWelcome(Visit& visit) {
  if (visit.role.IsVeteran()) {
    SendMail(visit, "老将归营，锦囊三道",
             "主公若不愿久等，可点主城头像，在“礼包兑换”中输入兑换码：<br>TOMORROW：跳到明日。<br>"
             "SUPPORT：跳到周一零点，国战开始支持。<br>SIGNUP：跳到本国下一场国战开战前五分钟。");
  }
  SendMail(visit, "恭迎主公",
           "天下大乱，群雄并起。闻主公举义旗，乡中父老凑得钱粮若干，聊助军资。<br>"
           "愿主公广纳良将，早定天下。",
           {{ItemType::Coin, 0, 5000}, {ItemType::Gold, 0, 100}, {ItemType::Prop, 402, 3}});
}

/// The first time that the cards fill their bag, a tent comes that makes it larger.
void NoticeFullBag(Visit& visit) {
  const int cards = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem_size();
  if (cards < visit.Has(ItemType::CardLibCapacity) || !visit.role.notes.Once("mail/fullBag"))
    return;
  SendMail(visit, "军需官来报：营帐已满",
           "主公麾下人才济济，营中已无空位。特拨军帐一顶，可再安置五位武将。",
           {{ItemType::Prop, 410, 1}});
}

}  // namespace

void AddMail(Handlers& handlers) {
  handlers.On(Msg::Reqgetmail_Pb, ListMails);
  handlers.On(Msg::Reqreadmail_Pb, ReadMail);
  handlers.On(Msg::Reqgetaffix_Pb, TakeAttachments);
  handlers.On(Msg::Reqdelmail_Pb, DeleteMails);
  handlers.On(Msg::Reqnewmailnum_Pb, [](Visit& visit) {
    Resnewmailnum_Pb answer;
    answer.set_num(visit.Main().new_mail());
    visit.Answer(Msg::Resnewmailnum_Pb, answer);
  });
  handlers.OnStart(SendWelcome);
  handlers.OnLogin(NoticeFullBag);
  handlers.After(Msg::Requsecardbag_Pb, Hooks::Step(NoticeFullBag));
  handlers.OnNewDay([](Visit& visit) {
    for (const Mail& mail : MailsOf(visit)) {
      if (visit.Now() - mail.time >= kMailLife) DeleteMail(visit, mail.id);
    }
  });
}

}  // namespace game::world
