#pragma once

#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace platform {
class Xml;
}

namespace slotmachine::hidden {

// A page of the story.
struct SceneEntry {
  static constexpr std::string_view END = "END", INGAME = "INGAME";
  bool fHandsBack() const { return onContinueBook == END || onContinueBook == INGAME; }

  int id = 0, scene = 0, bookId = 0;
  std::string picture, stkeySpeaker, stkeyText;
  // What follows this page: one of the two values above, or the book that has the next page.
  std::string onContinueBook;
  int onContinuePage = 0;
};

// A "book" element from the file with the story (docs/formats.md).
class BookEntry {
 public:
  explicit BookEntry(const platform::Xml& book);

  // These functions find a page by its number, from 1, and the first page of a scene. None if there is no such page.
  const SceneEntry* getSceneEntryFromID(int id) const;
  const SceneEntry* firstPageOf(int scene) const;

 private:
  std::vector<SceneEntry> m_rgpage;
};

}  // namespace slotmachine::hidden
