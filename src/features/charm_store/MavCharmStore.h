#pragma once

#include <optional>

#include "app/model_view/Mav.h"
#include "features/charm_store/CacheCharmsForSale.h"

namespace charm_store {

class MavCharmStore : public Mav {
 public:
  explicit MavCharmStore(Autocleaner* owner);

  const LString stMascotMessage;
  PROPERTY(int32_t, secondsNextCharmSelection, CacheCharmsForSale::secondsUntilSelectionChanges())
  // Null until the first selection has come.
  PROPERTY(Ref<MvectorDefItem_RO>, rgdefForSale)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)
  // Buys a charm and puts it on.
  void buy(DefItemShop* def);
  COMMAND(command_cheatRequestNextCharms)

 private:
  void countDown();
  void onCharms(const VectorDefItemShop& rgdef);

  Ref<Cancellable> m_pending;
};

}  // namespace charm_store
