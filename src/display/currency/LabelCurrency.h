#pragma once

#include "display/text_rendering/LabelIcon.h"

namespace display {

// An amount beside its currency's icon. Of the icon's four sizes it takes the smallest that is higher than the letters.
class LabelCurrency : public LabelIconNumber {
 public:
  // The style that was given, or the default one.
  const Ref<StyleText>& styleText() const { return m_styleText; }

 protected:
  // `txnameIcon` is the texture's name without its size: "shared/icons/coin".
  LabelCurrency(Autocleaner* autocleaner, Txman* txman, std::string_view txnameIcon, double value,
                const Ref<StyleText>& styleText, bool fPreferRasterFont);

 private:
  Ref<StyleText> m_styleText;
};

class LabelCoin : public LabelCurrency {
 public:
  LabelCoin(Autocleaner* autocleaner, Txman* txman, double coin, const Ref<StyleText>& styleText = nullptr,
            bool fPreferRasterFont = false)
      : LabelCurrency(autocleaner, txman, "shared/icons/coin", coin, styleText, fPreferRasterFont) {}
  void setCoin(double coin) { setValue(coin); }
};

// Gems are whole numbers, so they have a label of their own.
class LabelGem : public LabelCurrency {
 public:
  LabelGem(Autocleaner* autocleaner, Txman* txman, int32_t gem, const Ref<StyleText>& styleText = nullptr,
           bool fPreferRasterFont = false)
      : LabelCurrency(autocleaner, txman, "shared/icons/gem", gem, styleText, fPreferRasterFont) {}
  void setGem(int32_t gem) { setValue(gem); }
};

}  // namespace display
