/*
 * Implements the parts of the 64-bit integer that need reading, text, errors or searching, and the
 * clock behind Date::now. Bit fields are handled in one 32-bit half at a time: the field is
 * checked first, then `shift >= 32` selects the upper half and `shift & 31` gives the position in
 * it.
 */
#include "core/data_structures/Long.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/clock/Clock.h"
#include "platform/formats/ByteReader.h"

namespace core {

namespace long_cpp {

void checkField(int32_t shift, int32_t numbits) {
  if (numbits > 32) throw Error("invalid numbits");
  if (shift < 32 && shift + numbits > 32) {
    throw Error("We don't allow crossing the upper/lower boundary.  Need to rewrite this method.");
  }
}

// Shifting a 32-bit number by 32 is undefined in C++, so a full half is a case of its own. 8 gives
// 0xFF.
uint32_t ones(int32_t numbits) {
  return numbits == 32 ? ~uint32_t(0) : (uint32_t(1) << (numbits & 31)) - 1;
}

}  // namespace long_cpp

Date Date::now() {
  return {platform::clock().date()};
}

Long Long::readFromBytes(platform::ByteReader& rgbyte) {
  // Read in a statement of its own, because C++ doesn't fix the order in which the arguments of a
  // call are evaluated.
  int32_t upper = rgbyte.int32();
  return Long(upper, rgbyte.uint32());
}

std::string Long::toString() const {
  return text("[Long Upper: ", hexadecimal(getUpper()), " Lower: ", hexadecimal(getLower()), "]");
}

Long Long::setBits(Long value, int32_t shift, int32_t numbits, uint32_t bits) {
  long_cpp::checkField(shift, numbits);
  uint32_t mask = long_cpp::ones(numbits) << (shift & 31);
  // Clears the field, then puts the new bits in. With 0xFFFFFFFF, shift 4, 8 bits and 0x12, the
  // mask is 0xFF0 and the result 0xFFFFF12F. `bits` has to fit the field, as only the old half is
  // masked.
  auto changed = [&](uint32_t half) { return (half & ~mask) | bits << (shift & 31); };
  return shift >= 32 ? Long(int32_t(changed(uint32_t(value.getUpper()))), value.getLower())
                     : Long(value.getUpper(), changed(value.getLower()));
}

uint32_t Long::extractBits(int32_t shift, int32_t numbits) const {
  long_cpp::checkField(shift, numbits);
  uint32_t half = shift >= 32 ? uint32_t(getUpper()) : getLower();
  return half >> (shift & 31) & long_cpp::ones(numbits);
}

int32_t Long::indexOf(const std::vector<Long>& rglong, Long value) {
  auto found = std::find(rglong.begin(), rglong.end(), value);
  return found == rglong.end() ? -1 : int32_t(found - rglong.begin());
}

}  // namespace core
