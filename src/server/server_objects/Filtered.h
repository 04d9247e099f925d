#pragma once

#include "core/broadcasting/Subscriptions.h"

namespace server {

// The values of another list that pass a test, in the same order. It follows that list, and keeps it alive.
template <class T>
class Filtered : public MvectorOf<T> {
 public:
  using Test = bool (*)(const T& value);

  Filtered(MvectorOf_RO<T>* source, Test test) : MvectorOf<T>(true), m_source(source), m_test(test) {
    m_subscriptions.subscribeVector(source, {this, &Filtered::follow});
    follow();
  }

 private:
  void follow() {
    std::vector<Ref<T>> rgvalue = m_source->vectorClone();
    std::erase_if(rgvalue, [&](T* value) { return !m_test(*value); });
    this->replaceAll(rgvalue, true);
  }

  const Ref<MvectorOf_RO<T>> m_source;
  const Test m_test;
  Subscriptions m_subscriptions{this};
};

}  // namespace server
