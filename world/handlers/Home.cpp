#include "world/handlers/home/Home.h"

#include "app/text/PackedItems.h"
#include "app/text/TextParts.h"
#include "net/messages/Home.pb.h"
#include "net/messages/Player.pb.h"
#include "world/rules/Rounds.h"

// The home scene, the tutorial, the city, goddesses and the handbook.
namespace game::world {
namespace {

constexpr int kSignUpEvent = 23, kVipOfSignUp = 5;  // the highest of this world
constexpr int kMaySignUp = 1, kHasSignedUp = 2;

void OfferSignUp(Visit& visit) {
  if (visit.Main().gs_status() == 0 && visit.Main().vip_lv() >= kVipOfSignUp &&
      RunningActivity(visit, kSignUpEvent)) {
    visit.ChangeMain().set_gs_status(kMaySignUp);
  }
}

/// Nothing of the form is read or kept.
void SignUp(const ProtocolBuf::Reqdogsrebate_Pb&, Visit& visit) {
  OfferSignUp(visit);
  const auto offer = RunningActivity(visit, kSignUpEvent);
  if (visit.Main().gs_status() == kHasSignedUp) return visit.Refuse(HadAlready);
  if (!offer || visit.Main().gs_status() != kMaySignUp) return visit.Refuse(TooLowVip);
  visit.ChangeMain().set_gs_status(kHasSignedUp);
  visit.Give(ParseLetteredItems(SplitText(offer->Text("value"), '|').back()));
}

void SaveTutorial(const ProtocolBuf::Reqsetuserguide_Pb& asked, Visit& visit) {
  visit.ChangeMain().set_guide_id(asked.id());
  visit.ChangeMain().set_guide_step(asked.step());
}

}  // namespace

void AddHome(Handlers& handlers) {
  AddEggs(handlers);
  AddCity(handlers);
  AddGoddesses(handlers);
  AddHandbook(handlers);
  handlers.On(Msg::Reqsetuserguide_Pb, SaveTutorial);
  handlers.OnLogin(OfferSignUp);
  handlers.On(Msg::ReqGetGSBase, SignUp);
}

}  // namespace game::world
