#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Callback.h"
#include "platform/formats/Json.h"

namespace glaze {
class DisplayObject;
}
namespace display {
class StyleButton;
}

namespace app {

// Where an element or a whole layout lies, and how large it is if the file says so.
struct PlacementData {
  explicit PlacementData(const platform::Json& json = {});
  void place(glaze::DisplayObject* dob) const;

  double x, y;
  double width, height;  // negative: its own size
  double pctX, pctY;     // the anchor, the point of it that lies at (x, y), as a share of its size
};

// One element of a layout. What only its kind knows is read from `json` when the element is made.
struct JsonElement {
  enum class Kind { Image, Award, Text, ScrollText, Button, Box, Divider, Tween, Bubble };
  // Null, with a warning, when the kind can't be told.
  static std::optional<JsonElement> mk(const platform::Json& json);

  Kind kind;
  platform::Json json;
  std::string stValue;  // the value of the key that tells the kind: a texture's name, a text's key …
  std::string stId;
  PlacementData placementData;
  // A button's id in lower case, and the link that the handler of its clicks follows.
  std::string stButtonId, stLink;
};

struct ElementButton {
  static constexpr std::string_view ST_BUTTON_ID_NORMAL = "normal", ST_BUTTON_ID_CONFIRM = "confirm",
                                    ST_BUTTON_ID_BUY = "buy", ST_BUTTON_ID_CLOSE = "close";
};

struct LayoutData {
  explicit LayoutData(const platform::Json& json);

  std::string stLayoutId;  // in lower case
  bool fModal;             // whether the view belongs on a modal layer
  PlacementData placementData;
  std::vector<JsonElement> rgElementData;  // in z-order, the lowest first
};

// How the buttons with this id look.
struct JsonDefinition {
  // Null for a button without a texture. The manifest of its textures must be loaded.
  Ref<StyleButton> styleButton() const;
  bool fGraphic() const;  // such buttons have no caption

  platform::Json json;
};

// A file of layouts on the content server (docs/formats.md), from which `ViewJsonDriven` builds views.
class JsonData : public virtual Object {
 public:
  // `urlJson` lies below the content's root. The callback isn't called when the file can't be had.
  JsonData(std::string_view urlJson, const Callback<void()>& functionReady);

  // Finds a layout by its id, in upper or lower case. Null, with a warning, for an unknown id.
  const LayoutData* getLayoutData(std::string_view stLayoutId) const;
  const JsonDefinition* getJsonDefinition(const std::string& stId) const;
  // Where the views are placed that aren't modal.
  const PlacementData& placementData() const { return m_placementData; }

 private:
  void onDispose() override { m_functionReady = nullptr; }
  void onLoaded(const platform::Json& json);

  const std::string m_url;
  KeptCallback<void()> m_functionReady;
  std::map<std::string, JsonDefinition> m_mp_stId_definition;
  std::vector<LayoutData> m_rgLayoutData;
  PlacementData m_placementData;
};

}  // namespace app
