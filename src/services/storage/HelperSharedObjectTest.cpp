#include "services/storage/HelperSharedObject.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "platform/storage/Folder.h"
#include "services/storage/HelperCookie.h"
#include "testing/CookiePage.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

using Stored = platform::StoredValue;

TEST(HelperSharedObject, readsEveryKindOfValue) {
  testing::Log log;
  testing::GameContext context;
  platform::TemporaryFolders folders;
  struct {
    Stored value;
    const char* st;
    double number;
    bool flag;
  } cases[] = {
      {Stored(), "", 0, false},    {false, "", 0, false},       {0, "", 0, false},    {"", "", 0, false},
      {true, "true", NAN, true},   {"true", "true", NAN, true}, {"1", "1", 1, false}, {12.5, "12.5", 12.5, false},
      {"12px", "12px", 12, false}, {1001, "1001", 1001, false},
  };
  for (auto& expected : cases) {
    if (expected.value) HelperSharedObject::write(KstorageKey::ChatStyle, expected.value);
    EXPECT_EQ(HelperSharedObject::hasValue(KstorageKey::ChatStyle), bool(expected.value));
    EXPECT_EQ(HelperSharedObject::readString(KstorageKey::ChatStyle), expected.st);
    EXPECT_EQ(HelperSharedObject::readBoolean(KstorageKey::ChatStyle), expected.flag) << expected.st;
    double number = HelperSharedObject::readNumber(KstorageKey::ChatStyle);
    EXPECT_TRUE(number == expected.number || (std::isnan(number) && std::isnan(expected.number))) << expected.st;
  }
}

TEST(HelperSharedObject, stillReadsWhatAnEarlierClientKept) {
  testing::Log log;
  testing::GameContext context;
  platform::TemporaryFolders folders;
  Ref<platform::KeyValueStore> before = platform::openStore("mbx__brannock");
  before->write("email", "old@x.example");
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Email), "old@x.example");
  HelperSharedObject::write(KstorageKey::Email, "new@x.example", true);
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Email), "new@x.example");
  EXPECT_EQ(before->read("email"), Stored("old@x.example"));
  HelperSharedObject::remove(KstorageKey::Email);
  EXPECT_FALSE(HelperSharedObject::hasValue(KstorageKey::Email));
}

TEST(HelperSharedObject, livesWithoutAStore) {
  testing::Log log;
  testing::GameContext context;
  platform::TemporaryFolders folders;
  ASSERT_TRUE(folders.data.write("register.db/x", "a folder stands where the store should be"));
  for (int i = 0; i < 2; ++i) {
    HelperSharedObject::write(KstorageKey::Email, "a@x.example", true);
    HelperSharedObject::remove(KstorageKey::Email);
    EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Email), "");
  }
  EXPECT_TRUE(log.took("The local store register cannot be opened"));
  EXPECT_FALSE(log.took("cannot be opened\nError")) << "it is told once";
}

TEST(HelperCookie, keepsValuesInTheHostingPage) {
  testing::Log log;
  testing::GameContext context(Kenv::Pellory, Kworld::Corvella, Kruntime::Web);
  testing::CookiePage page;
  Debugging::fVerifyCookiesAndSharedObjectSaves = true;
  HelperSharedObject::write(KstorageKey::LoginId, "s3cret");
  HelperSharedObject::write(KstorageKey::MachineId, "s3cret");
  HelperSharedObject::write(KstorageKey::Locale, "pt");
  HelperSharedObject::write({"own", false}, 5);
  EXPECT_EQ(page.cookies["loginid"].text(), "s3cret");
  EXPECT_EQ(page.cookies["mbx__pellory__own"], platform::Json(5));
  EXPECT_EQ(HelperSharedObject::readNumber({"own", false}), 5);
  HelperSharedObject::remove(KstorageKey::LoginId);
  EXPECT_FALSE(HelperSharedObject::hasValue(KstorageKey::LoginId));
  Debugging::fVerifyCookiesAndSharedObjectSaves = false;
  EXPECT_TRUE(log.took("Saved cookie locale: pt"));
  EXPECT_FALSE(log.took("s3cret"));

  page.fFailing = true;
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Locale), "");
  EXPECT_TRUE(log.took("error calling MBX.web.getCookie : "));

  testing::GameContext installed;
  EXPECT_THROW(HelperCookie::getCookie(KstorageKey::Locale), Error);
}

}  // namespace services
