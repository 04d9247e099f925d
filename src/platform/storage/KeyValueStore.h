#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"

struct sqlite3;
struct sqlite3_stmt;

namespace platform {

class Folder;

// A stored value, which keeps its kind. A text may hold any bytes.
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
  double number = 0;  // of a flag 1 or 0
};

struct StoredEntry {
  std::string key;
  StoredValue value;
};

// A named set of values that outlives the run, in the data folder. Only its user can read it.
//
// Each change is kept at once, whole or not at all, whatever becomes of the program. A power cut may undo the last
// changes, unless flush() came after them. A change that the disk refuses is undone and told of in the log.
class KeyValueStore : public virtual Object {
 public:
  StoredValue read(std::string_view key);
  bool write(std::string_view key, const StoredValue& value);
  // As one change.
  bool writeAll(const std::vector<StoredEntry>& rgentry);
  bool remove(std::string_view key);
  bool clear();
  std::vector<std::string> rgkey();
  // What was written so far may no longer be lost. Waits for the disk.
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
  bool m_fFailing = false;  // so that a full disk is told of once
};

// The store of that name, which stays open for the rest of the run; none when it can't be opened at present. A store
// that is damaged, or was written by a newer client, is put aside under another name, and an empty one takes its place.
Ref<KeyValueStore> openStore(std::string_view name);
Ref<KeyValueStore> openStore(const Folder& folder, std::string_view name);

// Closes the stores in a folder that is about to go.
void closeStores(const Folder& folder);

}  // namespace platform
