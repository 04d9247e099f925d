/*
 * Ends a model's subscriptions and triggers when it is disposed, and searches a vector of models
 * by value.
 */
#include "app/model_view/Mav.h"

#include "core/debugging/Output.h"

namespace app {

Mav::Mav(Autocleaner* autocleanerParent) : SubscriberAndBroadcastBase(autocleanerParent) {}
Mav::~Mav() = default;

void Mav::onDispose() {
  SubscriberAndBroadcastBase::onDispose();
  triggers().dispose();
}

Mav* Mav::_findByValue(const MvectorMav_RO* rgmav, const Value& value) {
  for (Mav* mav : *rgmav) {
    auto* hasValue = dynamic_cast<HasValueForMav*>(mav);
    Assert::check(hasValue, "We can only use findByValue on Mav objects that implement HasValueForMav");
    // One element without a value ends the whole search with null, even if a later one would
    // match.
    if (!hasValue) return nullptr;
    if (hasValue->valueForMav() == value) return mav;
  }
  return nullptr;
}

}  // namespace app
