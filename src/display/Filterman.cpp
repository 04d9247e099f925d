/*
 * Holds references to filters and disposes them one at a time on request, or all together when it
 * is disposed itself. Sprites add theirs through `mkFilter`. Misuse is reported, but a repeated
 * filter is still returned and an unknown one still disposed.
 */
#include "display/Filterman.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/SpriteX.h"
#include "platform/glaze/Filter.h"

namespace display {

Filterman::Filterman(Autocleaner* autocleaner) : m_owner(autocleaner, this) {}

glaze::Filter* Filterman::create(const Ref<glaze::Filter>& filter) {
  if (std::find(m_rgfilter.begin(), m_rgfilter.end(), filter) != m_rgfilter.end()) {
    Output::error(this, "Why is this filter being passed into the create method more than once?");
  } else {
    m_rgfilter.push_back(filter);
  }
  return filter;
}

void Filterman::destroy(glaze::Filter* filter) {
  // This reference keeps the filter alive until the list has been searched for it.
  Ref<glaze::Filter> alive = filter;
  filter->dispose();
  if (std::erase(m_rgfilter, alive) == 0) {
    Output::error(this, "Why are we being told to destroy a filter that we aren't tracking?");
  }
}

void Filterman::onDispose() {
  m_owner.leave();
  while (!m_rgfilter.empty()) {
    // The filter leaves the list before it is disposed, so the loop holds even if disposal changes
    // the list.
    Ref<glaze::Filter> filter = std::move(m_rgfilter.back());
    m_rgfilter.pop_back();
    filter->dispose();
  }
}

glaze::Filter* SpriteXAbstract::mkFilter(const Ref<glaze::Filter>& filter) {
  Filterman* filterman = this->filterman();
  Assert::check(filterman, "This sprite was made without filters");
  return filterman ? filterman->create(filter) : nullptr;
}

}  // namespace display
