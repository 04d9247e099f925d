/*
 * Puts captioned pictures on one sheet, and writes pictures to PNG files. `contactSheet` goes
 * through the pictures twice: first to find the largest scaled size, which becomes the size of all
 * cells, then to draw. Both functions throw when there is nothing to show.
 */
#include "tools/walker/ContactSheet.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>

#include "base/Error.h"
#include "platform/picture/PictureFile.h"
#include "platform/text/TextLayout.h"

namespace walker {

using platform::Picture;

Picture contactSheet(const std::vector<CaptionedPicture>& rgpicture) {
  constexpr int kWidthMost = 2000, kGap = 8, kCaption = 24;
  if (rgpicture.empty()) throw base::Error("There are no pictures for a sheet");
  // The grid is about square: 5 pictures get 3 columns and (5 + 2) / 3 = 2 rows.
  int count = int(rgpicture.size()), ccolumn = int(std::ceil(std::sqrt(count))), crow = (count + ccolumn - 1) / ccolumn;
  int widthCell = (kWidthMost - kGap) / ccolumn - kGap, width = 1, height = 1;
  auto scaleOf = [&](const Picture& picture) {
    // Fits the longer side into the cell, but doesn't enlarge small pictures. With 3 columns, a
    // cell is 1992 / 3 - 8 = 656 wide.
    return std::min(1., double(widthCell) / std::max(picture.width(), picture.height()));
  };
  for (const auto& [picture, stCaption] : rgpicture) {
    width = std::max(width, int(picture.width() * scaleOf(picture)));
    height = std::max(height, int(picture.height() * scaleOf(picture)));
  }

  Picture sheet(ccolumn * (width + kGap) + kGap, crow * (height + kCaption + kGap) + kGap, 0xFF202020);
  platform::TextLayout caption;
  for (int i = 0; i < count; ++i) {
    const auto& [picture, stCaption] = rgpicture[std::size_t(i)];
    int x = kGap + i % ccolumn * (width + kGap), y = kGap + i / ccolumn * (height + kCaption + kGap);
    double scale = scaleOf(picture);
    // A very thin picture could shrink to 0 pixels: 5000 by 5 at a scale of 0.1312 has a height of
    // 0.656. Hence the minimum of 1.
    Picture small =
        picture.scaled(std::max(int(picture.width() * scale), 1), std::max(int(picture.height() * scale), 1));
    sheet.copyPixels(small, {0, 0, double(small.width()), double(small.height())}, x, y + kCaption);
    caption.setText(stCaption, {.size = 16, .color = 0xFFFFFF});
    caption.draw(sheet, x, y);
  }
  return sheet;
}

void savePng(const Picture& picture, const std::string& stPath) {
  if (picture.fEmpty()) throw base::Error("Nothing can be drawn yet");
  // A bare file name has no parent path until it is made absolute.
  std::filesystem::create_directories(std::filesystem::absolute(stPath).parent_path());
  std::ofstream file(stPath, std::ios::binary);
  // Flushes here, since an error while the destructor writes the rest would go unnoticed.
  if (!(file << writePng(picture, platform::PngSize::Quick)).flush()) throw base::Error("Can't write ", stPath);
}

}  // namespace walker
