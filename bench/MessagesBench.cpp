#include <benchmark/benchmark.h>
#include <curl/curl.h>

#include "Limits.h"
#include "engine/objects/Engine.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "net/messages/Common.pb.h"
#include "support/TestWeb.h"

// Each measurement stands beside its yardstick: the bare library doing the same work.
namespace game {
namespace {

Resupgbagitem_Pb ThousandCards() {
  Resupgbagitem_Pb cards;
  cards.set_is_new(1);
  for (int i = 0; i < 1000; ++i) {
    Gbagitem& card = *cards.add_gbagitem();
    card.set_id(100'000 + i);
    card.set_treasure("1001:3|1002:4");
    card.set_c_id(1'000'000 + i);
    card.set_lv(i % 100);
    card.set_corps("1,2");
    card.set_score(5000 + i);
    card.set_exp(i * 1000);
    card.set_stone("0|0|0|0");
    card.set_is_explore(0);
    card.set_new_e_1(i);
    card.set_new_e_2(i);
    card.set_new_e_3(i);
    card.set_new_e_4(i);
    card.set_weapon_id(0);
    card.set_priority_value(1);
    card.set_star(5);
  }
  return cards;
}

void EncodeCardsBare(benchmark::State& state) {
  const Resupgbagitem_Pb cards = ThousandCards();
  for (auto _ : state) benchmark::DoNotOptimize(cards.SerializeAsString());
}
void EncodeCards(benchmark::State& state) {
  const Resupgbagitem_Pb cards = ThousandCards();
  for (auto _ : state) benchmark::DoNotOptimize(Encode(cards));
}

void DecodeCardsBare(benchmark::State& state) {
  const std::string bytes = Encode(ThousandCards());
  for (auto _ : state) {
    Resupgbagitem_Pb cards;
    benchmark::DoNotOptimize(cards.ParseFromString(bytes));
  }
}
void DecodeAndTellCards(benchmark::State& state) {
  Engine engine;
  const ProtocolInfoList table("Protocol");
  const ReplyBytes reply = WriteReply({{43, Encode(ThousandCards())}});
  struct Bag : Referable {
  } bag;
  Event<const Answer&> listeners;
  int count = 0;
  listeners.Add(
      bag, [&](const Answer& answer) { count += answer.As<Resupgbagitem_Pb>()->gbagitem_size(); });
  for (auto _ : state) {
    for (const Arrival& arrival : ReadReply(reply.headLengths, reply.body, table)) {
      listeners.Raise({.id = arrival.id, .reply = arrival.message});
    }
  }
  benchmark::DoNotOptimize(count);
}

/// A server on this machine that answers at once.
TestWeb::Reply TellCoins(const TestWeb::Question&) {
  Resusercoin_Pb coins;
  coins.set_coin(5);
  const ReplyBytes reply = WriteReply({{18, Encode(coins)}});
  return {reply.body, {{"HEAD_LENGTH", reply.headLengths}}};
}

void RequestBare(benchmark::State& state) {
  TestWeb web(TellCoins);
  const std::string address = web.Address();
  CURL* curl = curl_easy_init();
  curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
  curl_easy_setopt(curl, CURLOPT_POSTFIELDS, "1234567");
  curl_easy_setopt(
      curl, CURLOPT_WRITEFUNCTION,
      +[](char*, size_t size, size_t count, void*) { return size * count; });
  for (auto _ : state) benchmark::DoNotOptimize(curl_easy_perform(curl));
  curl_easy_cleanup(curl);
}
/// Measures the way from the send to the listener, with frames that take no time.
void Request(benchmark::State& state) {
  Engine engine;
  TestWeb web(TellCoins);
  GameServer::GetInstance().url = web.Address();
  struct Screen : Owner {
    ServerLink server{this};
  } screen;
  bool told = false;
  screen.server.On(Msg::Resusercoin_Pb, [&] { told = true; });
  for (auto _ : state) {
    told = false;
    screen.server.Send(Msg::Requsercurcoin_Pb);
    while (!told) engine.Step(0);
  }
}

BENCHMARK(EncodeCardsBare)->Unit(benchmark::kMicrosecond);
BENCHMARK(EncodeCards)->Unit(benchmark::kMicrosecond);
BENCHMARK(DecodeCardsBare)->Unit(benchmark::kMicrosecond);
BENCHMARK(DecodeAndTellCards)->Unit(benchmark::kMicrosecond);
BENCHMARK(RequestBare)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK(Request)->Unit(benchmark::kMicrosecond)->UseRealTime();

const Limits limits{
    {"EncodeCards", 1.5, "EncodeCardsBare"},
    {"DecodeAndTellCards", 1.5, "DecodeCardsBare"},
    {"Request", 10, "RequestBare"},
};

}  // namespace
}  // namespace game
