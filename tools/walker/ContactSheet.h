#pragma once

#include <string>
#include <vector>

#include "platform/picture/Picture.h"

namespace walker {

struct CaptionedPicture {
  platform::Picture picture;
  std::string stCaption;
};

// Arranges the pictures in rows, on one picture that can be taken in at a glance.
platform::Picture contactSheet(const std::vector<CaptionedPicture>& rgpicture);

// Throws when the file can't be written.
void savePng(const platform::Picture& picture, const std::string& stPath);

}  // namespace walker
