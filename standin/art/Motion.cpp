#include "standin/art/Motion.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/formats/Xml.h"
#include "standin/DataFiles.h"
#include "standin/art/Paint.h"
#include "standin/art/TextureList.h"

namespace standin {

namespace motion_cpp {

struct Movement {
  std::string_view name;
  // Patterns for the names of animations that move in this way.
  std::vector<std::string_view> animations;
  int times;  // 0 for an endless animation
  std::vector<Rig::Key> keys;
};

Rig::Key key(double at, double scale, double turn = 0, double alpha = 1) {
  return {.at = at, .turn = turn, .scaleX = scale, .scaleY = scale, .alpha = alpha};
}

// The movements. The first whose patterns fit an animation is used. The last one goes from rest to rest, and so suits
// any other animation.
const std::vector<Movement>& movements() {
  static const auto& rows = *new std::vector<Movement>{
      {"arrive",
       {"on", "*_on", "in", "*_in", "intro", "show"},
       1,
       {key(0, 0.2, -12, 0), key(0.3, 1.15, 4), key(0.5, 0.96, -1), key(0.9, 1)}},
      {"leave", {"off", "*_off", "out", "*_out", "outro", "hide"}, 1, {key(0, 1), key(0.3, 0.8, 0, 0)}},
      {"flash", {}, 1, {key(0, 0.2, -12, 0), key(0.25, 1.12, 3), key(0.4, 1), key(1.3, 1), key(1.6, 1.2, 0, 0)}},
      {"breathe",
       {"idle", "anim", "loop", "*_idle", "*_loop", "*_pause"},
       0,
       {key(0, 1), key(0.8, 1.04, 1.5), key(1.6, 1.02, -1.5), key(2.4, 1)}},
      {"cheer", {"payout"}, 1, {key(0, 1), key(0.2, 1.25, -10), key(0.4, 1.2, 10), key(0.6, 0.95, -3), key(0.8, 1)}},
      {"throb", {"win"}, 0, {key(0, 1), key(0.2, 1.12), key(0.4, 0.95), key(0.6, 1)}},
      {"blink", {"blink"}, 0, {key(0, 1), key(0.4, 1, 0, 0.25), key(0.8, 1)}},
      {"still", {}, 1, {key(0, 1), key(0.5, 1)}},
      {"nod", {"*"}, 1, {key(0, 1), key(0.2, 1.06, 2), key(0.6, 1)}},
  };
  return rows;
}

const Movement& movementOf(const Look& look, std::string_view stAnimation) {
  std::string stNamed = look.option("moves");
  for (const Movement& movement : movements()) {
    auto fFits = [&](std::string_view pattern) { return fMatches(pattern, stAnimation); };
    if (stNamed.empty() ? std::ranges::any_of(movement.animations, fFits) : movement.name == stNamed) return movement;
  }
  throw Error("looks.txt: nothing moves=", stNamed);
}

// An armature with one bone, which shows the picture and moves it a little.
Rig::Armature plainArmature(const ListedArmature& listed, const Look& look, const std::string& stPicture) {
  Rig::Armature armature{listed.name, {{.name = "whole", .picture = stPicture}}};
  for (const std::string& name : listed.rganimation) {
    const Movement& movement = movementOf(look, name);
    std::vector<Rig::Key> keys = movement.keys;
    double stretch = look.number("seconds", keys.back().at) / keys.back().at;
    for (Rig::Key& each : keys) each.at *= stretch;
    armature.animations.push_back({name, keys.back().at, movement.times, {{"whole", keys}}});
  }
  return armature;
}

// The armatures of a skeleton, as textures.txt lists them. By default a skeleton has one with its own name, and an
// armature has the animation "on".
std::vector<ListedArmature> armaturesOf(std::string_view stTexture) {
  std::vector<ListedArmature> armatures = textureList().mp_texture_armatures.find(stTexture)->second;
  if (armatures.empty()) armatures.push_back({std::string(stTexture.substr(stTexture.rfind('/') + 1)), {}});
  for (ListedArmature& armature : armatures) {
    if (armature.rganimation.empty()) armature.rganimation = {"on"};
  }
  return armatures;
}

Rig::Piece pieceOf(const std::string& name, const Look& look) {
  Rect rect{-look.width / 2, -look.height / 2, look.width, look.height};
  return {name, rect, [=](Brush& brush) { brush.picture(paint(look, brush.scale), rect); }};
}

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
std::vector<RigKind>& rigKinds() {
  static std::vector<RigKind> rows;
  return rows;
}

}  // namespace motion_cpp

void RigKind::add() const {
  motion_cpp::rigKinds().push_back(*this);
  // Where such a skeleton is drawn as a picture, such as on a sheet of all textures, it shows its pieces.
  Kind{name, [](Brush& brush, const Look& look) { brush.picture(rigOf(look.name)->paint(brush.scale), brush.area()); }}
      .add();
}

std::optional<Rig> rigOf(std::string_view stTexture) {
  using namespace motion_cpp;
  if (!textureList().mp_texture_armatures.contains(stTexture)) return std::nullopt;
  Look look = lookOf(stTexture);
  std::vector<ListedArmature> listed = armaturesOf(stTexture);
  auto kind = std::ranges::find(rigKinds(), look.kind, &RigKind::name);
  if (kind != rigKinds().end()) return kind->make(look, listed);

  Rig rig;
  for (const ListedArmature& armature : listed) {
    std::optional<Look> own = lookOfArmature(look, armature.name);
    if (own) rig.pieces.push_back(pieceOf(armature.name, *own));
    rig.armatures.push_back(plainArmature(armature, own.value_or(look), own ? armature.name : "whole"));
  }
  if (rig.pieces.empty()) return std::nullopt;
  if (rig.pieces.size() < listed.size()) rig.pieces.push_back(pieceOf("whole", look));
  return rig;
}

std::string skeletonFile(std::string_view stTexture) {
  using namespace motion_cpp;
  if (std::optional<Rig> rig = rigOf(stTexture)) return rig->file(stTexture);
  Look look = lookOf(stTexture);
  Rig rig{{pieceOf("whole", look)}};
  for (const ListedArmature& armature : armaturesOf(stTexture)) {
    rig.armatures.push_back(plainArmature(armature, look, "whole"));
  }
  return rig.file(stTexture);
}

std::string skeletonFile(std::string_view stTexture, const platform::Json& armatures) {
  return Rig{{motion_cpp::pieceOf("whole", lookOf(stTexture))}}.file(stTexture, armatures);
}

std::string effectFile(std::string_view stName) {
  Look look = lookOf(stName);
  auto fHas = [&](std::string_view part) { return look.name.find(part, look.name.rfind('/')) != std::string::npos; };
  platform::Xml effect("particles");
  auto add = [&](const char* name) { return effect.add(name); };
  if (fHas("coin") || fHas("chip") || fHas("win") || fHas("shower")) {
    // This effect is a fountain that falls back.
    add("emission").set("most", 80);
    add("life").set("seconds", 1.6).set("spread", 0.4);
    add("direction").set("degrees", 270).set("spread", 28);
    add("speed").set("value", 1500).set("spread", 350);
    add("pull").set("y", 2200);
    add("size").set("start", 70).set("startSpread", 25).set("end", 55);
    add("turn").set("startSpread", 180).set("endSpread", 360);
  } else if (fHas("trail") || fHas("payline")) {
    // These particles stay where they appear, and fade.
    add("emission").set("most", 90).set("blend", "add");
    add("life").set("seconds", 0.7).set("spread", 0.2);
    add("speed").set("value", 40).set("spread", 40);
    add("size").set("start", 60).set("startSpread", 20).set("end", 8);
    add("color").set("red", 1).set("green", 0.84).set("blue", 0.45);
    add("colorEnd").set("red", 1).set("green", 0.4).set("blue", 0.2).set("alpha", 0);
  } else {
    // These particles are sparks that burst out of the middle and sink.
    add("emission").set("most", 70).set("blend", "add");
    add("area").set("x", 60).set("y", 30);
    add("life").set("seconds", 1.1).set("spread", 0.5);
    add("speed").set("value", 380).set("spread", 200);
    add("pull").set("y", 260);
    add("size").set("start", 64).set("startSpread", 34).set("end", 10);
    add("turn").set("startSpread", 90).set("endSpread", 180);
    add("color").set("red", 1).set("green", 0.9).set("blue", 0.6);
    add("colorEnd").set("red", 1).set("green", 0.55).set("blue", 0.3).set("alpha", 0);
  }
  return effect.write(2);
}

}  // namespace standin
