#include "app/text/Encrypt.h"
#include "engine/storage/Files.h"
#include "engine/storage/Saves.h"
#include "engine/web/Address.h"
#include "net/messages/Login.pb.h"
#include "net/web/Json.h"
#include "world/WorldTest.h"

namespace game {
namespace {

class PlatformTest : public WorldTest {
 protected:
  Json Get(const std::string& path) {
    WebRequest request({.address = "http://" + world->Address() + path});
    StepUntilTold();
    EXPECT_TRUE(request.Answer().Ok()) << path;
    return Json::Parse(request.Answer().body).value();
  }
  Json Account(const std::string& what, const std::string& name, const std::string& password) {
    const std::string words = name + "|" + password + (what == "doregister" ? "|0" : "|0|0|0|0");
    return Get("/accounts?c=api&a=" + what + "&v=json&b=" + Encrypt::GetMD6(words));
  }
  Json Zones(const std::string& what, const std::string& account = "") {
    return Get("/platform?c=Api_Servers&a=" + what + "&channel=desktop&account=" + account);
  }
  int Enter(const std::string& account, const std::string& token) {
    Reqpassportlogin_Pb zone;
    zone.set_act(account);
    zone.set_pwd(token);
    zone.set_sid("s2");
    return Ask(Msg::Reqpassportlogin, zone).status();
  }
};

TEST_F(PlatformTest, AnAccountIsKeptWithoutItsPassword) {
  EXPECT_EQ(Account("doregister", "孔明", "").Int("ret"), -3);
  const Json made = Account("doregister", "孔明", "empty city");
  EXPECT_EQ(made.Int("ret"), 1);
  EXPECT_EQ(Account("doregister", "孔明", "other").Int("ret"), -2) << "the name is taken";

  Begin();
  EXPECT_EQ(Account("dologinserver", "孔明", "full city").Int("ret"), -3);
  EXPECT_EQ(Account("dologinserver", "周瑜", "empty city").Int("ret"), -2);
  const Json again = Account("dologinserver", "孔明", "empty city");
  EXPECT_EQ(again.Text("uid"), made.Text("uid"));
  for (const std::string& file : Files::List(data.Path())) {
    EXPECT_EQ(Files::Read(file)->find("empty city"), std::string::npos) << file;
  }

  EXPECT_EQ(Enter(again.Text("uid"), made.Text("token")), 0) << "an old token";
  EXPECT_EQ(Enter(again.Text("uid"), again.Text("token")), 1);
}

TEST_F(PlatformTest, TheListKnowsWhereAnAccountWasLast) {
  EXPECT_EQ(Zones("getLastLogin").Object("server")->Text("url"), world->GameUrl());
  const Json guest = Get("/platform/kv5520/login.php?p=" + Encrypt::GetMD6("aa:bb"));
  EXPECT_EQ(guest.Int("status"), 1);
  const std::string account = guest.Text("act");
  EXPECT_EQ(Enter(account, guest.Text("token")), 1);
  Begin();
  EXPECT_EQ(Zones("getLastLogin", Escaped(account)).Object("server")->Text("sname"), "s2");
  EXPECT_FALSE(Zones("getUpNotice").Object("notice")->Has("url"));

  const Json first = Zones("getInfo&start=0&end=0");
  EXPECT_TRUE(first.List("servers").empty());
  EXPECT_EQ(Zones("getInfo&start=1&end=20").List("servers").size(), 20u);
  EXPECT_EQ(Zones("getInfo&start=21&end=40").List("servers").size(), size_t(first.Int("max")) - 20);
}

TEST_F(PlatformTest, AGuestFindsHisRolesAlsoWithAnotherDevice) {
  const auto rolesOf = [&](const std::string& device) {
    const Json guest = Get("/platform/kv5520/login.php?p=" + Encrypt::GetMD6(device));
    return Zones("getInfo&start=0&end=0", Escaped(guest.Text("act"))).List("user").size();
  };
  const auto guestOf = [](const std::string& device) { return "guest-" + device; };
  LogInNewRole(guestOf("old"), "s3", "甲");
  EXPECT_EQ(rolesOf("new"), 0u) << "somebody else, while he is playing";
  Saves::Finish();
  Files::Delete(data.Path() + "/world/accounts.json");
  Begin();
  EXPECT_EQ(rolesOf("new"), 1u);
  EXPECT_EQ(Zones("getLastLogin", Escaped(guestOf("new"))).Object("server")->Text("sname"), "s3");
  LogInNewRole(guestOf("brought along"), "s3", "乙");
  Begin();
  EXPECT_EQ(rolesOf("new"), 2u);
  EXPECT_EQ(rolesOf("brought along"), 2u);
}

}  // namespace
}  // namespace game
