/*
 * Ties MavCoinSale to DialogCoinSale as one component, and hands the base class the manifest of
 * bulk_coin_dialog.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/coin_sale/DialogCoinSale.h"
#include "features/coin_sale/MavCoinSale.h"

namespace coin_sale {

struct CaskCoinSale : CaskFor<MavCoinSale, DialogCoinSale> {
  CaskCoinSale() : CaskFor({"features/bulk_coin_dialog/manifest"}) {}
};

}  // namespace coin_sale
