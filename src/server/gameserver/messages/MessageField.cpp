/*
 * Decodes one field of a message body from its wire bytes. The size of a field with a varying
 * length is measured first, so that the view covers exactly that field. Each getter then takes the
 * type from the field's first two bytes and reads the value behind them through a new
 * `ByteReader`, so nothing is cached and calls may come in any order. `valueText` turns a value
 * into text; the log texts, `equals` and the fallback of `string` build on it.
 */
#include "server/gameserver/messages/MessageField.h"

#include "base/Error.h"
#include "base/Text.h"
#include "core/debugging/Output.h"
#include "platform/formats/ByteReader.h"

namespace server {

// The number is the upper six bits of a signed 16-bit value, so types from 32 on arrive negative:
// 0x8015 >> 10 is -32. Those, 0 and anything above 14 become INVALID.
KtypeLowLevel lowLevelFromValue(int32_t value) {
  return value >= 1 && value <= 14 ? KtypeLowLevel(value) : KtypeLowLevel::INVALID;
}

std::string_view toString(KtypeLowLevel type) {
  // The names stand in the order of the enum's numbers, which begin at 1: BYTE (1) is the entry at
  // index 0. A new type needs its name at the matching place.
  constexpr std::string_view kNames[] = {"byte",        "short",        "integer",     "boolean",       "float",
                                         "string",      "byte array",   "short array", "integer array", "boolean array",
                                         "fixed point", "string array", "long",        "null"};
  return type == KtypeLowLevel::INVALID ? "Invalid" : kNames[int(type) - 1];
}

// Reads over the head and the value, then returns how far it got, so the size includes the two
// bytes of type and tag. The string "hi" is sent as 18 15 00 02 68 69: the type is 0x1815 >> 10 =
// 6, and the size is 2 + 2 + 2 = 6. A result of 0 leaves the caller with an empty field.
std::size_t MessageField::varyingSize(std::string_view bytes) {
  platform::ByteReader from(bytes);
  switch (lowLevelFromValue(from.int16() >> 10)) {
    case KtypeLowLevel::STRING:
      from.text();
      break;
    case KtypeLowLevel::ARRAY_BYTE:
    case KtypeLowLevel::ARRAY_BOOLEAN:
      from.bytes(from.count(1));
      break;
    case KtypeLowLevel::ARRAY_SHORT:
      from.bytes(2 * from.count(2));
      break;
    case KtypeLowLevel::ARRAY_INTEGER:
      from.bytes(4 * from.count(4));
      break;
    case KtypeLowLevel::ARRAY_STRING:
      // Each text has its own 16-bit length, so even an empty one takes two bytes, and the array
      // has to be walked to find its end.
      for (std::size_t count = from.count(2); count > 0; --count) from.text();
      break;
    default:
      // Floats and unknown types get here too, since `fixedSize` has no size for them.
      return 0;
  }
  return from.fFailed() ? 0 : from.position();
}

// Values are sign-extended: the byte 0xC8 gives -56, not 200. A boolean isn't converted, so it
// gives 0 even when it is true.
int32_t MessageField::integer() const {
  platform::ByteReader value(this->value());
  switch (type()) {
    case KtypeLowLevel::BYTE:
      return value.int8();
    case KtypeLowLevel::SHORT:
      return value.int16();
    case KtypeLowLevel::INTEGER:
      return value.int32();
    default:
      return 0;
  }
}

bool MessageField::boolean() const {
  switch (type()) {
    case KtypeLowLevel::BYTE:
    case KtypeLowLevel::SHORT:
    case KtypeLowLevel::INTEGER:
      return integer() != 0;
    case KtypeLowLevel::BOOLEAN:
      return value()[0] != 0;
    case KtypeLowLevel::STRING:
      // The value begins with the two bytes of the length, so an empty text has a size of 2.
      return value().size() > 2;
    case KtypeLowLevel::NIL:
    case KtypeLowLevel::FLOAT:
    case KtypeLowLevel::INVALID:
      return false;
    default:
      // Longs, fixed-point numbers and arrays count as true even if they are zero or empty.
      return true;
  }
}

std::string MessageField::string() const {
  KtypeLowLevel own = type();
  if (own == KtypeLowLevel::STRING) return std::string(value().substr(2));
  if (!*this || own == KtypeLowLevel::NIL) return {};
  // The log gets the masked value, while the caller gets the real one below.
  core::Output::error(
      "MessageField",
      "Trying to convert non-string to string.  Use the proper get method instead for this value: ", valueForLog());
  // `valueText` calls `string` for the type STRING, which has returned above, so the two can't
  // call each other endlessly.
  return valueText();
}

core::Long MessageField::longValue() const {
  platform::ByteReader value(this->value());
  switch (type()) {
    case KtypeLowLevel::LONG: {
      // Unlike everywhere else, the lower half comes first.
      uint32_t lower = value.uint32();
      // The lower half is read in a statement of its own because C++ doesn't fix the order in
      // which arguments are evaluated. The bytes 00 00 00 02 00 00 00 01 become Long(1, 2).
      return core::Long(value.int32(), lower);
    }
    case KtypeLowLevel::INTEGER:
      return core::Long::fromInt(value.int32());
    case KtypeLowLevel::NIL:
      return {};
    default:
      break;
  }
  // A missing field has the type INVALID too, but it gives zero; a field that exists with an
  // unsuitable type throws.
  if (*this) refuse("a long");
  return {};
}

core::Fixp MessageField::fixedPoint() const {
  if (type() == KtypeLowLevel::FIXP) {
    platform::ByteReader value(this->value());
    int32_t scaleFactor = value.int32();
    // The scale comes before the number: 100 followed by -1234 becomes fromFixed(-1234, 100). With
    // a scale of 0 the number is ignored and 0 is used.
    return core::Fixp::fromFixed(scaleFactor ? value.int32() : 0, scaleFactor);
  }
  if (*this && type() != KtypeLowLevel::NIL) refuse("a fixed-point number");
  return {};
}

std::string_view MessageField::byteArray() const {
  // Skips the 32-bit count. The result still points into the body's bytes, so it becomes invalid
  // together with the field.
  if (type() == KtypeLowLevel::ARRAY_BYTE) return value().substr(4);
  if (*this && type() != KtypeLowLevel::NIL) refuse("a byte array");
  return {};
}

// The error names the tag and the types but leaves out the value, which may be secret. `server::`
// is needed because the member `toString` hides the free functions.
void MessageField::refuse(std::string_view wanted) const {
  throw Error("Type mismatch: ", toDebugString(tag()), " is of type ", server::toString(type()),
              " and can't be read as ", wanted);
}

std::string MessageField::valueText() const {
  platform::ByteReader value(this->value());
  // `element` reads from the same reader as this lambda, so the count must be taken before the
  // first element. The shorts 1 and 2 become "1,2".
  auto list = [&](auto element) {
    std::string result;
    for (std::size_t count = value.count(1); count > 0 && !value.fEnd(); --count) {
      if (!result.empty()) result += ',';
      result += text(element());
    }
    return result;
  };
  switch (type()) {
    case KtypeLowLevel::BYTE:
    case KtypeLowLevel::SHORT:
    case KtypeLowLevel::INTEGER:
      return text(integer());
    case KtypeLowLevel::BOOLEAN:
      return text(boolean());
    case KtypeLowLevel::STRING:
      return string();
    case KtypeLowLevel::LONG:
      return longValue().toString();
    case KtypeLowLevel::FIXP:
      return text(fixedPoint().number());
    case KtypeLowLevel::ARRAY_BYTE:
      return std::string(byteArray());
    case KtypeLowLevel::ARRAY_SHORT:
      return list([&] { return value.int16(); });
    case KtypeLowLevel::ARRAY_INTEGER:
      return list([&] { return value.int32(); });
    case KtypeLowLevel::ARRAY_BOOLEAN:
      return list([&] { return value.int8() != 0; });
    case KtypeLowLevel::ARRAY_STRING:
      return list([&] { return value.text(); });
    case KtypeLowLevel::NIL:
    case KtypeLowLevel::FLOAT:
    case KtypeLowLevel::INVALID:
      break;
  }
  return "null";
}

std::string MessageField::valueForLog() const {
  // This check has to come first, so that not even the size of a secret byte array is logged.
  if (fSecret(tag())) return "(hidden)";
  if (type() == KtypeLowLevel::ARRAY_BYTE) return text(byteArray().size(), " bytes");
  return valueText();
}

std::string MessageField::toString() const {
  return text("[MessageField Tag: ", server::toString(tag()), " Type: ", server::toString(type()),
              " Value: ", valueForLog(), "]");
}

bool MessageField::equals(const MessageField& other) const {
  // The types must match as well, since a short 5 and an integer 5 have the same text.
  return tag() == other.tag() && type() == other.type() && valueText() == other.valueText();
}

}  // namespace server
