/*
 * Turns short names of files and packages into full addresses, loads them in lists and answers
 * questions about the islands and power-ups. setRoomUrl() has to come before the first address is
 * built, as it sets both the base address and the default room. AssetsManager keeps a single
 * completion, so the next list may be loaded only once the previous one has reported back.
 */
#include "games/quimble/shared/AssetsManager.h"

#include "games/quimble/model/Messages.h"

namespace quimble {

void AssetRequestList::pushPackage(const std::string& path) {
  // A path without a slash works too: rfind() gives npos, adding 1 wraps it to 0, and "help"
  // becomes "help.cask/help.caskpck".
  push(text(path, ".cask/", path.substr(path.rfind('/') + 1), ".caskpck"));
}

void AssetsManager::setRoomUrl(std::string_view url) {
  // The URL must end with a slash, which is cut off below. "x/world/quimble_mobile/" gives a start
  // of 8, the room "quimble_mobile" and the base "x/world/".
  std::size_t start = url.rfind("/quimble") + 1;
  m_currentRoom = url.substr(start, url.size() - start - 1);
  PathResolver::current.init(std::string(url.substr(0, start)));
}

std::string AssetsManager::getFileFullPath(std::string_view path, std::string_view room) const {
  return PathResolver::current.getPath(text(room.empty() ? m_currentRoom : room, "/", path));
}

void AssetsManager::load(const AssetRequestList& requests, const Completion& completion, std::string_view room) {
  std::vector<std::string> addresses;
  for (const AssetRequestList::Entry& entry : requests.list) {
    // An entry's own room goes first, then the room of this call, and if both are empty,
    // getFileFullPath() takes the current one.
    addresses.push_back(getFileFullPath(entry.path, entry.room.empty() ? room : entry.room));
  }
  m_completion = completion;
  ResourceManager::defaultManager->bulkLoad(
      addresses,
      {{this, &AssetsManager::onComplete}, {this, &AssetsManager::onProgress}, {this, &AssetsManager::onFailure}});
}

void AssetsManager::unload(std::string_view path, std::string_view room) {
  ResourceManager::defaultManager->unload(getFileFullPath(path, room));
}

void AssetsManager::setProgressRange(double start, double end) {
  if (m_progressView) m_progressView->setRange(start, end);
}

void AssetsManager::onProgress(double fraction) {
  if (m_progressView) m_progressView->updateProgress(fraction);
}

void AssetsManager::onComplete(const Resources& resources) {
  // The member is emptied before the call, not after it, since the completion may itself call
  // load() and store its successor there.
  std::exchange(m_completion, nullptr)(resources);
}

void AssetsManager::onFailure(Resource* resource) {
  // A failure is only logged here; whoever gets the resources has to look at fFailed.
  quimbleLog("Asset loading failed: " + resource->filename);
}

void GameData::addAssetsToLoad(AssetRequestList& requests) const {
  requests.push("islands.xml");
  requests.push("powerups.xml");
}

void GameData::init(const platform::Xml& islands, const platform::Xml& powerUps) {
  data = islands;
  m_powerUps = powerUps;
}

GameData::Island GameData::island(int32_t number) const {
  std::vector<platform::Xml> islands = data["islands"].children("island");
  // An empty element stands in for a number outside the list, so the attributes below fall back to
  // "normal" and to no bets.
  platform::Xml xml = number >= 0 && number < std::ssize(islands) ? islands[number] : platform::Xml();
  return {std::string(xml.attribute("mascot", "normal")), wholesOf(xml.attribute("bets"))};
}

std::string GameData::powerUpName(int32_t id) const {
  for (const platform::Xml& power : m_powerUps["powerUps"].children("power")) {
    // Ids are compared as text, so 7 matches "7" but not "07".
    if (power.attribute("id") == text(id)) return std::string(power.attribute("name"));
  }
  return {};
}

}  // namespace quimble
