#pragma once

#include "display/layout/Layr.h"
#include "shell/views/ViewArea.h"

namespace avatar {
class SpriteHeadshotSimple;
}

namespace shell {

// Pieces that show the signed-in player, and follow him.

// His head in a frame.
class ViewHeadshotMe : public ViewArea {
 public:
  ViewHeadshotMe(Autocleaner* owner, double size);

 private:
  void update();

  Ref<SpriteHeadshotSimple> m_head;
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
