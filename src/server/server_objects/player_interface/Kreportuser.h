#pragma once

#include "core/data_structures/Kenum.h"

namespace server {

// A reason for reporting a player, in the order in which the dialog lists them. The names are the servers'; the texts
// say more.
class Kreportuser : public TableRow<Kreportuser, int32_t> {
 public:
  static const Kreportuser PasswordHacking, FoulLanguage, Violence, Criminal;

  int32_t value() const { return valueBase(); }

  const std::string_view stkeyDescription;

 private:
  Kreportuser(int32_t value, std::string_view stkeyDescription) : TableRow(value), stkeyDescription(stkeyDescription) {}
};

}  // namespace server
