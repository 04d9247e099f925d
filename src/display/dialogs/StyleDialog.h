#pragma once

#include <memory>
#include <string>

#include "display/styles/Style.h"
#include "display/styles/StyleRow.h"

namespace display {

class BuilderStyleDialog;
class Slice9;
class StyleButton;
class StyleDropdown;
class StyleScrollbar;
class StyleText;
class StyleTextinput;

// The fields of the style, each with its type and default. The style has a getter of that name, the builder a setter.
#define FIELDS_DIALOG(FIELD)                                                                     \
  FIELD(std::string, txnameAtlas)                                                                \
  FIELD(double, dxFrameThickness)                                                                \
  FIELD(double, dyFrameThickness)                                                                \
  FIELD(double, marginLeft, 30)                                                                  \
  FIELD(double, marginTop, 100) /* the header is centred in it */                                \
  FIELD(double, marginTopNoHeader, 30)                                                           \
  FIELD(double, marginRight, 30)                                                                 \
  FIELD(double, marginBottom, 30)                                                                \
  FIELD(double, marginBottomButtons, 300)                                                        \
  FIELD(std::string, txnameBackground)       /* none: a plain rectangle */                       \
  FIELD(uint32_t, colorBackground, 0xFFFFFF) /* the rectangle's colour, or the texture's tint */ \
  FIELD(Ref<StyleText>, styleTitle)                                                              \
  FIELD(std::string, txnameHighlight)                                                            \
  FIELD(Ref<StyleButton>, styleButtonClose) /* none: no close button */                          \
  FIELD(double, dxCloseButton)              /* how far it is moved from the top right corner */  \
  FIELD(double, dyCloseButton)                                                                   \
  FIELD(Ref<StyleButton>, styleButtonHelp)                                                       \
  FIELD(double, dxHelpButton)                                                                    \
  FIELD(Ref<StyleButton>, styleButtonBack)                                                       \
  FIELD(double, dxBackButton, 40)                                                                \
  FIELD(Ref<StyleButton>, styleButtonConfirm)                                                    \
  FIELD(Ref<StyleButton>, styleButtonCancel)                                                     \
  FIELD(Ref<StyleButton>, styleButtonBuy)                                                        \
  FIELD(Ref<StyleButton>, styleButtonClear)                                                      \
  FIELD(double, dxBottomButtonSpacing, 40)                                                       \
  FIELD(Ref<StyleTextinput>, styleTextinput)                                                     \
  FIELD(Ref<StyleTextinput>, styleTextinputMultiline)                                            \
  FIELD(Ref<StyleTextinput>, styleTextinputReadonly)                                             \
  FIELD(Ref<StyleDropdown>, styleDropdown)                                                       \
  FIELD(Ref<StyleDropdown>, styleDropdownUp)                                                     \
  FIELD(Ref<StyleScrollbar>, styleScrollbar)                                                     \
  FIELD(Ref<StyleText>, styleTextMessagebox)

struct FieldsDialog {
  FieldsDialog();
#define FIELD(Type, name, ...) Type name{__VA_ARGS__};
  FIELDS_DIALOG(FIELD)
#undef FIELD
  std::shared_ptr<const Slice9> sliceBackground;  // none: the texture is stretched whole
};

// The look of a dialog, and of the controls in it. Take a row of `KstyleDialog`, or a variant of one:
//
//   KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish()
class StyleDialog : public Style<FieldsDialog, BuilderStyleDialog> {
 public:
  using Style::Style;

#define FIELD(Type, name, ...) \
  const Type& name() const {   \
    return m_fields.name;      \
  }
  FIELDS_DIALOG(FIELD)
#undef FIELD
  const Slice9* sliceBackground() const {
    return m_fields.sliceBackground.get();
  }

  double dxFrameThicknessTotal() const {
    return 2 * dxFrameThickness();
  }
  double dyFrameThicknessTotal() const {
    return 2 * dyFrameThickness();
  }
  // The size of the frame's texture.
  double widthBackground() const;
  double heightBackground() const;
};

class BuilderStyleDialog : public StyleBuilder<StyleDialog, FieldsDialog> {
 public:
  using Self = BuilderStyleDialog;
#define FIELD(Type, name, ...)           \
  Self& name(const Type& value) {        \
    return m_fields.name = value, *this; \
  }
  FIELDS_DIALOG(FIELD)
#undef FIELD
  Self& sliceBackground(const Slice9& slice);
  Self& sliceBackground(std::nullptr_t) {
    return m_fields.sliceBackground = nullptr, *this;
  }
  Self& margins(double left, double top, double topNoHeader, double right, double bottom, double bottomButtons);
};

#undef FIELDS_DIALOG

// `Standard` needs the manifest "shared". `SystemNotice` has colours only, and can be drawn before anything is loaded.
struct KstyleDialog {
  static const StyleRow<StyleDialog> Standard, SystemNotice;
};

// The same two looks with the texts of the football product.
struct KbrannockShellStyleDialog {
  static const StyleRow<StyleDialog> Standard, SystemNotice;
};

}  // namespace display
