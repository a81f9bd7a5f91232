#pragma once
#include <functional>
#include <vector>

namespace game {

/// The records of a list that the server hands out page by page, counted from 1. The next page is
/// asked for when the last record is drawn, and only one at a time.
///
///     PagedList<Ranklist> ranking{[this](int page) { server.Send(Msg::ReqGetRank, Page(page)); }};
///     if (ranking.Add(reply.ranklist(), reply.page())) list.Refresh();
template <class Record>
class PagedList {
 public:
  explicit PagedList(std::function<void(int page)> ask) : ask(std::move(ask)) {}

  const std::vector<Record>& Records() const { return records; }

  /// Asks for the first page. The old records stay until it comes.
  void Restart() {
    lastPage = 0;
    ask(awaited = 1);
  }

  /// The row's fill has to call this.
  void Drawn(int index) {
    if (awaited != 0 || lastPage == 0 || hasEnded || index + 1 != int(records.size())) return;
    ask(awaited = lastPage + 1);
  }

  /// Returns false, and drops the page, if it is not the one that is waited for.
  bool Add(const auto& more, int page) {
    if (awaited == 0 || page != awaited) return false;
    if (page == 1) records.clear();
    records.insert(records.end(), more.begin(), more.end());
    hasEnded = more.empty();
    lastPage = page;
    awaited = 0;
    return true;
  }

  /// The page did not come. It is asked for again when the last record is next drawn.
  void Miss() { awaited = 0; }

 private:
  std::function<void(int page)> ask;
  std::vector<Record> records;
  int lastPage = 0, awaited = 0;
  bool hasEnded = false;
};

}  // namespace game
