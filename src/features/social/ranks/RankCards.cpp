/*
 * Fills the dialogs that a leaderboard row opens. Each takes an id from its arguments, asks the
 * server about it, and draws the card in the handler of the reply. The player's card goes on to
 * his goddess and his line-up. The guild's card lists its officers, whose rows offer a chat and a
 * friend request; accepted requests go into `hadSend`, which the rows read when they are filled.
 */
#include "features/social/ranks/RankCards.h"

#include "app/text/ListTexts.h"
#include "cards/LogicRebirth.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "features/guild/model/ArmGroupModel.h"
#include "features/guild/model/UnionLvInfo.h"
#include "features/home/model/GoddessInfo.h"
#include "features/social/LogicChat.h"
#include "features/social/model/Profiles.h"
#include "net/Requests.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kOfficerAsked{3653};
constexpr TextId<1> kMemberCount{3652};
constexpr int kMostGoddessStars = 5;
constexpr size_t kLineUpPlaces = 5;

}  // namespace

void PanelRankUserInfo::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelRankUserInfo::OnSetArgs(const Args& args) {
  server.Ask(Msg::Requserinfo_Pb, AboutUser(args.Text(0)),
             [this](const Resuserinfo_Pb& profile) { Show(profile); });
}

void PanelRankUserInfo::Show(const Resuserinfo_Pb& profile) {
  head.Show(profile.head(), profile.head_quality());
  userName->SetText(PlainName(profile.name()));
  corpName->SetText(profile.union_name().empty() ? Text(kInNoGuild)
                                                 : PlainName(profile.union_name()));
  vipValue->SetText(profile.vip_lv());
  powerValue->SetText(profile.score());
  ShowGoddess(profile.g_id(), profile.g_star());
  ShowLineUp(profile.mem());
  title.Show(profile.title());
}

// Id 0 stands for no goddess, and an id that the table doesn't have is treated the same way: the
// whole group is hidden and its picture and stars are left alone.
void PanelRankUserInfo::ShowGoddess(int id, int stars) {
  const auto row = id == 0 ? std::nullopt : Find<GoddessInfo>(id);
  goddess->SetActive(row.has_value());
  if (!row) return;
  godPic->SetPath(row->HeadPath());
  // Caps the stars at five, so 7 shows five of them and 3 shows three.
  goddessStars.Show(std::min(stars, kMostGoddessStars), [](Row&, int) {});
}

// The first field of each entry is a card id. Ids without a card are skipped before they are
// counted, so they use up none of the five places.
void PanelRankUserInfo::ShowLineUp(const std::string& members) {
  std::vector<int> cards;
  for (const TextParts& member : TextParts::Entries(members)) {
    if (cards.size() == kLineUpPlaces) break;
    if (CardInfoList::GetCardInfoById(member.Int(0))) cards.push_back(member.Int(0));
  }
  lineUp.Show(cards, [](Row& place, int cardId) {
    // The lookup finds the card here, because only ids that it had already found were put in
    // `cards`.
    const CardInfo& card = *CardInfoList::GetCardInfoById(cardId);
    const GeneralInfo* const general = GeneralInfoList::GetGeneralInfoById(card.g_id);
    const Ref<CommonHead> portrait = LogicCommon::CreateCommonHead(
        place.GetObject(), {}, general ? general->pic : 0, card.quality);
    if (portrait) LogicRebirth::SetIconInCardBG(portrait->GetHeadBg(), cardId, true);
  });
}

void PanelRankUnionInfo::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelRankUnionInfo::OnSetArgs(const Args& args) {
  server.Ask(Msg::Reqgetunionsimpleinfo, OnlyId(args.Int(0)),
             [this](const Resunionsimple_Pb& guild) { Show(guild); });
}

void PanelRankUnionInfo::Show(const Resunionsimple_Pb& guild) {
  const auto level = Find<UnionLvInfo>(guild.lv());
  // Without a table row for the guild's level, the member count also stands in for the limit: 12
  // members then read "12/12".
  lblNumber->SetText(
      Text(kMemberCount, Format("{0}/{1}", guild.num(), level ? level->max_num : guild.num())));
  wrap.Show(std::vector(guild.unionofficer().begin(), guild.unionofficer().end()),
            [this](OfficerRow& row, const Unionofficer& officer) { FillRow(row, officer); });
}

void PanelRankUnionInfo::FillRow(OfficerRow& row, const Unionofficer& officer) {
  const std::string& uid = officer.uid();
  row.head.Show(officer.head(), officer.head_quality());
  row.name->SetText(PlainName(officer.name()));
  row.level->SetText(officer.user_lv());
  row.post->SetText(ArmGroupModel::GetOfficeNameBypost(ArmPost(officer.post())));
  // The player's own row gets neither button.
  const bool isOther = uid != GetModel<UserModel>().uid;
  row.btnChat->SetActive(isOther);
  row.btnAdd->SetActive(isOther && officer.is_friend() != 1);
  SetLook(row.btnAdd, "btn_3", hadSend.contains(uid) ? ButtonLook::Disabled : ButtonLook::Normal);
  // Both handlers keep their own copy of the uid, since `uid` here is only a reference into the
  // officer's record.
  row.OnTap(row.btnAdd, [this, uid] { AskForFriendship(uid); });
  row.OnTap(row.btnChat, [this, uid] {
    CloseImmediate();
    LogicChat::OpenTalkByUid(uid);
  });
}

void PanelRankUnionInfo::AskForFriendship(const std::string& uid) {
  server.Ask(Msg::ReqAddFriends_Pb, OnlyUid(uid), [this, uid](const Rescommon_Pb& reply) {
    // Anything but 1 leaves the row as it was, so the request can be made again.
    if (reply.is_ok() != 1) return;
    // Must come before the refresh, because `FillRow` looks in `hadSend` to choose the look of the
    // button.
    hadSend.insert(uid);
    wrap.Refresh();
    Done(kOfficerAsked);
  });
}

}  // namespace game
