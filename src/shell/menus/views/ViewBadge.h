#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

// A red dot with a number, around a point of its parent. It follows a property, and shows while that is above 0.
class ViewBadge : public SpriteView {
 public:
  ViewBadge(Autocleaner* owner, Broadcast* broadcast, Prop prop, int32_t count, Point center);

 private:
  void onCount(Broadcast*, int32_t, int32_t count);

  const Ref<LabelString> m_label;
};

}  // namespace shell
