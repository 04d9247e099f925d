#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "base/Error.h"

namespace base {

// A vector that may be changed during an iteration, even by code that is called from it. Each iteration visits every
// element that was there at its beginning exactly once, unless that is removed before its turn. Elements that are added
// meanwhile are left for the next iteration.
//
// An iteration is an Iterator on the caller's stack. It allocates nothing, and is unregistered at the end of its scope.
template <class T>
class VectorIterateModify {
 public:
  class Iterator {
   public:
    explicit Iterator(VectorIterateModify& vector)
        : m_vector(&vector), m_following(vector.m_walking), m_ivalueLast(vector.length() - 1) {
      vector.m_walking = this;
    }
    ~Iterator() { dispose(); }
    Iterator(const Iterator&) = delete;
    Iterator& operator=(const Iterator&) = delete;

    // Whether another element remains. False once the vector was disposed.
    bool fHasNext() const { return m_ivalueNext <= m_ivalueLast; }
    // The reference is valid until the vector is changed.
    T& nextValue() {
      if (!fHasNext())
        throw Error("Cannot call nextValue if we don't have another value to return.  Call fHasNext first.");
      return m_vector->m_rgvalue[std::size_t(m_ivalueNext++)];
    }
    // The next element, or null after the last one.
    T* next() {
      if (!fHasNext()) return nullptr;
      return &m_vector->m_rgvalue[std::size_t(m_ivalueNext++)];
    }
    // The present position of the element that was returned last.
    int32_t ivalueCurrent() const {
      if (m_ivalueNext == 0) throw Error("Current value is either gone or you need to call nextValue first");
      return m_ivalueNext - 1;
    }
    void dispose() {
      if (!m_vector) return;
      Iterator** link = &m_vector->m_walking;
      while (*link != this) link = &(*link)->m_following;
      *link = m_following;
      m_vector = nullptr;
      m_ivalueLast = -1;
    }

   private:
    friend class VectorIterateModify;

    void removed(int32_t ivalue) {
      if (ivalue < m_ivalueNext) --m_ivalueNext;
      if (ivalue <= m_ivalueLast) --m_ivalueLast;
    }

    VectorIterateModify* m_vector;
    Iterator* m_following;
    int32_t m_ivalueNext = 0;
    int32_t m_ivalueLast;
  };

  VectorIterateModify() = default;
  ~VectorIterateModify() { dispose(); }
  VectorIterateModify(const VectorIterateModify&) = delete;
  VectorIterateModify& operator=(const VectorIterateModify&) = delete;

  int32_t length() const { return int32_t(m_rgvalue.size()); }
  bool fEmpty() const { return m_rgvalue.empty(); }
  T& operator[](int32_t ivalue) { return m_rgvalue[std::size_t(ivalue)]; }
  const T& operator[](int32_t ivalue) const { return m_rgvalue[std::size_t(ivalue)]; }

  int32_t indexOf(const T& value) const {
    for (int32_t i = 0; i < length(); ++i) {
      if (m_rgvalue[std::size_t(i)] == value) return i;
    }
    return -1;
  }
  void push(T value) { m_rgvalue.push_back(std::move(value)); }
  T pop() {
    if (fEmpty()) throw Error("Cannot pop element from empty vector");
    return removeAt(length() - 1);
  }
  T shift() {
    if (fEmpty()) throw Error("Cannot shift element from empty vector");
    return removeAt(0);
  }
  T removeAt(int32_t ivalue) {
    T value = std::move(m_rgvalue[std::size_t(ivalue)]);
    m_rgvalue.erase(m_rgvalue.begin() + ivalue);
    for (Iterator* walk = m_walking; walk; walk = walk->m_following) walk->removed(ivalue);
    return value;
  }
  // Ends every iteration, and clears the vector.
  void dispose() {
    while (m_walking) m_walking->dispose();
    std::vector<T>().swap(m_rgvalue);
  }

 private:
  std::vector<T> m_rgvalue;
  Iterator* m_walking = nullptr;
};

}  // namespace base
