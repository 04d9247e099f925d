/*
 * Defines the ways to write odds and keeps the chosen one on the device by its id, so changing an
 * id would change what stored choices mean.
 */
#include "app/odds/KoddsDisplay.h"

#include "services/storage/HelperSharedObject.h"

namespace app {

const KoddsDisplay KoddsDisplay::Moneyline{0, "qy.accountcenter.odds.moneyline"};
const KoddsDisplay KoddsDisplay::Decimal{1, "qy.accountcenter.odds.decimal"};
const KoddsDisplay KoddsDisplay::Fractional{2, "qy.accountcenter.odds.fraction"};

const KoddsDisplay* KoddsDisplay::stored() {
  double id = HelperSharedObject::readNumber(KstorageKey::ZurozurOddsDisplay);
  for (const KoddsDisplay& row : rows()) {
    // Compared as a double: a stored 1.5 matches no row and gives Moneyline.
    if (row.id() == id) return row;
  }
  return Moneyline;
}

void KoddsDisplay::store() const {
  HelperSharedObject::write(KstorageKey::ZurozurOddsDisplay, id(), true);
}

}  // namespace app
