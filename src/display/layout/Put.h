#pragma once

#include "display/layout/Layr.h"

namespace display {

// Adds an object to a container: its middle at the point's height, and its left edge, middle or right edge at the
// point. An object wider than `widthMax` is shrunk.
//
//   m_label = Put::right(this, mkLabel(st, style), {width - 40, height / 2}, 600);
struct Put {
  template <class T>
  static Ref<T> left(Container* dobc, const Ref<T>& dob, Point at, double widthMax = -1) {
    return place(dobc, dob.get(), Krefpt::Left, at, widthMax), dob;
  }
  template <class T>
  static Ref<T> center(Container* dobc, const Ref<T>& dob, Point at, double widthMax = -1) {
    return place(dobc, dob.get(), Krefpt::Center, at, widthMax), dob;
  }
  template <class T>
  static Ref<T> right(Container* dobc, const Ref<T>& dob, Point at, double widthMax = -1) {
    return place(dobc, dob.get(), Krefpt::Right, at, widthMax), dob;
  }
  // Adds an object with its own origin at the point.
  template <class T>
  static Ref<T> at(Container* dobc, const Ref<T>& dob, Point origin) {
    return place(dobc, dob.get(), origin), dob;
  }

 private:
  static void place(Container* dobc, DisplayObject* dob, Krefpt krefpt, Point at, double widthMax);
  static void place(Container* dobc, DisplayObject* dob, Point origin);
};

}  // namespace display
