#pragma once

#include "server/server_objects/parties/Party.h"

namespace app {

// Which of the scheduled parties a list shows.
class Kpartyfilter : public TableRow<Kpartyfilter>, public HasNameUI {
 public:
  static const Kpartyfilter All, OnlyCharm;

  FString nameUI() const override { return LS(valueBase()); }
  bool fInclude(const Party* party) const;
  // The parties that match, the earliest first, kept current from `CacheParty`. It returns the same vector every time,
  // which reports only real changes.
  MvectorParty_RO* getParties() const;

 private:
  using TableRow::TableRow;
};

}  // namespace app
