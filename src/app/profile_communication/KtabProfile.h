#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/FString.h"

namespace app {

// The tabs of the profile dialog. Whoever opens a profile names the one to begin with.
class KtabProfile : public TableRow<KtabProfile> {
 public:
  static const KtabProfile About, Achievements, Album, Friends, Inbox, Inventory, Looks;

  FString name() const { return LS(valueBase()); }

  const std::string_view txname;

 private:
  KtabProfile(std::string_view stkeyName, std::string_view txname) : TableRow(stkeyName), txname(txname) {}
};

}  // namespace app
