#pragma once

#include "app/model_view/ViewArea.h"
#include "avatar/static_images/ViewHeadshot.h"
#include "display/layout/Layr.h"

namespace shell {

// Pieces that show the signed-in player, and follow him.

class ViewHeadshotMe : public ViewHeadshot {
 public:
  ViewHeadshotMe(Autocleaner* owner, double size);

 private:
  void update();
};

// His name on one line, shrunk where it is too long.
class ViewNameMe : public ViewArea {
 public:
  ViewNameMe(Autocleaner* owner, const Ref<StyleText>& style, double width, Krefpt krefptX);

 private:
  void update();

  const Ref<LabelString> m_label;
  const Krefpt m_krefptX;
};

// His level, over a bar that fills until the next.
class ViewLevelMe : public ViewArea {
 public:
  ViewLevelMe(Autocleaner* owner, double width, Krefpt krefptX);

 private:
  void onLevel();
  void onProgress();

  const Ref<Label> m_label;
  const Ref<SpriteSlice> m_fill;
  const Krefpt m_krefptX;
  Ref<services::Tweener> m_tweener;
};

}  // namespace shell
