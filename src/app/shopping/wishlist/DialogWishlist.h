#pragma once

#include "app/model_view/DialogView.h"

namespace display {
class SpriteRow;
}

namespace server {
struct Itemcart;
}

namespace app {

class MavWishlist;

class DialogWishlist : public DialogView {
 public:
  DialogWishlist(Autocleaner* owner, MavWishlist* mav);

 private:
  void onList();
  void fillRow(SpriteRow* row, Itemcart* itemcart, double width, double height);
  void onError();

  const Ref<MavWishlist> m_mav;
};

}  // namespace app
