#include "display/currency/LabelCurrency.h"

#include "core/helpers/HelperNumber.h"
#include "display/SpriteX.h"
#include "display/styles/StyleRow.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ManifestTexture.h"

namespace display {

namespace labelCurrency_cpp {

constinit const StyleRow<StyleText> kStyleDefault{[] {
  return StyleText::build().ktypeface(Ktypeface::AllerRegular).size(60).numformat(Knumformat::Integer).finish();
}};

const Ref<StyleText>& styleOrDefault(const Ref<StyleText>& styleText) {
  return styleText ? styleText : kStyleDefault.ref();
}

std::string iconFor(std::string_view txnameIcon, const StyleText& styleText) {
  for (const char* stSize : {"_small", "_medium", "_large"}) {
    std::string txname = text(txnameIcon, stSize);
    if (ManifestTexture::getHeight(txname) > styleText.size()) return txname;
  }
  return text(txnameIcon, "_super");
}

}  // namespace labelCurrency_cpp

LabelCurrency::LabelCurrency(Autocleaner* autocleaner, Txman* txman, std::string_view txnameIcon, double value,
                             const Ref<StyleText>& styleText, bool fPreferRasterFont)
    : LabelIconNumber(autocleaner, txman,
                      labelCurrency_cpp::iconFor(txnameIcon, *labelCurrency_cpp::styleOrDefault(styleText)), value,
                      labelCurrency_cpp::styleOrDefault(styleText), {.fPreferRasterFont = fPreferRasterFont}),
      m_styleText(labelCurrency_cpp::styleOrDefault(styleText)) {}

Ref<LabelCoin> SpriteXAbstract::mkLabelCoin(double coin, const Ref<StyleText>& styleText) {
  return make<LabelCoin>(autocleaner(), txman(), coin, styleText);
}

Ref<LabelCoin> SpriteXAbstract::mkLabelCoinRS(double coin, const Ref<StyleText>& styleText) {
  return make<LabelCoin>(autocleaner(), txman(), coin, styleText, true);
}

Ref<LabelGem> SpriteXAbstract::mkLabelGem(double gem, const Ref<StyleText>& styleText) {
  return make<LabelGem>(autocleaner(), txman(), HelperNumber::wrapToInt(gem), styleText);
}

Ref<LabelGem> SpriteXAbstract::mkLabelGemRS(double gem, const Ref<StyleText>& styleText) {
  return make<LabelGem>(autocleaner(), txman(), HelperNumber::wrapToInt(gem), styleText, true);
}

}  // namespace display
