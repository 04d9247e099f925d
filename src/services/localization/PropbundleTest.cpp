/*
 * Runs bundles and languages together against scripted answers, from the first download to
 * changes, failures and a new start, and then tests the two text formats by themselves. Requests
 * are numbered in the order in which they are sent, so the numbers in the tests also check which
 * downloads are started, repeated or cancelled. Each answer waits until its file has been read,
 * and the checks after it see the result. The same counter serves all callbacks of a test.
 */
#include "services/localization/Propbundle.h"

#include <gtest/gtest.h>

#include <functional>

#include "base/Error.h"
#include "core/display_strings/FString.h"
#include "platform/background/Background.h"
#include "platform/network/HttpClient.h"
#include "platform/storage/Folder.h"
#include "services/localization/Klocale.h"
#include "services/storage/HelperSharedObject.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/WaitUntil.h"

namespace services {

// The two bundles of the start-up. The test answers in place of the content server.
class PropbundleTest : public ::testing::Test {
 protected:
  PropbundleTest() {
    Version::init("1", "1");
    WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
  }
  // The file's name in a request's address, which ends with a version.
  std::string file(int irequest) {
    std::string url = http.request(irequest).url;
    // Cuts off the version. There must be a question mark, since resize() throws for npos.
    url.resize(url.find('?'));
    return url.substr(url.rfind('/') + 1);
  }
  // Waits, since texts are read on another thread.
  void answer(int irequest, std::string_view bytes) {
    http.answer(irequest, bytes);
    ::testing::waitUntil([] { return !platform::fWorkPending(); });
  }
  // Both bundles have "qy.a", to show which one wins, and "qy.only" is in the first alone, to show
  // that the search goes on. As "strings" is answered last, it is registered last and searched
  // first.
  void loadBoth() {
    for (const char* name : {"register", "strings"}) {
      Propbundle::build(text("http://cdn/config/", name), Klocale::current())->load({[](Propbundle* propbundle) {
        Propbundle::addPropbundle(propbundle);
      }});
    }
    answer(0, writeStringBundle({{"qy.a", "register"}, {"qy.only", "first"}}));
    answer(1, writeStringBundle({{"qy.a", "hello {0}"}, {"language.fr", "French"}}));
  }

  ::testing::Frames frames;
  ::testing::GameContext context;
  ::testing::Log log;
  platform::TemporaryFolders folders;
  platform::ScriptedHttp http;
  int ccalled = 0;
  ::testing::Calls<std::function<void()>> called{[this] { ++ccalled; }};
};

TEST_F(PropbundleTest, speaksThePlayersLanguage) {
  loadBoth();
  EXPECT_EQ(file(0) + " " + file(1), "register_en.bin.zip strings_en.bin.zip");
  // These two objects are kept through the whole test. Their later values show that a text is
  // looked up when it is shown and not when it is made.
  FString hello = LS("qy.a", "you"), only = LS("qy.only");
  EXPECT_EQ(hello.toString(), "hello you");
  EXPECT_EQ(only.toString(), "first");
  EXPECT_EQ(LS("qy.b").toString(), "INVALID: qy.b");
  EXPECT_EQ(Klocale::French.nameUI().toString(), "French");

  // English is current already, so there is neither a request nor a callback.
  Klocale::setCurrentLocale(Klocale::English, called);
  EXPECT_EQ(http.crequest(), 2);
  Klocale::setCurrentLocale(Klocale::French, called);
  EXPECT_TRUE(Klocale::fNeedToUpdateServer());
  // The bundles switch in the order of the search, so "strings" comes before "register".
  EXPECT_EQ(file(2) + " " + file(3), "strings_fr.bin.zip register_fr.bin.zip");
  answer(2, writeStringBundle({{"qy.a", "salut {0}"}}));
  // Half of the change is done: one bundle speaks French and the other still English. Until the
  // second has its texts, nothing is stored and nobody is called.
  EXPECT_EQ(hello.toString() + ", " + only.toString(), "salut you, first");
  EXPECT_EQ(ccalled, 0);
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Locale), "");
  answer(3, writeStringBundle({{"qy.only", "premier"}}));
  EXPECT_EQ(ccalled, 1);
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Locale), "fr");
  EXPECT_EQ(only.toString(), "premier");

  // If the player changes his choice at once, the last one counts.
  Klocale::setCurrentLocale(Klocale::Romanian, called);
  Klocale::setCurrentLocale(Klocale::Portugese, called);
  // Requests 4 and 5 were for Romanian and are cancelled; 6 and 7 ask for Portuguese.
  EXPECT_FALSE(http.fWaiting(4) || http.fWaiting(5));
  answer(6, writeStringBundle({{"qy.a", "oi {0}"}}));
  // If a language can't be loaded, all texts are in the old one again, and the callbacks come.
  answer(7, "<html>Not here</html>");
  // The loader asks a second time before it gives up, so the file has to fail twice.
  answer(8, "<html>Not here</html>");
  EXPECT_TRUE(log.took("No texts from http://cdn/config/register_pt.bin.zip"));
  EXPECT_EQ(Klocale::current(), Klocale::French);
  // "strings" already had Portuguese and must load French again. "register" has kept its French
  // texts, so it sends no request.
  EXPECT_EQ(file(9), "strings_fr.bin.zip");
  answer(9, writeStringBundle({{"qy.a", "salut {0}"}}));
  // "register" needs no download and therefore reports in the next frame; only then is the return
  // to French complete.
  frames.next();
  // One call for French, one for Romanian, which was given up, and one for Portuguese, which
  // failed.
  EXPECT_EQ(ccalled, 3);
  EXPECT_EQ(hello.toString() + ", " + only.toString(), "salut you, premier");
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Locale), "fr");
  EXPECT_THROW(Klocale::setCurrentLocale(nullptr, called), Error);
}

TEST_F(PropbundleTest, beginsInEnglishWhereTheLanguageCantBeHad) {
  // Must come before the first call of current(), which reads the storage only while no language
  // is set.
  HelperSharedObject::write(KstorageKey::Locale, "de");
  Ref<Propbundle> propbundle = Propbundle::build("http://cdn/config/strings", Klocale::current());
  propbundle->load(called);
  // Two attempts for German, then two for English.
  for (int i = 0; i < 4; ++i) http.answer(i, {.status = 404});
  EXPECT_FALSE(propbundle->fLoaded());
  EXPECT_EQ(ccalled, 0);
  EXPECT_TRUE(log.took("strings_de.bin.zip") && log.took("strings_en.bin.zip"));

  // The callback of the first attempt was dropped, so this one adds a single call.
  propbundle->load(called);
  answer(4, writeStringBundle({{"qy.a", "hello"}}));
  EXPECT_EQ(ccalled, 1);
  EXPECT_EQ(Klocale::current(), Klocale::English);
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::Locale), "de") << "the next start tries again";
}

TEST_F(PropbundleTest, beginsWithTheLanguageThatWasKept) {
  struct {
    const char* kept;
    // Turkish is accepted though players can't choose it, and "pl" is unknown because the code of
    // Polish is "po".
    const Klocale* klocale;
  } cases[] = {{"", Klocale::English}, {"ro", Klocale::Romanian}, {"tr", Klocale::Turkish}, {"pl", Klocale::English}};
  // Each case needs a new context, or current() would go on returning the language of the first.
  for (auto& expected : cases) {
    ::testing::GameContext context;
    if (*expected.kept) HelperSharedObject::write(KstorageKey::Locale, expected.kept);
    EXPECT_EQ(Klocale::current(), expected.klocale) << expected.kept;
  }
  EXPECT_EQ(Klocale::German.toString(), "[Locale :de]");
}

TEST(StringTable, readsWhatItWrites) {
  StringTable texts{{"qy.a", "b A"}, {"qy.long", std::string(60000, 'x')}, {"qy.empty", ""}};
  std::string bytes = writeStringBundle(texts);
  EXPECT_EQ(readStringBundle(bytes), texts);
  EXPECT_TRUE(readStringBundle(writeStringBundle({})).empty());
  // Wherever the file is cut off, reading must throw and not return a part of the table.
  for (std::size_t cbyte = 0; cbyte < bytes.size(); ++cbyte) {
    EXPECT_THROW(readStringBundle(std::string_view(bytes).substr(0, cbyte)), Error) << cbyte;
  }
}

TEST(StringTable, readsTextsAsPeopleWriteThem) {
  ::testing::Log log;
  EXPECT_EQ(parseProperties("\xEF\xBB\xBF"
                            "a = b \\u0041\n#x=y\n #x=y\n=y\nnothing\nk\\x=y\nslash=a\\\\b\\\nline=1\\r\\n2\\n3\\t4\r\n"
                            "twice=1\ntwice = 2 = two\nother=\\=\\u00e9t\\u\nsmile=\\ud83d\\ude00!"),
            (StringTable{{"a", "b A"},
                         {"#x", "y"},
                         {"slash", "a\\b\\"},
                         {"line", "1\r2\n3\t4"},
                         {"twice", "2 = two"},
                         {"smile", "\xF0\x9F\x98\x80!"},
                         {"other", std::string("=\xC3\xA9t\0", 5)}}));
  EXPECT_TRUE(log.took("ignoring invalid key k\\x"));
}

}  // namespace services
