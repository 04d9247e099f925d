/*
 * Loads a JSON file that describes layouts, and turns it into objects that can be looked up. The
 * constructor only starts the load; onLoaded fills the definitions, the layouts and the placement,
 * and then reports ready once. Until then the lookups find nothing. Each layout builds its own
 * elements, whose kind follows from the keys they have.
 */
#include "app/json_driven/JsonData.h"

#include "core/debugging/Output.h"
#include "core/reflection/Dump.h"
#include "display/buttons/StyleButton.h"
#include "display/text_rendering/KstyleText.h"
#include "services/game_context/URLs.h"
#include "services/json_driven/AssertJson.h"
#include "services/loading/Qloadmgr.h"

namespace app {

using platform::Json;

namespace jsonData_cpp {

double number(const Json& json, std::string_view stField, double defaultValue) {
  return AssertJson::numberOr(json, stField, defaultValue, -100000, 100000);
}

// Gives the part of an object's own length that lies before its anchor: 0 for stBegin, 0.5 for
// "center", 1 for stEnd.
double share(const Json& json, std::string_view stField, const char* stBegin, const char* stEnd) {
  std::string st = AssertJson::assertString(json, stField, false, stBegin, true, {stBegin, "center", stEnd});
  return st == stEnd ? 1 : st == "center" ? 0.5 : 0;
}

}  // namespace jsonData_cpp

PlacementData::PlacementData(const Json& json)
    : x(jsonData_cpp::number(json, "x", 0)),
      y(jsonData_cpp::number(json, "y", 0)),
      width(jsonData_cpp::number(json, "width", -1)),
      height(jsonData_cpp::number(json, "height", -1)),
      pctX(jsonData_cpp::share(json, "align", "left", "right")),
      pctY(jsonData_cpp::share(json, "valign", "top", "bottom")) {}

// The object needs its final size by now. With x 100, "center" and a width of 51, the left edge is
// 100 - 25.5 = 74.5, cut to the whole number 74. With "right", x is where the object ends.
void PlacementData::place(DisplayObject* dob) const {
  dob->setPosition(std::trunc(x - pctX * dob->width()), std::trunc(y - pctY * dob->height()));
}

// The order of the keys matters: an element with both "image" and "text" becomes an image. Kinds
// other than a button need a text that isn't empty.
std::optional<JsonElement> JsonElement::mk(const Json& json) {
  // The keys in the order of `Kind`. The first that the element has tells its kind.
  constexpr std::string_view kKeys[] = {"image", "award",   "text",  "scrolltext", "button",
                                        "box",   "divider", "tween", "bubble"};
  std::string stId = AssertJson::assertString(json, "id");
  // Anything but an object skips the loop and ends in the warning.
  for (std::size_t i = 0; i < std::size(kKeys) && json.kind() == Json::Kind::Object; ++i) {
    std::string stValue = AssertJson::assertString(json, kKeys[i]);
    if (Kind(i) != Kind::Button) {
      if (!stValue.empty()) return JsonElement{Kind(i), json, stValue, stId, PlacementData(json)};
    } else if (!json["button"].fNone() || lowerCase(stId) == ElementButton::ST_BUTTON_ID_CLOSE) {
      std::string stButtonId = AssertJson::assertString(json, "id", true, ElementButton::ST_BUTTON_ID_NORMAL, true);
      std::string stLink = AssertJson::assertString(json, "link");
      return JsonElement{Kind::Button, json, lowerCase(stValue), stId, PlacementData(json), stButtonId, stLink};
    }
  }
  Output::warn("JsonElement", "Could not determine element type for json:", Dump().toString(json));
  return std::nullopt;
}

LayoutData::LayoutData(const Json& json)
    : stLayoutId(AssertJson::assertString(json, "id", true, {}, true)),
      fModal(AssertJson::assertBoolean(json, "modal")),
      placementData(json) {
  for (const Json& jsonElement : AssertJson::assertArray(json, "elements").elements()) {
    // An element of unknown kind is left out, and the rest of the layout is kept.
    if (std::optional<JsonElement> element = JsonElement::mk(jsonElement)) rgElementData.push_back(*element);
  }
}

Ref<StyleButton> JsonDefinition::styleButton() const {
  std::string txnameUp = AssertJson::assertString(json, "up");
  // Without a texture for the normal state there is no style, and the caller gets null.
  if (txnameUp.empty()) return nullptr;
  BuilderStyleButtonTx style = StyleButtonTx::build()
                                   .txnameUp(txnameUp)
                                   .txnameOver(AssertJson::assertString(json, "over"))
                                   .txnameDown(AssertJson::assertString(json, "down"))
                                   .styleText(KstyleText::SmallButton->clone().centerXY().finish())
                                   .margins(40, 26, 40, 26)
                                   .duIconSpacing(10)
                                   .centerXY();
  // One length serves for all four sides; 0, the default, leaves the texture unsliced.
  if (double du = jsonData_cpp::number(json, "slice", 0); du > 0) style.slice(Slice9(du, du, du, du));
  return style.finish();
}

bool JsonDefinition::fGraphic() const {
  return AssertJson::assertBoolean(json, "graphic");
}

JsonData::JsonData(std::string_view urlJson, const Callback<void()>& functionReady)
    : m_url(text(URLs::urlCdn(), urlJson)), m_functionReady(functionReady) {
  Qloadmgr::addFile(m_url, {this, &JsonData::onLoaded});
}

void JsonData::onLoaded(const Json& json) {
  if (json.fNone()) {
    // After a failed load the callback is dropped without a call, so the owner isn't told that the
    // data is ready.
    m_functionReady = nullptr;
    return Output::warn(this, "Failed to load client JSON at ", m_url);
  }
  for (const Json& definition : AssertJson::assertArray(json, "definitions").elements()) {
    // A later definition with the same id replaces the earlier one.
    m_mp_stId_definition[AssertJson::assertString(definition, "id", true, {}, true)] = {definition};
  }
  for (const Json& layout : AssertJson::assertArray(json, "layouts", true).elements()) {
    m_rgLayoutData.emplace_back(layout);
  }
  m_placementData = PlacementData(json);
  // Comes last, so that whoever is called finds all the data filled in.
  m_functionReady.callOnce();
}

// The id asked for is lower-cased before it is compared, and the first layout that matches wins.
// The result points into this object's list, so it must not be used after this object is gone.
const LayoutData* JsonData::getLayoutData(std::string_view stLayoutId) const {
  std::string stId = lowerCase(stLayoutId);
  for (const LayoutData& layout : m_rgLayoutData) {
    if (layout.stLayoutId == stId) return &layout;
  }
  Output::warn(this, "Could not find client JSON data for layoutId \"", stId, "\" in ", m_url);
  return nullptr;
}

// Takes the id exactly as given, and returns null without a warning when there is no such
// definition.
const JsonDefinition* JsonData::getJsonDefinition(const std::string& stId) const {
  auto found = m_mp_stId_definition.find(stId);
  return found == m_mp_stId_definition.end() ? nullptr : &found->second;
}

}  // namespace app
