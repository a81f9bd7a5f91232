#pragma once
#include "engine/draw/pictures/Picture.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// Shows a whole picture: a built-in one, downloaded bytes, a blank one or what a camera sees.
class PictureWidget : public Widget {
 public:
  static void DescribeFields(Fields& fields);

  std::shared_ptr<const Picture> GetPicture() const { return picture; }
  void SetPicture(std::shared_ptr<const Picture> value);
  void SetPath(const std::string& path);  // a built-in picture; what is missing leaves it as it was
  const std::string& Path() const { return path; }
  void MakeNativeSize();
  Look GetLook() const { return look; }
  void SetLook(Look value);

 protected:
  void Build(DrawList& out) override;

 private:
  std::shared_ptr<const Picture> picture;
  std::string path;
  Look look;
};

}  // namespace engine
