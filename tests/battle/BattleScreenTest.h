/*
 * Sets up a player with cards and a line-up for tests of the battle's screens, and builds server
 * replies from protobuf text. The constructor registers the feature, fills the models, plants the
 * reply for the line-up and lets it arrive, so a test body starts with everything loaded.
 */
#pragma once
#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "battle/LogicCorps.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "net/messages/Battle.pb.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"
#include "ui/Feature.h"

namespace game {

void AddBattleFeature(const Feature& feature);

template <class Body>
Body MessageFrom(const std::string& text) {
  Body body;
  google::protobuf::TextFormat::Parser parser;
  // Tests name just the fields they care about, so required ones may be missing. Said has to
  // serialize partially for the same reason.
  parser.AllowPartialMessage(true);
  EXPECT_TRUE(parser.ParseFromString(text, &body)) << text;
  return body;
}

/// The battle's screens for a player who owns the cards 1 to 4, each stronger than the one before.
/// His line-up is 1, 2 and 3, and 2 leads.
class BattleScreenTest : public ScreenTest {
 protected:
  BattleScreenTest() {
    AddBattleFeature({Screens::All(), game.Types(), Preload::Get(), Entrance::Get()});
    UserModel& user = GetModel<UserModel>();
    user.lv = 30;
    user.guideId = 1;
    int id = 0;
    for (int card : {45002, 42002, 43002, 46002}) {
      ++id;
      GetModel<CardLibraryModel>().AddCard(
          {CardModel::Make({.id = id, .cardid = card, .score = 100 * id, .priority_value = id})});
    }
    answers[Msg::Requsercorps_Pb] =
        ReplyOf({Said(Msg::Resusercorps_Pb, "id: 7 type: 1 score: 1000"),
                 Said(Msg::Resupcorpsmem_Pb,
                      "corpsmem {c_id: 7 card_id: 1} corpsmem {c_id: 7 card_id: 3}"
                      "corpsmem {c_id: 7 card_id: 2 is_order: 1}")});
    // The reply above must be planted before this asks for it, and StepUntilQuiet brings it into
    // the models that LineUp reads.
    GetLogic<LogicCorps>().RefreshCorpsPve();
    StepUntilQuiet();
  }

  template <class Server, class Reply>
  static std::pair<int, std::string> Said(ReplyId<Server, Reply> id, const std::string& text) {
    return {id, MessageFrom<Reply>(text).SerializePartialAsString()};
  }

  static CorpsModel& LineUp(CorpsType type = CorpsType::PVE) {
    return *GetModel<CorpsListModel>().GetCorpsModel(type);
  }
};

}  // namespace game
