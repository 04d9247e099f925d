#include "server/server_objects/currency/Kcurrency.h"

namespace server {

const Kcurrency Kcurrency::Gem{"Gem", "qy.currency.gem_zero", "qy.currency.gem_single", "qy.currency.gem_multiple"};
const Kcurrency Kcurrency::Coin{"Coin", "qy.currency.coin_zero", "qy.currency.coin_single",
                                "qy.currency.coin_multiple"};
const Kcurrency Kcurrency::TourneyCredit{"TourneyCredit", "qy.currency.credit_zero", "qy.currency.credit_single",
                                         "qy.currency.credit_multiple"};
const Kcurrency Kcurrency::TourneyScore{"TourneyScore", "qy.currency.credit_zero", "qy.currency.credit_single",
                                        "qy.currency.credit_multiple"};

}  // namespace server
