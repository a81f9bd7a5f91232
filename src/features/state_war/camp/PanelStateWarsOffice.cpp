/*
 * Fills the podium with the holders of the country's posts and the legend with what the posts
 * give. The legend is built once from the tables, while the holders are asked for at each showing
 * and on a new day. ShowHolders puts them in order, and ShowPlace draws or hides one place.
 */
#include "features/state_war/camp/PanelStateWarsOffice.h"

#include "cards/model/GeneralInfo.h"
#include "features/pvp/model/ServerSuffix.h"
#include "net/messages/StateWar.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/HeadText.h"

namespace game {

void PanelStateWarsOffice::OnInitDone() {
  // The legend is visible only while the button is held down.
  On(PointerEvents::Of(*legendButton).press, [this](bool down) { legend->SetActive(down); });
  war.OnAny(WarMsg::Resgetpost, [this](const auto* reply, const Answer& answer) {
    if (HasCome(reply, answer)) ShowHolders(*reply);
  });
  On(GetLogic<LogicUser>().onNewDay, [this] { OnShowDone(); });
  ShowLegend();
}

void PanelStateWarsOffice::OnShowDone() {
  war.Send(WarMsg::Reqgetpost,
           WithId<PBCountry::Reqonlyidint_Pb>(GetModel<UserModel>().stateWarCountry));
}

/// The first post, the ruler's, is not explained.
void PanelStateWarsOffice::ShowLegend() {
  std::vector<OfferInfo> posts = All<OfferInfo>();
  // Erasing from an empty vector is undefined, hence the check. The vector is local, so the table
  // keeps its first post.
  if (!posts.empty()) posts.erase(posts.begin());
  legendLines.Show(posts, [](LegendLine& line, const OfferInfo& post) {
    // A bonus reads "effect:amount": "3:10" looks up effect 3 and shows 10 between its sign and
    // unit. An unknown effect leaves the text empty.
    const TextParts bonus(post.add_eft, ':');
    const auto effect = Find<swEffect>(bonus.Int(0));
    line.name->SetText(post.name);
    line.effect->SetText(effect ? Format("{0} {1} {2}{3}", effect->name, effect->Sign(),
                                         bonus.Text(1), effect->Unit())
                                : "");
  });
}

void PanelStateWarsOffice::ShowHolders(const PBCountry::Resgetpost_Pb& reply) {
  // The pointers lead into the reply and are valid only during this call.
  std::vector<const PBCountry::Posts*> holders;
  for (const PBCountry::Posts& holder : reply.posts()) holders.push_back(&holder);
  std::ranges::stable_sort(holders, {}, &PBCountry::Posts::post);
  // Has to be asked before the resize, after which the vector is never empty.
  zeroTip->SetActive(holders.empty());
  // Fills up with null or cuts off the rest: three holders leave places 3 and 4 null, and a sixth
  // is dropped.
  holders.resize(kPlaces);
  for (int place = 0; place < kPlaces; ++place) ShowPlace(place, holders[size_t(place)]);
}

void PanelStateWarsOffice::ShowPlace(int place, const PBCountry::Posts* holder) {
  // The place comes from the order, not from the post's number: holders of posts 1 and 4 stand on
  // places 0 and 1.
  const auto post = Find<OfferInfo>(holder ? holder->post() : 0);
  const int general = holder ? HeadText::Parse(holder->head()).id : 0;
  const bool isTaken = post && GeneralInfoList::GetGeneralInfoById(general);
  plates[place]->GetObject().SetActive(isTaken);
  stands[place]->SetActive(isTaken);
  if (!isTaken) return;
  plates[place]->SetSpriteName(post->pic);
  names[place]->SetText(holder->name() + GetServerSuffix(holder->pname(), holder->sname()));
  Ref<GPreview>& figure = figures[place];
  // A figure is made when its place is first taken, and later replies only change its general.
  if (!figure) {
    figure = LogicCommon::CreateGPreview();
    figure->GetObject().PutUnder(*stands[place]);
    figure->SetDepth(1);
  }
  figure->SetGeneralByGId(general, true);
}

}  // namespace game
