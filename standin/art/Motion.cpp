#include "standin/art/Motion.h"

#include "platform/formats/Amf3.h"
#include "platform/formats/ByteWriter.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/formats/Zlib.h"
#include "standin/art/Look.h"
#include "standin/art/TextureList.h"

namespace standin {

namespace motion_cpp {

using platform::Json;

struct Key {
  double at, scale, turn, alpha;
};
struct Movement {
  double seconds;
  int times;  // 0: without end
  std::vector<Key> keys;
};

// Comes in with a bounce, and stays.
const Movement kArrive{0.9, 1, {{0, 0.2, -12, 0}, {0.3, 1.15, 4, 1}, {0.5, 0.96, -1, 1}, {0.9, 1, 0, 1}}};
// Breathes, for what is seen for long.
const Movement kIdle{2.4, 0, {{0, 1, 0, 1}, {0.8, 1.04, 1.5, 1}, {1.6, 1.02, -1.5, 1}, {2.4, 1, 0, 1}}};

// Jumps for joy, from rest to rest.
const Movement kCheer{
    0.8, 1, {{0, 1, 0, 1}, {0.2, 1.25, -10, 1}, {0.4, 1.2, 10, 1}, {0.6, 0.95, -3, 1}, {0.8, 1, 0, 1}}};

// A piece of a slot machine that has won; lamps.
const Movement kWin{0.6, 0, {{0, 1, 0, 1}, {0.2, 1.12, 0, 1}, {0.4, 0.95, 0, 1}, {0.6, 1, 0, 1}}};
const Movement kBlink{0.8, 0, {{0, 1, 0, 1}, {0.4, 1, 0, 0.25}, {0.8, 1, 0, 1}}};

const Movement& movementOf(std::string_view stAnimation) {
  if (stAnimation == "win") return kWin;
  if (stAnimation == "blink") return kBlink;
  if (stAnimation == "payout") return kCheer;
  bool fIdle = stAnimation == "idle" || stAnimation == "anim" || stAnimation.ends_with("_pause");
  return fIdle ? kIdle : kArrive;
}

Json animationOf(std::string_view stName) {
  const Movement& movement = movementOf(stName);
  Json keys = Json::list();
  for (const Key& key : movement.keys) {
    keys.add(Json::object({{"at", key.at},
                           {"scaleX", key.scale},
                           {"scaleY", key.scale},
                           {"turn", key.turn},
                           {"alpha", key.alpha},
                           {"soft", 1}}));
  }
  return Json::object({{"name", stName},
                       {"seconds", movement.seconds},
                       {"times", movement.times},
                       {"track", Json::list({Json::object({{"bone", "whole"}, {"key", keys}})})}});
}

void addBlock(platform::ByteWriter& file, const Json& json) {
  std::string packed = platform::deflate(platform::writeAmf3(json));
  file.bytes(packed);
  file.int32(int64_t(packed.size()));
}

}  // namespace motion_cpp

std::string skeletonFile(std::string_view stTexture) {
  using namespace motion_cpp;
  std::string stSkeleton(stTexture.substr(stTexture.rfind('/') + 1));
  std::vector<ListedArmature> armatures;
  auto found = textureList().mp_texture_armatures.find(stTexture);
  if (found != textureList().mp_texture_armatures.end()) armatures = found->second;
  if (armatures.empty()) armatures.push_back({stSkeleton, {}});

  Json listed = Json::list();
  for (const ListedArmature& armature : armatures) {
    Json animations = Json::list();
    for (const std::string& name : armature.rganimation) animations.add(animationOf(name));
    if (armature.rganimation.empty()) animations.add(animationOf("on"));
    listed.add(Json::object({{"name", armature.name},
                             {"bone", Json::list({Json::object({{"name", "whole"}, {"picture", "whole"}})})},
                             {"animation", animations}}));
  }
  return skeletonFile(stTexture, listed);
}

std::string skeletonFile(std::string_view stTexture, const platform::Json& armatures) {
  using namespace motion_cpp;
  std::string stSkeleton(stTexture.substr(stTexture.rfind('/') + 1));
  Look look = lookOf(stTexture);
  Json picture = Json::object({{"name", "whole"}, {"x", 0}, {"y", 0}, {"width", look.width}, {"height", look.height}});
  platform::ByteWriter file;
  addBlock(file, Json::object({{"name", stSkeleton},
                               {"width", look.width},
                               {"height", look.height},
                               {"scale", 1},
                               {"SubTexture", Json::list({picture})}}));
  addBlock(file, Json::object({{"name", stSkeleton}, {"armature", armatures}}));
  return file.take();
}

std::string effectFile(std::string_view stName) {
  Look look = lookOf(stName);
  auto fHas = [&](std::string_view part) { return look.name.find(part, look.name.rfind('/')) != std::string::npos; };
  platform::Xml effect("particles");
  auto add = [&](const char* name) { return effect.add(name); };
  if (fHas("coin") || fHas("chip") || fHas("win") || fHas("shower")) {
    // A fountain that falls back.
    add("emission").set("most", 80);
    add("life").set("seconds", 1.6).set("spread", 0.4);
    add("direction").set("degrees", 270).set("spread", 28);
    add("speed").set("value", 1500).set("spread", 350);
    add("pull").set("y", 2200);
    add("size").set("start", 70).set("startSpread", 25).set("end", 55);
    add("turn").set("startSpread", 180).set("endSpread", 360);
  } else if (fHas("trail") || fHas("payline")) {
    // Stays where it was born, and fades.
    add("emission").set("most", 90).set("blend", "add");
    add("life").set("seconds", 0.7).set("spread", 0.2);
    add("speed").set("value", 40).set("spread", 40);
    add("size").set("start", 60).set("startSpread", 20).set("end", 8);
    add("color").set("red", 1).set("green", 0.84).set("blue", 0.45);
    add("colorEnd").set("red", 1).set("green", 0.4).set("blue", 0.2).set("alpha", 0);
  } else {
    // Sparks that burst out of the middle and sink.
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
