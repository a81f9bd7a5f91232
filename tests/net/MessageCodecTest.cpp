/*
 * Pins down the wire form of the game's protobuf messages, from records to bytes with Encode and
 * back with Decode, and the log text that Describe makes of them. Bytes are spelled out where the
 * exact form counts; elsewhere a record goes there and back and its values are compared. The s
 * suffix makes std::string literals, since several hold zero bytes at which a plain C string would
 * end.
 */
#include "gtest/gtest.h"
#include "net/MessageCodec.h"
#include "net/Messages.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Exploration.pb.h"
#include "net/messages/Login.pb.h"

namespace game {
namespace {

using namespace std::string_literals;

TEST(MessageCodec, RequiredFieldsAreAlwaysWrittenOptionalOnesOnlyWhenTheySaySomething) {
  Order_Pb head;
  head.set_id(156);
  head.set_serial(7);
  head.set_uid("");  // set, but to nothing
  // 156 is 9C 01 as a varint: its low seven bits, 28, with the continuation bit, then 1 for 128.
  // Field 2 was not set, yet is written as 0 because it is required.
  EXPECT_EQ(Encode(head), "\x08\x9C\x01\x10\x00\x18\x07"s);

  head.set_uid("u1");
  EXPECT_EQ(Encode(head), "\x08\x9C\x01\x10\x00\x18\x07\x22\x02u1"s);

  EXPECT_EQ(Encode(Reqpassportlogin_Pb()), "\x0A\x00\x12\x00\x1A\x00"s);
}

TEST(MessageCodec, NegativeNumbersTakeTenBytesAndComeBack) {
  Rescommon_Pb common;
  common.set_is_ok(-100);
  const std::string bytes = Encode(common);
  // A negative number is widened to 64 bits first, which fills ten groups of seven bits.
  EXPECT_EQ(bytes, "\x08\x9C\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01"s);

  Rescommon_Pb read;
  ASSERT_TRUE(Decode(bytes, read));
  EXPECT_EQ(read.is_ok(), -100);
}

TEST(MessageCodec, ListsOfRecordsComeBackInOrder) {
  Resdodecompose_Pb rewards;
  for (const int count : {1, 300, 0}) {
    auto& item = *rewards.mutable_getitems_pb()->add_iteminfo();
    item.set_id(count * 1000);
    item.set_num(count);
  }
  Resdodecompose_Pb read;
  ASSERT_TRUE(Decode(Encode(rewards), read));
  ASSERT_EQ(read.getitems_pb().iteminfo_size(), 3);
  EXPECT_EQ(read.getitems_pb().iteminfo(1).id(), 300'000);
  EXPECT_EQ(read.getitems_pb().iteminfo(2).num(), 0);
}

TEST(MessageCodec, AMissingFieldKeepsItsFirstValue) {
  constexpr int kUnchanged = std::numeric_limits<int>::min();
  Gbagitem card;
  ASSERT_TRUE(Decode("\x08\x05"s, card));
  EXPECT_EQ(card.id(), 5);
  EXPECT_EQ(card.lv(), kUnchanged);
  EXPECT_EQ(card.treasure(), "null");

  Rescommon_Pb common;  // not even the required one is there
  EXPECT_TRUE(Decode("", common));
  EXPECT_EQ(common.is_ok(), 0);
}

TEST(MessageCodec, AZeroIsNotSaidWhereItsAbsenceMeansUnchanged) {
  Battlemem member;
  member.set_card_id(12);
  member.set_red(0);  // only servers write such records, with the library's own serialiser
  Battlemem read;
  ASSERT_TRUE(Decode(Encode(member), read));
  EXPECT_EQ(read.red(), -100);
  ASSERT_TRUE(Decode(member.SerializeAsString(), read));
  EXPECT_EQ(read.red(), 0);
}

TEST(MessageCodec, FieldsOfANewerServerAreHandedBack) {
  // The bytes 9A 06 are the key 794, which is 99 * 8 + 2: field 99 with a length, here 3.
  const std::string newer = "\x08\x01\x9A\x06\x03new"s;
  Rescommon_Pb common;
  ASSERT_TRUE(Decode(newer, common));
  EXPECT_EQ(Encode(common), newer);
}

TEST(MessageCodec, WhatIsNoMessageIsRefused) {
  Resreport_Pb report;
  // In turn: a length of 127 with five bytes left, a key without a value, field number 0, and a
  // varint that does not end.
  for (const std::string& bytes : {"\x12\x7F"s + "short", "\x08"s, "\x00\x00"s, "\xFF\xFF\xFF"s}) {
    EXPECT_FALSE(Decode(bytes, report));
  }
}

TEST(MessageCodec, TheLogShowsNoSecrets) {
  Reqpassportlogin_Pb login;
  login.set_act("liubei");
  login.set_pwd("peach");
  login.set_sid("S\"1\"");
  EXPECT_EQ(Describe(&login), R"({Reqpassportlogin_Pb:act:***,pwd:***,sid:S\"1\"})");

  Resreport_Pb report;
  report.set_id(5);
  report.add_args("é");
  report.add_args("2");
  EXPECT_EQ(Describe(&report), R"({Resreport_Pb:id:5,reportMsg:,serial:0,args:[\u00E9,2]})");
  EXPECT_EQ(Describe(nullptr), "null");
}

}  // namespace
}  // namespace game
