#include "app/odds/KoddsDisplay.h"

#include "services/storage/HelperSharedObject.h"

namespace app {

const KoddsDisplay KoddsDisplay::Moneyline{0, "Moneyline (US)"};
const KoddsDisplay KoddsDisplay::Decimal{1, "Decimal (Euro)"};
const KoddsDisplay KoddsDisplay::Fractional{2, "Fraction (UK)"};

const KoddsDisplay* KoddsDisplay::stored() {
  double id = HelperSharedObject::readNumber(KstorageKey::ZurozurOddsDisplay);
  for (const KoddsDisplay& row : rows()) {
    if (row.id() == id) return row;
  }
  return Moneyline;
}

void KoddsDisplay::store() const {
  HelperSharedObject::write(KstorageKey::ZurozurOddsDisplay, id(), true);
}

}  // namespace app
