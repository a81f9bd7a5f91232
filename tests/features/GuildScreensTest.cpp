/*
 * Checks that guild replies which come late or report failure leave no wrong state behind. The
 * first test hands replies with chosen exchange numbers to the game server and reads the guild id
 * after each one; the second clicks the same button under three different answers.
 */
#include "app/start/AppData.h"
#include "features/guild/GuildScreens.h"
#include "features/guild/LogicArmGroup.h"
#include "net/Requests.h"
#include "net/messages/Guild.pb.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

using GuildScreensTest = ScreenTest;

TEST_F(GuildScreensTest, WhatWasAskedBeforeHeJoinedOrLeftNoLongerCounts) {
  GetLogic<LogicArmGroup>();
  // Copies the reply into a new message of its own type, since the server takes shared ownership,
  // and returns the guild id that results.
  const auto tell = [](int id, const Message& reply, uint64_t exchange) {
    const std::shared_ptr<Message> message(reply.New());
    message->CheckTypeAndMergeFrom(reply);
    GameServer::GetInstance().Repeat({id, message, {}, exchange});
    return GetModel<UserModel>().UnionId.Get();
  };
  Resselfunion_Pb own;
  own.mutable_union_pb()->set_id(5);
  EXPECT_EQ(tell(Msg::Resselfunion_Pb, own, 20), 5);
  // Exchange 19 is older than the 20 that told of guild 5, so its news is out of date. Exchange 21
  // is newer and clears the guild.
  EXPECT_EQ(tell(Msg::ResFUcanaddunion_Pb, Rescanaddunion_Pb(), 19), 5);
  EXPECT_EQ(tell(Msg::ResFUcanaddunion_Pb, Rescanaddunion_Pb(), 21), 0);

  EXPECT_EQ(tell(Msg::Resselfunion_Pb, own, 22), 5);
  AppData::Get().uid = "7";
  // Dismissing uid 7, the player himself, at exchange 24 outdates the answer from 23, which would
  // otherwise put him back.
  GameServer::GetInstance().Repeat({Msg::Resfiremem, std::make_shared<Rescommon_Pb>(Common(1)),
                                    std::make_shared<Reqonlyuid_Pb>(OnlyUid("7")), 24});
  EXPECT_EQ(tell(Msg::Resselfunion_Pb, own, 23), 0);
}

TEST_F(GuildScreensTest, ADecisionThatFailsIsTakenBack) {
  AddGuildMembers(Screens::All());
  Resunionapply_Pb applications;
  applications.add_unionapply()->set_uid("8");
  answers[Msg::Requnionapply_Pb] =
      ReplyOf({{Msg::Resunionapply_Pb, applications.SerializePartialAsString()}});
  const Object& skin = OpenScreen(PanelName::PanelArmMemberAdd);
  // No reply, a refusal (0) and a success (1). The row must be usable again after the first two,
  // or the third click would have no effect.
  const std::pair<std::vector<std::pair<int, std::string>>, const char*> cases[] = {
      {{}, ""},
      {{{Msg::Resagreeapply, Common(0).SerializeAsString()}}, ""},
      {{{Msg::Resagreeapply, Common(1).SerializeAsString()}}, "已同意"}};
  for (const auto& [reply, words] : cases) {
    answers[Msg::Reqagreeapply] = ReplyOf(reply);
    Click("0/buttonAgree");
    EXPECT_EQ(WordsOf(skin, "PanelMove/Warp/0/Agreed"), words);
  }
}

}  // namespace
}  // namespace game
