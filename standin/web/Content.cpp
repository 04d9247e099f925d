/*
 * Makes the content files that the web server sends, each from its path. contentOf() tries the
 * sounds, then the files in memory, then the folder on disk if there is one, and at last make(),
 * which asks the registered rows before it takes the path apart by product, language and
 * resolution. Whatever is found after the sounds stays in memory until the program ends, so a file
 * may depend only on its path and on data that don't change during a run. The folder on disk is
 * used only after keepContentOnDisk() was called.
 */
#include "standin/web/Content.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <set>
#include <sstream>

#include "base/Text.h"
#include "platform/formats/Digest.h"
#include "platform/formats/Json.h"
#include "platform/picture/PictureFile.h"
#include "platform/storage/Folder.h"
#include "services/localization/StringTable.h"
#include "standin/DataFiles.h"
#include "standin/art/BlockPicture.h"
#include "standin/art/Letters.h"
#include "standin/art/Motion.h"
#include "standin/art/Paint.h"
#include "standin/art/Signs.h"
#include "standin/art/TextureList.h"
#include "standin/sound/SoundFiles.h"

namespace standin {

// Generated during the build, by tools/art_version.cmake.
extern const char* const kVersionOfPainters;

namespace content_cpp {

using platform::Json;

// The height of the screen in design units.
constexpr double kFull = 2160;
// Both folders lead to the same textureFile(), where the ending of the name and not the folder
// decides the format.
constexpr std::string_view kTextures[] = {"/i/assets/textures/png/zv/", "/i/assets/textures/dxt/zv/"};
constexpr const char* kResolutions[] = {"768", "1080", "1536", "2160"};
// The football product's own pictures. looks.txt names them with this before the name that they share with the hotel's.
constexpr std::string_view kFootball = "bq/";
constexpr std::string_view kFootballTextures = "/i/assets/textures/png/bq/";

// Removes the beginning of a text. Returns false if the text begins differently.
bool fTake(std::string_view& text, std::string_view beginning) {
  // The text is changed only on success, so callers can try several beginnings in turn on the same
  // view.
  if (!text.starts_with(beginning)) return false;
  text.remove_prefix(beginning.size());
  return true;
}
bool fTakeEnd(std::string_view& text, std::string_view end) {
  if (!text.ends_with(end)) return false;
  text.remove_suffix(end.size());
  return true;
}

// Texts that aren't translated are in English.
std::string texts(std::string_view stLocale) {
  std::string st = dataText("strings_en.txt");
  if (stLocale == "pt" || stLocale == "ro" || stLocale == "fr") st += dataText(text("strings_", stLocale, ".txt"));
  return services::writeStringBundle(services::parseProperties(st));
}

// In design units, so the same for every resolution; the scale is applied only when a picture is
// painted.
struct Size {
  double width, height;
};

// True for the number fonts of the slot machines, which are in folders of this name.
bool fNumbers(std::string_view stTexture) {
  return stTexture.find("/number_fonts/") != std::string_view::npos;
}

// Asks for the kinds of texture in the same order as pictureOf(). The two must stay alike, since
// the manifest tells the client these sizes and the picture has to fit them. lookOf() comes last,
// for names of no other kind.
Size sizeOf(std::string_view stTexture) {
  if (const LetterSheet* sheet = typefaceSheet(stTexture)) return {double(sheet->width), double(sheet->height)};
  if (fNumbers(stTexture)) {
    return {double(numberSheet().width), double(numberSheet().height)};
  }
  if (std::optional<Rig> rig = rigOf(stTexture)) return {rig->page().width, rig->page().height};
  Look look = lookOf(stTexture);
  return {look.width, look.height};
}

const std::set<std::string, std::less<>>& namesInFootball() {
  static const auto& names = *new auto([] {
    std::set<std::string, std::less<>> names;
    std::istringstream lines(dataText("looks.txt"));
    for (std::string line; std::getline(lines, line);) {
      // The name is what stands between the prefix and the first space: "bq/a/b 10" gives "a/b".
      if (line.starts_with(kFootball)) names.insert(line.substr(kFootball.size(), line.find(' ') - kFootball.size()));
    }
    return names;
  }());
  return names;
}

// `others` has the textures that the other languages have of their own.
Json inProduct(Json list, const char* stProduct = "zv", const Json& others = Json::list()) {
  // The product's value is a list with one object for each language, English first. If `others` is
  // empty, English is the only one.
  Json languages = Json::list({Json::object({{"en", std::move(list)}})});
  for (std::string_view stLocale : kSignLocales) {
    if (others.count()) languages.add(Json::object({{std::string(stLocale), others}}));
  }
  return Json::object({{stProduct, languages}});
}

// One manifest serves all resolutions. A texture is in up to three lists: that of all textures,
// that of football if looks.txt has a picture for it, and that of the signs, which the other
// languages have of their own.
std::string manifestFile(const TextureList::Manifest& manifest) {
  Json textures = Json::list(), football = Json::list(), signs = Json::list();
  for (const std::string& name : manifest.rgtexture) {
    Size size = sizeOf(name);
    Json texture = Json::object({{"name", name}, {"width", size.width}, {"height", size.height}});
    textures.add(texture);
    if (namesInFootball().contains(name)) football.add(texture);
    if (fBearsSigns(name)) signs.add(texture);
  }
  // There are no atlases: every texture is a file, and nothing has to be packed.
  Json atlases = Json::object();
  // Atlases that the client expects by name are still listed, at 4 by 4 pixels. textureFile()
  // answers them with a picture of that size and an XML file without parts.
  for (const std::string& atlas : manifest.rgatlas) {
    atlases.set(atlas, Json::list({Json::object({{"path", atlas}, {"width", 4}, {"height", 4}})}));
  }
  Json resolutions = Json::object();
  for (const char* resolution : kResolutions) {
    if (atlases.count()) resolutions.set(resolution, Json::list({atlases}));
  }
  return Json::object({{"textures", Json::list({inProduct(textures, "zv", signs), inProduct(football, "bq")})},
                       {"atlases", Json::list({inProduct(Json::list({resolutions}))})}})
      .write();
}

// The manifest whose folder contains the name.
const TextureList::Manifest* manifestAround(std::string_view name) {
  const auto& manifests = textureList().mp_folder_manifest;
  // Goes up one folder at a time, so the nearest manifest wins: "a/b/c" looks for "a/b", then for
  // "a". A slash at the very beginning ends the search, and i - 1 can't wrap round.
  for (std::size_t i = name.rfind('/'); i != std::string_view::npos && i > 0; i = name.rfind('/', i - 1)) {
    if (auto found = manifests.find(name.substr(0, i)); found != manifests.end()) return &found->second;
  }
  return nullptr;
}

bool fAtlas(std::string_view name) {
  const TextureList::Manifest* manifest = manifestAround(name);
  return manifest && std::find(manifest->rgatlas.begin(), manifest->rgatlas.end(), name) != manifest->rgatlas.end();
}

Picture pictureOf(std::string_view name, double scale) {
  if (const LetterSheet* sheet = typefaceSheet(name)) return drawLetters(*sheet, scale);
  if (fNumbers(name)) return drawLetters(numberSheet(), scale);
  if (std::optional<Rig> rig = rigOf(name)) return rig->paint(scale);
  return paint(lookOf(name), scale);
}

WebAnswer pngOf(const Picture& picture) {
  return {.stType = "image/png", .stBody = writePng(picture, platform::PngSize::Quick)};
}

std::optional<WebAnswer> footballPicture(std::string_view name, double scale) {
  // Football has only PNG files. Its names are kept without their prefix, which is put back to
  // find the look.
  if (!fTakeEnd(name, ".png") || !namesInFootball().contains(name)) return std::nullopt;
  return pngOf(paint(lookOf(text(kFootball, name)), scale));
}

// Below the folder of one resolution.
std::optional<WebAnswer> textureFile(std::string_view name, double scale) {
  const TextureList& list = textureList();
  // An ending that fits is cut off, and the lookups after it need the bare name. Each block down
  // to ".dat" returns in every case, so no later test sees a name that was already shortened.
  if (fTakeEnd(name, "/manifest.json")) {
    auto found = list.mp_folder_manifest.find(name);
    if (found == list.mp_folder_manifest.end()) return std::nullopt;
    return WebAnswer{.stType = "application/json", .stBody = manifestFile(found->second)};
  }
  if (fTakeEnd(name, ".png")) {
    if (list.has(name)) return pngOf(pictureOf(name, scale));
    if (fAtlas(name)) return pngOf(Picture(4, 4));
    return std::nullopt;
  }
  if (fTakeEnd(name, ".atf")) {
    if (!list.has(name) && !fAtlas(name)) return std::nullopt;
    Picture picture = list.has(name) ? pictureOf(name, scale) : Picture(4, 4);
    return WebAnswer{.stType = "application/octet-stream", .stBody = writeBlockPicture(picture)};
  }
  if (fTakeEnd(name, ".xml")) {
    if (!fAtlas(name)) return std::nullopt;
    return WebAnswer{.stType = "text/xml", .stBody = "<TextureAtlas/>"};
  }
  if (fTakeEnd(name, ".dat")) {
    if (!list.mp_texture_armatures.contains(name)) return std::nullopt;
    return WebAnswer{.stType = "application/octet-stream", .stBody = skeletonFile(name)};
  }
  // A machine's effects and fonts aren't in the standard manifest, but have the same names.
  if (!manifestAround(name)) return std::nullopt;
  if (fTakeEnd(name, ".pex")) return WebAnswer{.stType = "text/xml", .stBody = effectFile(name)};
  if (fTakeEnd(name, ".fnt"))
    return WebAnswer{.stType = "text/xml", .stBody = fontFileOf(numberSheet(), name.substr(name.rfind('/') + 1))};
  if (fTakeEnd(name, ".binfnt")) {
    std::string file = typefaceFile(name.substr(name.rfind('/') + 1));
    if (!file.empty()) return WebAnswer{.stType = "application/octet-stream", .stBody = std::move(file)};
  }
  return std::nullopt;
}

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
std::vector<Content>& rows() {
  static std::vector<Content> rows;
  return rows;
}

std::optional<WebAnswer> make(std::string_view path) {
  // The rows go first, so a feature can answer a path that the folders below would fit too. A row
  // that makes nothing doesn't end the search.
  for (const Content& row : rows()) {
    if (!fMatches(row.pattern, path)) continue;
    if (std::optional<std::string> bytes = row.make(path)) return answerOfFile(path, std::move(*bytes));
  }
  std::string_view rest = path;
  bool fFootball = fTake(rest, kFootballTextures);
  if (fFootball || std::ranges::any_of(kTextures, [&](std::string_view folder) { return fTake(rest, folder); })) {
    std::string_view stLocale = rest.substr(0, rest.find('/'));
    bool fOfItsOwn = !fFootball && std::ranges::count(kSignLocales, stLocale);
    if (stLocale != "en" && !fOfItsOwn) return std::nullopt;
    // Takes off the language and its slash. If the path ends with the language there is no slash,
    // and min() keeps the cut within the text.
    rest.remove_prefix(std::min(rest.size(), stLocale.size() + 1));
    for (std::string_view resolution : kResolutions) {
      if (!fTake(rest, base::text(resolution, "/"))) continue;
      // Nothing is passed on from this object: it works by existing while the picture is painted,
      // so it has to be made before the painting and last until the return.
      SignPainter signs(stLocale, rest.substr(0, rest.rfind('.')));
      // The folder "1080" gives 1080 / 2160 = 0.5. atof() may read from data() because these views
      // are of whole literals, which end with a zero byte.
      double scale = std::atof(resolution.data()) / kFull;
      return fFootball ? footballPicture(rest, scale) : textureFile(rest, scale);
    }
    return std::nullopt;
  }
  // Each test cuts off what it has recognized, so "/qy/config/strings_fr.bin.zip" leaves "fr" for
  // texts().
  if (fTake(rest, "/qy/config/") && (fTake(rest, "register_") || fTake(rest, "strings_")) &&
      fTakeEnd(rest, ".bin.zip")) {
    return WebAnswer{.stType = "application/zip", .stBody = texts(rest)};
  }
  return std::nullopt;
}

struct Kept {
  std::map<std::string, WebAnswer, std::less<>> files;
  // The sum of the bodies in `files`. Nothing is ever taken out of there, so it only grows.
  std::size_t cbyte = 0;
  std::optional<platform::Folder> folder;
};
Kept& kept() {
  static Kept& kept = *new Kept;
  return kept;
}

// From this time on, making a file counts as long. It is measured by the system's clock, since tests stop the
// program's.
constexpr std::chrono::milliseconds kLong(3);

// A text that changes with everything on which the contents of files depend.
std::string versionOf() {
  std::string made = text(kVersionOfPainters, TextureList::stBuiltIn());
  // A data file that the contents come from has to be in this list. Otherwise a change to it would
  // leave the version as it was, and old files would be read from the disk.
  for (const char* file : {"textures.txt", "looks.txt", "symbols.txt", "signs.txt", "strings_en.txt", "strings_fr.txt",
                           "strings_pt.txt", "strings_ro.txt"}) {
    made += dataText(file);
  }
  return platform::sha1(made);
}

}  // namespace content_cpp

// The row is copied, but its pattern is a view, whose text has to live as long as the table.
void Content::add() const {
  content_cpp::rows().push_back(*this);
}

std::optional<WebAnswer> contentOf(std::string_view stPath) {
  using namespace content_cpp;
  if (auto sound = soundFile(stPath)) return WebAnswer{.stType = "audio/wav", .stBody = std::move(*sound)};
  Kept& kept = content_cpp::kept();
  if (auto found = kept.files.find(stPath); found != kept.files.end()) return found->second;

  // The name on disk comes from the path alone. The version of the contents is in the name of the
  // folder.
  std::string stFile = platform::sha1(stPath);
  std::optional<WebAnswer> answer;
  // Only the bytes are on disk, so the type is worked out again from the path.
  if (std::optional<std::string> bytes = kept.folder ? kept.folder->read(stFile) : std::nullopt) {
    answer = answerOfFile(stPath, std::move(*bytes));
  } else {
    auto start = std::chrono::steady_clock::now();
    answer = make(stPath);
    bool fLong = std::chrono::steady_clock::now() - start > kLong;
    if (answer && kept.folder && fLong) kept.folder->writeLater(stFile, answer->stBody);
  }
  // A path without a file isn't remembered, so it goes through make() again at the next request.
  if (answer) {
    kept.cbyte += answer->stBody.size();
    kept.files.emplace(stPath, *answer);
  }
  return answer;
}

std::size_t cbyteOfContent() {
  return content_cpp::kept().cbyte;
}

void keepContentOnDisk() {
  using namespace content_cpp;
  std::string version = versionOf();
  std::error_code error;
  platform::Folder versions(std::filesystem::read_symlink("/proc/self/exe", error).string() + "-content");
  // Without the program's own path there is no place for the folder, and files are kept in memory
  // alone.
  if (error) return;
  kept().folder.emplace(versions.pathOf(version));
  for (const platform::FileEntry& entry : versions.list()) {
    // The folder of the present version stays, so that files from earlier runs are used again.
    if (entry.name != version) versions.remove(entry.name);
  }
}

bool fMayBeMissing(std::string_view stPath) {
  return stPath.starts_with("/dyn/") || stPath == "/favicon.ico" || stPath == "/crossdomain.xml";
}

}  // namespace standin
