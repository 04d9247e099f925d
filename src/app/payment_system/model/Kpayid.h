#pragma once

#include <string_view>

#include "core/data_structures/Kenum.h"

namespace app {

// The ways of paying outside a phone's store.
class Kpayid : public TableRow<Kpayid, int32_t> {
 public:
  static const Kpayid Card, Wallet, Mail;

  // None for an unknown id.
  static const Kpayid* fromDbvalue(int32_t dbvalue) { return find(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }

  const std::string_view txnameIcon;
  // Whether the player is sent to the payment page by a POST.
  const bool fNavigateViaPost;

 private:
  Kpayid(int32_t dbvalue, std::string_view txnameIcon, bool fNavigateViaPost = false)
      : TableRow(dbvalue), txnameIcon(txnameIcon), fNavigateViaPost(fNavigateViaPost) {}
};

}  // namespace app
