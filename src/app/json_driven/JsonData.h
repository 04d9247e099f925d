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

// Where something lies, and how large it is if the file says so.
struct PlacementData {
  explicit PlacementData(const platform::Json& json = {});
  void place(glaze::DisplayObject* dob) const;

  double x, y;
  double width, height;  // negative: its own
  double pctX, pctY;     // the point of it that lies at (x, y), in parts of its size
};

// One thing of a layout. What only its kind knows is read from `json` when it is made.
struct JsonElement {
  enum class Kind { Image, Award, Text, ScrollText, Button, Box, Divider, Tween, Bubble };
  // None, and a warning, when the kind can't be told.
  static std::optional<JsonElement> mk(const platform::Json& json);

  Kind kind;
  platform::Json json;
  std::string stValue;  // under the key that tells the kind: a texture's name, a text's key …
  std::string stId;
  PlacementData placementData;
  // Of a button: its id in small letters, and what the handler of its clicks is to do.
  std::string stButtonId, stLink;
};

struct ElementButton {
  static constexpr std::string_view ST_BUTTON_ID_NORMAL = "normal", ST_BUTTON_ID_CONFIRM = "confirm",
                                    ST_BUTTON_ID_BUY = "buy", ST_BUTTON_ID_CLOSE = "close";
};

struct LayoutData {
  explicit LayoutData(const platform::Json& json);

  std::string stLayoutId;  // in small letters
  bool fModal;             // whoever shows it puts it on a modal layer
  PlacementData placementData;
  std::vector<JsonElement> rgElementData;  // the lowest first
};

// The look of the buttons that have its id.
struct JsonDefinition {
  // None without a texture. The manifest of its textures must be loaded.
  Ref<StyleButton> styleButton() const;
  bool fGraphic() const;  // they have no caption

  platform::Json json;
};

// A file of layouts on the content server (docs/formats.md), from which `ViewJsonDriven` builds views.
class JsonData : public virtual Object {
 public:
  // `urlJson` lies below the content's root. The callback isn't called when the file can't be had.
  JsonData(std::string_view urlJson, const Callback<void()>& functionReady);

  // Whatever the case of its letters. None, and a warning, for an unknown id.
  const LayoutData* getLayoutData(std::string_view stLayoutId) const;
  const JsonDefinition* getJsonDefinition(const std::string& stId) const;
  // Of the views that aren't modal.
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
