#pragma once

#include "server/server_objects/parties/Party.h"

namespace app {

// Which of the scheduled parties a list shows.
class Kpartyfilter : public TableRow<Kpartyfilter>, public HasNameUI {
 public:
  static const Kpartyfilter All, OnlyCharm;

  FString nameUI() const override { return FS(valueBase()); }
  bool fInclude(const Party* party) const;
  // Follows `CacheParty`, the earliest first. The same vector every time; it tells only of real changes.
  MvectorParty_RO* getParties() const;

 private:
  using TableRow::TableRow;
};

}  // namespace app
