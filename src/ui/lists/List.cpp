/*
 * Splits a list into lines and fills them. Begin hands the number of lines and the callbacks to
 * PUIWrapContent, which calls FillLine whenever a line comes into use. Entries are counted singly
 * here and in lines there, so perLine converts between the two. The selected entry is kept here,
 * and its marker is laid whenever its cell is filled.
 */
#include "ui/lists/List.h"

namespace game {

ListBase::ListBase(PartOwner* owner, std::string path, ListOptions options)
    : options(std::move(options)), content(owner, std::move(path)) {
  const std::string& markerPath = this->options.marker;
  if (!markerPath.empty()) marker = std::make_unique<Part<Object>>(owner, markerPath);
}

void ListBase::Begin(float place) {
  PUIWrapContent& list = *content;
  if (marker) list.marker = **marker;
  list.Mark(-1);  // until its row is filled
  list.first = place;
  list.maxNum = LineCount();
  list.disableDragIfFits = options.disableDragIfFits;
  list.wrapContent = options.wrapContent;
  if (options.wrapType) list.wrapContentType = *options.wrapType;
  list.updateItemCallback = [this](Object& line, int index) { FillLine(line, index); };
  // Without this callback, a row's parts keep what they do when they are clicked.
  if (HearsClicks()) list.clickCallback = [this](Object& clicked) { Clicked(clicked); };
  list.ResetWhenShown(options.wrapType.has_value());
}

Ref<Object> ListBase::Template() {
  const Ref<Object> line = content->Template();
  if (!line || options.perLine == 1) return line;
  const Ref<Object> cells = options.cells.empty() ? line : line->Find(options.cells);
  return cells ? cells->Child(0) : nullptr;
}

void ListBase::Refresh() {
  // Dropped before the refill, or the marker could stay where no entry is left.
  if (selected >= EntryCount()) Select(-1);
  content->maxNum = LineCount();
  content->RefreshList();
}

void ListBase::ScrollTo(int entry, bool glides) {
  content->SpringList(entry / options.perLine, glides);
}

// --- Filling

void ListBase::FillLine(Object& line, int index) {
  if (index >= LineCount()) {  // what it was shown with has shrunk, and nobody has said so yet
    line.SetActive(false);
    content->After(0, [this] { Refresh(); });
    return;
  }
  if (options.perLine == 1) return FillAndMark(line, line, index);
  const Ref<Object> parent = options.cells.empty() ? line : line.Find(options.cells);
  if (!parent) return;
  const size_t known = size_t(parent->ChildCount());
  const auto cells = FillUp(*parent, options.perLine);
  // Items are wired before they are filled, so cells copied just now would not hear clicks yet.
  for (size_t i = known; i < cells.size(); ++i) content->ListenTo(*cells[i]);
  for (int i = 0; i < options.perLine && i < int(cells.size()); ++i) {
    const int entry = index * options.perLine + i;
    cells[size_t(i)]->SetActive(entry < EntryCount());
    if (entry < EntryCount()) FillAndMark(*cells[size_t(i)], line, entry);
  }
}

void ListBase::FillAndMark(Object& cell, const Object& line, int entry) {
  FillCell(cell, entry);
  if (entry != selected) return;
  Vector3 place{0};
  // Stops short of the line, whose own place Mark adds.
  for (Ref<Object> at = cell; at != &line; at = at->Parent()) place += at->Position();
  content->Mark(entry / options.perLine, place);
}

// --- Selecting

void ListBase::Select(int entry) {
  if (entry == selected) return;
  const int before = std::exchange(selected, entry);
  // Hidden first: if the new entry has no item now, the marker waits until scrolling brings its
  // row into use.
  content->Mark(-1);
  FillAgain(before);
  FillAgain(entry);
}

void ListBase::FillAgain(int entry) {
  const int line = entry / options.perLine;
  const Ref<Object> item = entry < 0 || entry >= EntryCount() ? nullptr : content->ItemOf(line);
  if (item) FillLine(*item, line);
}

}  // namespace game
