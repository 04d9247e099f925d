#pragma once

#include <string>

#include "display/display3d/Position.h"
#include "platform/formats/Xml.h"

namespace rooms {

// One entry of a suite's furniture, as the server has placed it.
struct FurnitureItem {
  int32_t getView() const { return facing & 15; }
  // Bits 4 to 27 of the facing, with a sign, in tenths.
  double getScaleAdjust() const { return (int32_t(uint32_t(facing) << 4) >> 8) / 10.; }
  bool fTheme() const { return type == "them"; }
  bool sittable() const { return location == "seat" || type == "beds" || type == "chai"; }

  // Of its picture in the theme's atlas, or of the files of its animation: "sofa12_frame4".
  std::string stFrame() const { return text(path.substr(path.rfind('/') + 1), "_frame", getView() + 1); }
  // The element that describes the view in which it is shown, counted through all parts; or none.
  platform::Xml xmlView() const;
  bool isAnimated() const { return xmlView().flag("animated"); }

  std::string path;  // of its folder, below the images' address
  int32_t itemid = 0;
  Position position;
  std::string stkeyName, type, location;
  int32_t facing = 0;
  int32_t state = 0;  // the slots of its seats, six bits each
  // "item.xml"; none until it has come.
  platform::Xml xml;
};

}  // namespace rooms
