// The files of the clubs on the content server. All are made from the clubs' descriptions.

#include <cmath>
#include <map>

#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/art/Motion.h"
#include "standin/art/Paint.h"
#include "standin/art/TextureList.h"
#include "standin/places/Places.h"
#include "standin/rooms/Furniture.h"

namespace standin {

namespace venueFiles_cpp {

using platform::Json;

// The club of a texture, or of any other file.
const Venue* venueOf(std::string_view stPath) {
  for (const Venue& venue : venues()) {
    // The slash keeps a folder from matching another one whose name merely starts the same way. If
    // several fit, the first club in the list wins.
    if (stPath.find(text(venue.stFolder, "/")) != stPath.npos) return &venue;
  }
  return nullptr;
}

// Pictures

std::vector<Thing> backToFront(const Venue& venue) {
  std::vector<Thing> things = venue.things;
  // Things whose front edge is further back come first. At equal depth, those further from the
  // camera's axis precede those near it, and full ties keep the order of the description.
  std::ranges::stable_sort(things, std::greater(), [&](const Thing& thing) {
    return std::pair(thing.foot.y, std::abs(thing.foot.center().x - venue.lens.aCamera));
  });
  return things;
}

void paintBackground(Brush& brush, const Look& look) {
  // The name must contain a club's folder, as those from `lookLines` do, because the result of the
  // search is used without a check.
  Easel easel(brush, *venueOf(look.name));
  easel.venue.paint(easel);
  for (const Venue::Door& door : easel.venue.doors) furniture::door(easel, door);
  // All shadows are laid down before the first thing is drawn, so none falls across furniture that
  // is already there.
  for (const Thing& thing : easel.venue.things) easel.shadow(thing.foot);
  for (const Thing& thing : backToFront(easel.venue)) thing.draw(easel, thing);
}

// A mask, which is opaque where avatars are visible.
void paintMask(Brush& brush, const Look& look) {
  Easel easel(brush, *venueOf(look.name));
  brush.fill(Path(brush.area()), 0xFFFFFF);
  // The mask starts out fully white. The furniture is collected in a group and then erased from it
  // as a whole, which leaves a hole in its shape, where avatars disappear.
  brush.canvas.beginGroup();
  for (const Venue::Mask& mask : easel.venue.masks) {
    for (const Thing& thing : easel.venue.things) {
      // Each mask has a picture of its own, chosen by the end of the name. It takes the things
      // whose foot contains the mask's depth: the counter reaches from 780 to 870, so a mask at
      // 780 includes it. A depth that meets no foot would hide nobody.
      if (look.name.ends_with(text("/", mask.name)) && thing.foot.y <= mask.b && mask.b <= thing.foot.bottom())
        thing.draw(easel, thing);
    }
  }
  brush.canvas.endGroup({.blend = Blend::Erase});
}

void paintWater(Brush& brush, const Look& look) {
  brush.fill(Easel(brush, *venueOf(look.name)).flat(kPool), 0xFFFFFF);
}

// Animations and effects

const std::map<std::string, Effect, std::less<>>& effects() {
  // Built once, at the first use. Effects of avatars keep their own names, while those of clubs
  // get the folder in front, as in "clubs/poolside/animations/glints". If two names are equal, the
  // first one stays.
  static const auto mp_txname_effect = [] {
    std::map<std::string, Effect, std::less<>> all;
    for (const Effect& effect : effectsOfAvatars()) all.emplace(effect.name, effect);
    for (const Venue& venue : venues()) {
      for (const Effect& effect : venue.effects) all.emplace(text(venue.stFolder, "/animations/", effect.name), effect);
    }
    return all;
  }();
  return mp_txname_effect;
}

void paintEffect(Brush& brush, const Look& look) {
  effects().at(look.name).paint(brush);
}

// The keys of an animation. A loop moves smoothly from pose to pose and back to the first one. If an effect plays only
// once, each copy waits for its phase.
Json keysOf(const Effect& effect, double phase) {
  constexpr int kcstep = 24;
  std::size_t cpose = effect.poses.size();
  Json keys = Json::list();
  for (int step = 0; step <= kcstep; ++step) {
    double time = double(step) / kcstep;
    // The whole part of this number chooses the pose, the rest tells how far it is on the way to
    // the next. With two poses and a phase of 0.3, a loop starts at 0.6. An effect that plays once
    // rests at its first pose until its phase, which must be below 1, as the rest of the time is
    // divided by 1 - phase.
    double along = effect.fLoop ? (time + phase) * cpose : std::max(time - phase, 0.) / (1 - phase) * (cpose - 1);
    // For loops, the cosine slows the movement down near each pose. The lantern with a phase of
    // 0.3 starts with a share of 0.65 and thus a turn of -3 + 6 * 0.65 = 0.9.
    double share = effect.fLoop ? (1 - std::cos(std::fmod(along, 1) * M_PI)) / 2 : std::fmod(along, 1);
    // The remainder leads a loop from the last pose back to the first. When an effect that plays
    // once ends, the second index wraps too, but the share is 0 then, so the last pose remains.
    const Effect::Pose &from = effect.poses[std::size_t(along) % cpose],
                       &to = effect.poses[std::size_t(along + 1) % cpose];
    auto mixed = [&](double Effect::Pose::*field) { return from.*field + (to.*field - from.*field) * share; };
    keys.add(Json::object({{"at", time * effect.seconds},
                           {"alpha", mixed(&Effect::Pose::alpha)},
                           {"scaleX", mixed(&Effect::Pose::scaleX)},
                           {"scaleY", mixed(&Effect::Pose::scaleY)},
                           {"turn", mixed(&Effect::Pose::turn)},
                           {"x", mixed(&Effect::Pose::x)},
                           {"y", mixed(&Effect::Pose::y)}}));
  }
  return keys;
}

std::optional<std::string> skeleton(std::string_view stPath) {
  for (const auto& [txname, effect] : effects()) {
    if (stPath.ends_with(text("/", txname, ".dat"))) return skeletonFile(txname, Json::list({armatureOf(effect)}));
  }
  return std::nullopt;
}

std::optional<std::string> particles(std::string_view stPath) {
  const Venue* venue = venueOf(stPath);
  // Without a club the list is empty, and the search ends with no file. Either way the loop runs
  // over a temporary list, which lives as long as the loop does.
  for (const Venue::Particles& each : venue ? venue->particles : std::vector<Venue::Particles>()) {
    if (!stPath.ends_with(text("/", each.name, ".pex"))) continue;
    platform::Xml effect("particles");
    effect.add("emission").set("most", 24).set("blend", "add");
    // Half the width and height, because the layout file places the particles at the area's
    // center.
    effect.add("area").set("x", each.area.width / 2).set("y", each.area.height / 2);
    effect.add("life").set("seconds", 3).set("spread", 1);
    // The sign of the speed only chooses the direction. Its size goes into the next element, so
    // fireflies with 20 get a spread of 10.
    effect.add("direction").set("degrees", each.speed < 0 ? 90 : 270).set("spread", 25);
    effect.add("speed").set("value", std::abs(each.speed)).set("spread", std::abs(each.speed) / 2);
    effect.add("size").set("start", each.size / 4).set("end", each.size).set("endSpread", each.size / 3);
    effect.add("turn").set("startSpread", 90).set("endSpread", 180);
    // Gives a color's part as a share of 1: the green of 0xFFE2A0 is 0xE2 = 226, which makes 0.89.
    auto channel = [&](int shift) { return (each.color >> shift & 255) / 255.; };
    for (const char* stColor : {"color", "colorEnd"})
      effect.add(stColor).set("red", channel(16)).set("green", channel(8)).set("blue", channel(0));
    return effect.write(2);
  }
  return std::nullopt;
}

// Lists

std::optional<std::string> layout(std::string_view stPath) {
  for (const Venue& venue : venues()) {
    if (stPath.ends_with(text("/", venue.stType, ".json"))) return venue.layoutFile();
  }
  return std::nullopt;
}

std::string textureLines() {
  const services::TextureList builtIn(services::TextureList::stBuiltIn());
  std::string lines;
  for (const Venue& venue : venues()) {
    lines += text("[", venue.stFolder, "]\n");
    // Masks and animations that the built-in list already has are left out, so that they aren't
    // listed twice. Particles are always written.
    auto fNew = [&](std::string_view stKind, std::string_view name) {
      return !builtIn.has(text(venue.stFolder, stKind, name));
    };
    for (const Venue::Mask& mask : venue.masks)
      lines += fNew("/frames/", mask.name) ? text("frames: ", mask.name, "\n") : "";
    for (const Effect& effect : venue.effects)
      lines += fNew("/animations/", effect.name) ? text("animations/", effect.name, ": Effect (anim)\n") : "";
    for (const Venue::Particles& each : venue.particles) lines += text("particles: ", each.name, "\n");
  }
  return lines;
}

std::string lookLines() {
  std::string lines;
  for (const Venue& venue : venues()) {
    // The second word is the kind, which has to match a name registered in `feature`, since it
    // decides which function paints the picture. The size of an effect comes from its box, and
    // `paintLantern` measures from it.
    lines += text(venue.stFolder, "/frames/background venue 2880x2160\n");
    for (const Venue::Mask& mask : venue.masks)
      lines += text(venue.stFolder, "/frames/", mask.name, " venuemask 2880x2160\n");
  }
  for (const auto& [txname, effect] : effects())
    lines += text(txname, " venueeffect ", effect.rect.width, "x", effect.rect.height, "\n");
  return lines;
}

struct Seatings {
  void add() const {
    for (const Venue& venue : venues()) {
      auto cseat = int32_t(venue.seats().size() + venue.namedSeats.size());
      // The last seat is special if it is called "drink". The shipwreck lounge has 6 seats on the
      // floor and 2 named ones, so its count is 8 and the special seat is number 7. The poolside
      // has no named seats and gets -1.
      bool fSignal = !venue.namedSeats.empty() && venue.namedSeats.back() == "drink";
      Seating{venue.url, cseat, fSignal ? cseat - 1 : -1}.add();
    }
  }
};

const Feature feature{
    Seatings{},
    Content{"/i/qy/modules/places/zv/clubs/*.json", &layout},
    Content{"/i/assets/textures/*/animations/*.dat", &skeleton},
    Content{"/i/assets/textures/*/clubs/*.pex", &particles},
    DataLines{"textures.txt", &textureLines},
    DataLines{"looks.txt", &lookLines},
    Kind{"venue", &paintBackground},
    Kind{"venuemask", &paintMask},
    Kind{"venuewater", &paintWater},
    Kind{"venueeffect", &paintEffect},
};

}  // namespace venueFiles_cpp

platform::Json armatureOf(const Effect& effect) {
  using namespace venueFiles_cpp;
  Json bones = Json::list(), tracks = Json::list();
  for (const Effect::Copy& copy : effect.copies) {
    // Tracks are counted before this copy's own is added, so the names run 0, 1, 2 and stay
    // unique.
    std::string name = text(tracks.count()), stMoved = name + "_moved";
    // The first bone holds the copy's fixed place, scale, turn and color. The extra 1 in front of
    // the color keeps leading zeros: 0x0000FF becomes 10000FF, of which the first digit is
    // dropped.
    bones.add(Json::object({{"name", name},
                            {"x", copy.at.x},
                            {"y", copy.at.y},
                            {"scaleX", copy.scale},
                            {"scaleY", copy.scale},
                            {"turn", copy.turn},
                            {"color", "#" + hexadecimal(0x1000000 | copy.color).substr(1)}}));
    // The poses move this second bone only, so they add to the copy's place instead of replacing
    // it.
    bones.add(Json::object({{"name", stMoved}, {"parent", name}}));
    Point center = effect.rect.center();
    // The third bone shifts the picture by the center of its box, so that turns and scales happen
    // around the effect's own point. A lantern's center hangs 260 below its hook.
    bones.add(Json::object(
        {{"name", name + "_shown"}, {"parent", stMoved}, {"x", center.x}, {"y", center.y}, {"picture", "whole"}}));
    tracks.add(Json::object({{"bone", stMoved}, {"key", keysOf(effect, copy.phase)}}));
  }
  Json animation = Json::object(
      {{"name", effect.stAnimation}, {"seconds", effect.seconds}, {"times", effect.fLoop ? 0 : 1}, {"track", tracks}});
  return Json::object({{"name", effect.stArmature}, {"bone", bones}, {"animation", Json::list({animation})}});
}

}  // namespace standin
