/*
 * Writes the game's XML and JSON files on request. The feature at the end ties path patterns to
 * functions, which get the path and return the text, or nothing if there is no such file. Where a
 * pattern has a wildcard, the function takes the name out of the path with stemOf and chooses the
 * content by it. Island data comes from kIslands, so the files agree with the rules that the rooms
 * play by.
 */
#include "core/helpers/HelperNumber.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/quimble/Deal.h"

// The game's configuration files and packages. docs/formats.md describes them.
namespace standin::islands {
namespace files_cpp {

using platform::Json;
using platform::Xml;
using File = std::optional<std::string>;

// Gives 1,2,3 for the numbers 1, 2 and 3. The tutorial names no bets, so its array holds four
// zeros and becomes 0,0,0,0.
std::string joined(std::span<const int32_t> numbers) {
  std::string st;
  for (int32_t number : numbers) st += text(st.empty() ? "" : ",", number);
  return st;
}

// The name of a file, without its folders and ending.
std::string stemOf(std::string_view path) {
  // Without a slash, rfind gives npos, and adding 1 wraps to 0, so the whole path is the name.
  std::string_view name = path.substr(path.rfind('/') + 1);
  return std::string(name.substr(0, name.find('.')));
}

File islandsFile(std::string_view) {
  Xml data("data");
  Xml list = data.add("islands");
  // The tutorial is listed too, which keeps an island's place in the list equal to its number.
  for (const Island& island : kIslands)
    list.add("island").set("mascot", island.mascot).set("bets", joined(island.bets));
  return data.write(2);
}

File powerUpsFile(std::string_view) {
  return R"(<data><powerUps><power id="1" name="UFO"/></powerUps></data>)";
}

File islandFile(std::string_view path) {
  // The stem 1_2 loses its first two characters and gives island 2. Text that isn't a number
  // becomes 0, which the next line turns away.
  int32_t island = core::HelperNumber::parseWhole(stemOf(path).substr(2)).value_or(0);
  if (island < 1 || island > kIslandLast) return {};
  return text("<island><fc c=\"", joined(kIslands[island].fruits), "\"/></island>");
}

File fontSet(std::string_view) {
  return R"({"fonts": ["CurseCasual", "AllerBold"]})";
}

Json package(const std::string& folder, std::initializer_list<std::string> textures) {
  Json names = Json::list();
  for (const std::string& name : textures) names.add(text("games/quimble/", folder, "/", name));
  return Json::object({{"manifests", Json::list({text("games/quimble/", folder, "/manifest")})}, {"textures", names}});
}

File packageFile(std::string_view path) {
  std::string name = stemOf(path);
  if (name == "loadingFX") return package("loading", {"logo"}).write();
  if (name == "common_ui") return package("common", {"panel", "buttons/primary_up", "buttons/secondary_up"}).write();
  if (name == "tutorial") return package("common", {"bubble"}).write();
  if (name == "lobby") return package("lobby", {"map", "island_1", "island_2", "island_3", "lock"}).write();
  // Cutting five characters turns game_island_2 into the folder island_2.
  if (name.starts_with("game_island_")) return package(name.substr(5), {"backdrop"}).write();
  if (name.starts_with("F")) return package("fruits", {"fruit_" + name.substr(1)}).write();
  if (name == "game_common") {
    Json json = package("game", {"amount_1", "amount_2", "amount_3", "amount_4", "amount_5", "band", "beam", "bolt",
                                 "cross", "daub", "disc", "own_row", "star", "ufo"});
    json.set("manifests", Json::list({"games/quimble/game/manifest", "games/shared/manifest"}));
    return json.write();
  }
  // These packages are empty: the rules are texts, and the casino shows achievements.
  if (name == "help" || name.starts_with("achivementImages_")) return "{}";
  return {};
}

File mascotFile(std::string_view path) {
  // The stem captain leads to the folder host_captain.
  std::string folder = "host_" + stemOf(path);
  Json json = package(folder, {});
  json.set("skeleton", text("games/quimble/", folder, "/animations/host"));
  return json.write();
}

const Feature feature{
    Content{"/i/zv/world/quimble/islands.xml", &islandsFile},
    Content{"/i/zv/world/quimble/powerups.xml", &powerUpsFile},
    Content{"/i/zv/world/quimble/islands/1_*.xml", &islandFile},
    Content{"/i/zv/world/quimble/gpu_assets/fonts/fonts.fontset", &fontSet},
    Content{"/i/zv/world/quimble/gpu_assets/*.caskpck", &packageFile},
    Content{"/i/zv/world/quimble/gpu_assets/mascots/*.dbcask", &mascotFile},
};

}  // namespace files_cpp
}  // namespace standin::islands
