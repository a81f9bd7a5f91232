/*
 * Runs the leaderboard scene, where one paged list serves the boards of all tabs. Choosing a tab
 * shows that board's page and restarts `rankList`, whose callback is `AskPage`; the answer passes
 * through `TakePage` to the rows, the player's own line and the podium. The old rows stay until
 * the first page of the new board is there. Until then `curType` is the board of the rows, while
 * `ChosenKind()` is that of the tab.
 */
#include "features/social/ranks/SceneRank.h"

#include "app/text/ListTexts.h"
#include "engine/text/Utf8.h"
#include "features/social/model/ChatData.h"
#include "features/social/ranks/RankCards.h"

namespace game {
namespace {

constexpr TextId kRanksTitle{4148}, kEmptyBoard{4146};
constexpr TextId<1> kResetAt{4145};

// Counts down from 70: country 1 gives "label_69-1" and country 3 gives "label_67-1". Any other
// number gives an empty name.
std::string GuildEmblem(int country) {
  return country >= 1 && country <= 3 ? Format("label_{0}-1", 70 - country) : "";
}

}  // namespace

void ItemRankInfo::SetItemData(const Ranklist& place, RankKind kind) {
  const bool isGuild = kind == RankKind::Guild;
  const bool hasMedal = place.rank() >= 1 && place.rank() <= RankMark::kMedals;
  const std::string name = PlainName(place.name());
  mark.Show(place.rank());
  bgSp->SetSpriteName(hasMedal ? Format("bg_12_{0}", place.rank()) : "bg_12");
  playerName->SetText(name);
  playerValue->SetText(place.value());
  itemHead->SetActive(!isGuild);
  corpIcon->GetObject().SetActive(isGuild);
  corpLv->GetObject().SetActive(isGuild);
  // The head fields mean something else for a guild: `head_quality` is its level and `head` is its
  // country, written as text.
  if (!isGuild) return itemHead.Show(place.head(), place.head_quality());
  corpLv->SetText(place.head_quality());
  corpIcon->SetSpriteName(GuildEmblem(ToInt(place.head())));
  corpLetter->SetText(std::string(CutCharacters(name, 0, 1)));
}

void SceneRank::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kRanksTitle));
  update->SetText(Text(kResetAt, DBConfig::GetInt("rank_reset_hour")));
  wrap.OnClick([this](ItemRankInfo& row) { OpenCard(row.index); });
  On(tabs.selected, [this](int tab) {
    for (Page& page : pages) page.root->SetActive(&page == &pages[tab]);
    rankList.Restart();
  });
  server.OnAny(Msg::ResGetRank, [this](const Resgetrank_Pb* reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqgetrank_Pb>();
    // Drops the answer to a page asked for under another tab, which would otherwise mix two boards
    // in one list.
    if (RankKind(asked.type()) != ChosenKind()) return;
    reply ? TakePage(*reply, asked.page()) : rankList.Miss();
  });
}

void SceneRank::OnSetArgs(const Args& args) {
  // The argument counts from 1 and the tabs from 0, so 3 selects tab 2. Numbers out of range go to
  // the nearest end: 0 selects the first tab and 9 the last.
  tabs.Select(std::clamp(args.Int(0, int(RankKind::Power)), 1, tabs.Count()) - 1);
}

void SceneRank::AskPage(int page) {
  Reqgetrank_Pb request;
  request.set_page(page);
  request.set_num(One_Page_num);
  request.set_type(int(ChosenKind()));
  server.Send(Msg::ReqGetRank, request);
}

void SceneRank::TakePage(const Resgetrank_Pb& reply, int page) {
  if (!rankList.Add(reply.ranklist(), page)) return;
  ShowOwnLine(reply);
  // The list was given the address of the records with page 1, so later pages need only a redraw.
  if (page > 1) return wrap.Refresh();
  // Set before the rows are shown, since they read it while they are filled.
  curType = ChosenKind();
  wrap.Show(&rankList.Records(), [this](ItemRankInfo& row, const Ranklist& place) {
    row.SetItemData(place, curType);
    rankList.Drawn(row.index);
  });
  nobody.Show(rankList.Records().empty(), kEmptyBoard);
  ShowPodium();
}

void SceneRank::ShowOwnLine(const Resgetrank_Pb& reply) {
  Page& page = pages[tabs.Selected()];
  const bool isGuild = ChosenKind() == RankKind::Guild;
  const std::string none = Text(isGuild ? kNoneText : kIsUnranked);
  // Rank 0 means no place. A value of "0" is replaced too, but only for guilds.
  page.rank->SetText(reply.self_rank() == 0 ? none : std::to_string(reply.self_rank()));
  page.value->SetText(isGuild && reply.self_value() == "0" ? none : PlainName(reply.self_value()));
}

// Blanks the places that have no record, so that names of the board before don't stay on a short
// one.
void SceneRank::ShowPodium() {
  const auto& places = rankList.Records();
  for (int i = 0; i < RankMark::kMedals; ++i) {
    const Ranklist* const place = i < int(places.size()) ? &places[size_t(i)] : nullptr;
    podiumNames[i]->SetText(place ? PlainName(place->name()) : "");
    podiumValues[i]->SetText(place ? std::to_string(place->value()) : "");
  }
}

void SceneRank::OpenCard(int index) {
  const std::string uid = rankList.Records().at(size_t(index)).uid();
  // Asks `curType` and not the tab, because the tapped row may still belong to the board before.
  if (curType == RankKind::Guild) {
    Open<PanelRankUnionInfo>(uid);
  } else {
    Open<PanelRankUserInfo>(uid);
  }
}

}  // namespace game
