#pragma once

#include <span>
#include <string_view>

#include "display/SpriteX.h"
#include "display/layout/Layr.h"

namespace developer {

// A sheet of the test bench: lines of controls, each with a name, on 2880 by 2160 units.
class Benchsheet : public SpriteX {
 public:
  using SpriteX::SpriteX;
  using SpriteX::txman;
  Autocleaner* owner() { return autocleaner(); }

  // Adds a line below the others. Its objects are centred vertically; numbers are gaps between them.
  void line(std::string_view stName, const Rglayp& rglayp);
  // Adds names of columns for the lines that follow.
  void columns(double dx, std::initializer_list<std::string_view> rgst);
  void space(double dy) { m_yNext += dy; }
  static constexpr double xLine = 420;

 private:
  double m_yNext = 170;
};

// The sheets by name. A sheet is built each time it is shown.
struct BenchsheetRow {
  std::string_view name;
  void (*fill)(Benchsheet& sheet);
};
std::span<const BenchsheetRow> benchsheets();

// Defined in DialogSheets.cpp.
void sheetStyles(Benchsheet& sheet);
void sheetBoxes(Benchsheet& sheet);
void sheetForm(Benchsheet& sheet);
void sheetMascots(Benchsheet& sheet);
void sheetJson(Benchsheet& sheet);
void sheetErrors(Benchsheet& sheet);

// Defined in RoomSheets.cpp.
void sheetJukebox(Benchsheet& sheet);
void sheetSkeletons(Benchsheet& sheet);

// Defined in AvatarSheets.cpp.
void sheetAvatars(Benchsheet& sheet);
void sheetGarments(Benchsheet& sheet);
void sheetClips(Benchsheet& sheet);
void sheetOddities(Benchsheet& sheet);

}  // namespace developer
