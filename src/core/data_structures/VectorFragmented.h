#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <optional>
#include <vector>

#include "base/Namespaces.h"

namespace core {

// A long list of which only some fragments are known, such as a leaderboard that is fetched page by page. A range is
// returned only when all of it is known, so that the caller knows when to fetch.
//
// Fragments that touch or overlap are merged. Where they overlap, the values of the one that begins first win; if both
// begin at the same index, those of the older. An added fragment merges with at most one neighbour on either side:
// those further on stay as they are, and the first fragment that holds an index answers for it.
template <class T>
class VectorFragmented {
 public:
  int32_t countAvailableValues() const {
    std::size_t count = 0;
    for (const Fragment& fragment : m_rgfragment) count += fragment.rgvalue.size();
    return int32_t(count);
  }
  // The end of the last fragment, whatever is missing before it.
  int32_t length() const { return m_rgfragment.empty() ? 0 : int32_t(m_rgfragment.back().end()); }

  void addRange(int32_t indexFirst, std::vector<T> rgvalue) {
    auto fBefore = [](int32_t index, const Fragment& fragment) { return index < fragment.indexFirst; };
    auto place = std::upper_bound(m_rgfragment.begin(), m_rgfragment.end(), indexFirst, fBefore);
    place = m_rgfragment.insert(place, Fragment{indexFirst, std::move(rgvalue)});
    if (place != m_rgfragment.begin() && absorbFollowing(std::prev(place))) --place;
    if (std::next(place) != m_rgfragment.end()) absorbFollowing(place);
  }

  // Empty unless one fragment holds the whole range.
  std::optional<std::vector<T>> getRange(int32_t index, int32_t count) const {
    const Fragment* fragment = find(index);
    if (!fragment || count < 0 || int64_t(index) + count > fragment->end()) return std::nullopt;
    auto first = fragment->rgvalue.begin() + (index - fragment->indexFirst);
    return std::vector<T>(first, first + count);
  }
  // The value, or `T()` if it isn't known.
  T getValue(int32_t index) const {
    const Fragment* fragment = find(index);
    return fragment ? fragment->rgvalue[std::size_t(index - fragment->indexFirst)] : T();
  }

  // Removes the first occurrence of the value, and moves all later ones up by one.
  void removeValue(const T& value) {
    bool fRemoved = false;
    for (Fragment& fragment : m_rgfragment) {
      if (fRemoved) {
        --fragment.indexFirst;
        continue;
      }
      auto found = std::find(fragment.rgvalue.begin(), fragment.rgvalue.end(), value);
      if (found == fragment.rgvalue.end()) continue;
      fragment.rgvalue.erase(found);
      fRemoved = true;
    }
  }
  // Inserts a value at the beginning.
  void unshift(T value) {
    for (Fragment& fragment : m_rgfragment) ++fragment.indexFirst;
    if (!m_rgfragment.empty() && m_rgfragment.front().indexFirst == 1) {
      Fragment& first = m_rgfragment.front();
      first.indexFirst = 0;
      first.rgvalue.insert(first.rgvalue.begin(), std::move(value));
    } else {
      m_rgfragment.insert(m_rgfragment.begin(), Fragment{0, {std::move(value)}});
    }
  }

  template <class Visit>
  void forEach(Visit&& functionToCallPerValue) const {
    for (const Fragment& fragment : m_rgfragment) {
      for (const T& value : fragment.rgvalue) functionToCallPerValue(value);
    }
  }
  void dispose() { m_rgfragment.clear(); }

 private:
  struct Fragment {
    int64_t end() const { return int64_t(indexFirst) + int64_t(rgvalue.size()); }
    int32_t indexFirst;
    std::vector<T> rgvalue;
  };
  using Place = typename std::vector<Fragment>::iterator;

  bool absorbFollowing(Place place) {
    Place following = std::next(place);
    int64_t coverlap = place->end() - following->indexFirst;
    if (coverlap < 0) return false;
    std::vector<T>& rgvalue = following->rgvalue;
    auto first = rgvalue.begin() + std::min(coverlap, int64_t(rgvalue.size()));
    place->rgvalue.insert(place->rgvalue.end(), std::make_move_iterator(first), std::make_move_iterator(rgvalue.end()));
    m_rgfragment.erase(following);
    return true;
  }
  const Fragment* find(int32_t index) const {
    for (const Fragment& fragment : m_rgfragment) {
      if (index < fragment.indexFirst) return nullptr;
      if (index < fragment.end()) return &fragment;
    }
    return nullptr;
  }

  std::vector<Fragment> m_rgfragment;  // sorted by first index
};

}  // namespace core
