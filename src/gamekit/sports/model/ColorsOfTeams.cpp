#include <span>

#include "gamekit/sports/model/SportsCommon.h"

namespace gamekit {

namespace colorsOfTeams_cpp {

struct Row {
  std::string_view stAlias;
  ColorPair colorpair;
};

constexpr Row kBaseball[] = {
    {"BAL", {0xE14400, 0x020202}}, {"BOS", {0xBB323A, 0xF9FFFF}}, {"CWS", {0x010101, 0xFFFFFF}},
    {"CLE", {0xDE1A30, 0xFFFFFF}}, {"DET", {0x072E67, 0xFFFFFF}}, {"HOU", {0xEA771E, 0x002D61}},
    {"KC", {0x054988, 0xC09A5B}},  {"LAA", {0xBC0023, 0x033361}}, {"MIN", {0xA11142, 0x00295B}},
    {"NYY", {0x424958, 0xC13D3B}}, {"OAK", {0x004A3C, 0xFEB520}}, {"SEA", {0x006C66, 0x002D5D}},
    {"TB", {0x6CC1E9, 0x003162}},  {"TEX", {0x004B8D, 0xDE0044}}, {"TOR", {0x0066B2, 0x013161}},
    {"ARI", {0xA23E46, 0x3C3B3B}}, {"ATL", {0xDE0044, 0x004380}}, {"CHC", {0x005696, 0xF20036}},
    {"CIN", {0xFA004D, 0x282224}}, {"COL", {0x24338C, 0x272324}}, {"LAD", {0x005598, 0xF92E43}},
    {"MIA", {0x0081C7, 0xFE5B31}}, {"MIL", {0x002660, 0xB38E61}}, {"NYM", {0xFB7B2F, 0x004B8D}},
    {"PHI", {0xE30044, 0x00529A}}, {"PIT", {0x3C3B3B, 0xFFC000}}, {"SD", {0x003162, 0xA5A9A9}},
    {"SF", {0xE18C57, 0x272324}},  {"STL", {0xDE0044, 0x002B5C}}, {"WSH", {0x003162, 0xDE0043}},
};

constexpr Row kFootball[] = {
    {"NE", {0x02295F, 0xDF262D}},  {"NYJ", {0x304C42, 0xFFFFFF}}, {"MIA", {0x169AA2, 0xF68E23}},
    {"BUF", {0x025E9B, 0xDF242D}}, {"PIT", {0x000000, 0xFFB700}}, {"BAL", {0x2B2A8E, 0xB28400}},
    {"CLE", {0x311E00, 0xFF3301}}, {"CIN", {0xF04E24, 0xFFFFFF}}, {"HOU", {0x000D3F, 0xE61B26}},
    {"IND", {0x003A70, 0xFFFFFF}}, {"JAC", {0x00859B, 0xD5A112}}, {"TEN", {0x00245E, 0x3C94D5}},
    {"DEN", {0x00264D, 0xFB5A13}}, {"KC", {0xE61131, 0xFFFFFF}},  {"SD", {0x0E1E5A, 0xFFC700}},
    {"OAK", {0x080808, 0xBCC3C9}}, {"DAL", {0x012E66, 0xB9BFC4}}, {"WAS", {0x710100, 0xFFC90A}},
    {"NYG", {0x242D68, 0xB01B37}}, {"PHI", {0x004F57, 0xBBC4CA}}, {"MIN", {0x4F2185, 0xFFC605}},
    {"GB", {0x234828, 0xFFC400}},  {"DET", {0x006CB3, 0xDDDFDE}}, {"CHI", {0x100F35, 0xFF5200}},
    {"NO", {0x000105, 0xB29159}},  {"TB", {0xDC1D1C, 0xF79500}},  {"ATL", {0x000000, 0xDB1B37}},
    {"CAR", {0x000017, 0x02A3DE}}, {"SF", {0xB22226, 0xCEB381}},  {"SEA", {0x011533, 0x74C52D}},
    {"ARI", {0x9D0B0E, 0xFFFFFF}}, {"LA", {0x00285E, 0xC7A973}},
};

}  // namespace colorsOfTeams_cpp

std::optional<ColorPair> SportsCommon::colorForTeamAlias(std::string_view stAlias, const KSport* ksport) {
  std::span<const colorsOfTeams_cpp::Row> rows;
  if (ksport == KSport::ProBaseball) rows = colorsOfTeams_cpp::kBaseball;
  if (ksport == KSport::ProFootball) rows = colorsOfTeams_cpp::kFootball;
  for (const auto& row : rows) {
    if (row.stAlias == stAlias) return row.colorpair;
  }
  return std::nullopt;
}

}  // namespace gamekit
