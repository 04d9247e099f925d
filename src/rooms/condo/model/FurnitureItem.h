#pragma once

#include <string>

#include "display/display3d/Position.h"
#include "platform/formats/Xml.h"

namespace rooms {

// One entry of a suite's furniture, as the server has placed it.
struct FurnitureItem {
  int32_t getView() const { return facing & 15; }
  // The adjustment of the size, from bits 4 to 27 of the facing: a signed number of tenths.
  double getScaleAdjust() const { return (int32_t(uint32_t(facing) << 4) >> 8) / 10.; }
  bool fTheme() const { return type == "them"; }
  bool sittable() const { return location == "seat" || type == "beds" || type == "chai"; }

  // The name of the piece's picture in the theme's atlas, and of its animation's files: "sofa12_frame4".
  std::string stFrame() const { return text(path.substr(path.rfind('/') + 1), "_frame", getView() + 1); }
  // The element that describes the view which is shown, counted through all parts; or an empty one.
  platform::Xml xmlView() const;
  bool isAnimated() const { return xmlView().flag("animated"); }

  std::string path;  // the item's folder, below the images' address
  int32_t itemid = 0;
  Position position;
  std::string stkeyName, type, location;
  int32_t facing = 0;
  int32_t state = 0;  // the slots of its seats, six bits for each
  // The item's description, "item.xml"; empty until it has come.
  platform::Xml xml;
};

}  // namespace rooms
