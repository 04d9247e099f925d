#pragma once

#include "base/Ref.h"

namespace display {

// The base of styles. They never change, so any number of things may share one; a variant is made from a copy:
//
//   StyleScrollbar::build().styleThumbVert(thumb).finish()
//   style->clone().fAutoHide(false).finish()
//
// `Fields` holds what a style says, with its defaults. The style has a getter for each field and the builder a setter,
// both named as the field.
template <class Fields, class Builder>
class Style : public virtual Object {
 public:
  explicit Style(const Fields& fields) : m_fields(fields) {}

  static Builder build() { return {}; }
  Builder clone() const {
    Builder builder;
    builder.m_fields = m_fields;
    return builder;
  }

 protected:
  const Fields m_fields;
};

// Makes any number of styles.
template <class StyleMade, class Fields>
class StyleBuilder {
 public:
  Ref<StyleMade> finish() const { return make<StyleMade>(m_fields); }

 protected:
  template <class, class>
  friend class Style;

  Fields m_fields;
};

}  // namespace display
