#include "standin/Store.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <algorithm>

#include <filesystem>

#include "base/Log.h"
#include "platform/formats/Base64.h"
#include "platform/storage/Folder.h"
#include "platform/storage/KeyValueStore.h"

namespace standin {

using namespace base;
using platform::Json;

std::string_view stored::takeName(std::string_view& names) {
  std::string_view name = names.substr(0, names.find(','));
  names.remove_prefix(std::min(names.find_first_not_of(", ", name.size()), names.size()));
  return name;
}

// Bytes are encoded, since JSON can only hold UTF-8.
Json stored::writeBytes(const std::string& bytes) {
  for (std::size_t i = 0; i < bytes.size();) {
    if (nextCharacter(bytes, i) == 0xFFFD) return Json::object({{"base64", platform::encodeBase64(bytes)}});
  }
  return bytes;
}

std::string stored::readBytes(const Json& json) {
  return json.has("base64") ? platform::decodeBase64(json["base64"].text()) : json.text();
}

namespace store_cpp {

// Worlds were once stored under the names of C++ types: "prizeWheel_cpp::Spins" is "prize wheel spins" today.
std::string renamed(std::string_view key) {
  std::string st;
  for (std::size_t i = 0; i < key.size(); ++i) {
    if (key.substr(i).starts_with("_cpp::"))
      i += 5, st += ' ';
    else if (key.substr(i).starts_with("::"))
      i += 1, st += ' ';
    else {
      if (key[i] >= 'A' && key[i] <= 'Z' && i && fLetter(key[i - 1])) st += ' ';
      st += key[i];
    }
  }
  return lowerCase(st);
}

// Gives all entries of such a world the names of today, at once or not at all.
bool renameAll(platform::KeyValueStore& store) {
  constexpr const char* kMark = "named";
  if (store.read(kMark)) return true;
  std::vector<platform::StoredEntry> rgentry;
  for (const std::string& key : store.rgkey()) {
    rgentry.push_back({key, {}});
    rgentry.push_back({renamed(key), store.read(key)});
  }
  rgentry.push_back({kMark, true});
  return store.writeAll(rgentry);
}

}  // namespace store_cpp

int openToLock(const std::string& stFolder, const char* name) {
  namespace fs = std::filesystem;
  std::error_code error;
  fs::create_directories(stFolder, error);
  fs::permissions(stFolder, fs::perms::owner_all, fs::perm_options::add, error);
  std::string path = platform::Folder(stFolder).pathOf(name);
  fs::permissions(path, fs::perms::owner_read | fs::perms::owner_write, error);
  return open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
}

Store::Store(const std::string& stFolder) {
  if (stFolder.empty()) return;
  platform::Folder folder(std::filesystem::absolute(stFolder));

  // The folder is locked, since each run keeps all states in memory, and two runs would undo each other's changes. The
  // lock ends with its process.
  m_lock = openToLock(folder.path(), "lock");
  bool fInUse = m_lock >= 0 && flock(m_lock, LOCK_EX | LOCK_NB) != 0;
  if (m_lock >= 0 && !fInUse) m_store = platform::openStore(folder, "world");
  if (m_store && store_cpp::renameAll(*m_store)) return;
  if (m_store) m_store->dispose();
  if (m_lock >= 0) close(m_lock);
  if (fInUse) throw InUse("Another stand-in keeps its world in ", stFolder);
  throw Error("Nothing can be kept in ", stFolder, ". Is the disk full, or the folder somebody else's?");
}

Store::~Store() {
  if (!m_store) return;
  m_store->dispose();
  close(m_lock);
}

Json Store::load(AnyState& state) {
  if (m_store) state.stKept = m_store->read(state.key).text;
  if (state.stKept.empty()) return {};
  try {
    return Json::parse(state.stKept, SIZE_MAX);  // an account may grow for many years
  } catch (const Error& error) {
    m_store->write(state.key + " (damaged)", state.stKept);
    logLine(LogLevel::Warn, "Store", text("Store: ", state.key, " was put aside: ", error.what()));
    return {};
  }
}

bool Store::commit() {
  std::vector<AnyState*> rgstate;
  std::vector<platform::StoredEntry> rgentry;
  for (AnyState* state : m_touched) {
    std::string st = state->write().write();
    if (st == state->stKept) continue;
    rgstate.push_back(state);
    rgentry.push_back({state->key, st});
  }
  if (!rgentry.empty() && !m_store->writeAll(rgentry)) return false;
  for (std::size_t i = 0; i < rgstate.size(); ++i) rgstate[i]->stKept = std::move(rgentry[i].value.text);
  m_touched.clear();
  return true;
}

}  // namespace standin
