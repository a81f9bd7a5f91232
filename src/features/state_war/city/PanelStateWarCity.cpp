/*
 * Shows a city's state and, page by page, the players who stand in it, and leads from there to a
 * march or a fight. The arguments fix the city and whether it is the player's own, which decides
 * what the main button and the rows do. Each page of players comes through InitData, either from
 * the opener or as the answer to AskPage. Both ways into a fight, from a row and from the dialog
 * about a defender, end in Fight with its checks.
 */
#include "features/state_war/city/PanelStateWarCity.h"

#include "engine/base/WhileAlive.h"
#include "features/pvp/model/ServerSuffix.h"
#include "features/state_war/city/PanelStateWarLookUser.h"
#include "features/state_war/map/SceneStateWar.h"
#include "net/messages/StateWar.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kCityEffects{3639};
constexpr TextId kFoesFound{3640}, kMarchThere{3641}, kFindFoes{3642};
constexpr TextId kTooFarToAttack{3654}, kStillRebuilding{3655};

}  // namespace

void ItemStateWarCityUser::Show(const PBCountry::Users& user, bool isEnemy) {
  const auto post = Find<OfferInfo>(user.post());
  btnDo->SetActive(isEnemy);
  labelName->SetText(user.name() + GetServerSuffix(user.pname(), user.sname()));
  rankSprite->SetSpriteName(post ? post->pic : "");
  labelPower->SetText(user.score());
  heads.Show(user.mem());
}

void PanelStateWarCity::OnInitDone() {
  OnTap(btnLeft, [this] { TurnPage(*btnLeft, -1); });
  OnTap(btnRight, [this] { TurnPage(*btnRight, 1); });
  OnTap(btnDO, [this] { ClickBtnFind(); });
  war.On(WarMsg::Resgetcityuser_Pb, [this](const auto& page, const Answer& answer) {
    const auto& asked = answer.Asked<PBCountry::Reqgetcityuser_Pb>();
    // An answer for a city that the panel no longer shows is dropped.
    if (asked.id() != mCityId) return;
    InitData(page);
    // The request itself tells a search for foes from mere page turning. Only a search gives the
    // button its normal look back and announces the result.
    if (asked.can_atk() != 1) return;
    After(0.6, [this] {
      SetLook(btnDO, "btn_6");
      Done(kFoesFound);
    });
  });
}

void PanelStateWarCity::OnSetArgs(const Args& args) {
  mCityId = args.Int(0);
  mServerInfo = args.Value<LiveCity>(1);
  selfCityId = args.Int(3);
  isSelfCountry = mServerInfo.country == GetModel<UserModel>().stateWarCountry;
  currentPage = 1;
  InitInfo();
  const auto defenders = args.Get<const PBCountry::Resgetcityuser_Pb>(2);
  // An enemy city opened with its first page needs no request; otherwise page 1 is asked for.
  isSelfCountry || !defenders ? AskPage() : InitData(*defenders);
}

void PanelStateWarCity::InitInfo() {
  if (const CityInfo* row = Find<CityInfo>(mServerInfo.city)) mCityInfo = *row;
  cityName->SetText(mCityInfo.name);
  ShowCityPicture(*cityModel, mServerInfo.country, mCityInfo.city_type);
  ShowHp(mServerInfo.hp);
  const std::string effects = CityEffectsText(mCityInfo.war_eft);
  labelInfo->SetText(effects.empty() ? "" : Text(kCityEffects, effects));
  labelCountry->SetText(WarCountryName(mServerInfo.country));
  btnWords->SetText(Text(isSelfCountry ? kMarchThere : kFindFoes));
}

void PanelStateWarCity::ShowHp(int hp) {
  cityValueProcess->SetValue(mCityInfo.ShareOf(hp));
  cityValue->SetText(Format("{0}/{1}", hp, mCityInfo.max_hp));
}

void PanelStateWarCity::FightBackSet(int city, int country, int hp) {
  if (city != mCityId) return;
  // The list, the words and the buttons were all chosen for the former owner, so the panel closes
  // rather than adapt.
  if (country != mServerInfo.country) return CloseImmediate();
  ShowHp(hp);
  AskPage();
}

void PanelStateWarCity::InitData(const PBCountry::Resgetcityuser_Pb& page) {
  // A city without players may report 0 pages. At least 1 keeps the clamp below valid, since its
  // upper bound must not lie under its lower one; the label then reads "1/1".
  maxPage = std::max(page.count_page(), 1);
  currentPage = std::clamp(page.page(), 1, maxPage);
  ShowPageNumber();
  labelPlayers->SetText(page.count_num());
  tipTran->SetActive(page.users().empty());
  wrap.Show(page.users(), [this](ItemStateWarCityUser& cell, const PBCountry::Users& user) {
    cell.Show(user, !isSelfCountry);
    // The handlers keep their own copy of the uid, as the page may be gone by the time of a tap.
    cell.OnTap(cell.btnDo, [this, uid = user.uid()] { Fight(mCityId, uid); });
    cell.OnTap(cell.bg, [this, uid = user.uid()] {
      if (!isSelfCountry) LookAt(uid);
    });
  });
  wrap.options.wrapType.reset();  // only the first page flies in
}

void PanelStateWarCity::ShowPageNumber() {
  labelPage->SetText(Format("{0}/{1}", currentPage, maxPage));
}

void PanelStateWarCity::AskPage(bool canAttack) {
  war.Send(WarMsg::Reqgetcityuser_Pb, CityPage(mCityId, currentPage, canAttack));
}

// Blocks the button for 0.2 seconds, then turns the page. The limits are checked after the wait,
// against the page count of that moment: on page 3 of 3 a step of 1 gives 4, and nothing is sent.
// The number changes at once, and InitData sets it again from the answer.
void PanelStateWarCity::TurnPage(Object& button, int by) {
  const Ref<TapBox> box = button.Get<TapBox>();
  box->SetEnabled(false);
  After(0.2, [this, box, by] {
    box->SetEnabled(true);
    if (currentPage + by < 1 || currentPage + by > maxPage) return;
    currentPage += by;
    ShowPageNumber();
    AskPage();
  });
}

// In the player's own city this hands the march to the opener and closes. In an enemy's it dims
// the button and searches, and the answer's handler in OnInitDone restores it.
void PanelStateWarCity::ClickBtnFind() {
  if (isSelfCountry) {
    if (clickBack) clickBack(mCityId);
    return Close();
  }
  SetLook(btnDO, "btn_6", ButtonLook::Disabled);
  AskPage(true);
}

void PanelStateWarCity::LookAt(const std::string& uid) {
  war.Ask(WarMsg::Reqgetdfdcorps_Pb, DefenderOf(mCityId, uid),
          [this, uid](const PBCountry::Resgetdfdcorps_Pb& player, const Answer& answer) {
            // The dialog may outlive this panel, so its callback is bound to the panel's life.
            // City and uid are passed on because that dialog hands them back when the player
            // chooses to fight.
            Open<PanelStateWarLookUser>(answer.Keep(player), mCityId, uid).lookToFight = WhileAlive(
                this, [this](int city, const std::string& defender) { Fight(city, defender); });
          });
}

void PanelStateWarCity::Fight(int city, const std::string& uid) {
  // The border is checked only if the player's own city is known, that is, its id is at least 1.
  // Both refusals leave the panel open.
  if (selfCityId >= 1 && !mCityInfo.Borders(selfCityId)) return Warn(kTooFarToAttack);
  // The city can be attacked from the very moment of can_atk_time: with 1000, a time of 999 is
  // refused and 1000 is let through.
  if (ServerNow() < mServerInfo.can_atk_time) return Warn(kStillRebuilding);
  CloseImmediate();  // behind the battle a closing tween would stand still
  if (const auto scene = SceneStateWar::Current()) scene->EntryFight(city, uid);
}

}  // namespace game
