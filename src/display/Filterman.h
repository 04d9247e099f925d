#pragma once

#include <vector>

#include "core/object_cleanup/Autoclean.h"

namespace glaze {
class Filter;
}

namespace display {

// Keeps the glows and shadows of one owner, and disposes them with it. Views reach it through `mkFilter`.
class Filterman : public virtual Object {
 public:
  explicit Filterman(Autocleaner* autocleaner);

  // Takes the filter over, and returns it.
  glaze::Filter* create(const Ref<glaze::Filter>& filter);
  void destroy(glaze::Filter* filter);

 protected:
  void onDispose() override;

 private:
  OwnedBy m_owner;
  std::vector<Ref<glaze::Filter>> m_rgfilter;
};

}  // namespace display
