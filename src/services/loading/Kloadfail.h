#pragma once

#include "core/data_structures/Kenum.h"

namespace services {

// How the failure of a load is reported: not at all, as a warning in the log, or as an error that the player sees too.
class Kloadfail : public TableRow<Kloadfail> {
 public:
  static const Kloadfail Silent, Warning, Error;

  void showError(std::string_view stError) const;

 private:
  using TableRow::TableRow;
};

}  // namespace services
