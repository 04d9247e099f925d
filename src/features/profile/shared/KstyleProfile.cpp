#include "features/profile/shared/KstyleProfile.h"

#include "display/scrollbars/Scrollbar.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Ktypeface.h"
#include "display/text_rendering/StyleText.h"

namespace profile {

namespace kstyleProfile_cpp {

BuilderStyleText bold() {
  return StyleText::build().ktypeface(Ktypeface::AllerBold).size(40);
}

Ref<StyleDialog> dialog() {
  return StyleDialog::build()
      .txnameAtlas("profile/profile")
      .txnameBackground("profile/frames/bg")
      .sliceBackground(Slice9(40, 40, 40, 40))
      .margins(40, 280, 40, 40, 40, 40)
      .styleButtonClose(KstyleGame::Close)
      .dxCloseButton(25)
      .dyCloseButton(-40)
      .finish();
}

Ref<StyleButton> square() {
  return StyleButtonTx::build()
      .txnameUp("profile/buttons/prof/up")
      .txnameOver("profile/buttons/prof/over")
      .slice(Slice9(30, 30, 30, 30))
      .margins(4, 4, 4, 4)
      .fScaleContentToFit(true)
      .fVertLayout(true)
      .centerXY()
      .styleText(bold().centerX().finish())
      .finish();
}

Ref<StyleButton> clear() {
  return buildTextured("shared/ui/buttons/clear/")
      .slice(Slice9(26, 26, 26, 26))
      .margins(40, 40, 40, 40)
      .centerXY()
      .styleText(bold().centerXY().finish())
      .finish();
}

Ref<StyleButton> bare() {
  return StyleButtonColors::build()
      .alphaUp(0)
      .alphaOver(0.15)
      .alphaDisabled(0)
      .centerXY()
      .styleText(KstyleText::BodyMedium)
      .finish();
}

Ref<StyleCheckbox> star() {
  Ref<StyleButton> styleButton =
      StyleButtonTx::build()
          .txnameUp("profile/buttons/star/up")
          .txnameOver("profile/buttons/star/over")
          .styleSelected(StyleButtonTx::build().txnameUp("profile/buttons/star/selected").finish())
          .finish();
  Ref<StyleText> styleText = KstyleText::StandardButton->clone().color(0x000000).finish();
  return StyleCheckbox::build().styleButton(styleButton).styleText(styleText).dxSpacing(50).finish();
}

Ref<StyleScrollbar> scrollbar() {
  Ref<StyleButton> gutter = StyleButtonTx::clone(KstyleGame::Scrollbar->styleGutter(true)).marginBottom(20).finish();
  return KstyleGame::Scrollbar->clone().styleGutterVert(gutter).finish();
}

}  // namespace kstyleProfile_cpp

constinit const StyleRow<StyleDialog> KstyleProfile::styleDialogProfileShell{&kstyleProfile_cpp::dialog};
constinit const StyleRow<StyleButton> KstyleProfile::styleButton{&kstyleProfile_cpp::square};
constinit const StyleRow<StyleButton> KstyleProfile::styleButtonClear{&kstyleProfile_cpp::clear};
constinit const StyleRow<StyleButton> KstyleProfile::styleButtonBare{&kstyleProfile_cpp::bare};
constinit const StyleRow<StyleCheckbox> KstyleProfile::styleCheckboxStar{&kstyleProfile_cpp::star};
constinit const StyleRow<StyleScrollbar> KstyleProfile::styleScrollbarRightEdge{&kstyleProfile_cpp::scrollbar};

// The style of tabs. Their texture begins somewhat below the button's top.
StyleTabs KstyleProfile::tabs() {
  BuilderStyleButtonTx style = StyleButtonTx::build();
  style.marginLeft(40).marginTop(24).centerY().styleText(KstyleText::SmallButton->clone().centerY().finish());
  Ref<StyleButton> styleSelected = style.txnameUp("profile/buttons/tab/selected").finish();
  style.txnameUp("profile/buttons/tab/up").txnameOver("profile/buttons/tab/over").styleSelected(styleSelected);
  return {.styleButton = style.finish(), .width = 500, .height = heightTab};
}

}  // namespace profile
