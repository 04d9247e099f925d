/*
 * Reads the pages of one book into a list and finds them by number or by scene. The list doesn't
 * change after construction, so the returned pointers stay valid as long as the entry itself stays
 * in place.
 */
#include "games/slotmachine/hidden_object/model/BookEntry.h"

#include <algorithm>

#include "platform/formats/Xml.h"

namespace slotmachine::hidden {

BookEntry::BookEntry(const platform::Xml& book) {
  for (const platform::Xml& page : book.children("page")) {
    // The id comes from the page's position in the file, which is what lets getSceneEntryFromID
    // use id - 1 as an index.
    m_rgpage.push_back({.id = int(m_rgpage.size()) + 1,
                        .scene = page.whole("scene"),
                        .bookId = book.whole("id"),
                        .picture = std::string(page.attribute("picture")),
                        .stkeySpeaker = std::string(page.attribute("speaker")),
                        .stkeyText = std::string(page.attribute("text")),
                        .onContinueBook = std::string(page.attribute("continueBook", SceneEntry::END)),
                        .onContinuePage = page.whole("continuePage")});
  }
}

const SceneEntry* BookEntry::getSceneEntryFromID(int id) const {
  return id >= 1 && id <= std::ssize(m_rgpage) ? &m_rgpage[id - 1] : nullptr;
}

// Pages are searched in file order, so the earliest page of the scene wins.
const SceneEntry* BookEntry::firstPageOf(int scene) const {
  auto found = std::ranges::find(m_rgpage, scene, &SceneEntry::scene);
  return found != m_rgpage.end() ? &*found : nullptr;
}

}  // namespace slotmachine::hidden
