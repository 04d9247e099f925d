#pragma once

#include "app/model_view/ViewArea.h"
#include "avatar/static_images/ViewHeadshot.h"
#include "display/layout/Layr.h"

namespace shell {

// Views that show the signed-in player, and follow his changes.

class ViewHeadshotMe : public ViewHeadshot {
 public:
  ViewHeadshotMe(Autocleaner* owner, double size);

 private:
  void update();
};

// The player's name on one line, shrunk to fit.
class ViewNameMe : public ViewArea {
 public:
  ViewNameMe(Autocleaner* owner, const Ref<StyleText>& style, double width, Krefpt krefptX);

 private:
  void update();

  const Ref<LabelString> m_label;
  const Krefpt m_krefptX;
};

// The player's level, over a progress bar to the next one.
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
