/*
 * Defines the shared number formats: small constant objects that pass each value on to
 * HelperNumber, and the public pointers through which text styles reach them.
 */
#include "display/text_rendering/number_formatting/Numformat.h"

#include "core/helpers/HelperNumber.h"

namespace display {

namespace numformat_cpp {

class NumformatInteger : public Numformat {
 public:
  std::string format(double value) const override { return HelperNumber::format(value); }
};

class NumformatAbbreviate : public Numformat {
 public:
  constexpr NumformatAbbreviate(int32_t decimalPlaces, bool fDontAbbrieviateThousands)
      : m_decimalPlaces(decimalPlaces), m_fDontAbbrieviateThousands(fDontAbbrieviateThousands) {}
  std::string format(double value) const override {
    return HelperNumber::abbreviate(value, m_decimalPlaces, m_fDontAbbrieviateThousands);
  }

 private:
  int32_t m_decimalPlaces;
  bool m_fDontAbbrieviateThousands;
};

// These are initialised at compile time, so initialisers of other static objects can use them
// whatever the order.
constinit const NumformatInteger kInteger;
// Both keep one decimal place. The flag is the only difference: it leaves thousands written out,
// 1,234 instead of 1.2K.
constinit const NumformatAbbreviate kAbbreviate(1, false), kAbbreviateToFourDigits(1, true);

}  // namespace numformat_cpp

constinit const Numformat* const Knumformat::Integer = &numformat_cpp::kInteger;
constinit const Numformat* const Knumformat::Abbreviate = &numformat_cpp::kAbbreviate;
constinit const Numformat* const Knumformat::AbbreviateToFourDigits = &numformat_cpp::kAbbreviateToFourDigits;

}  // namespace display
