#pragma once

#include <string>
#include <vector>

#include "platform/picture/Picture.h"

namespace walker {

struct CaptionedPicture {
  platform::Picture picture;
  std::string stCaption;
};

// All of them in rows, on one picture of a size that can be taken in at a glance.
platform::Picture contactSheet(const std::vector<CaptionedPicture>& rgpicture);

// Throws when it can't be written.
void savePng(const platform::Picture& picture, const std::string& stPath);

}  // namespace walker
