/*
 * Runs the invitation and the form of the sign-up. The invitation opens the form, which sends the
 * entries and, once the server accepts them, shows the rewards, stores the new status in the user
 * model and closes. Both dialogs listen for the same answer, so the invitation goes away as well.
 * Texts, contact and rewards come from the activity records, which are looked up anew each time.
 */
#include "features/home/signup/SignUpDialogs.h"

#include "app/text/GMString.h"
#include "app/text/OutcomeTexts.h"
#include "app/text/PackedItems.h"
#include "engine/host/Host.h"
#include "features/activities/model/ActivityModel.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kNameIsMissing{4208}, kMobileIsMissing{4209}, kAccountIsMissing{4210};

constexpr int kMaySignUp = 1, kHasSignedUp = 2;

ActivityRecord SignUpEvent(ActivityId id) {
  return GetModel<ActivityModel>().GetActivityByTypeOne(id);
}

/// The offer's value reads "contact|rewards".
std::string PartOfOffer(size_t place) {
  const ActivityRecord offer = SignUpEvent(ActivityId::GS1);
  const std::vector<std::string> parts = SplitText(offer ? offer->value() : "", '|');
  // No running offer, or a value with too few parts, gives an empty text instead of an index out
  // of range.
  return place < parts.size() ? parts[place] : "";
}

Items SignUpRewards() { return ParseLetteredItems(PartOfOffer(1)); }

}  // namespace

// --- The invitation

void PanelGSActivity::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnGo", [] { Open(PanelName::PanelGSForm); });
  OnButton("BtnCopy", [this] {
    Host::Get().CopyText(contact);
    Done(kCopied);
  });
  server.OnAny(Msg::ResGetGSBase, [this](const Rescommon_Pb* reply) {
    // Closes on any answer that is not null, without looking at `is_ok` as the form does.
    reply ? Close() : Log::Error(Format("空回包！, resId ={0}", int(Msg::ResGetGSBase)));
  });
}

void PanelGSActivity::OnSetArgs(const Args& args) {
  constexpr float kBelowText = 50;
  const bool maySignUp = args.Int(0) == kMaySignUp;
  const ActivityRecord event = SignUpEvent(maySignUp ? ActivityId::GS1 : ActivityId::GS2);
  if (!event) {
    Log::Warn("the sign-up is not running");
    return Close();
  }
  // The value of GS1 holds the contact as its first part; that of GS2 is the contact as a whole.
  contact = maySignUp ? PartOfOffer(0) : event->value();
  GMQQ->SetText(contact);
  GMImage.Show(event->pic());
  ctitle->SetText(event->name());
  ctext->SetText(GMString(event->content()));
  btnGo->SetActive(maySignUp);
  // The height depends on the text, so it is read after `SetText`. A text at y -100 with a height
  // of 300 ends at -400, which puts the button at -450.
  const float textEnd = ctext->GetObject().Position().y - float(ctext->Height());
  btnGo->SetPosition({btnGo->Position().x, textEnd - kBelowText, 0});
}

// --- The form

void PanelGSForm::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnBoy", [this] { Choose(Male); });
  OnButton("BtnGril", [this] { Choose(Female); });
  OnButton("BtnGo", [this] { Send(); });
  server.On(Msg::ResGetGSBase, [this](const Rescommon_Pb& reply) {
    // Any other result leaves the form open with what was typed.
    if (reply.is_ok() == 1) SignedUp();
  });
  rewards.Show(SignUpRewards());
  // Brings the two sprites in line with the preset gender.
  Choose(Male);
}

void PanelGSForm::Choose(Gender gender) {
  sexInt = gender;
  boyMark->SetSpriteName(gender == Male ? "choukapage1" : "choukapage2");
  girlMark->SetSpriteName(gender == Female ? "choukapage1" : "choukapage2");
}

void PanelGSForm::Send() {
  Reqdogsrebate_Pb form;
  // Name, mobile and account are trimmed before the checks, so blanks alone count as missing. The
  // identity card and the address go out as typed and may be empty. The first missing entry is
  // warned about, and nothing is sent.
  form.set_name(std::string(Trimmed(nameLabel->Value())));
  form.set_gender(sexInt);
  form.set_mobile(std::string(Trimmed(telLabel->Value())));
  form.set_qq(std::string(Trimmed(qqLabel->Value())));
  form.set_identity_card(idLabel->Value());
  form.set_address(homeLabel->Value());
  if (form.name().empty()) return Warn(kNameIsMissing);
  if (form.mobile().empty()) return Warn(kMobileIsMissing);
  if (form.qq().empty()) return Warn(kAccountIsMissing);
  server.Send(Msg::ReqGetGSBase, std::move(form));
}

void PanelGSForm::SignedUp() {
  ShowRewards(SignUpRewards());
  // The status says "signed up" only while the GS2 event exists, as that is the one the invitation
  // shows from then on; otherwise it becomes 0.
  GetModel<UserModel>().gsStatus = SignUpEvent(ActivityId::GS2) ? kHasSignedUp : 0;
  Close();
}

}  // namespace game
