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
  // One of the two above, or the book whose page follows.
  std::string onContinueBook;
  int onContinuePage = 0;
};

// An element "book" of the story file (docs/formats.md).
class BookEntry {
 public:
  explicit BookEntry(const platform::Xml& book);

  // Pages count from 1. None where there is none.
  const SceneEntry* getSceneEntryFromID(int id) const;
  const SceneEntry* firstPageOf(int scene) const;

 private:
  std::vector<SceneEntry> m_rgpage;
};

}  // namespace slotmachine::hidden
