#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"

struct sqlite3;
struct sqlite3_stmt;

namespace platform {

class Folder;

// A stored value with its type. A text may contain any bytes.
struct StoredValue {
  enum Kind { None, Text, Number, Flag };

  StoredValue() = default;
  StoredValue(std::string_view text) : kind(Text), text(text) {}
  StoredValue(const std::string& text) : kind(Text), text(text) {}
  StoredValue(const char* text) : kind(Text), text(text) {}
  StoredValue(double number) : kind(Number), number(number) {}
  StoredValue(int number) : kind(Number), number(number) {}
  StoredValue(bool flag) : kind(Flag), number(flag) {}

  explicit operator bool() const { return kind != None; }
  friend bool operator==(const StoredValue&, const StoredValue&) = default;

  Kind kind = None;
  std::string text;
  double number = 0;  // for a flag, 1 or 0
};

struct StoredEntry {
  std::string key;
  StoredValue value;
};

// A named set of values that is kept between runs, in the data folder. Only the user can read it.
//
// Each change is stored at once and atomically, even if the program crashes. A power failure may undo the latest
// changes, unless flush() was called after them. A change that the disk refuses is undone and logged.
class KeyValueStore : public virtual Object {
 public:
  StoredValue read(std::string_view key);
  bool write(std::string_view key, const StoredValue& value);
  // Writes all entries as a single change.
  bool writeAll(const std::vector<StoredEntry>& rgentry);
  bool remove(std::string_view key);
  bool clear();
  std::vector<std::string> rgkey();
  // Waits until everything written so far is safely on the disk.
  bool flush();

 protected:
  void onDispose() override;

 private:
  friend Ref<KeyValueStore> openStore(const Folder& folder, std::string_view name);
  class Statement;

  int open(const std::string& path);
  bool fDone(int result);

  std::string m_name;
  sqlite3* m_database = nullptr;
  sqlite3_stmt* m_rgstatement[5] = {};
  bool m_fFailing = false;  // so that a full disk is logged only once
};

// Opens the store with that name for the rest of the run; null if that isn't possible now. If the file is damaged, or
// was written by a newer client, it is renamed, and replaced by an empty store.
Ref<KeyValueStore> openStore(std::string_view name);
Ref<KeyValueStore> openStore(const Folder& folder, std::string_view name);

// Closes the stores in a folder that will be deleted.
void closeStores(const Folder& folder);

}  // namespace platform
