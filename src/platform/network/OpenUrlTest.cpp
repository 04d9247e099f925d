/*
 * Tests openUrl() with a shell script called xdg-open, which is put first in PATH and records its
 * arguments. Then come refused addresses, a missing program, and the recording by ScriptedBrowser.
 */
#include "platform/network/OpenUrl.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <cstdlib>

#include "base/Text.h"
#include "platform/network/TextSocket.h"
#include "platform/storage/Folder.h"
#include "testing/Log.h"
#include "testing/WaitUntil.h"

namespace platform {

// Uses a script as the browser, which records its arguments.
TEST(OpenUrl, handsTheAddressOverAsOneHarmlessArgument) {
  TemporaryFolders folders;
  std::string pathProgram = folders.data.pathOf("xdg-open"), pathGiven = folders.data.pathOf("given");
  // Writes the number of arguments, then each one, with "|" after it. The record is renamed when
  // complete, so that the test never reads half of it.
  folders.data.write("xdg-open", text("#!/bin/sh\nprintf '%s|' \"$#\" \"$@\" >'", pathGiven, ".new'\n",
                                      "for f in /proc/$$/fd/*; do readlink $f | grep socket >>'", pathGiven,
                                      ".new'; done\n", "mv '", pathGiven, ".new' '", pathGiven, "'\n"));
  chmod(pathProgram.c_str(), 0700);
  std::string stPathBefore = std::getenv("PATH");
  setenv("PATH", text(folders.data.path(), ":", stPathBefore).c_str(), 1);
  // If the script inherited this socket, it would add it to the record, and the comparison would
  // fail.
  Ref<ListeningSocket> open = listenOnThisMachine();

  struct Case {
    std::string_view url, stGiven;
  } rgcase[] = {
      {"https://a.b/c?d=e&f=$(touch x);g#h", "1|https://a.b/c?d=e&f=$(touch%20x);g#h|"},
      {"HTTP://a/\"`x`\n--new", "1|HTTP://a/%22%60x%60%0A--new|"},
      {"mailto:a@b.c?subject=Grüße", "1|mailto:a@b.c?subject=Gr%C3%BC%C3%9Fe|"},
  };
  for (const Case& test : rgcase) {
    // Removes the previous record, so that the wait below can't end too early.
    folders.data.remove("given");
    EXPECT_TRUE(openUrl(test.url));
    EXPECT_TRUE(testing::waitUntil([&] { return folders.data.fExists("given"); }));
    EXPECT_EQ(folders.data.read("given"), test.stGiven);
  }

  testing::Log log;
  folders.data.remove("given");
  for (const char* url :
       {"", "file:///etc/passwd", "javascript:alert(1)", "a.b/c", "--help", " http://a/", "x;http://a"}) {
    EXPECT_FALSE(openUrl(url)) << url;
  }
  folders.data.remove("xdg-open");
  // PATH now has only this folder, from which the script is gone, so the start itself fails.
  setenv("PATH", folders.data.path().c_str(), 1);
  EXPECT_FALSE(openUrl("http://a/")) << "there is nothing to open it with";
  EXPECT_TRUE(log.took("of the kind \"javascript\" is not opened") && log.took("cannot start xdg-open"));
  setenv("PATH", stPathBefore.c_str(), 1);
  EXPECT_FALSE(folders.data.fExists("given"));

  ScriptedBrowser browser;
  EXPECT_TRUE(openUrl("http://a/b c"));
  EXPECT_EQ(browser.rgurl, std::vector<std::string>{"http://a/b%20c"});
}

}  // namespace platform
