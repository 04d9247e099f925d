#pragma once

#include "app/model_view/DialogView.h"

namespace gift_store {

using namespace app;

class MavGiftStore;

// The gift store. Above its own gifts it has buttons for four kinds that other screens sell.
class DialogGiftStore : public DialogView {
 public:
  DialogGiftStore(Autocleaner* owner, MavGiftStore* mav);

 private:
  void build(MavGiftStore* mav);
};

}  // namespace gift_store
