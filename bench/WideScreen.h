#pragma once
#include <filesystem>
#include <fstream>

#include "engine/storage/Resources.h"
#include "support/TemporaryFolder.h"

namespace engine {

/// The shipped pictures, and a skin of 200 nodes named "Screen" as most screens are: a list whose
/// rows have a ground, an icon, a name and a button.
class WideScreen {
 public:
  WideScreen() : shipped(std::filesystem::absolute(Resources::Folder())) {
    for (const auto& one : std::filesystem::directory_iterator(shipped)) {
      std::filesystem::create_symlink(one,
                                      std::filesystem::path(folder.Path()) / one.path().filename());
    }
    text = "<skin><Panel/>\n";
    for (int i = 0; i < kRows; ++i) text += Row(i);
    text += "</skin>\n";
    std::ofstream(folder.Path() + "/Screen.skin.xml") << text;
    Resources::SetFolder(folder.Path());
  }
  ~WideScreen() { Resources::SetFolder(shipped); }
  const std::string& Text() const { return text; }

 private:
  static constexpr int kRows = 50;  // of four nodes each

  static std::string Row(int i) {
    const std::string y = std::to_string(-i * 92);
    return "  <node name=\"Row" + std::to_string(i) + "\" at=\"0," + y + R"(">
    <Sprite atlas="Public/Atlases/Public" name="paper" type="Sliced" size="640,92"/>
    <TapBox/>
    <node name="Icon" at="-270,0"><Sprite atlas="Public/Atlases/Public" name="frame4" size="88,88"/></node>
    <node name="Name" at="-200,10"><Label text="No. 7" font="22" color="#2b1210" pivot="Left"/></node>
    <node name="BtnGo" at="220,0">
      <Sprite atlas="Public/Atlases/Public" name="btn_3_n" type="Sliced" size="140,58"/>
      <TapBox/>
      <PressSprite/>
    </node>
  </node>
)";
  }

  TemporaryFolder folder;
  const std::string shipped;
  std::string text;
};

}  // namespace engine
