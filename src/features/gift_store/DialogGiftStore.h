#pragma once

#include "app/model_view/DialogView.h"

namespace gift_store {

using namespace app;

class MavGiftStore;

// The four kinds of gifts that other screens sell, above those that are bought here.
class DialogGiftStore : public DialogView {
 public:
  DialogGiftStore(Autocleaner* owner, MavGiftStore* mav);

 private:
  void onGifts(MavGiftStore* mav);
};

}  // namespace gift_store
