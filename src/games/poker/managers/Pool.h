#pragma once

#include <vector>

#include "base/Callback.h"

namespace poker {

// An object pool: display objects that are made in advance and used again. It grows when all are in use.
template <class T>
class Pool {
 public:
  void fill(int count, const base::Callback<base::Ref<T>()>& functionMake) {
    m_functionMake = functionMake;
    while (count-- > 0) m_free.push_back(functionMake());
  }

  base::Ref<T> get() {
    if (m_free.empty()) return m_functionMake();
    base::Ref<T> item = std::move(m_free.back());
    m_free.pop_back();
    return item;
  }

  void returnToPool(T* item) { m_free.emplace_back(item)->removeFromParent(); }

  void dispose() { m_free.clear(); }

 private:
  base::Callback<base::Ref<T>()> m_functionMake;
  std::vector<base::Ref<T>> m_free;
};

}  // namespace poker
