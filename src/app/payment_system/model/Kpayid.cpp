#include "app/payment_system/model/Kpayid.h"

namespace app {

const Kpayid Kpayid::Card{1, "features/purchase_center/icons/creditcards", true};
const Kpayid Kpayid::Wallet{2, "features/purchase_center/icons/cash"};
const Kpayid Kpayid::Mail{3, "features/purchase_center/icons/mail"};

}  // namespace app
