#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class ListboxLazy;
}

namespace rooms {

// The row of small backdrops above the booth. Four are in view, between two arrows.
class ViewBackdropSelector : public SpriteView {
 public:
  static constexpr int32_t cBackdrops = 27;
  using Selected = Callback<void(int32_t nBackdrop)>;

  // The texture's name of a backdrop's small picture. Backdrops are numbered from 1.
  static std::string txnameBackdrop(int32_t nBackdrop);

  ViewBackdropSelector(Autocleaner* owner, const Selected& functionSelected);

 private:
  void updateArrows();
  void page(int32_t dindex);

  Ref<ListboxLazy> m_listbox;
  Ref<Button> m_buttonLeft, m_buttonRight;
};

}  // namespace rooms
