/*
 * Answers questions about one event record, taken from the arguments or the activity model, with
 * empty texts and zero times if there is none.
 */
#include "features/shared/events/ActivityView.h"

#include "app/text/GMString.h"
#include "net/messages/Shops.pb.h"

namespace game {

ActivityView::ActivityView(ActivityId id) : ActivityView(Args(), id) {}

// The value is split from the record, so record must stay declared before value in the class.
ActivityView::ActivityView(const Args& args, ActivityId id)
    : record(args.Holds<Activity>(0) ? args.Get<Activity>(0)
                                     : GetModel<ActivityModel>().GetActivityByTypeOne(id)),
      value(record ? record->value() : "", '|') {}

std::string ActivityView::Content() const { return record ? GMString(record->content()) : ""; }

std::string ActivityView::Period(const std::string& pattern, std::string_view dash) const {
  if (!record) return "";
  return LocalDate(record->start_time(), pattern).append(dash) + LocalDate(End(), pattern);
}

std::string ActivityView::Name() const { return record ? record->name() : ""; }

UnixSeconds ActivityView::Start() const { return record ? record->start_time() : 0; }

UnixSeconds ActivityView::End() const { return record ? record->end_time() : 0; }

// Const, since the view keeps its pointer and the change lands in the record behind it.
void ActivityView::MarkEnded() const {
  if (record) record->set_end_time(0);
}

}  // namespace game
