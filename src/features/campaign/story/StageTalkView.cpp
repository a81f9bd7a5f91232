/*
 * Plays a story line by line over the battle. ShowStageTalk keeps the lines and starts the first;
 * UpdateNextStageTalk sets scene, speaker and sound, then a timer calls MarqueeEffect to add a
 * letter at a time. ClickNext completes the text or moves on, and after the last line End restores
 * the music, destroys the view and calls back. RecTalkNum tells which line is next, isTyping what
 * a tap means.
 */
#include "features/campaign/story/StageTalkView.h"

#include "app/log/Debugger.h"
#include "app/sound/SoundMgr.h"
#include "app/text/ReplaceAll.h"
#include "engine/text/Utf8.h"
#include "player/model/UserModel.h"
#include "ui/motion/PSpringPosition.h"

namespace game {
namespace {

constexpr double kSecondsALetter = 0.05;
constexpr int kTalkLine = 36, kTalkLinesInView = 3;
constexpr float kSpeakerX = 400, kTalkBoxX = 150;  // from the middle, on opposite sides

}  // namespace

void StageTalkView::OnInitDone() {
  OnTap(mPanelMain, [this] { ClickNext(); });
  OnButton("Btn_tap", [this] { End(); });
}

void StageTalkView::ShowStageTalk(StageTalkInfos lines, Look look, std::function<void()> end) {
  stageTalkInfo = std::move(lines);
  onEnd = std::move(end);
  noBG = look.noBG;
  maskBG->SetActive(look.isMask);
  // Must come before the first line, which may change the music. BringMusicBack returns to this
  // volume.
  if (const auto music = Service<SoundMgr>().CurrMusic()) volumeBefore = music->Volume();
  UpdateNextStageTalk();
}

void StageTalkView::UpdateNextStageTalk() {
  // The index moves on as the line begins, so ClickNext can compare it with the size. An empty
  // list would make at() throw here.
  const StageTalkInfo& line = stageTalkInfo.at(RecTalkNum++);
  if (!noBG && !line.bg_id.empty()) SetBG(line.bg_id);
  missionName->GetObject().Parent()->SetActive(!line.show_name.empty());
  missionName->SetText(line.show_name);
  SetSpeaker(line);
  if (!line.music.empty()) Service<SoundMgr>().PlayMusic(line.music);
  if (!line.sound.empty()) Service<SoundMgr>().PlaySound(line.sound);

  contectStr = ReplaceAll(line.content, "$name", GetModel<UserModel>().name);
  typed = 0;
  isTyping = true;
  SetContent("");
  // Puts the text back to the top at once; otherwise a new line would begin where a long one had
  // scrolled to.
  content->GetObject().SetPosition({content->GetObject().Position().x, 0, 0});
  // Runs on real time, so the words go on typing if the battle's clock is slowed or stopped.
  marquee = Every(
      kSecondsALetter, kSecondsALetter, [this] { MarqueeEffect(); }, CallClock::Real);
}

void StageTalkView::SetBG(const std::string& name) {
  if (!BG.Show("ImgScene/" + name)) Debugger::LogError(Format("缺少剧情背景资源{0}", name));
}

void StageTalkView::SetSpeaker(const StageTalkInfo& line) {
  Object& picture = GenerralSprite->GetObject();
  const bool speaks = line.pos != StageTalkInfo::Nobody;
  picture.SetActive(speaks);
  namePlate->SetActive(speaks);
  talkName->GetObject().SetActive(speaks);
  talkName->SetText(Format("{0}:", line.show_g_name));
  if (speaks) GenerralSprite->SetSpriteName(line.g_id);
  // A speaker with some other position is shown where the last one stood.
  if (line.pos != StageTalkInfo::Left && line.pos != StageTalkInfo::Right) return;
  // On the left the picture stands at -400, unmirrored, with the box at 150. On the right it
  // stands at 400, mirrored, with the box at -150.
  const float side = line.pos == StageTalkInfo::Left ? -1 : 1;
  picture.SetPosition({side * kSpeakerX, picture.Position().y, 0});
  picture.SetScale({-side, 1, 1});  // he looks at his words
  bottoms->SetPosition({-side * kTalkBoxX, bottoms->Position().y, 0});
}

void StageTalkView::MarqueeEffect() {
  SetContent(CutUtf16(contectStr, ++typed));
  // An empty text ends on the first tick, since 1 is already past its length of 0.
  isTyping = typed < Utf16Length(contectStr);
  if (!isTyping) marquee.Cancel();
}

/// Lines that no longer fit scroll out at the top.
void StageTalkView::SetContent(std::string_view text) {
  content->SetText(std::string(text));
  Object& words = content->GetObject();
  // A text 180 high has 5 lines of 36, so 2 are above the view and the label moves up by 72.
  const int above = std::max(content->Height() / kTalkLine - kTalkLinesInView, 0);
  PSpringPosition::Begin(words, {words.Position().x, above * kTalkLine, 0}).ignoreTimeScale = true;
}

void StageTalkView::ClickNext() {
  // The first tap during typing stops the timer and shows the whole line; the next one moves on.
  if (std::exchange(isTyping, false)) {
    marquee.Cancel();
    return SetContent(contectStr);
  }
  RecTalkNum < stageTalkInfo.size() ? UpdateNextStageTalk() : End();
}

/// Music that no line has changed plays on.
void StageTalkView::BringMusicBack() const {
  constexpr double kFade = 2.5;
  SoundMgr& sound = Service<SoundMgr>();
  const auto music = sound.GerRecMusic();
  // With no remembered track there is nothing to return to, so all sound stops.
  if (!music) return sound.StopAllSound();
  if (sound.CurrMusicName() != *music) sound.ResumeMusic(*music, kFade, volumeBefore);
}

void StageTalkView::End() {
  BringMusicBack();
  GetObject().Destroy();
  // Emptying onEnd before the call keeps it from running twice. The local copy stays valid while
  // it runs, whatever becomes of the view.
  if (const auto end = std::exchange(onEnd, nullptr)) end();
}

}  // namespace game
