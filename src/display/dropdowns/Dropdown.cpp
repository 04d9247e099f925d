#include "display/dropdowns/Dropdown.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/display_strings/HasNameUI.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/sortingKey.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/text_rendering/LabelBase.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"
#include "services/game_context/Plat.h"

namespace display {

using glaze::TouchPhase;

// The open list.
class SpriteDroplist : public SpriteX {
 public:
  SpriteDroplist(Autocleaner* autocleaner, Txman* txman, Dropdown& dropdown, double width);
  void rebuild();
  void showFirstWith(char letter);

 private:
  class Row;

  void onDispose() override;
  double heightRow(double width);
  void showAtTop(std::size_t irow);

  Dropdown& m_dropdown;  // it closes this list before it ends
  const double m_width;
  Ref<DisplayObject> m_background;
  Ref<ListboxLazy> m_listbox;
};

class SpriteDroplist::Row : public LazyimgDob {
 public:
  Row(SpriteDroplist& droplist, const Dropdown::Dropvalue& dropvalue, double width, double height)
      : LazyimgDob(dropvalue.value.value(), width, height), m_droplist(droplist), m_stValue(dropvalue.stValue) {}

 private:
  Ref<DisplayObject> createDob() override {
    const Ref<StyleButton>& style = m_droplist.m_dropdown.style()->styleValue();
    Ref<ButtonText> button = m_droplist.mkButtonText(style, m_stValue, width(), height(), {this, &Row::onClick});
    // On a phone the row is higher than its text.
    auto* label = dynamic_cast<LabelBase*>(button->dobContent());
    if (label && Plat::fPhone()) label->setStyleText(style->styleText()->clone().centerY().finish());
    return button;
  }
  void onClick() { m_droplist.m_dropdown.setValueSelected(key()); }

  SpriteDroplist& m_droplist;
  const FString m_stValue;
};

SpriteDroplist::SpriteDroplist(Autocleaner* autocleaner, Txman* txman, Dropdown& dropdown, double width)
    : SpriteX(autocleaner, txman), m_dropdown(dropdown), m_width(width) {
  const StyleDropdown& style = *dropdown.style();
  const std::string& txname = style.txnameListBackground();
  if (txname.empty()) {
    m_background = mkQuad(width, 10, style.colorListBackground());
  } else if (style.sliceBackground()) {
    Ref<SpriteSlice> slice = mkSlice(txname, *style.sliceBackground(), width, 100);
    slice->setColor(style.colorListBackground());
    m_background = slice;
  } else {
    Ref<ImageX> image = mkImage(txname, width);
    image->setColor(style.colorListBackground());
    m_background = image;
  }
  addChild(m_background);
  rebuild();
}

void SpriteDroplist::onDispose() {
  SpriteX::onDispose();
  m_listbox->dispose();
}

double SpriteDroplist::heightRow(double width) {
  if (m_dropdown.m_rgdropvalue.empty()) return 1;
  Ref<ButtonText> button = mkButtonText(m_dropdown.style()->styleValue(), m_dropdown.m_rgdropvalue[0].stValue, width);
  double height = button->height();
  button->dispose();
  return forThumb(height);
}

void SpriteDroplist::rebuild() {
  const StyleDropdown& style = *m_dropdown.style();
  double width = m_width - style.marginValuesLeft() - style.marginValuesRight(), heightRow = this->heightRow(width);
  std::vector<Ref<LazyimgDob>> rgrow;
  for (const Dropdown::Dropvalue& dropvalue : m_dropdown.m_rgdropvalue)
    rgrow.push_back(make<Row>(*this, dropvalue, width, heightRow));
  double height = double(rgrow.size()) * heightRow, heightMax = m_dropdown.m_heightDroplistMax;
  bool fScrolls = heightMax > 0 && height > heightMax;
  if (fScrolls) height = heightMax;
  // A list that opens upward has its first value next to the button, unless it scrolls: then it reads from the top.
  bool fReverse = style.fDropUp() && !fScrolls;
  if (fReverse) std::reverse(rgrow.begin(), rgrow.end());

  if (m_listbox) {
    if (rgrow.empty()) height = m_listbox->height();  // an emptied list keeps its size
    m_listbox->dispose();
    removeChild(m_listbox);
  }
  BuilderStyleListbox styleListbox = StyleListbox::build().alphaBackground(0);
  if (fScrolls) styleListbox.styleScrollbar(style.styleScrollbar());
  m_listbox = make<ListboxLazy>(autocleaner(), styleListbox.finish(), width, height, 100);
  m_listbox->setPosition(style.marginValuesLeft(), style.marginValuesTop());
  addChild(m_listbox);
  double heightBackground = height + style.marginValuesTop() + style.marginValuesBottom();
  m_background->setHeight(heightBackground);
  m_listbox->rglazyimg().replaceAll(rgrow);
  // The list ends a little above the button.
  if (style.fDropUp()) setPivotY(heightBackground + 5);
  int32_t iselected = m_dropdown.indexOf(m_dropdown.valueSelected());
  if (fScrolls && iselected >= 0) showAtTop(std::size_t(iselected));
}

void SpriteDroplist::showAtTop(std::size_t irow) {
  const LazyimgDob* row = m_listbox->rglazyimg().getAt(int32_t(irow));
  m_listbox->scroller().uScroll(m_listbox->lazyscroll().computeUScrollForVisible(row, 0));
}

// Accents are ignored, so that the key O leads to Österreich.
void SpriteDroplist::showFirstWith(char letter) {
  const auto& rgdropvalue = m_dropdown.m_rgdropvalue;
  auto found = std::ranges::find_if(rgdropvalue, [&](const Dropdown::Dropvalue& dropvalue) {
    std::string key = sortingKey(dropvalue.stValue.toString());
    return !key.empty() && key[0] == letter;
  });
  if (found != rgdropvalue.end()) showAtTop(std::size_t(found - rgdropvalue.begin()));
}

namespace dropdown_cpp {

FString label(const Value& value, const FString& stValue) {
  const HasNameUI* named = value.as<HasNameUI*>();
  return stValue ? stValue : named ? named->nameUI() : FString();
}

}  // namespace dropdown_cpp

Dropdown::Dropdown(Autocleaner* autocleaner, Txman* txman, const Ref<StyleDropdown>& style, double widthButton,
                   double heightButton, double heightDroplistMax)
    : SpriteX(autocleaner, txman), m_style(style), m_heightDroplistMax(heightDroplistMax) {
  const Ref<StyleButton>& styleButton = style->styleButton();
  if (!styleButton) throw Error("styleButton must be non-null");
  Assert::check(bool(styleButton->styleText()), "styleButton.styleText must be non-null");
  Assert::check(bool(style->styleValue()), "styleValue must be non-null");
  Assert::check(style->styleValue() && style->styleValue()->styleText(), "styleValue.styleText must be non-null");
  Assert::check(widthButton > 0 || styleButton->widthDefault() > 0 || styleButton->widthMin() > 0,
                "Cannot determine width");
  Assert::check(heightButton > 0 || styleButton->heightDefault() > 0 || styleButton->heightMin() > 0,
                "Cannot determine height");
  m_button =
      mkButtonText(styleButton, FString::Empty, widthButton < 0 ? styleButton->widthDefault() : widthButton,
                   heightButton < 0 ? styleButton->heightDefault() : heightButton, Clicked(this, &Dropdown::onClick));
  m_button->countDoubleClickOnce();
  addChild(m_button);
  // The list lies on the stage, so it must be closed when the button's screen goes.
  onNotice(Notice::RemovedFromStage, {this, &Dropdown::close});
}

void Dropdown::onDispose() {
  close();
  SpriteX::onDispose();
  m_button->dispose();
  m_listeners.dispose();
  stopSyncChoices();
}

int32_t Dropdown::indexOf(const Value& value) const {
  auto found = std::find_if(m_rgdropvalue.begin(), m_rgdropvalue.end(),
                            [&](const Dropvalue& dropvalue) { return dropvalue.value.value() == value; });
  return found == m_rgdropvalue.end() ? -1 : int32_t(found - m_rgdropvalue.begin());
}

int32_t Dropdown::addValue(const Value& value, const FString& stValue) {
  FString label = dropdown_cpp::label(value, stValue);
  Assert::check(!value || !fHasValue(value), "Cannot add more than one element with the same value");
  Assert::check(bool(label), "stValue must be set or value must implement HasNameUI");
  Assert::check(!m_rgvalueChoices, "addValue should not be called if we are currently using syncChoices.");
  m_rgdropvalue.push_back({value, label});
  rebuildOpenList();
  return cvalue() - 1;
}

void Dropdown::removeValue(const Value& value) {
  Assert::check(!value || value != valueSelected(), "Cannot remove selected value");
  int32_t index = indexOf(value);
  if (index < 0) return;
  m_rgdropvalue.erase(m_rgdropvalue.begin() + index);
  rebuildOpenList();
}

void Dropdown::removeAllValues() {
  Assert::check(!m_rgvalueChoices, "removeAllValues should not be called if we are currently using syncChoices.");
  if (m_rgdropvalue.empty()) return;
  m_rgdropvalue.clear();
  rebuildOpenList();
}

void Dropdown::syncChoices(Mvector* rgvalueChoices, const ValueToFString& functionValueToFString) {
  Assert::check(rgvalueChoices, "Cannot sync to null Mvector");
  if (!rgvalueChoices || m_rgvalueChoices == rgvalueChoices) return;
  Assert::check(rgvalueChoices->fOrderedSet(), "Can only sync with ordered sets");
  stopSyncChoices();
  m_rgvalueChoices = rgvalueChoices;
  m_functionValueToFString = functionValueToFString;
  rgvalueChoices->subscribe(this, {this, &Dropdown::onChoices}, true);
}

void Dropdown::stopSyncChoices() {
  if (m_rgvalueChoices) m_rgvalueChoices->removeOwner(this);
  m_rgvalueChoices = nullptr;
  m_functionValueToFString = nullptr;
}

void Dropdown::onChoices() {
  m_rgdropvalue.clear();
  for (int32_t i = 0; i < m_rgvalueChoices->length(); ++i) {
    Value value = m_rgvalueChoices->getAtGeneric(i);
    FString label = m_functionValueToFString ? m_functionValueToFString(value) : dropdown_cpp::label(value, {});
    m_rgdropvalue.push_back({value, label ? label : F::S(value.toString())});
  }
  rebuildOpenList();
  if (valueSelected() && !fHasValue(valueSelected())) setValueSelected(nullptr);
}

void Dropdown::setValueSelected(const Value& value) {
  Ref<Dropdown> alive = this;
  KeptValue valueOld = m_valueSelected, valueNew = value;
  int32_t index = value ? indexOf(value) : -1;
  if (value && index < 0) {
    Output::error(this, "Cannot find value from our list of choices: ", value.toString());
    valueNew = KeptValue();
  }
  m_valueSelected = valueNew;
  m_button->setSt(index < 0 ? FString::Empty : m_rgdropvalue[std::size_t(index)].stValue);
  close();
  m_listeners.fireChange(prop_valueSelected, valueOld.value(), valueNew.value());
  if (valueOld.value() != valueNew.value()) dispatchEvent(SELECTION_CHANGED);
}

void Dropdown::onClick() {
  if (m_droplist) {
    close();
  } else if (!m_rgdropvalue.empty() && stage()) {
    open();
  }
}

void Dropdown::open() {
  m_droplist = make<SpriteDroplist>(autocleaner(), txman(), *this, m_button->width());
  if (!m_style->fDropUp()) m_droplist->setY(m_button->height());
  addChild(m_droplist);
  m_stage = stage();
  HelperDob::moveToParent(m_droplist, stage());
  m_stage->onTouch({this, &Dropdown::onStageTouched});
  if (m_stage->window()) m_stage->window()->keyChanged.add({this, &Dropdown::onKey});
  s_open = this;
}

void Dropdown::close() {
  Ref<SpriteDroplist> droplist = std::exchange(m_droplist, nullptr);
  if (!droplist) return;
  Ref<glaze::Stage> stage = std::exchange(m_stage, nullptr);
  stage->offTouch({this, &Dropdown::onStageTouched});
  if (stage->window()) stage->window()->keyChanged.remove({this, &Dropdown::onKey});
  droplist->removeFromParent(true);
}

void Dropdown::rebuildOpenList() {
  if (m_droplist) m_droplist->rebuild();
}

void Dropdown::onStageTouched(glaze::TouchEvent& event) {
  if (event.getTouch(event.currentTarget(), TouchPhase::Began) && !event.getTouch(this) && !event.getTouch(m_droplist))
    close();
}

// The list closes in the next frame: else a dialog that hears the key after this would take it for its own.
void Dropdown::onKey(const platform::KeyInput& key) {
  if (!key.fDown) return;
  if (key.code == platform::key::Escape) Delayer::nextFrame({this, &Dropdown::close});
  if (key.code >= 'A' && key.code <= 'Z') m_droplist->showFirstWith(char(key.code - 'A' + 'a'));
}

Ref<Dropdown> SpriteXAbstract::mkDropdown(const Ref<StyleDropdown>& style, double widthButton, double heightButton,
                                          double heightDroplistMax) {
  return make<Dropdown>(autocleaner(), txman(), style, widthButton, heightButton, heightDroplistMax);
}

}  // namespace display
