#include "platform/storage/Folder.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "base/Text.h"
#include "platform/clock/Clock.h"
#include "testing/Calls.h"
#include "testing/FullDisk.h"
#include "testing/Log.h"
#include "testing/WaitUntil.h"

namespace platform {

namespace folderTest_cpp {

int rights(const std::string& path) {
  struct stat facts = {};
  stat(path.c_str(), &facts);
  return facts.st_mode & 0777;
}

}  // namespace folderTest_cpp

TEST(Folder, keepsWholeFilesForTheirUserOnly) {
  TemporaryFolders folders;
  const Folder& data = dataFolder();
  std::string bytes("a\0b", 3);
  EXPECT_TRUE(data.write("cache/1.0/bell.mp3", bytes));
  EXPECT_TRUE(data.write("cache/empty", ""));
  EXPECT_EQ(data.read("cache/1.0/bell.mp3"), bytes);
  EXPECT_EQ(data.read("cache/empty"), "");
  EXPECT_EQ(data.read("cache/missing"), std::nullopt);
  EXPECT_EQ(data.read("cache"), std::nullopt);
  EXPECT_EQ(folderTest_cpp::rights(data.pathOf("cache/1.0/bell.mp3")), 0600);
  EXPECT_EQ(folderTest_cpp::rights(data.pathOf("cache/1.0")), 0700);

  std::vector<FileEntry> rgentry = data.list("cache");
  ASSERT_EQ(rgentry.size(), 2u);
  EXPECT_TRUE(rgentry[0].name == "1.0" && rgentry[0].fFolder);
  EXPECT_TRUE(rgentry[1].name == "empty" && !rgentry[1].fFolder && rgentry[1].cbyte == 0);
  EXPECT_NEAR(data.list("cache/1.0")[0].date, clock().date(), 60'000);
  EXPECT_TRUE(data.list("missing").empty());

  // If the disk is full, the old file stays unchanged, and no partial one is left.
  {
    testing::FullDisk full(1000);
    EXPECT_FALSE(data.write("cache/empty", std::string(5000, 'x')));
  }
  EXPECT_EQ(data.read("cache/empty"), "");
  EXPECT_EQ(data.list("cache").size(), 2u);

  EXPECT_TRUE(data.remove("cache"));
  EXPECT_TRUE(data.remove("cache"));
  EXPECT_TRUE(data.list().empty());
}

TEST(Folder, readsAndWritesWithoutWaiting) {
  TemporaryFolders folders;
  std::string stEvents;
  testing::Calls written([&](bool fWritten) { stEvents += text(fWritten, " "); });
  testing::Calls read([&](std::optional<std::string>& bytes) { stEvents += bytes.value_or("none") + " "; });
  cacheFolder().writeLater("a/b", "content", written);
  EXPECT_TRUE(testing::waitUntil([&] { return !stEvents.empty(); }));
  cacheFolder().readLater("a/b", read);
  EXPECT_EQ(stEvents, "true ");
  EXPECT_TRUE(testing::waitUntil([&] { return stEvents.size() > 5; }));
  cacheFolder().readLater("a/c", read);
  EXPECT_TRUE(testing::waitUntil([&] { return stEvents.ends_with("none "); }));
  EXPECT_EQ(stEvents, "true content none ");

  // If a file is written several times, the latest content remains, however long the others take.
  stEvents.clear();
  cacheFolder().writeLater("a/b", std::string(30'000'000, 'x'), written);
  cacheFolder().writeLater("a/b", "second", written);
  cacheFolder().writeLater("a/b", "last", written);
  EXPECT_TRUE(testing::waitUntil([&] { return stEvents == "true true true "; }));
  EXPECT_TRUE(cacheFolder().read("a/b") == "last");
}

TEST(Folder, isNeverLeft) {
  TemporaryFolders folders;
  Folder inner(folders.data.pathOf("inner"));
  folders.data.write("outside", "untouched");
  testing::Log log;
  std::string_view rgname[] = {"..", "../outside", "a/../../outside", "a/..", "/etc/hostname", "/",
                               ".",  "./x",        {"a\0b", 3}};
  for (std::string_view name : rgname) {
    EXPECT_FALSE(inner.write(name, "x")) << name;
    EXPECT_FALSE(inner.read(name)) << name;
    EXPECT_FALSE(inner.remove(name)) << name;
    EXPECT_FALSE(inner.fExists(name)) << name;
    EXPECT_TRUE(inner.list(name).empty()) << name;
  }
  EXPECT_TRUE(log.took("a name that leads out of"));
  EXPECT_FALSE(inner.remove(""));
  EXPECT_TRUE(inner.write("..a/b..c/...", "x")) << "dots in a name are no harm";
  EXPECT_EQ(folders.data.read("outside"), "untouched");
}

}  // namespace platform
