#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/widgets/Sprite.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "ui/lists/ListWindow.h"
#include "ui/lists/Row.h"

namespace game {
using namespace engine;

/// The side from which the rows of a list come flying when it is shown.
enum WrapType { RightSide = 1, LeftSide, UpSide };

/// Shows a list of any length with the few items that fit into its scroll view. An item that is
/// scrolled out at one end comes back at the other and is filled anew, so a list of ten thousand
/// costs no more than one of ten. Screens use it as `List<Row>`.
///
/// In a skin it stands on an object below a scroll view that moves one way; the first child is the
/// template of all items:
///
///     <node name="PanelMove">
///       <Panel depth="2" clip="0,0,556,380"/> <ScrollView/>
///       <node name="Items"><ItemList itemSize="540,96"/>
///         <node name="Item" base="Common/ListRow"/>
///       </node>
///     </node>
class PUIWrapContent : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  // --- What skins set

  Vector2 itemSize{100, 100};    // the room of one entry, from the view's edge on
  bool cullContent = false;      // hides items that are far out of sight
  bool autoCenter = false;       // always brings one entry to the middle
  bool clickItemCenter = false;  // an item that is clicked comes to the middle
  bool resetOnStart = false;     // shows itself, with its rows flying in
  float nextPageThreshold = 0;   // a drag this long turns to the next entry; 0 = drags do not turn
  Ref<Sprite> spriteStart;       // lies under the first entry
  Ref<Sprite> spriteEnd;         // lies under the last one
  Ref<Object> groupBeforeStart;  // stands before the first entry
  Ref<Object> groupAfterEnd;     // stands after the last one
  Ref<Object> marker;            // lies on the marked entry

  // --- What the next `Reset` goes by

  float first = 0;   // the entry at the start of the view; may lie between two
  int maxNum = 100;  // how many entries there are
  float momentumAmount = 60;
  bool wrapContent = true;  // without it there is an item for each entry
  bool disableDragIfFits = false;
  WrapType wrapContentType = RightSide;

  std::function<void(Object& item, int index)> updateItemCallback;  // fills an item
  std::function<void(Object& clicked)> clickCallback;  // hears every tap box in the items
  std::function<void(Object& pressed, bool down)> pressCallback;
  std::function<void(Object& item, int number)> moveEffectStartCallback;
  std::function<void(Object& item, int index)> moveEffectFinishCallback;
  std::function<void(Object& item)> centerCallback;
  std::function<void(ScrollView& view)> dragMoveCallBack;  // after each move

  /// Builds the list anew within this frame, beginning with `first`. A hidden list ignores it: the
  /// page has to be shown first.
  void Reset(bool moveEffect = false);
  /// The same, but a hidden list does so when it appears.
  void ResetWhenShown(bool moveEffect = false);
  /// Fills the items in sight again, and takes up a changed `maxNum`. The place stays. Does nothing
  /// before the first `Reset`.
  void RefreshList();

  // --- Moving

  void SpringList(int index, bool moveEffect = true);  // to the start of the view, or its middle
  void ReCenter();
  void CenterOn(int index);
  /// Called when a finger lets go: brings an entry to the middle if this list does so.
  void OnPressUp() {
    if (autoCenter) ReCenter();
  }

  // --- Changing the number of entries; the screen has changed its data already

  void RemoveItem(int index);
  void InsertItem(int index);
  void AppentItem();
  void RemoveAllItem();

  /// Lays the marker on an entry, or as far beside it; -1 hides it.
  void Mark(int index, Vector3 beside = {});
  /// Has the callbacks hear the tap boxes of what a fill has added to an item.
  void ListenTo(Object& part);

  // --- What stands where

  /// Returns the entry that an item shows, or that of the item that something lies in; -1 if it
  /// shows no entry.
  int GetIndex(const Object& object) const;
  Ref<Object> ItemOf(int index) const;
  Ref<Object> Template() const;  // the first child that is no marker
  int From() const;              // the first entry that has an item
  float Place() const;           // how many entries have been scrolled past
  Vector3 GetItemPosByIndex(int index) const { return PlaceAt(window.Middle(index)); }
  Ref<ScrollView> WrapScroll() const { return view; }

 protected:
  void Created() override;
  void Enabled() override;
  void FirstFrame() override;
  virtual bool HearsPresses() const { return true; }

 private:
  struct Item {
    Ref<Object> object;
    int index = -1;
    bool hearsClicks = false, centresOnClick = false, flies = false;
  };

  // Building it, in this order
  void LayOut();
  bool FindView();
  void StopFlights();
  void Measure();
  void TakeItems(int wanted);
  void Wire(Item& item);
  void PlaceEnds();
  void PlaceItems(int from);
  void LetItemsScroll();
  void PlaceView();
  void ShowLength();
  void FlyIn();

  void Fill(Item& item, int index);
  void ViewMoved();
  void Recycle();
  void Fly(Object& object, int number, std::function<void()> landed);
  void Land(Item& item);
  void KeepInBounds();

  bool Has(int index) const { return index >= 0 && index < maxNum; }
  bool IsHorizontal() const { return view->MovesHorizontally(); }
  bool IsMarker(const Object& child) const;
  Vector3 PlaceAt(float along) const;
  float Start() const;
  float Scrolled() const;
  Vector3 PanelPlaceFor(float scrolled) const;

  Ref<ScrollView> view;
  Ref<Panel> panel;
  ListWindow window;
  Vector2 corner{0};                  // where the first entry begins
  std::optional<Vector2> baseOffset;  // of the panel's region when nothing is scrolled
  std::vector<Item> items;            // in the order of their places at the last reset
  Stencil stencil;                    // for lists that grow after their items were filled
  std::optional<int> centred;
  int marked = -1;
  int flying = 0;
  bool isReady = true, withEffect = false, isFilling = false;
  Call layout;
};

/// The same for lists whose items hear no presses.
class PUITableWrapContent final : public PUIWrapContent {
 protected:
  bool HearsPresses() const override { return false; }
};

}  // namespace game
