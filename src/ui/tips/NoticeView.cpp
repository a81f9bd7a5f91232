/*
 * Runs texts from right to left across a band, on two labels that take turns. Show queues a text
 * and starts it if a label is idle; OnUpdate moves the labels, and one that has left fetches its
 * next text through Next.
 */
#include "ui/tips/NoticeView.h"

#include "app/tables/Settings.h"
#include "engine/objects/Engine.h"
#include "ui/Lanes.h"

namespace game {
namespace {

constexpr float kBandEnd = kNoticeLane.width / 2;  // from the middle of the band
constexpr float kGap = 30;

void MoveTo(Object& line, float x) { line.SetPosition({x, line.Position().y, line.Position().z}); }

}  // namespace

void NoticeView::OnInitDone() {
  skin()->SetPosition({kNoticeLane.x + kBandEnd, kNoticeLane.y + kNoticeLane.height / 2, 0});
  noticeSpeed = float(ClientConfig::GetInt("noticeSpeed", int(noticeSpeed)));
  Line(0).SetActive(false);
  Line(1).SetActive(false);
  GetObject().SetActive(false);
}

void NoticeView::Show(const std::string& content) {
  GetObject().SetActive(true);
  waiting.push_back(content);
  for (const int label : {0, 1}) {
    if (!Line(label).IsActive()) return Next(label);
  }
}

void NoticeView::Next(int label) {
  const Object& other = Line(1 - label);
  if (waiting.empty()) {
    // The other label may still be running, so the view hides only when both are idle.
    if (!other.IsActive()) GetObject().SetActive(false);
    return;
  }
  labels[label]->SetText(std::move(waiting.front()));
  waiting.pop_front();
  // Positions mark the end of the words, so the width is added to let them begin behind the other
  // label. With a band end of 300, the other at 350 and a width of 100, it starts at 350 + 30 +
  // 100 = 480.
  const float before = other.IsActive() ? std::max(other.Position().x, kBandEnd) + kGap : kBandEnd;
  MoveTo(Line(label), before + float(labels[label]->Width()));
  Line(label).SetActive(true);
}

void NoticeView::OnUpdate() {
  const float step = float(Time().UnscaledFrameTime()) * noticeSpeed;
  for (const int label : {0, 1}) {
    Object& line = Line(label);
    if (!line.IsActive()) continue;
    if (line.Position().x >= -kBandEnd) {
      MoveTo(line, line.Position().x - step);
    } else {
      line.SetActive(false);
      Next(label);
    }
  }
}

}  // namespace game
