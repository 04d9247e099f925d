#include "platform/storage/KeyValueStore.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <algorithm>

#include <cerrno>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <map>

#include "base/Log.h"
#include "base/Text.h"
#include "platform/storage/Folder.h"

namespace platform {

namespace keyValueStore_cpp {

// The version of the database's schema. A store with a higher one was written by a newer client.
constexpr int version = 1;
constexpr int msWaitForOtherClient = 1000;

enum StatementId { Read, Write, Remove, Clear, Keys };
constexpr const char* rgsql[] = {
    "SELECT value FROM entry WHERE key = ?", "REPLACE INTO entry VALUES (?, ?)",
    "DELETE FROM entry WHERE key = ?",       "DELETE FROM entry",
    "SELECT key FROM entry ORDER BY key",
};

std::map<std::string, Ref<KeyValueStore>>& openStores() {
  static std::map<std::string, Ref<KeyValueStore>> stores;
  return stores;
}

int execute(sqlite3* database, const char* sql) {
  return sqlite3_exec(database, sql, nullptr, nullptr, nullptr);
}

// Reads the first column of the first row.
int query(sqlite3* database, const char* sql, std::string& value) {
  sqlite3_stmt* statement = nullptr;
  int result = sqlite3_prepare_v2(database, sql, -1, &statement, nullptr);
  if (result == SQLITE_OK) result = sqlite3_step(statement);
  if (result == SQLITE_ROW) {
    value = (const char*)sqlite3_column_text(statement, 0);
    result = SQLITE_OK;
  }
  sqlite3_finalize(statement);
  return result;
}

bool fDamaged(int result) {
  return result == SQLITE_NOTADB || result == SQLITE_CORRUPT || result == SQLITE_MISMATCH;
}

// The next free name for a store that is put aside.
std::string pathAside(const std::string& path) {
  std::string pathAside;
  for (int i = 1; pathAside.empty() || access(pathAside.c_str(), F_OK) == 0; ++i) {
    pathAside = text(path.substr(0, path.size() - 3), ".aside-", i, ".db");
  }
  return pathAside;
}

// Renames the "-wal" file, which has a store's latest changes. This must come before the store itself is renamed: if
// they stayed, they would be applied to the new one. False if there are none.
bool putChangesAside(const std::string& path) {
  std::string pathChanges = path + "-wal";
  unlink((path + "-shm").c_str());
  std::error_code error;
  std::uintmax_t cbyte = std::filesystem::file_size(pathChanges, error);
  if (error || cbyte == 0) return unlink(pathChanges.c_str()), false;
  return std::rename(pathChanges.c_str(), (pathAside(path) + "-wal").c_str()) == 0;
}

bool putAside(const std::string& path) {
  return std::rename(path.c_str(), pathAside(path).c_str()) == 0;
}

// A lock, so that clients that start at the same time open a store one after the other; otherwise each would create or
// rename it. The wait is limited, in case another client hangs.
class Turn {
 public:
  explicit Turn(const Folder& folder) : m_folder(::open(folder.path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    for (int ms = 0; ms < msWaitForOtherClient && flock(m_folder, LOCK_EX | LOCK_NB) && errno == EWOULDBLOCK; ms += 5) {
      usleep(5000);
    }
  }
  ~Turn() {
    if (m_folder >= 0) ::close(m_folder);
  }
  Turn(const Turn&) = delete;

 private:
  const int m_folder;
};

}  // namespace keyValueStore_cpp

// A statement in use. Each is prepared only once for a store.
class KeyValueStore::Statement {
 public:
  Statement(KeyValueStore& store, keyValueStore_cpp::StatementId id) : m_statement(store.m_rgstatement[id]) {
    if (m_statement || !store.m_database) return;
    const char* sql = keyValueStore_cpp::rgsql[id];
    sqlite3_prepare_v3(store.m_database, sql, -1, SQLITE_PREPARE_PERSISTENT, &m_statement, nullptr);
    store.m_rgstatement[id] = m_statement;
  }
  ~Statement() { sqlite3_reset(m_statement); }

  void bindText(int position, std::string_view text) {
    sqlite3_bind_text64(m_statement, position, text.data() ? text.data() : "", text.size(), SQLITE_STATIC, SQLITE_UTF8);
  }
  void bind(int position, const StoredValue& value) {
    if (value.kind == StoredValue::Text) bindText(position, value.text);
    if (value.kind == StoredValue::Number) sqlite3_bind_double(m_statement, position, value.number);
    if (value.kind == StoredValue::Flag) sqlite3_bind_int(m_statement, position, value.number != 0);
  }
  int step() { return sqlite3_step(m_statement); }
  std::string text() {
    auto bytes = (const char*)sqlite3_column_text(m_statement, 0);
    return std::string(bytes ? bytes : "", std::size_t(sqlite3_column_bytes(m_statement, 0)));
  }
  StoredValue value() {
    switch (sqlite3_column_type(m_statement, 0)) {
      case SQLITE_TEXT:
        return text();
      case SQLITE_FLOAT:
        return sqlite3_column_double(m_statement, 0);
      case SQLITE_INTEGER:
        return sqlite3_column_int(m_statement, 0) != 0;
      default:
        return std::nan("");  // the database stores NaN as null
    }
  }

 private:
  sqlite3_stmt* m_statement;
};

// The types are those of the database: text, a real for a number, an integer for a flag.
int KeyValueStore::open(const std::string& path) {
  using namespace keyValueStore_cpp;
  for (const char* stEnd : {"", "-wal", "-shm"}) chmod((path + stEnd).c_str(), 0600);  // a backup may be read-only
  int result = sqlite3_open_v2(path.c_str(), &m_database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
  if (result != SQLITE_OK) return result;
  // SQLite gives its other files the same access rights.
  chmod(path.c_str(), 0600);
  sqlite3_busy_timeout(m_database, msWaitForOtherClient);

  std::string versionFound;
  result = query(m_database, "PRAGMA user_version", versionFound);
  if (result != SQLITE_OK) return result;
  if (versionFound == "0") {
    std::string ctable;
    result = query(m_database, "SELECT count(*) FROM sqlite_schema", ctable);
    if (result != SQLITE_OK) return result;
    if (ctable != "0") return SQLITE_MISMATCH;
  } else if (versionFound != std::to_string(version)) {
    return SQLITE_MISMATCH;
  } else {
    std::string stCheck;
    result = query(m_database, "PRAGMA quick_check(1)", stCheck);
    if (result != SQLITE_OK) return result;
    if (stCheck != "ok") return SQLITE_CORRUPT;
  }

  result = execute(m_database, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
  if (result != SQLITE_OK || versionFound != "0") return result;
  return execute(m_database, text("BEGIN IMMEDIATE; CREATE TABLE entry (key TEXT PRIMARY KEY, value) WITHOUT ROWID;"
                                  "PRAGMA user_version = ",
                                  version, "; COMMIT")
                                 .c_str());
}

void KeyValueStore::onDispose() {
  for (sqlite3_stmt* statement : m_rgstatement) sqlite3_finalize(statement);
  std::fill(std::begin(m_rgstatement), std::end(m_rgstatement), nullptr);
  sqlite3_close(std::exchange(m_database, nullptr));
  Object::onDispose();
}

// A full disk is told once, until something could be written again. Within a transaction nothing is written yet, and
// reading always works.
bool KeyValueStore::fDone(int result) {
  bool fDone = result == SQLITE_DONE || result == SQLITE_OK || result == SQLITE_ROW;
  if (!fDone && m_database && !std::exchange(m_fFailing, true)) {
    logLine(LogLevel::Warn, "KeyValueStore", text("KeyValueStore: ", m_name, ": ", sqlite3_errstr(result)));
  }
  return fDone;
}

StoredValue KeyValueStore::read(std::string_view key) {
  Statement statement(*this, keyValueStore_cpp::Read);
  statement.bindText(1, key);
  int result = statement.step();
  return fDone(result) && result == SQLITE_ROW ? statement.value() : StoredValue();
}

bool KeyValueStore::write(std::string_view key, const StoredValue& value) {
  if (!value) return remove(key);
  Statement statement(*this, keyValueStore_cpp::Write);
  statement.bindText(1, key);
  statement.bind(2, value);
  bool fWritten = fDone(statement.step());
  if (fWritten && sqlite3_get_autocommit(m_database)) m_fFailing = false;
  return fWritten;
}

bool KeyValueStore::writeAll(const std::vector<StoredEntry>& rgentry) {
  using keyValueStore_cpp::execute;
  if (!m_database) return false;
  bool fWritten = fDone(execute(m_database, "BEGIN IMMEDIATE"));
  for (const StoredEntry& entry : rgentry) fWritten = fWritten && write(entry.key, entry.value);
  if (fWritten && fDone(execute(m_database, "COMMIT"))) return m_fFailing = false, true;
  execute(m_database, "ROLLBACK");
  return false;
}

bool KeyValueStore::remove(std::string_view key) {
  Statement statement(*this, keyValueStore_cpp::Remove);
  statement.bindText(1, key);
  return fDone(statement.step());
}

bool KeyValueStore::clear() {
  return fDone(Statement(*this, keyValueStore_cpp::Clear).step());
}

std::vector<std::string> KeyValueStore::rgkey() {
  std::vector<std::string> rgkey;
  Statement statement(*this, keyValueStore_cpp::Keys);
  int result;
  while ((result = statement.step()) == SQLITE_ROW) rgkey.push_back(statement.text());
  fDone(result);
  return rgkey;
}

bool KeyValueStore::flush() {
  return m_database &&
         fDone(sqlite3_wal_checkpoint_v2(m_database, nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr));
}

Ref<KeyValueStore> openStore(std::string_view name) {
  return openStore(dataFolder(), name);
}

Ref<KeyValueStore> openStore(const Folder& folder, std::string_view name) {
  std::string path = folder.pathOf(text(name, ".db"));
  Ref<KeyValueStore>& opened = keyValueStore_cpp::openStores()[path];
  if (opened && !opened->fDisposed()) return opened;

  keyValueStore_cpp::Turn turn(folder);
  for (int attempt = 0; attempt < 3; ++attempt) {
    auto store = make<KeyValueStore>();
    store->m_name = name;
    int result = store->open(path);
    if (result == SQLITE_OK) return opened = store;

    const char* reason = result == SQLITE_MISMATCH ? "was written by another version" : sqlite3_errstr(result);
    bool fDamaged = keyValueStore_cpp::fDamaged(result);
    // Without a checkpoint at closing, a store that can't be used stays exactly as it is.
    sqlite3_db_config(store->m_database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    store->dispose();
    // If the file was copied back from a backup, it is sound, but the changes that lie beside it belong to another.
    bool fChangesAside = fDamaged && keyValueStore_cpp::putChangesAside(path) && result != SQLITE_MISMATCH;
    bool fAside = fChangesAside || (fDamaged && keyValueStore_cpp::putAside(path));
    const char* stAside = fChangesAside ? "; changes that don't belong to it were put aside"
                          : fAside      ? "; it was put aside beside its place"
                                        : "";
    logLine(LogLevel::Warn, "KeyValueStore", text("KeyValueStore: cannot open ", name, ": ", reason, stAside));
    if (!fAside) break;
  }
  return nullptr;
}

void closeStores(const Folder& folder) {
  std::erase_if(keyValueStore_cpp::openStores(), [&](auto& entry) {
    bool fClose = entry.first.starts_with(folder.path() + "/");
    if (fClose && entry.second) entry.second->dispose();
    return fClose;
  });
}

}  // namespace platform
