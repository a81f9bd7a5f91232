#pragma once
#include <memory>
#include <ranges>

#include "engine/base/Log.h"
#include "ui/lists/PUIWrapContent.h"
#include "ui/lists/Row.h"

namespace game {

struct ListOptions {
  std::optional<WrapType> wrapType = {};  // the side from which rows fly in at each `Show`
  int perLine = 1;                        // cells of a line; the skin's row is then a line of cells
  std::string cells = {};                 // where in a line they are
  std::string marker = {};                // lies on the selected row; a path in the list's owner
  bool disableDragIfFits = false;
  bool wrapContent = true;  // without it each entry has a row of its own
};

/// What all lists can do, whatever their rows are.
class ListBase {
 public:
  ListBase(PartOwner* owner, std::string path, ListOptions options);
  ListBase(const ListBase&) = delete;
  virtual ~ListBase() = default;

  /// Fills what is visible again, and takes up a new number of entries. The place stays.
  void Refresh();

  /// Moves the marker onto an entry, wherever that is scrolled to, and fills its row and that of
  /// the one before again. -1 takes the marker away.
  void Select(int entry);
  int Selected() const { return selected; }

  void ScrollTo(int entry, bool glides = true);
  /// How many lines have been scrolled past; `Show` goes back there.
  float Place() const { return content->Place(); }

  /// The recycled list itself, for what is asked of it rarely.
  PUIWrapContent& Content() { return *content; }

  ListOptions options;

 protected:
  /// The object of the skin that the rows or cells are copies of.
  Ref<Object> Template();
  virtual int EntryCount() const = 0;
  virtual void FillCell(Object& cell, int entry) = 0;
  virtual bool HearsClicks() const = 0;
  virtual void Clicked(Object& clicked) = 0;
  void Begin(float place);

  mutable Part<PUIWrapContent> content;

 private:
  int LineCount() const { return (EntryCount() + options.perLine - 1) / options.perLine; }
  void FillLine(Object& line, int index);
  void FillAndMark(Object& cell, const Object& line, int entry);
  void FillAgain(int entry);

  std::unique_ptr<Part<Object>> marker;
  int selected = -1;
};

/// A list of any length whose rows are of one type:
///
///     List<NameRow> roster{this, "PanelMove/Items", {.wrapType = UpSide}};
///     roster.Show(users, [](NameRow& row, const User& user) { row.name->SetText(user.name()); });
///
/// The entries are kept as a copy, since rows are filled long after `Show`. Of a pointer to a
/// container only the pointer is kept: what it points at has to outlive the list, and `Refresh`
/// shows what has changed there. A number stands for that many rows without data.
template <class RowType>
class List final : public ListBase {
 public:
  explicit List(PartOwner* owner, std::string path, ListOptions options = {})
      : ListBase(owner, std::move(path), std::move(options)),
        check(owner, RowCheck::Attach<RowType>, [this] { return Template(); }) {}

  /// Shows the entries from the first one on, or from another place. A hidden list does so when it
  /// appears.
  template <class Data, class Fill>
  void Show(Data&& data, Fill fill, float place = 0) {
    Keep(std::make_shared<SourceOf<Kept<Data>>>(Keepable(std::forward<Data>(data)),
                                                std::move(fill)));
    Begin(place);
  }

  using ListBase::Refresh;
  /// The same with new entries of the same kind.
  template <class Data>
  void Refresh(Data&& data) {
    using Same = SourceOf<Kept<Data>>;
    const auto* same = dynamic_cast<const Same*>(source.get());
    if (!same) {
      if (source) Log::Error("a list was refreshed with other data than it was shown with");
      return;
    }
    Keep(std::make_shared<Same>(Keepable(std::forward<Data>(data)), same->fill));
    Refresh();
  }

  /// Runs with the row and the part of it that was clicked. To be set before `Show`.
  void OnClick(std::function<void(RowType& row, Object& clicked)> run) { click = std::move(run); }
  void OnClick(std::function<void(RowType& row)> run) {
    click = [run = std::move(run)](RowType& row, Object&) { run(row); };
  }

 private:
  struct Source {
    virtual ~Source() = default;
    virtual int Count() const = 0;
    virtual void Fill(RowType& row) const = 0;
  };

  template <class Data>
  struct SourceOf final : Source {
    static decltype(auto) All(const Data& data) {
      if constexpr (requires { data->begin(); }) {
        return *data;
      } else {
        return (data);
      }
    }
    using Item = decltype(*All(std::declval<const Data&>()).begin());

    SourceOf(Data data, std::function<void(RowType&, Item)> fill)
        : data(std::move(data)), fill(std::move(fill)) {}
    int Count() const override { return int(All(data).size()); }
    void Fill(RowType& row) const override { fill(row, All(data).begin()[row.index]); }

    const Data data;
    const std::function<void(RowType&, Item)> fill;
  };

  template <class Data>
  static auto Keepable(Data&& data) {
    if constexpr (std::integral<std::remove_cvref_t<Data>>) {
      return std::views::iota(0, std::max(int(data), 0));
    } else {
      return std::decay_t<Data>(std::forward<Data>(data));
    }
  }
  template <class Data>
  using Kept = decltype(Keepable(std::declval<Data>()));

  void Keep(std::shared_ptr<const Source> next) {
    // A handler that is running may still use an entry of the old ones.
    if (source) content->After(0, [old = std::exchange(source, nullptr)] {});
    source = std::move(next);
  }

  int EntryCount() const override { return source ? source->Count() : 0; }
  void FillCell(Object& cell, int entry) override { source->Fill(Row::For<RowType>(cell, entry)); }
  bool HearsClicks() const override { return click != nullptr; }
  void Clicked(Object& clicked) override {
    const Ref<RowType> row = clicked.Nearest<RowType>();
    if (row && row->index < EntryCount()) click(*row, clicked);
  }

  RowCheck check;
  std::shared_ptr<const Source> source;
  std::function<void(RowType&, Object&)> click;
};

}  // namespace game
