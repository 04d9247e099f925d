/*
 * Reads the books of the hidden-object slot from text files and turns them into what the client
 * loads: texts in each language, titles for the covers, names of textures and the XML file that
 * links the pages. readLibrary parses one file; library() keeps the parsed cases.txt, and the
 * functions that write lines draw their ids and keys from it. Translations are matched to it by
 * position only, so their files must keep its order.
 */
#include "standin/hidden_object/Cases.h"

#include <sstream>

#include <algorithm>

#include "base/Error.h"
#include "games/slotmachine/hidden_object/model/BookEntry.h"
#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "platform/formats/Xml.h"
#include "standin/Feature.h"

namespace standin::mystery {

using slotmachine::hidden::SHOStatics;

namespace cases_cpp {

using slotmachine::hidden::SceneEntry;

constexpr std::string_view kKeys = "qy.slotshiddenobject.murdermystery.";

// Reads a character: "butler man 8".
Sitter sitterNamed(const std::string& st) {
  // Three words are needed: role, sex and a seed. Every second word other than "man" gives a
  // woman.
  std::istringstream words(st);
  Sitter sitter;
  std::string stSex;
  if (!(words >> sitter.stRole >> stSex >> sitter.seed)) throw Error("Nobody in the cases is ", st);
  sitter.sex = stSex == "man" ? Sitter::Sex::Man : Sitter::Sex::Woman;
  return sitter;
}

// The order of lines matters: a page or scene belongs to the last case above it. A page gets the
// number of the scene that is still to come, so one that stands after two scene lines has scene 3.
// A line of an unknown kind, with a wrong number of parts or without its case stops the reading
// with an error.
Library readLibrary(std::string_view stName) {
  Library read;
  std::string stFile = dataText(stName);
  for (std::string_view line : core::HelperString::split(stFile, '\n')) {
    if (line.empty() || line[0] == '#') continue;
    std::vector<std::string_view> views = core::HelperString::split(line, '|');
    std::vector<std::string> parts(views.begin(), views.end());
    // The count includes the kind itself, so a thing with an emoji and a name has three parts.
    auto fIs = [&](std::string_view kind, std::size_t cpart) { return parts[0] == kind && parts.size() == cpart; };
    if (fIs("thing", 3)) {
      read.things.push_back({parts[1], parts[2]});
    } else if (fIs("case", 4)) {
      read.cases.push_back({parts[1], uint32_t(std::stoul(parts[2], nullptr, 16)), parts[3]});
    } else if (fIs("page", 4) && !read.cases.empty()) {
      read.cases.back().pages.push_back(
          {sitterNamed(parts[1]), parts[2], parts[3], int(read.cases.back().scenes.size()) + 1});
    } else if (fIs("scene", 5) && !read.cases.empty()) {
      read.cases.back().scenes.push_back({parts[1], parts[2], {parts[3], parts[4]}});
    } else {
      throw Error(stName, ": ", line);
    }
  }
  return read;
}

// Calls with the book, the page's id and the page.
void forEachPage(const Library& library, auto function) {
  for (int book = 1; book <= std::ssize(library.cases); ++book) {
    int id = 0;
    for (const Page& page : library.cases[book - 1].pages) function(book, ++id, page);
  }
}

// Scene numbers run on through all books, whereas page numbers start at 1 in each book, so a
// page's key also needs the book.
std::string textLines(std::string_view stLocale) {
  const Library told = readLibrary(stLocale == "en" ? "cases.txt" : text("cases_", stLocale, ".txt"));
  std::string lines;
  auto add = [&](const std::string& stkey, std::string_view st) { lines += text(kKeys, stkey, " = ", st, "\n"); };
  int book = 0, sceneId = 0;
  for (const Case& each : told.cases) {
    add(text("book.", ++book), each.stTitle);
    for (const Scene& scene : each.scenes) add(text("scene.", ++sceneId), scene.stName);
  }
  forEachPage(told, [&](int book, int id, const Page& page) {
    add(text("page.", book, ".", id), page.stText);
    add(text("speaker.", book, ".", id), page.stSpeaker);
  });
  // Keys are made from the names in cases.txt and the text from the translation. The two lists are
  // paired by index, so a translated file with its things in another order would give objects
  // wrong names, and one with more things makes at() throw.
  std::vector<Thing> things = library().allThings(), named = told.allThings();
  for (std::size_t i = 0; i < named.size(); ++i) add("object." + things.at(i).key(), named[i].stName);
  return lines;
}

// Returns the lines for the titles on the covers of the books.
std::string signLines() {
  const Library told[] = {readLibrary("cases_fr.txt"), readLibrary("cases_pt.txt"), readLibrary("cases_ro.txt")};
  constexpr std::string_view kCovers = "games/slots_hidden_object/murder_mystery/menu/book*";
  std::string lines;
  for (std::size_t i = 0; i < library().cases.size(); ++i) {
    lines += library().cases[i].stTitle;
    // A translation with fewer cases than cases.txt makes at() throw here.
    for (const Library& each : told) lines += "|" + each.cases.at(i).stTitle;
    lines +=
        text("|", kCovers, "\nCase ", i + 1, "|Affaire ", i + 1, "|Caso ", i + 1, "|Cazul ", i + 1, "|", kCovers, "\n");
  }
  return lines;
}

// Lists a picture for each page and each thing, under the same names that scenesFile and
// Thing::key() produce.
std::string textureLines() {
  std::string lines = "[games/slots_hidden_object/murder_mystery]\n";
  forEachPage(library(), [&](int book, int id, const Page&) { lines += text("story: page_", book, "_", id, "\n"); });
  for (const Thing& thing : library().allThings()) lines += text("gameplayScenes/objects: ", thing.key(), "\n");
  return lines;
}

std::optional<std::string> scenesFile(std::string_view) {
  platform::Xml root("books"), element;
  forEachPage(library(), [&](int book, int id, const Page& page) {
    // The pages of a book come one after another with ids from 1, so the first one opens the
    // element to which the others are added.
    if (id == 1) element = root.add("book").set("id", book);
    platform::Xml added = element.add("page");
    added.set("scene", page.scene).set("picture", text("story/page_", book, "_", id));
    added.set("speaker", text(kKeys, "speaker.", book, ".", id)).set("text", text(kKeys, "page.", book, ".", id));
    const std::vector<Page>& pages = library().cases[book - 1].pages;
    // Ids count from 1 and the vector from 0, so pages[id] is already the next page: for id 2 it
    // is the third. If both lead to the same scene, the story goes on there; otherwise the game
    // follows, or the end after the last page.
    if (id < std::ssize(pages) && pages[id].scene == page.scene) {
      added.set("continueBook", book).set("continuePage", id + 1);
    } else {
      added.set("continueBook", id < std::ssize(pages) ? SceneEntry::INGAME : SceneEntry::END);
    }
  });
  return root.write(2);
}

const Feature feature{
    DataTexts{&textLines},
    DataLines{"signs.txt", &signLines},
    DataLines{"textures.txt", &textureLines},
    Content{"/i/zv/world/slot_hidden/scenes.xml", &scenesFile},
};

}  // namespace cases_cpp

std::string Thing::key() const {
  std::string key = lowerCase(stName);
  std::ranges::replace(key, ' ', '_');
  return key;
}

// One is subtracted before dividing, so that the last scene of a book doesn't fall into the next.
// If a book had 5 scenes, 5 would give index 0 and 6 index 1.
const Case& Library::caseOfScene(int sceneId) const {
  return cases.at((sceneId - 1) / SHOStatics::kScenesPerBook);
}

const Scene& Library::scene(int sceneId) const {
  return caseOfScene(sceneId).scenes.at((sceneId - 1) % SHOStatics::kScenesPerBook);
}

// The common things come first, then the clues in the order of books and scenes. textLines relies
// on this order to pair names.
std::vector<Thing> Library::allThings() const {
  std::vector<Thing> all = things;
  for (const Case& each : cases) {
    for (const Scene& scene : each.scenes) all.push_back(scene.clue);
  }
  return all;
}

// Read at the first call and never deleted, so references into it stay valid until the program
// ends.
const Library& library() {
  static const Library& read = *new Library(cases_cpp::readLibrary("cases.txt"));
  return read;
}

}  // namespace standin::mystery
