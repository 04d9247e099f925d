/*
 * Checks the store through its public functions and, for crashes and damage, by writing its
 * database and change files directly. Values must keep their kind over a reopening, a cut change
 * file must yield a consistent state, and an unreadable database must be kept unchanged under
 * another name. Open stores are shared by path, so a test closes them before it replaces a file in
 * the same folder.
 */
#include "platform/storage/KeyValueStore.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>
#include <algorithm>

#include <cmath>
#include <filesystem>

#include "base/Text.h"
#include "platform/storage/Folder.h"
#include "testing/FullDisk.h"
#include "testing/Log.h"

namespace platform {

namespace keyValueStoreTest_cpp {

Ref<KeyValueStore> reopen() {
  closeStores(dataFolder());
  return openStore("register");
}

TEST(KeyValueStore, keepsValuesWithTheirKind) {
  TemporaryFolders folders;
  // The rows are in the byte order in which rgkey() returns the keys, so "Ü", which begins with a
  // byte above ASCII, comes last. The number 5 is stored as a real, since an integer would be read
  // back as a flag.
  std::pair<std::string_view, StoredValue> rgentry[] = {
      {"bytes", std::string("a\0\xFF", 3)},
      {"empty", ""},
      {"flag", false},
      {"number", 5},
      {"real", 0.1},
      {"text", "5"},
      {"Ünicode", true},
  };
  Ref<KeyValueStore> store = openStore("register");
  EXPECT_EQ(openStore("register"), store);
  store->write("text", "before");
  for (auto& [key, value] : rgentry) EXPECT_TRUE(store->write(key, value));
  store->write("nonsense", std::nan(""));
  EXPECT_TRUE(store->flush());
  openStore("other")->write("text", "other");

  store = reopen();
  for (auto& [key, value] : rgentry) EXPECT_EQ(store->read(key), value) << key;
  EXPECT_TRUE(std::isnan(store->read("nonsense").number));
  EXPECT_FALSE(store->read("missing"));
  // Removing a missing key succeeds, because the statement ends normally without deleting a row.
  // Writing an empty value goes through remove().
  EXPECT_TRUE(store->remove("text") && store->remove("missing") && store->write("nonsense", {}));
  EXPECT_EQ(store->rgkey(), (std::vector<std::string>{"bytes", "empty", "flag", "number", "real", "Ünicode"}));
  EXPECT_TRUE(store->clear());
  EXPECT_TRUE(reopen()->rgkey().empty());
  EXPECT_EQ(openStore("other")->read("text"), "other");

  for (const FileEntry& entry : dataFolder().list()) {
    struct stat facts;
    stat(dataFolder().pathOf(entry.name).c_str(), &facts);
    EXPECT_EQ(facts.st_mode & 0777, 0600u) << entry.name;
  }
  store->dispose();
  EXPECT_FALSE(store->read("text") || store->write("text", "x") || store->flush());
}

// Truncates the files of a running client at any point, as a crash or a power failure may leave them. The store then
// has the state after one of its changes, and every change that was flushed.
TEST(KeyValueStore, isWholeAfterACrashAtAnyPoint) {
  TemporaryFolders folders;
  Ref<KeyValueStore> store = openStore("register");
  for (int i = 1; i <= 20; ++i) {
    store->write("even", 2 * i);
    store->write("number", i);
    // The flush copies the first ten rounds into register.db, so they no longer depend on the
    // change file.
    EXPECT_TRUE(i != 10 || store->flush());
  }
  std::string bytes = *folders.data.read("register.db"), changes = *folders.data.read("register.db-wal");
  ASSERT_GT(changes.size(), 80'000u);

  double numberBefore = 0;
  // The bound lets the last round start at or beyond the end, where substr() returns the whole
  // change file.
  for (std::size_t cbyte = 0; cbyte < changes.size() + 3001; cbyte += 3001) {
    TemporaryFolders crashed;
    crashed.data.write("register.db", bytes);
    crashed.data.write("register.db-wal", changes.substr(0, cbyte));
    store = openStore("register");
    ASSERT_NE(store, nullptr);
    double number = store->read("number").number, even = store->read("even").number;
    // "even" is written first. If the cut falls between the two writes of round 12, even is 24 and
    // number still 11: 24 == 2 * 11 + 2.
    EXPECT_TRUE(even == 2 * number || even == 2 * number + 2) << number << " " << even;
    EXPECT_GE(number, std::max(numberBefore, 10.0));
    numberBefore = number;
  }
  EXPECT_EQ(numberBefore, 20);
}

// Several clients that start at the same time must create only one store.
TEST(KeyValueStore, isMadeOnceByAll) {
  for (int iround = 0; iround < 5; ++iround) {
    TemporaryFolders folders;
    int start[2];
    ASSERT_EQ(pipe(start), 0);
    std::vector<pid_t> rgpid;
    for (int i = 0; i < 4; ++i) {
      pid_t pid = fork();
      if (pid) {
        rgpid.push_back(pid);
        continue;
      }
      // read() returns 0 only when no process holds the writing end open, so each child must first
      // close its own copy.
      close(start[1]);
      char byte;
      if (read(start[0], &byte, 1)) _exit(1);  // waits until the test closes the pipe, for all at once
      for (int attempt = 0; attempt < 50; ++attempt) {
        Ref<KeyValueStore> store = openStore("register");
        if (store && store->write(text(i), i)) _exit(0);
      }
      _exit(1);
    }
    close(start[0]);
    close(start[1]);
    for (pid_t pid : rgpid) {
      int status = 0;
      EXPECT_TRUE(waitpid(pid, &status, 0) == pid && status == 0);
    }
    EXPECT_EQ(openStore("register")->rgkey().size(), 4u);
  }
}

TEST(KeyValueStore, refusesChangesWhileTheDiskIsFull) {
  TemporaryFolders folders;
  testing::Log log;
  Ref<KeyValueStore> store = openStore("register");
  store->write("loginid", "old secret");
  {
    testing::FullDisk full(1000);
    EXPECT_FALSE(store->write("loginid", "new secret"));
    EXPECT_FALSE(store->remove("loginid"));
    EXPECT_FALSE(store->writeAll({{"loginid", "new secret"}}));
    EXPECT_FALSE(store->writeAll({{"loginid", "new secret"}}));
    // A new store can't write its table now. That isn't taken for damage, so nothing is renamed,
    // and after the null a later call tries again.
    EXPECT_EQ(openStore("other"), nullptr);
  }
  EXPECT_EQ(store->read("loginid"), "old secret");
  EXPECT_TRUE(store->write("loginid", "new secret"));
  // Had writeAll() left its transaction open, the write above would have joined it and been lost
  // at closing.
  EXPECT_EQ(reopen()->read("loginid"), "new secret");
  EXPECT_NE(openStore("other"), nullptr);
  EXPECT_TRUE(log.took("KeyValueStore: register: "));
  EXPECT_TRUE(log.took("KeyValueStore: cannot open other: "));
  EXPECT_EQ(log.all(), "") << "told once, and without the values";
}

TEST(KeyValueStore, putsAsideWhatItCannotRead) {
  TemporaryFolders folders;
  openStore("register")->write("text", std::string(20'000, 'x'));
  openStore("register")->flush();
  closeStores(folders.data);
  std::string bytes = *folders.data.read("register.db");
  std::string damaged = bytes, newer = bytes, foreign = bytes;
  // The header stays intact, so the version is still read as 1, and quick_check has to find the
  // damage.
  std::fill(damaged.begin() + 4096, damaged.begin() + 8192, '#');
  newer[63] = 2;  // the position of SQLite's user version in the file
  // Version 0 is accepted only for a database without tables, and this one has a table.
  foreign[63] = 0;
  std::string rgbytes[] = {damaged, newer, foreign, bytes.substr(0, 5000), std::string(5000, '?')};

  int caside = 0;
  for (const std::string& unreadable : rgbytes) {
    testing::Log log;
    folders.data.write("register.db", unreadable);
    Ref<KeyValueStore> store = openStore("register");
    ASSERT_NE(store, nullptr);
    EXPECT_TRUE(store->rgkey().empty() && store->write("text", "new"));
    EXPECT_EQ(reopen()->read("text"), "new");
    EXPECT_EQ(folders.data.read(text("register.aside-", ++caside, ".db")), unreadable);
    EXPECT_TRUE(log.took("put aside"));
    closeStores(folders.data);
  }
}

// A crash leaves the latest changes in a file of their own.
TEST(KeyValueStore, opensABackupBesideTheChangesOfAnotherFile) {
  TemporaryFolders folders;
  reopen()->write("text", "backed up");
  closeStores(folders.data);
  std::string backup = *folders.data.read("register.db"), changes;
  // The first run's changes are merged into the file when reopen() closes it, so those of the
  // second run build on pages that the backup lacks. They are read while the store is open, as
  // closing it removes the change file.
  for (int run = 0; run < 2; ++run) {
    Ref<KeyValueStore> store = reopen();
    for (int i = 0; i < 50; ++i) store->write(text(run, " ", i), std::string(1000, 'x'));
    changes = *folders.data.read("register.db-wal");
  }
  closeStores(folders.data);

  testing::Log log;
  folders.data.write("register.db", backup);
  folders.data.write("register.db-wal", changes);
  // The first attempt fails the check and renames only the change file; the second then opens the
  // backup.
  EXPECT_EQ(openStore("register")->read("text"), "backed up");
  EXPECT_TRUE(log.took("put aside"));
  EXPECT_TRUE(folders.data.read("register.aside-1.db-wal") == changes);
}

}  // namespace keyValueStoreTest_cpp

}  // namespace platform
