#pragma once

#include <memory>
#include <string>

#include "display/buttons/StyleButton.h"
#include "display/styles/Style.h"

namespace app {

class BuilderStyleMenu;

struct FieldsMenu {
  std::string txnameAtlas, txnameBackground;
  std::shared_ptr<const SliceBase> sliceBackground;
  double dxDropShadow = 0, dyDropShadow = 0;
  double xLabel = 0;
  std::string txnameDivider;
  Ref<StyleButton> styleButton;
};

// How a menu looks. The atlas, the divider and the background's slice are optional.
class StyleMenu : public Style<FieldsMenu, BuilderStyleMenu> {
 public:
  using Style::Style;

  const std::string& txnameAtlas() const { return m_fields.txnameAtlas; }
  const std::string& txnameBackground() const { return m_fields.txnameBackground; }
  const SliceBase* sliceBackground() const { return m_fields.sliceBackground.get(); }
  // How far the background extends beyond the menu, since its picture includes a shadow.
  double dxDropShadow() const { return m_fields.dxDropShadow; }
  double dyDropShadow() const { return m_fields.dyDropShadow; }
  double xLabel() const { return m_fields.xLabel; }  // the icon is to the left of it
  const std::string& txnameDivider() const { return m_fields.txnameDivider; }
  // its default height is that of an entry
  const Ref<StyleButton>& styleButton() const { return m_fields.styleButton; }
};

class BuilderStyleMenu : public StyleBuilder<StyleMenu, FieldsMenu> {
 public:
  using Self = BuilderStyleMenu;
  Self& txnameAtlas(const std::string& txname) { return m_fields.txnameAtlas = txname, *this; }
  Self& txnameBackground(const std::string& txname) { return m_fields.txnameBackground = txname, *this; }
  template <class Slice>
  Self& sliceBackground(const Slice& slice) {
    return m_fields.sliceBackground = std::make_shared<const Slice>(slice), *this;
  }
  Self& dxDropShadow(double dx) { return m_fields.dxDropShadow = dx, *this; }
  Self& dyDropShadow(double dy) { return m_fields.dyDropShadow = dy, *this; }
  Self& xLabel(double x) { return m_fields.xLabel = x, *this; }
  Self& txnameDivider(const std::string& txname) { return m_fields.txnameDivider = txname, *this; }
  Self& styleButton(const Ref<StyleButton>& style) { return m_fields.styleButton = style, *this; }
};

}  // namespace app
