#pragma once

#include <cstdint>
#include <vector>

#include "core/data_structures/Kenum.h"
#include "platform/glaze/Container.h"

namespace display {

using glaze::Container;
using glaze::DisplayObject;

// The edge or the middle of an object by which it is placed.
enum class Krefpt : int32_t { Top = 0, Bottom = 1, Left = 2, Right = 3, Center = 4 };

// The same as `Krefpt`, as a row of a table, for styles and containers.
class Kalign : public TableRow<Kalign> {
 public:
  static const Kalign Top, Bottom, Left, Right, Center;

  std::string_view name() const { return valueBase(); }
  const Krefpt krefpt;

 private:
  Kalign(std::string_view name, Krefpt krefpt) : TableRow(name), krefpt(krefpt) {}
};

// A coordinate to place objects at: a number, or an edge or middle of an object in that object's own parent.
struct Refpt {
  template <class T>
  requires std::is_arithmetic_v<T> Refpt(T value) : value(double(value)) {}
  Refpt(const DisplayObject* dob) : dob(dob) {}
  template <class T>
  Refpt(const Ref<T>& dob) : dob(dob.get()) {}

  double value = 0;
  const DisplayObject* dob = nullptr;
};

// An element of a row or column: an object or a gap. A null is skipped.
struct Layp {
  Layp(std::nullptr_t) {}
  template <class T>
  requires std::is_arithmetic_v<T> Layp(T gap) : gap(double(gap)), fGap(true) {}
  Layp(DisplayObject* dob) : dob(dob) {}
  template <class T>
  Layp(const Ref<T>& dob) : dob(dob) {}

  Ref<DisplayObject> dob;
  double gap = 0;
  bool fGap = false;
};

// The elements of a row or column: {label, 20, button}.
using Rglayp = std::vector<Layp>;

// Places objects in rows and columns, aligns them, wraps them into lines and puts them into grids.
//
//   Layr::listH(Krefpt::Center, width / 2, {icon, 20, label}, this);
//
// Coordinates are those of the objects' parent, and whole: every sum and every reference drops its fraction. Objects
// that the container `dobc` doesn't hold yet are added to it. A `Krefpt` that an axis doesn't have throws.
class Layr {
 public:
  static int32_t getX(Krefpt krefpt, const Refpt& refpt);
  static int32_t getY(Krefpt krefpt, const Refpt& refpt);
  static void setX(DisplayObject* dob, Krefpt krefpt, int32_t x);
  static void setY(DisplayObject* dob, Krefpt krefpt, int32_t y);
  static int32_t dxRglayp(const Rglayp& rglayp);
  static int32_t dyRglayp(const Rglayp& rglayp);

  // Lays out a row or column that starts at `refpt`, ends there or has its middle there, as `krefpt` says.
  static void listH(Krefpt krefpt, const Refpt& refpt, const Rglayp& rglayp, Container* dobc = nullptr);
  static void listV(Krefpt krefpt, const Refpt& refpt, const Rglayp& rglayp, Container* dobc = nullptr);

  // Moves the given edge or middle of each object to `refpt`. A single object comes to the front of its container.
  static void alignX(Krefpt krefpt, const Refpt& refpt, DisplayObject* dob, Container* dobc = nullptr);
  static void alignX(Krefpt krefpt, const Refpt& refpt, const Rglayp& rgdob, Container* dobc = nullptr);
  static void alignY(Krefpt krefpt, const Refpt& refpt, DisplayObject* dob, Container* dobc = nullptr);
  static void alignY(Krefpt krefpt, const Refpt& refpt, const Rglayp& rgdob, Container* dobc = nullptr);
  static void centerX(const Refpt& refpt, DisplayObject* dob, Container* dobc = nullptr) {
    alignX(Krefpt::Center, refpt, dob, dobc);
  }
  static void centerY(const Refpt& refpt, DisplayObject* dob, Container* dobc = nullptr) {
    alignY(Krefpt::Center, refpt, dob, dobc);
  }
  static void centerXY(const Refpt& refpt, DisplayObject* dob, Container* dobc = nullptr) {
    centerX(refpt, dob, dobc);
    centerY(refpt, dob);
  }
  static void centerX(const Refpt& refpt, const Rglayp& rgdob, Container* dobc = nullptr) {
    alignX(Krefpt::Center, refpt, rgdob, dobc);
  }
  static void centerY(const Refpt& refpt, const Rglayp& rgdob, Container* dobc = nullptr) {
    alignY(Krefpt::Center, refpt, rgdob, dobc);
  }
  static void centerXY(const Refpt& refpt, const Rglayp& rgdob, Container* dobc = nullptr) {
    centerX(refpt, rgdob, dobc);
    centerY(refpt, rgdob);
  }

  // Wraps a list into lines no wider than `dxMargin`, or columns no higher than `dyMargin`. Gaps at the ends of a
  // centred line are left out.
  static void flowH(int32_t xRef, int32_t yRef, int32_t dxMargin, int32_t dyLinePadding, const Rglayp& rglayp,
                    bool fCenterLines = false, Container* dobc = nullptr);
  static void flowV(int32_t xRef, int32_t yRef, int32_t dyMargin, int32_t dxLinePadding, const Rglayp& rglayp,
                    bool fCenterLines = false, Container* dobc = nullptr);

  // Fills a grid row by row, or column by column. `krefptX` and `krefptY` say where in its cell an object stands.
  static void gridH(int32_t xRef, int32_t yRef, int32_t ccol, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                    Krefpt krefptX = Krefpt::Left, Krefpt krefptY = Krefpt::Top, Container* dobc = nullptr);
  static void gridV(int32_t xRef, int32_t yRef, int32_t crow, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                    Krefpt krefptX = Krefpt::Left, Krefpt krefptY = Krefpt::Top, Container* dobc = nullptr);
};

// The same for developers' panels and system dialogs, on the overlay. It takes lists only, and never changes the
// drawing order of objects that the container already holds.
class VellumLayr : Layr {
 public:
  using Layr::getX, Layr::getY, Layr::setX, Layr::setY, Layr::dxRglayp, Layr::dyRglayp;
  using Layr::listH, Layr::listV, Layr::flowH, Layr::flowV;

  static void alignX(Krefpt krefpt, const Refpt& refpt, const Rglayp& rgdob, Container* dobc = nullptr) {
    Layr::alignX(krefpt, refpt, rgdob, dobc);
  }
  static void alignY(Krefpt krefpt, const Refpt& refpt, const Rglayp& rgdob, Container* dobc = nullptr) {
    Layr::alignY(krefpt, refpt, rgdob, dobc);
  }
  static void gridH(int32_t xRef, int32_t yRef, int32_t ccol, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                    Krefpt krefptX = Krefpt::Left, Krefpt krefptY = Krefpt::Top, Container* dobc = nullptr);
  static void gridV(int32_t xRef, int32_t yRef, int32_t crow, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                    Krefpt krefptX = Krefpt::Left, Krefpt krefptY = Krefpt::Top, Container* dobc = nullptr);
};

}  // namespace display
