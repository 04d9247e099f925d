/*
 * Lays out objects in rows, columns, wrapped lines and grids. Each public function picks an axis
 * and passes it to one shared routine, so x and y follow the same rules. A list is measured first,
 * its start is derived from the reference point, and then its entries are placed one after the
 * other, gaps included. Positions are mostly cut to whole numbers on the way, and the places where
 * that happens decide the exact result.
 */
#include "display/layout/Layr.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"

namespace display {

const Kalign Kalign::Top{"Top", Krefpt::Top}, Kalign::Bottom{"Bottom", Krefpt::Bottom},
    Kalign::Left{"Left", Krefpt::Left}, Kalign::Right{"Right", Krefpt::Right}, Kalign::Center{"Center", Krefpt::Center};

namespace layr_cpp {

// Drops the fraction toward zero: 10.5 becomes 10 and -4.5 becomes -4.
int32_t whole(double length) {
  return HelperNumber::wrapToInt(length);
}

// The accessors of one axis, so that rows and columns are laid out by the same code.
struct Axis {
  Krefpt start, end;
  double (DisplayObject::*position)() const;
  void (DisplayObject::*setPosition)(double);
  // A call through this pointer still reaches an override in a derived class.
  double (DisplayObject::*size)() const;

  // An object's length along the axis; 0 for one whose size is NaN.
  double sizeOf(const DisplayObject* dob) const {
    double length = (dob->*size)();
    // Only NaN differs from itself. Without this, one such object would spoil the position of what
    // follows it.
    return length == length ? length : 0;
  }
};
constexpr Axis kX{Krefpt::Left, Krefpt::Right, &DisplayObject::x, &DisplayObject::setX, &DisplayObject::width};
constexpr Axis kY{Krefpt::Top, Krefpt::Bottom, &DisplayObject::y, &DisplayObject::setY, &DisplayObject::height};

// Which share of an object's length lies before the reference point: 0, 0.5 or 1.
double share(const Axis& axis, Krefpt krefpt, const char* stError) {
  if (krefpt == axis.start) return 0;
  if (krefpt == axis.end) return 1;
  if (krefpt == Krefpt::Center) return 0.5;
  // Reached for a side of the other axis, such as Top in a row.
  throw Error(stError);
}

int32_t get(const Axis& axis, Krefpt krefpt, const Refpt& refpt) {
  // A reference is either a plain number or an object. For an object at 100 that is 30 wide,
  // Center gives 100 + 15 = 115.
  if (!refpt.dob) return whole(refpt.value);
  double before = share(axis, krefpt, "Unknown krefpt");
  return whole((refpt.dob->*axis.position)() + (before == 0 ? 0 : axis.sizeOf(refpt.dob) * before));
}

void set(const Axis& axis, DisplayObject* dob, Krefpt krefpt, int32_t position) {
  // The fraction stays here: an object 101 wide, centred on 0, goes to -50.5.
  double before = share(axis, krefpt, "Unknown krefpt");
  (dob->*axis.setPosition)(before == 0 ? position : position - axis.sizeOf(dob) * before);
}

int32_t length(const Axis& axis, const Rglayp& rglayp) {
  int32_t length = 0;
  // Each entry is cut by itself, so two lengths of 10.5 add up to 20 and not 21.
  for (const Layp& layp : rglayp) length += whole(layp.dob ? axis.sizeOf(layp.dob) : layp.gap);
  return length;
}

void add(const Rglayp& rglayp, Container* dobc) {
  if (!dobc) return;
  for (const Layp& layp : rglayp) {
    // What is in the container already keeps its depth.
    if (layp.dob && !dobc->contains(layp.dob)) dobc->addChild(layp.dob);
  }
}

void list(const Axis& axis, Krefpt krefpt, const Refpt& refpt, const Rglayp& rglayp, Container* dobc) {
  add(rglayp, dobc);
  int32_t reference = get(axis, krefpt, refpt);
  double before = share(axis, krefpt, "Unsupported krefpt");
  // Widths of 100 and 51 with a gap of 10 make 161. Centred on 0, half of that is cut to 80, so
  // the list starts at -80.
  int32_t position = reference - (before == 0 ? 0 : whole(length(axis, rglayp) * before));
  for (const Layp& layp : rglayp) {
    if (layp.dob) (layp.dob->*axis.setPosition)(position);
    // Cut at each step, so that the next object starts on a whole unit too; after a length of 10.5
    // it overlaps by the half.
    position = whole(position + (layp.dob ? axis.sizeOf(layp.dob) : layp.gap));
  }
}

void align(const Axis& axis, Krefpt krefpt, const Refpt& refpt, const Rglayp& rgdob, Container* dobc) {
  add(rgdob, dobc);
  // Read once before anything moves, so the reference may itself be in the list.
  int32_t position = get(axis, krefpt, refpt);
  for (const Layp& layp : rgdob) {
    if (layp.dob) set(axis, layp.dob, krefpt, position);
  }
}

void alignOne(const Axis& axis, Krefpt krefpt, const Refpt& refpt, DisplayObject* dob, Container* dobc) {
  Assert::check(dob, "dob_or_rgdob should be a DisplayObject or an array of layout parameters");
  if (!dob) return;
  // Added even if it is a child already, which brings it to the front; the form for lists doesn't
  // do that.
  if (dobc) dobc->addChild(dob);
  set(axis, dob, krefpt, get(axis, krefpt, refpt));
}

// Lines run along the axis `along`, and follow each other along the axis `across`.
void flow(const Axis& along, const Axis& across, int32_t alongRef, int32_t acrossRef, int32_t margin, int32_t padding,
          const Rglayp& rglayp, bool fCenterLines, Container* dobc) {
  add(rglayp, dobc);
  // Places one finished line along its direction; the other coordinate has been set by then.
  auto output = [&](const Layp* first, const Layp* last) {
    if (!fCenterLines) return list(along, along.start, alongRef, Rglayp(first, last), dobc);
    while (first < last && first->fGap) ++first;
    while (first < last && last[-1].fGap) --last;
    // The middle of the space: a start of 0 and a margin of 800 give 400.
    list(along, Krefpt::Center, alongRef + margin / 2., Rglayp(first, last), dobc);
  };
  const Layp* first = rglayp.data();
  int32_t position = alongRef, thickness = 0;
  // Becomes true with the first object and stays so, as every later line begins with the object
  // that didn't fit. It keeps an object wider than the margin from leaving an empty line ahead of
  // it.
  bool fHolds = false;
  for (const Layp& layp : rglayp) {
    double size = layp.dob ? along.sizeOf(layp.dob) : layp.gap;
    if (layp.dob) {
      // Only an object can break the line. With a margin of 800, a third object of 300 would end
      // at 900 and moves on; a gap before it stays with the old line.
      if (fHolds && position + size > alongRef + margin) {
        output(first, &layp);
        first = &layp;
        // The next line starts below the thickest object of this one, plus the padding.
        acrossRef += thickness + padding;
        position = alongRef;
        thickness = 0;
      }
      fHolds = true;
      (layp.dob->*across.setPosition)(acrossRef);
      thickness = std::max(thickness, whole(across.sizeOf(layp.dob)));
    }
    position = whole(position + size);
  }
  // No further object comes to close the last line, so it is placed here.
  output(first, rglayp.data() + rglayp.size());
}

int32_t anchor(const Axis& axis, Krefpt krefpt, int32_t corner, int32_t cell) {
  // A cell that starts at 100 and is 100 long gives 100, 150 or 200.
  return whole(corner + cell * share(axis, krefpt, "Invalid krefpt"));
}

void grid(int32_t xRef, int32_t yRef, int32_t cacross, bool fRows, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
          Krefpt krefptX, Krefpt krefptY, Container* dobc) {
  int32_t along = 0, line = 0;
  for (const Layp& layp : rgdob) {
    // Gaps and nulls take up no cell.
    if (!layp.dob) continue;
    // Filling by rows advances the column first, filling by columns the row.
    int32_t column = fRows ? along : line, row = fRows ? line : along;
    // The reference point lies in the cell at the same side as in the object. With a container,
    // each object is added again in turn, so the list's order becomes the order of depth.
    Layr::alignX(krefptX, anchor(kX, krefptX, xRef + column * dxCell, dxCell), layp.dob, dobc);
    Layr::alignY(krefptY, anchor(kY, krefptY, yRef + row * dyCell, dyCell), layp.dob, dobc);
    // A count of 0 or less acts like 1: a new line starts after each object.
    if (++along > cacross - 1) {
      along = 0;
      ++line;
    }
  }
}

}  // namespace layr_cpp

int32_t Layr::getX(Krefpt krefpt, const Refpt& refpt) {
  return layr_cpp::get(layr_cpp::kX, krefpt, refpt);
}
int32_t Layr::getY(Krefpt krefpt, const Refpt& refpt) {
  return layr_cpp::get(layr_cpp::kY, krefpt, refpt);
}
void Layr::setX(DisplayObject* dob, Krefpt krefpt, int32_t x) {
  layr_cpp::set(layr_cpp::kX, dob, krefpt, x);
}
void Layr::setY(DisplayObject* dob, Krefpt krefpt, int32_t y) {
  layr_cpp::set(layr_cpp::kY, dob, krefpt, y);
}
// The sum of objects and gaps along x, as a list would measure it.
int32_t Layr::dxRglayp(const Rglayp& rglayp) {
  return layr_cpp::length(layr_cpp::kX, rglayp);
}
int32_t Layr::dyRglayp(const Rglayp& rglayp) {
  return layr_cpp::length(layr_cpp::kY, rglayp);
}

void Layr::listH(Krefpt krefpt, const Refpt& refpt, const Rglayp& rglayp, Container* dobc) {
  layr_cpp::list(layr_cpp::kX, krefpt, refpt, rglayp, dobc);
}

void Layr::listV(Krefpt krefpt, const Refpt& refpt, const Rglayp& rglayp, Container* dobc) {
  layr_cpp::list(layr_cpp::kY, krefpt, refpt, rglayp, dobc);
}

void Layr::alignX(Krefpt krefpt, const Refpt& refpt, DisplayObject* dob, Container* dobc) {
  layr_cpp::alignOne(layr_cpp::kX, krefpt, refpt, dob, dobc);
}

void Layr::alignX(Krefpt krefpt, const Refpt& refpt, const Rglayp& rgdob, Container* dobc) {
  layr_cpp::align(layr_cpp::kX, krefpt, refpt, rgdob, dobc);
}

void Layr::alignY(Krefpt krefpt, const Refpt& refpt, DisplayObject* dob, Container* dobc) {
  layr_cpp::alignOne(layr_cpp::kY, krefpt, refpt, dob, dobc);
}

void Layr::alignY(Krefpt krefpt, const Refpt& refpt, const Rglayp& rgdob, Container* dobc) {
  layr_cpp::align(layr_cpp::kY, krefpt, refpt, rgdob, dobc);
}

void Layr::flowH(int32_t xRef, int32_t yRef, int32_t dxMargin, int32_t dyLinePadding, const Rglayp& rglayp,
                 bool fCenterLines, Container* dobc) {
  layr_cpp::flow(layr_cpp::kX, layr_cpp::kY, xRef, yRef, dxMargin, dyLinePadding, rglayp, fCenterLines, dobc);
}

void Layr::flowV(int32_t xRef, int32_t yRef, int32_t dyMargin, int32_t dxLinePadding, const Rglayp& rglayp,
                 bool fCenterLines, Container* dobc) {
  // A column runs along y, so both references trade places with the axes.
  layr_cpp::flow(layr_cpp::kY, layr_cpp::kX, yRef, xRef, dyMargin, dxLinePadding, rglayp, fCenterLines, dobc);
}

void Layr::gridH(int32_t xRef, int32_t yRef, int32_t ccol, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                 Krefpt krefptX, Krefpt krefptY, Container* dobc) {
  layr_cpp::grid(xRef, yRef, ccol, true, dxCell, dyCell, rgdob, krefptX, krefptY, dobc);
}

void Layr::gridV(int32_t xRef, int32_t yRef, int32_t crow, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                 Krefpt krefptX, Krefpt krefptY, Container* dobc) {
  layr_cpp::grid(xRef, yRef, crow, false, dxCell, dyCell, rgdob, krefptX, krefptY, dobc);
}

void VellumLayr::gridH(int32_t xRef, int32_t yRef, int32_t ccol, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                       Krefpt krefptX, Krefpt krefptY, Container* dobc) {
  // Adds only what isn't in the container yet and then lays the grid out without one, so that
  // objects already there keep their depth.
  layr_cpp::add(rgdob, dobc);
  Layr::gridH(xRef, yRef, ccol, dxCell, dyCell, rgdob, krefptX, krefptY);
}

void VellumLayr::gridV(int32_t xRef, int32_t yRef, int32_t crow, int32_t dxCell, int32_t dyCell, const Rglayp& rgdob,
                       Krefpt krefptX, Krefpt krefptY, Container* dobc) {
  // As for the grid by rows, the container must not reach the layout call, or the objects would
  // come to the front.
  layr_cpp::add(rgdob, dobc);
  Layr::gridV(xRef, yRef, crow, dxCell, dyCell, rgdob, krefptX, krefptY);
}

}  // namespace display
