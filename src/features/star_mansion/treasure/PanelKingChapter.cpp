/*
 * Shows who guards a fort and starts the fight against him. OnSetArgs sends the stage's id, and
 * the reply goes through TakeDefender, which fills the head of the panel and then the row of
 * members. It also leaves isPlayer and the guards' state in KingRichesModel, which
 * SceneKingRiches::Fight reads when the fight button is pressed.
 */
#include "features/star_mansion/treasure/PanelKingChapter.h"

#include "features/star_mansion/treasure/PanelKingBuff.h"
#include "features/star_mansion/treasure/SceneKingRiches.h"
#include "net/Requests.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Stars.pb.h"

namespace game {

void PanelKingChapter::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("Btnbuff", [] { Open<PanelKingBuff>(); });
  OnButton("BtnFight", [this] {
    CloseImmediate();
    // If another scene is current, Shown gives null and the button only closes the panel.
    if (const auto scene = SceneKingRiches::Shown()) scene->Fight();
  });
  server.On(Msg::Restreasureupwarstage_Pb, [this](auto& reply, const Answer& answer) {
    TakeDefender(reply, answer.Asked<Reqonlyidint_Pb>().id());
  });
}

void PanelKingChapter::OnSetArgs(const Args& args) {
  server.Send(Msg::Reqtreasureenterstage_Pb, OnlyId(args.Int(0)));
}

void PanelKingChapter::TakeDefender(const Restreasureupwarstage_Pb& reply, int stageId) {
  constexpr int kPlayerDefends = 1;
  KingRichesModel& hunt = GetModel<KingRichesModel>();
  hunt.isPlayer = reply.dfd_type() == kPlayerDefends;
  // Stored before the rows are drawn, since they read each guard's life from the same model.
  hunt.SetPlayerMen(reply.dfd_info());
  guild->GetObject().SetActive(hunt.isPlayer);
  guildCaption->SetActive(hunt.isPlayer);
  if (!hunt.isPlayer) {
    const auto team = TreasureNpcInfoList::GetTreasureNpcById(ToInt(reply.dfd_id()));
    // With an unknown team the method ends before ShowDefender, the one place that switches the
    // content on.
    if (!team) return Log::Error(Format("no team {0} guards a treasure", reply.dfd_id()));
    ShowDefender(*team, stageId);
    return ShowTeam(team->mem);
  }
  // The player's data is poured into the record used for NPC teams, so that ShowDefender serves
  // both kinds of guard.
  TreasureNpcInfo player;
  player.name = reply.name();
  player.lv = reply.lv();
  player.union_ = reply.union_name();
  player.pic = reply.head();
  player.pic_qua = reply.head_quality();
  player.goddess_id = reply.g_id();
  player.goddess_star = reply.g_star();
  ShowDefender(player, stageId);
  ShowLineUp(reply.mem());
}

void PanelKingChapter::ShowDefender(const TreasureNpcInfo& info, int stageId) {
  const auto forts =
      TreasureStageInfoList::GetTreasureStageInfoListByType(TreasureStageInfo::Fight);
  // Counts the forts ahead of this one, leaving chests out. With fort ids 1, 3 and 5, stage 3 has
  // one before it and shows (2/3). An id not found counts all three, and the cap below keeps the
  // text at (3/3).
  const auto before = std::ranges::find(forts, stageId, &TreasureStageInfo::id) - forts.begin();
  content->SetActive(true);
  count->SetText(Format("({0}/{1})", std::min(before + 1, std::ssize(forts)), forts.size()));
  name->SetText(info.name);
  level->SetText(info.lv);
  guild->SetText(info.union_);
  frame->SetSpriteName(Format("g_q_{0}", info.pic_qua));
  head->SetSpriteName(info.pic);
  // The goddess is hidden both for id 0 and for an id that the table lacks.
  const auto hers = info.goddess_id != 0 ? Find<GoddessInfo>(info.goddess_id) : std::nullopt;
  goddess->GetObject().SetActive(hers.has_value());
  if (hers) goddess->Show(*hers, info.goddess_star);
}

void PanelKingChapter::ShowTeam(const std::vector<int>& npcIds) {
  members.Show(npcIds, [](ItemKingChapterNpc& item, int id) {
    const NpcInfo* npc = NpcInfoList::GetNpcInfo(id);
    // A guard without a known general keeps his row and life bar, but his card is hidden.
    const bool isKnown = npc && npc->g_id != 0 && GeneralInfoList::GetGeneralInfoById(npc->g_id);
    item.GetObject().SetName(std::to_string(id));
    item.card->SetActive(isKnown);
    if (isKnown) item.Card().InitData(*npc);
    item.progress->SetValue(GetModel<KingRichesModel>().LifeOfGuard(id));
  });
}

void PanelKingChapter::ShowLineUp(std::string_view cards) {
  // A text such as "12:3|15:1" gives two rows: 12 and 15 are the card ids, 3 and 1 go on to
  // InitData.
  members.Show(TextParts::Entries(cards, '|', ':', 2),
               [](ItemKingChapterNpc& item, const TextParts& one) {
                 const CardInfo* card = CardInfoList::GetCardInfoById(one.Int(0));
                 item.GetObject().SetName(one.Text(0));
                 item.card->SetActive(card != nullptr);
                 if (card) item.Card().InitData(*card, one.Int(1), 0);
                 item.progress->SetValue(GetModel<KingRichesModel>().LifeOfGuard(one.Int(0)));
               });
}

}  // namespace game
