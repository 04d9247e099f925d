/*
 * Draws square pictures of athletes and returns them as PNG data. headshot() finds the athlete by
 * the number in the path, prepares a background from the team's colour and leaves the figure to
 * drawAthlete(), which draws a portrait or, for an athlete without a last name, the team's crest.
 */
#include "standin/sports/Headshots.h"

#include <cstdlib>

#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/art/Brush.h"
#include "standin/people/Portrait.h"

namespace standin::sports {

namespace headshots_cpp {

void drawCrest(Brush& brush, const Rect& where, const Team& team) {
  auto at = [&](double x, double y) { return Point{where.x + x * where.width, where.y + y * where.height}; };
  Path shield;
  shield.moveTo(at(0.5, 0.08)).curveTo(at(0.66, 0.18), at(0.84, 0.17)).curveTo(at(0.9, 0.72), at(0.5, 0.93));
  // The left half mirrors the right one, with 1 - x for each x, so both must change together.
  shield.curveTo(at(0.1, 0.72), at(0.16, 0.17)).curveTo(at(0.34, 0.18), at(0.5, 0.08)).close();
  brush.fill(shield, upright(where, theme::lighter(team.colors.colorPrimary, 0.2), team.colors.colorPrimary));
  brush.canvas.stroke(shield, 0.045 * where.width, team.colors.colorSecondary);
  Point corner = at(0.26, 0.3);
  brush.text(team.stAlias, {corner.x, corner.y, 0.48 * where.width, 0.3 * where.height}, {.font = theme::kHeavyFont});
}

std::optional<std::string> headshot(std::string_view stPath) {
  // atoll() stops at the dot, so a path that ends in "/12.png" gives 12. Without digits it gives
  // 0.
  const Athlete* athlete = findAthlete(std::atoll(std::string(stPath.substr(stPath.rfind('/') + 1)).c_str()));
  if (!athlete) return std::nullopt;
  Brush brush(kSizeHeadshot, kSizeHeadshot, 1);
  uint32_t color = athlete->team->colors.colorPrimary;
  // Clipping comes first, so that the corners are rounded for all that is drawn afterwards.
  brush.canvas.clip(Path::roundedRect(brush.area(), 0.08 * kSizeHeadshot));
  brush.fill(Path(brush.area()),
             upright(brush.area(), theme::mix(color, 0xFFFFFF, 0.85), theme::mix(color, 0xFFFFFF, 0.55)));
  drawAthlete(brush, {0, 0.03 * kSizeHeadshot, kSizeHeadshot, 0.97 * kSizeHeadshot}, *athlete);
  return platform::writePng(brush.finish(), platform::PngSize::Quick);
}

const Feature feature{
    Content{"/dyn/*sports/headshots/*.png", &headshot},
};

}  // namespace headshots_cpp

void drawAthlete(Brush& brush, const Rect& where, const Athlete& athlete) {
  const Team& team = *athlete.team;
  if (athlete.lastName.empty()) return headshots_cpp::drawCrest(brush, where, team);
  drawPortrait(brush, where,
               {.seed = uint32_t(athlete.id),
                .sex = Sitter::Sex::Man,
                .stRole = team.ksport == KSport::ProBaseball ? "ballplayer" : "athlete",
                .color = team.colors.colorPrimary,
                .stNumber = text(athlete.jersey)});
}

std::string pathOfHeadshot(const Athlete& athlete) {
  // Two of the 31 remainders mean that there is no picture: id 9 gives 63 % 31 = 1 and gets no
  // path, while id 10 gives 70 % 31 = 8 and gets one. Athletes without a last name are exempt, as
  // they are shown by the crest.
  bool fNone = athlete.id * 7 % 31 < 2 && !athlete.lastName.empty();
  return fNone ? "" : text("sports/headshots/", athlete.id, ".png");
}

}  // namespace standin::sports
