/*
 * Turns one layout of a loaded JSON file into display objects. The constructor walks the elements
 * in their order, makes and places an object for each that shows something, and files it in a list
 * and, under its id, in a map. A second walk looks up the targets of the tweens in that map, and
 * the tweens start when the textures are ready. Labels, click handlers and the layout itself point
 * into the `JsonData`, which the view therefore keeps referenced. Clicks go through one method to
 * the callback given by the owner.
 */
#include "app/json_driven/ViewJsonDriven.h"

#include <algorithm>
#include <cstdlib>

#include "core/debugging/Output.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/helper/ImageHelper.h"
#include "display/mascots/SpriteMascot.h"
#include "display/scrolling/SpriteScrollable.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "services/json_driven/AssertJson.h"
#include "services/tweening/TweenerGroup.h"

namespace app {

namespace viewJsonDriven_cpp {

using platform::Json;

// Reads a colour such as "0xFF8000", or its decimal number. Anything else is black.
uint32_t colorOf(const std::string& st) {
  // The whole string must be a number: "#FF0000" stops at its first character and gives black. The
  // mask keeps the lower 24 bits, so "0x80FF0000" becomes 0xFF0000.
  char* end = nullptr;
  unsigned long color = std::strtoul(st.c_str(), &end, st.starts_with("0x") ? 16 : 10);
  return *end ? 0 : color & 0xFFFFFF;
}

Ref<StyleText> styleTextOf(const JsonElement& element) {
  const Json& json = element.json;
  // The anchor also sets the alignment of the lines. The comparison is exact: 0 is left, 1 is
  // right, and a share such as 0.25 is centred.
  double pctX = element.placementData.pctX;
  return (AssertJson::assertBoolean(json, "bold") ? KstyleText::B3 : KstyleText::T2)
      ->clone()
      .size(AssertJson::numberOr(json, "size", 50, 10, 400))
      .color(colorOf(AssertJson::assertString(json, "color", false, "0xFFFFFF")))
      .kalignX(pctX == 0   ? Kalign::Left
               : pctX == 1 ? Kalign::Right
                           : Kalign::Center)
      .finish();
}

void showBounds(const Json& json, DisplayObject* dob) {
  // One key serves as a switch and as a colour: "true" means red, "false" or an empty text means
  // no bounds, and other text goes to `colorOf`, so a word that isn't a number gives black bounds.
  std::string stFlag = AssertJson::assetBooleanAsString(json, "bounds");
  std::string stColor = stFlag == "true" ? "0xFF0000" : AssertJson::assertString(json, "bounds");
  if (stFlag == "false" || stColor.empty()) return;
  ImageHelper::showBounds(dob, colorOf(stColor), AssertJson::numberOr(json, "bounds-alpha", 0.5, 0, 1));
}

}  // namespace viewJsonDriven_cpp

ViewJsonDriven::ViewJsonDriven(Autocleaner* autocleanerParent, JsonData* data, const std::string& stLayoutId,
                               std::vector<std::string> layoutArgs, const OnButton& onButtonFunction)
    : SpriteView(autocleanerParent),
      m_data(data),
      m_layoutData(data->getLayoutData(stLayoutId)),
      m_layoutArgs(std::move(layoutArgs)),
      m_onButtonFunction(onButtonFunction) {
  // The id "this" isn't filed either, so every lookup in such a view gives null.
  if (!m_layoutData) return;
  Ref<Container> spriteLayout = make<Container>();
  for (const JsonElement& element : m_layoutData->rgElementData) {
    Ref<DisplayObject> dob = mkDisplayObject(element);
    // A tween makes no object, so indexes here can differ from those of the elements: a box, a
    // tween and a text give two objects, and the text has index 1.
    if (!dob) continue;
    element.placementData.place(dob);
    spriteLayout->addChild(dob);
    m_rgDisplayObjects.push_back(dob);
    // When two elements share an id, the later one is found.
    if (!element.stId.empty()) m_mp_stId_dob[element.stId] = dob;
    viewJsonDriven_cpp::showBounds(element.json, dob);
  }
  // Filed after the elements, so these two names win over an element with the same id. The
  // layout's id is filed as the caller spelled it, although the layout itself is found in any
  // case.
  m_mp_stId_dob["this"] = m_mp_stId_dob[stLayoutId] = spriteLayout;
  m_layoutData->placementData.place(spriteLayout);
  addChild(spriteLayout);
  // The container has its place within the view and the view its place from the file, so the two
  // offsets add up. A modal view skips the second.
  if (!m_layoutData->fModal) data->placementData().place(this);

  // Tweens come last, since they may name any element.
  for (const JsonElement& element : m_layoutData->rgElementData) {
    if (element.kind == JsonElement::Kind::Tween) addTweenOf(element);
  }
  // This has to follow the tweens, since `onReady` starts the group that they were added to.
  ImageHelper::displayWhenReady(this, txman(), {this, &ViewJsonDriven::onReady});
}

Ref<DisplayObject> ViewJsonDriven::mkDisplayObject(const JsonElement& element) {
  using namespace viewJsonDriven_cpp;
  using Kind = JsonElement::Kind;
  const std::string& st = element.stValue;
  double width = element.placementData.width, height = element.placementData.height;
  switch (element.kind) {
    case Kind::Image:
      // A missing or zero "slice" gives a plain image; another number is the margin on all four
      // sides.
      if (double du = AssertJson::numberOr(element.json, "slice", 0, 0, 1000))
        return mkSlice(st, Slice9(du, du, du, du), width, height);
      return mkImage(st, width, height);
    case Kind::Award:
      return mkAward(element);
    case Kind::Text:
      // The list and the view share the same label, which is how `setLayoutArgs` reaches it later.
      return m_rgtext.emplace_back(&element, mkLabel(LS(st, m_layoutArgs), styleTextOf(element), width, height)).second;
    case Kind::ScrollText:
      return mkScrollText(element);
    case Kind::Button:
      return mkButtonOf(element);
    case Kind::Box:
      // A box has no size of its own, so the negative mark for that is made positive: -1 gives 1.
      return mkQuad(std::abs(width), std::abs(height), colorOf(st),
                    AssertJson::numberOr(element.json, "alpha", 1, 0, 1));
    case Kind::Divider:
      return ImageHelper::buildDivider(this, width > 0 ? width : 1000);
    case Kind::Bubble:
      return make<SpriteSpeechbubble>(this, txman(), KstyleMascot::Pellora->styleSpeechbubble(), LS(st, m_layoutArgs),
                                      width, height, AssertJson::assertBoolean(element.json, "flip"));
    // The constructor's second walk handles these.
    case Kind::Tween:
      break;
  }
  return nullptr;
}

Ref<DisplayObject> ViewJsonDriven::mkButtonOf(const JsonElement& element) {
  const std::string& stId = element.stButtonId;
  Clicked functionClick{this, &ViewJsonDriven::triggerButton, &element};
  // The ids close, buy and confirm are decided before the file's definitions are asked, so a
  // definition can't restyle them.
  if (stId == ElementButton::ST_BUTTON_ID_CLOSE) return mkButton(KstyleGame::Close, nullptr, -1, -1, functionClick);

  Ref<StyleButton> style = KstyleGame::Secondary;
  if (stId == ElementButton::ST_BUTTON_ID_BUY) {
    style = KstyleGame::Buy;
  } else if (stId == ElementButton::ST_BUTTON_ID_CONFIRM) {
    style = KstyleGame::Primary;
  } else if (const JsonDefinition* definition = m_data->getJsonDefinition(stId)) {
    // A definition without a texture leaves the secondary style in place.
    if (Ref<StyleButton> styleDefined = definition->styleButton()) style = styleDefined;
    if (definition->fGraphic()) return mkButton(style, nullptr, -1, -1, functionClick);
  }
  // Without a text key no text is looked up; the button may still have an icon.
  FString stCaption = element.stValue.empty() ? FString::Empty : LS(element.stValue, m_layoutArgs);
  std::string txnameIcon = AssertJson::assertString(element.json, "icon");
  if (txnameIcon.empty()) return mkButtonText(style, stCaption, -1, -1, functionClick);
  return mkButtonIconText(style, txnameIcon, stCaption, -1, -1, functionClick);
}

// An amount with its currency. The first argument is the amount; the currency is the element's own, or else the second
// argument.
Ref<DisplayObject> ViewJsonDriven::mkAward(const JsonElement& element) {
  // A missing argument counts as empty, so an award without arguments still gets built, with a
  // coin.
  auto argument = [&](std::size_t i) { return i < m_layoutArgs.size() ? m_layoutArgs[i] : ""; };
  // The value "true" names no currency and so defers to the arguments: {"5", "Gems"} gives "gems"
  // and the gem icon. What doesn't begin with "gem" gets the coin.
  std::string stCurrency = lowerCase(element.stValue == "true" ? argument(1) : element.stValue);
  const char* txnameIcon = stCurrency.starts_with("gem") ? "shared/icons/gem_medium" : "shared/icons/coin_medium";
  return mkLabelIcon(txnameIcon, FS(argument(0)), viewJsonDriven_cpp::styleTextOf(element), element.placementData.width,
                     element.placementData.height, 10);
}

Ref<DisplayObject> ViewJsonDriven::mkScrollText(const JsonElement& element) {
  const PlacementData& placement = element.placementData;
  // The minimum also replaces a negative size, which would otherwise leave nothing to scroll in.
  auto scrollable = make<SpriteScrollable>(this, true, std::max(placement.width, 300.),
                                           std::max(placement.height, 150.), KstyleGame::Scrollbar);
  Ref<Label> label = mkLabel(LS(element.stValue, m_layoutArgs), viewJsonDriven_cpp::styleTextOf(element),
                             scrollable->widthVisible() - 20);
  scrollable->spriteContent()->addChild(label);
  // The label was given a width but no height, so its resulting height tells how far the content
  // reaches.
  scrollable->setDuContent(label->height());
  return scrollable;
}

void ViewJsonDriven::addTweenOf(const JsonElement& element) {
  const platform::Json& json = element.json;
  DisplayObject* dob = getDisplayObject(element.stValue);
  std::string stField = AssertJson::assertString(json, "field", true, "alpha", false,
                                                 {"alpha", "x", "y", "scaleX", "scaleY", "rotation"});
  if (!dob) return Output::warn(this, "There is no element \"", element.stValue, "\" to tween");
  Ref<Tweener> tweener = mkTweener(dob, int32_t(AssertJson::numberOr(json, "ms", 500, 1, 60000)), &EasingSine::easeOut);
  // A position that the tween doesn't give is the one where the element stands.
  double from = AssertJson::assertNumber(json, "from"), to = AssertJson::assertNumber(json, "to");
  // NaN stands for a missing number. With neither end given the tween starts at 0, so a bare tween
  // of "alpha" fades the element in to the alpha it has.
  if (std::isnan(to)) {
    tweener->tweenFrom(stField, std::isnan(from) ? 0 : from);
  } else {
    std::isnan(from) ? tweener->tweenTo(stField, to) : tweener->tweenFromTo(stField, from, to);
  }
  addTween(tweener);
}

void ViewJsonDriven::setLayoutArgs(std::vector<std::string> layoutArgs) {
  if (layoutArgs == m_layoutArgs) return;
  m_layoutArgs = std::move(layoutArgs);
  // Only the labels of text elements are refilled; awards, scrolling texts, bubbles and captions
  // keep the arguments they were built with.
  for (const auto& [element, label] : m_rgtext) {
    double widthBefore = label->width();
    label->setSt(LS(element->stValue, m_layoutArgs));
    // Keeps the anchor in place while the width changes. A right-aligned label at 800 with width
    // 200 that grows to 260 moves to 740, so its right edge stays at 1000; a centred one would
    // move by 30.
    label->setX(label->x() + element->placementData.pctX * (widthBefore - label->width()));
  }
}

DisplayObject* ViewJsonDriven::getDisplayObject(const std::string& stId) const {
  auto found = m_mp_stId_dob.find(stId);
  return found == m_mp_stId_dob.end() ? nullptr : found->second.get();
}

void ViewJsonDriven::addTween(Tweener* tweener) {
  if (!m_tweenerGroup) m_tweenerGroup = mkTweenerGroup();
  m_tweenerGroup->addTweener(tweener);
}

void ViewJsonDriven::triggerButton(const JsonElement* element, Triggering* button) {
  // The cast holds because `mkButtonOf` hands this handler to buttons alone.
  m_onButtonFunction(static_cast<Button*>(button), *element);
}

void ViewJsonDriven::onReady() {
  // A view without tweens has no group to start.
  if (m_tweenerGroup && !fDisposed()) m_tweenerGroup->start();
}

}  // namespace app
