/*
 * Serves three files for the bench, each built in memory when asked for: a JSON list of people,
 * garments and clips, a looping sequence of two steps, and a zipped movie of one star. The people
 * come from consecutive ids by way of `designOfId`, and their garments are looked up in the same
 * wardrobe that is listed in full. The handlers ignore their argument, as each serves one fixed
 * path.
 */
#include "platform/formats/Json.h"
#include "platform/formats/Zip.h"
#include "standin/Feature.h"
#include "standin/people/Wardrobe.h"

// What the avatar sheets of the test bench show. They can't ask the game server, since the bench has none.

namespace standin {
namespace avatarSheets_cpp {

using platform::Json;

// Used for what people wear and for the wardrobe's list alike, so both have the same keys.
Json describe(const Garment& garment) {
  return Json::object(
      {{"path", garment.stPath}, {"location", garment.stLocation}, {"name", garment.stName}, {"male", garment.fMale}});
}

std::optional<std::string> sheetsFile(std::string_view) {
  Json people = Json::list(), garments = Json::list(), clips = Json::list();
  // Twenty-four people, from 10400 to 10423. Other ids show other designs.
  for (int32_t id = 10400; id < 10424; ++id) {
    Design design = designOfId(id);
    Json items = Json::list(), colors = Json::list();
    // The result is dereferenced without a check, so each path in a design has to be one that
    // `garmentAt` knows.
    for (const std::string& stPath : design.rgstPath) items.add(describe(*garmentAt(stPath)));
    for (int32_t color : design.colors.values) colors.add(color);
    people.add(Json::object({{"male", design.fMale}, {"colors", colors}, {"items", items}}));
  }
  for (const Garment& garment : wardrobe()) garments.add(describe(garment));
  for (const char* stClip : {"walk_001",
                             "walk_hold",
                             "idle_stop_root",
                             "idle_stop_001",
                             "idle_stop_002",
                             "idle_stop_003",
                             "idle_hold",
                             "idle_hold_r",
                             "sit",
                             "sit_hold",
                             "good_small",
                             "good_med",
                             "good_large",
                             "bad_small",
                             "bad_med",
                             "bad_large",
                             "cheer_001",
                             "cheer_003",
                             "wave_001",
                             "model_001",
                             "dive_cannon_ball",
                             "dive_flip",
                             "dive_pencil",
                             "loco_skateboard_intro",
                             "loco_skateboard_loop"})
    clips.add(stClip);
  // Adding 1000 and cutting the first digit pads to three places: 1 becomes "1001", then
  // "dance_001", and 12 becomes "dance_012".
  for (int number = 1; number <= 12; ++number) clips.add(text("dance_", text(1000 + number).substr(1)));
  return Json::object({{"people", people}, {"garments", garments}, {"clips", clips}}).write();
}

// Each step names the other as its next, so the sequence has no end. The angles, 35 and 325,
// mirror each other.
std::optional<std::string> sequenceFile(std::string_view) {
  return R"(<Sequence name="bench">
  <Step name="wave" animation="../avatars/animation/female/wave_001" angle="35"><Next name="cheer"/></Step>
  <Step name="cheer" animation="../avatars/animation/female/cheer_001" angle="325"><Next name="wave"/></Step>
</Sequence>)";
}

// A star that comes and goes.
std::optional<std::string> glintFile(std::string_view) {
  // The root has to name one of the clips. The star takes up frames 1 to 50 of 60, which leaves a
  // pause before it returns.
  return platform::writeZip({{"movie.json", R"({"format": 1, "root": "glint",
    "clips": {"glint": {"frames": 60, "children": [{"shape": "star", "frames": [1, 50]}]}},
    "shapes": {"star": [{"d": "M30 0 Q32 28 60 30 Q32 32 30 60 Q28 32 0 30 Q28 28 30 0 Z", "fill": "#FFF2B0"}]}})"}});
}

const Feature feature{Content{"/i/bench/glint.cask", &glintFile}, Content{"/i/bench/avatars.json", &sheetsFile},
                      Content{"/i/bench/sequence.xml", &sequenceFile}};

}  // namespace avatarSheets_cpp
}  // namespace standin
