#pragma once

#include "app/model_view/SpriteView.h"

namespace app {

// A badge: a red dot with a number, centred on a point of its parent. It follows a property, and is hidden unless that
// is above 0.
class ViewBadge : public SpriteView {
 public:
  ViewBadge(Autocleaner* owner, Broadcast* broadcast, Prop prop, int32_t count, Point center);
  // A badge whose number is set by its owner.
  ViewBadge(Autocleaner* owner, Point center);

  void show(int32_t count);

 private:
  void onCount(Broadcast*, int32_t, int32_t count) { show(count); }

  const Ref<LabelString> m_label;
};

}  // namespace app
