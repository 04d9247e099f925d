#pragma once

#include "core/display_strings/FString.h"
#include "display/text_rendering/LabelBase.h"

namespace display {

// A label for a text in the player's language. Later changes of the `FString` don't reach it.
class Label : public LabelBase {
 public:
  Label(Autocleaner* autocleaner, const FString& st, const Ref<StyleText>& styleText, double widthLayout = -1,
        double heightLayout = -1, bool fPreferRasterFont = false)
      : LabelBase(autocleaner, st.toString(), styleText, widthLayout, heightLayout, fPreferRasterFont), m_st(st) {}

  const FString& st() const { return m_st; }
  void setSt(const FString& st);
  void setStyleAndSt(const Ref<StyleText>& styleText, const FString& st);

 private:
  FString m_st;
};

// A label for a text that isn't translated: a name, a message of another player.
class LabelString : public LabelBase {
 public:
  LabelString(Autocleaner* autocleaner, std::string_view st, const Ref<StyleText>& styleText, double widthLayout = -1,
              double heightLayout = -1, bool fPreferRasterFont = false)
      : LabelBase(autocleaner, st, styleText, widthLayout, heightLayout, fPreferRasterFont) {}

  const std::string& st() const { return stDisplay(); }
  void setSt(std::string_view st) { setStDisplay(st); }
  void setStyleAndSt(const Ref<StyleText>& styleText, std::string_view st);
};

// A label for a number, in the format of its style. It may change every frame.
class LabelNumber : public LabelBase {
 public:
  LabelNumber(Autocleaner* autocleaner, double value, const Ref<StyleText>& styleText, double widthLayout = -1,
              double heightLayout = -1, bool fPreferRasterFont = false)
      : LabelBase(autocleaner, formatNumber(value, styleText), styleText, widthLayout, heightLayout, fPreferRasterFont),
        m_value(value) {}

  double value() const { return m_value; }
  void setValue(double value);
  // Without a style or a number format in it, the number is written in plain digits.
  static std::string formatNumber(double value, const StyleText* styleText);

 private:
  double m_value;
};

}  // namespace display
