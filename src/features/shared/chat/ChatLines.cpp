#include "features/shared/chat/ChatLines.h"

#include "app/sound/SoundMgr.h"
#include "app/tables/CountryDef.h"
#include "engine/skins/Skin.h"
#include "engine/text/Utf8.h"
#include "features/shared/players/PlayerHead.h"
#include "net/Requests.h"
#include "net/messages/Guild.pb.h"

namespace game {
namespace {

constexpr TextId<1> kFirstKillSlip{4061}, kFirstKillLine{4091};
constexpr TextId kRedGiftTitle{4062}, kLuckyGiftMark{4063}, kSystemGiftTitle{4064};

constexpr int kLongPause = 300;  // seconds

std::string SystemWords(const ChatData& line, TextId<1> firstKill) {
  if (!line.content.starts_with("usefirst")) return line.content;
  return Text(firstKill, PlainName(TextParts(line.content, '|').Text(1)));
}

/// Only these lines lead somewhere, so the skins of the slips are silent.
void FollowSystemLine(bool isGuildStage) {
  if (!isGuildStage) return;
  Service<SoundMgr>().PlaySound("UI/Btn_click1");
  SwitchTo(SceneType::SceneArmGroupDup);
}

class ItemChatTime final : public ChatItemBase {
 public:
  int GetItemHeight() override { return 30; }
  void SetChatData(const ChatData& line) override { label->SetText(LocalDate(line.time)); }

 private:
  Part<Label> label{this, "Label"};
};

/// A row with its sender's head and name, or with the system's badge.
class SignedChatItem : public ChatItemBase {
 protected:
  void Sign(const ChatData& line, bool bySystem, const std::string& name) {
    systemBadge->SetActive(bySystem);
    userHead->SetActive(!bySystem);
    nameLbl->SetText(bySystem ? "" : name);
    if (!bySystem) userHead.Show(line.uHead, line.uHeadQuality);
  }

  PlayerHead userHead{this, "Head"};

 private:
  Part<Object> systemBadge{this, "System"};
  Part<Label> nameLbl{this, "NameLabel"};
};

/// A line on a slip that fits its words. Its skin puts it to the left or to the right.
class ItemChat final : public SignedChatItem {
 public:
  int GetItemHeight() override { return slip->Height() + kAroundSlip; }

  void SetChatData(const ChatData& line) override {
    Sign(line, line.isSystem, line.uName);
    content->SetText(line.isSystem ? SystemWords(line, kFirstKillSlip) : line.content);
    const Rect words = content->WordsRect();
    slip->SetSize(std::max(int(words.width), kLeastWords) + kSideMargins,
                  std::max(int(words.height), kLeastWords) + kEndMargins);
    OnTap(slip, [isStage = line.IsGuildStage()] { FollowSystemLine(isStage); });
    if (line.IsOwn()) return;
    OnTap(userHead, [line] { Open(PanelName::PanelUserInfo, line.uid, line); });
  }

 private:
  static constexpr int kAroundSlip = 35, kSideMargins = 34, kEndMargins = 20, kLeastWords = 26;

  Part<Sprite> slip{this, "Texture"};
  Part<Label> content{this, "Texture/Content"};
};

/// A red gift of the guild, which a tap opens.
class ItemRedGift final : public SignedChatItem {
 public:
  int GetItemHeight() override { return 135; }

  void SetChatData(const ChatData& line) override {
    const RedGift gift(line.data);
    const bool bySystem = gift.sender == kChatServerUid, isOwn = line.IsOwn();
    Sign(line, bySystem,
         bySystem
             ? ""
             : Format("{0}[{1}]  [{2}][-]", line.uName, CountryDef::GetCountryColor(line.uCountry),
                      CountryDef::GetCountryNameById(line.uCountry)));
    title->SetText(bySystem ? Text(kSystemGiftTitle)
                            : Text(kRedGiftTitle) + (gift.isLucky ? Text(kLuckyGiftMark) : ""));
    const bool isCut = !isOwn && CharacterCount(gift.message) > kLongestMessage;
    message->SetText(isCut
                         ? std::string(CutCharacters(gift.message, 0, kLongestMessage - 1)) + "..."
                         : gift.message);
    toTake->SetActive(!gift.isTaken);
    taken->SetActive(gift.isTaken);
    OnTap(info, [this, id = gift.id, looksBack = isOwn && gift.isTaken] {
      if (looksBack) return server.Send(Msg::Requnionsendmoneyinfo_Pb, OnlyId(id));
      server.Send(Msg::Requniongetmoney_Pb, OnlyId(id));
    });
  }

 private:
  static constexpr size_t kLongestMessage = 8;  // characters

  ServerLink server{this};
  Part<Object> info{this, "Info"};
  Part<Label> title{this, "Info/Title"};
  Part<Label> message{this, "Info/Content"};
  Part<Object> toTake{this, "Info/GetLbl"};
  Part<Object> taken{this, "Info/HaveGet"};
};

template <class Item>
ChatItemBase& MakeChatRow(const char* skin, Object& list, const ChatData& line) {
  const Ref<Object> made = Skin::Make(skin, list);
  Item& row = (made ? *made : Object::Make(skin, list)).template Attach<Item>();
  row.SetChatData(line);
  return row;
}

ChatItemBase& MakeLineRow(Object& list, const ChatData& line) {
  if (line.IsRedGift()) {
    return MakeChatRow<ItemRedGift>(
        line.IsOwn() ? "Game/Chat/ItemRedGiftRight" : "Game/Chat/ItemRedGiftLeft", list, line);
  }
  const bool isRight = line.IsOwn() && !line.isSystem;
  return MakeChatRow<ItemChat>(isRight ? "Game/Chat/ItemChatRight" : "Game/Chat/ItemChatLeft", list,
                               line);
}

}  // namespace

void ChatLines::Show(const std::deque<ChatData>* lines) {
  shown = lines;
  box->maxNum = lines ? int(lines->size()) : 0;
  box->AddItemCallBack = [this](int index, bool isTop) { AddLine(index, isTop); };
  box->UpdateItemCallBack = [this](int index, ChatItemBase& row) {
    row.SetChatData(shown->at(size_t(index)));
  };
  box->Reset();
}

void ChatLines::AddLine(int index, bool isTop) {
  const ChatData& line = shown->at(size_t(index));
  const auto addTime = [&] {
    if (index > 0 && line.time - shown->at(size_t(index - 1)).time <= kLongPause) return;
    box->AddTimeItem(MakeChatRow<ItemChatTime>("Game/Chat/ItemChatTime", box->GetObject(), line),
                     index, isTop);
  };
  if (!isTop) addTime();
  box->AddItem(MakeLineRow(box->GetObject(), line), index, isTop);
  if (isTop) addTime();
}

void SystemItem::InitData(const ChatData& line) {
  content->SetText(SystemWords(line, kFirstKillLine));
  OnTap(slip, [isStage = line.IsGuildStage()] { FollowSystemLine(isStage); });
}

}  // namespace game
