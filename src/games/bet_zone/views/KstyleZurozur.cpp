#include "games/bet_zone/views/KstyleZurozur.h"

#include "display/dropdowns/StyleDropdown.h"
#include "display/lazy_list/StyleListbox.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_entry/StyleTextinput.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace bet_zone {

namespace kstyleZurozur_cpp {

constexpr uint32_t kBlue = 0x5CBDFF, kYellow = 0xFFE600, kGreen = 0x80FF4A;

BuilderStyleText bold(double size) {
  return StyleText::build().ktypeface(Ktypeface::AllerBold).size(size);
}

BuilderStyleText regular(double size) {
  return StyleText::build().ktypeface(Ktypeface::AllerRegular).size(size);
}

BuilderStyleButtonTx textured(std::string_view name) {
  std::string folder = tx(text("buttons/", name, "/"));
  auto builder = StyleButtonTx::build().txnameUp(folder + "up").txnameOver(folder + "over");
  return builder.styleText(bold(50).centerXY().finish()).slice(Slice9(30, 30, 30, 30)).centerXY();
}

Ref<StyleButton> primary() {
  return textured("primary").txnameDown(tx("buttons/primary/down")).fScaleContentToFit(true).finish();
}

Ref<StyleButton> tab() {
  auto selected = textured("tab").txnameUp(tx("buttons/tab/selected")).txnameOver(tx("buttons/tab/selected"));
  return textured("tab").styleSelected(selected.finish()).finish();
}

Ref<StyleDropdown> dropdown() {
  auto button = textured("dropdown").txnameDown(tx("buttons/dropdown/down")).slice(Slice3(30, 160));
  auto value = StyleButtonColors::build().alphaUp(0).alphaOver(0.2).heightMin(90).marginLeft(20).centerY();
  return StyleDropdown::build()
      .styleButton(button.marginLeft(20).kalignX(Kalign::Left).styleText(bold(50).centerY().finish()).finish())
      .styleValue(value.styleText(KstyleZurozur::styleTextTitle).finish())
      .colorListBackground(0)
      .finish();
}

Ref<StyleDialog> dialog() {
  auto builder = KstyleDialog::Standard->clone().dxFrameThickness(0).dyFrameThickness(0).txnameHighlight("");
  builder.txnameBackground(tx("frames/dialog_bg")).sliceBackground(Slice9(50, 50, 50, 50)).colorBackground(0xFFFFFF);
  return builder.margins(80, 200, 80, 0, 0, 200).finish();
}

Ref<StyleTextinput> textinput() {
  return StyleTextinput::build()
      .styleButton(KstyleZurozur::styleButtonTextinput)
      .styleText(bold(70).ktextfit(Ktextfit::None).centerY().finish())
      .finish();
}

}  // namespace kstyleZurozur_cpp

#define TEXT(name, made)                                       \
  constinit const StyleRow<StyleText> KstyleZurozur::name{[] { \
    using namespace kstyleZurozur_cpp;                         \
    return made.finish();                                      \
  }};
TEXT(styleTextTitle, bold(50))
TEXT(styleTextBlueTitle, bold(50).color(kBlue))
TEXT(styleTextNormal, regular(40))
TEXT(styleTextNormalAlpha, regular(40).alpha(0.6))
TEXT(styleTextDate, regular(40).color(kBlue).centerX())
TEXT(styleTextBet, regular(40).color(kYellow))
TEXT(styleTextWin, regular(40).color(kGreen))
TEXT(styleTextWinningsLarge, bold(100).numformat(Knumformat::Integer).centerY())
TEXT(styleTextNormalCoin, regular(40).numformat(Knumformat::Integer))
TEXT(styleTextNormalLarge, regular(50))
TEXT(styleTextExtraLarge, bold(120))
TEXT(styleTextBetLarge, regular(50).color(kYellow))
TEXT(styleTextWinLarge, regular(50).color(kGreen))
TEXT(styleTextGain, regular(70).numformat(Knumformat::Integer))
TEXT(styleTextGainBold, bold(70).numformat(Knumformat::Integer))
TEXT(styleTextTotal, regular(70).numformat(Knumformat::Integer).color(kYellow))
TEXT(styleTextTotalBold, bold(70).numformat(Knumformat::Integer).color(kYellow))
#undef TEXT

constinit const StyleRow<StyleButton> KstyleZurozur::styleButtonPrimary{&kstyleZurozur_cpp::primary};
constinit const StyleRow<StyleButton> KstyleZurozur::styleButtonTab{&kstyleZurozur_cpp::tab};
constinit const StyleRow<StyleButton> KstyleZurozur::styleButtonRow{
    []() -> Ref<StyleButton> { return StyleButtonColors::build().alphaUp(0).alphaOver(0.1).alphaDown(0.18).finish(); }};
constinit const StyleRow<StyleButton> KstyleZurozur::styleButtonSlider{[]() -> Ref<StyleButton> {
  std::string folder = tx("buttons/slider_thumb/");
  return StyleButtonTx::build()
      .txnameUp(folder + "up")
      .txnameOver(folder + "over")
      .txnameDown(folder + "down")
      .ksoundClick(nullptr)
      .finish();
}};
constinit const StyleRow<StyleButton> KstyleZurozur::styleButtonBetRange{[]() -> Ref<StyleButton> {
  auto builder = StyleButtonColors::build().alphaUp(0).alphaOver(0.1).alphaDown(0.18).alphaDisabled(0);
  return builder.fVertLayout(true)
      .duIconSpacing(0)
      .styleText(styleTextNormal)
      .centerX()
      .kalignY(Kalign::Bottom)
      .finish();
}};
constinit const StyleRow<StyleButton> KstyleZurozur::styleButtonTextinput{[]() -> Ref<StyleButton> {
  auto builder = StyleButtonColors::build().alphaUp(0).alphaOver(0).alphaDown(0).alphaDisabled(0);
  return builder.styleText(styleTextGainBold).margins(30, 0, 30, 0).finish();
}};
constinit const StyleRow<StyleDropdown> KstyleZurozur::styleDropdown{&kstyleZurozur_cpp::dropdown};
constinit const StyleRow<StyleDialog> KstyleZurozur::styleDialog{&kstyleZurozur_cpp::dialog};
constinit const StyleRow<StyleTextinput> KstyleZurozur::styleTextinput{&kstyleZurozur_cpp::textinput};
constinit const StyleRow<StyleListbox> KstyleZurozur::styleListbox{[] {
  return StyleListbox::build().alphaBackground(0).styleScrollbar(KstyleDialog::Standard->styleScrollbar()).finish();
}};

}  // namespace bet_zone
