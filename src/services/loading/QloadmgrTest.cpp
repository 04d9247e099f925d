#include "services/loading/Qloadmgr.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <any>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/helpers/Delayer.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/picture/PictureFile.h"
#include "platform/sound/Sound.h"
#include "services/loading/Qloaders.h"
#include "services/loading/Secrets.h"
#include "testing/Calls.h"
#include "testing/ErrorDialogs.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/HttpServer.h"
#include "testing/Log.h"
#include "testing/WaitUntil.h"

namespace services {

namespace qloadmgrTest_cpp {

using platform::Json, platform::Picture, platform::Sound, platform::Xml;
using testing::Calls, testing::HttpServer, testing::waitUntil;

// Receives each kind of file, as a screen would.
struct Screen : Object {
  std::vector<std::string> rgfile;

  void onJson(const Json& json) { rgfile.push_back(text("json ", json["a"].whole())); }
  void onXml(const Xml& xml) { rgfile.push_back(text("xml ", xml.name())); }
  void onPicture(const Picture& picture) { rgfile.push_back(text("picture ", picture.width())); }
  void onSound(const Ref<Sound>& sound) { rgfile.push_back(sound ? "sound" : "no sound"); }
  void onBytes(const std::string& stName, std::string_view bytes) { rgfile.push_back(text(stName, " ", bytes)); }
};

// The test itself answers the requests, and logs the outcome of each load.
class QloadmgrTest : public ::testing::Test {
 public:
  QloadmgrTest() {
    Version::init("main7", "core8");
    WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
  }

  Ref<Qloader> load(std::string_view name, Qloadmgr* qloadmgr = nullptr, int32_t dtickStartDelay = 0) {
    LoadOptions options{.functionError = {this, &QloadmgrTest::onError}, .dtickStartDelay = dtickStartDelay};
    Qloadmgr::Complete complete{this, &QloadmgrTest::onComplete, std::string(name)};
    std::string url = text("http://web/", name);
    return qloadmgr ? qloadmgr->pushFile(url, complete, options) : Qloadmgr::addFile(url, complete, options);
  }
  void onComplete(const std::string& name, const Asset& asset) { stEvents += text(name, asset ? "+ " : "- "); }
  void onError(Qloader* qloader) { stEvents += text("error:", qloader->url().back(), " "); }
  std::string took() { return std::exchange(stEvents, std::string()); }
  bool fFinished() { return !Qloader::fAnyLoadingInProgress(); }

  testing::Frames frames;
  testing::GameContext context;
  testing::ErrorDialogs dialogs;
  testing::Log log;
  std::string stEvents;
};

TEST_F(QloadmgrTest, handsOverEachKindOfFileAsWhatItIs) {
  auto server = make<HttpServer>();
  auto screen = make<Screen>();
  std::string bytesPng = platform::writePng(Picture(3, 2, 0xFF00FF00));
  AxiomaticSettings::mkFromJSON(
      text(R"({"env": "qyhome", "world": "corvella", "main-url": ")", server->url("/qy/"), "\"}"));
  HelperDeveloper::overrideServers(text("web=", server->listening->port()));
  WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
  struct File {
    std::string path, bytes;
    Qloadmgr::Complete functionComplete;
    const Kfiletype* kfiletype;
  } rgfile[] = {
      {"/a.JSON", R"({"a": 5})", {screen.get(), &Screen::onJson}},
      {"/b.pex", "<effect/>", {screen.get(), &Screen::onXml}},
      {"/c.png", bytesPng, {screen.get(), &Screen::onPicture}},
      {"/d.mp3", "", {screen.get(), &Screen::onSound}},
      {"/e.txt", "words", {screen.get(), &Screen::onBytes, "text"}},
      {"/f.bin.zip", "PK", {screen.get(), &Screen::onBytes, "data"}},
      {"/g.xml", "<a/>", {screen.get(), &Screen::onBytes, "raw"}, Kfiletype::Text},
      {"/qy/items/hat/item.cask", "art", {screen.get(), &Screen::onBytes, "item"}},
  };
  for (const File& file : rgfile) {
    server->mp_stPath_answer[file.path] = HttpServer::answerOf(file.bytes);
    Qloadmgr::addFile(server->url(file.path), file.functionComplete, {.kfiletype = file.kfiletype});
  }
  EXPECT_TRUE(screen->rgfile.empty());
  ASSERT_TRUE(waitUntil([&] { return fFinished(); }));
  std::sort(screen->rgfile.begin(), screen->rgfile.end());
  EXPECT_EQ(screen->rgfile, (std::vector<std::string>{"data PK", "item art", "json 5", "picture 3", "raw <a/>", "sound",
                                                      "text words", "xml effect"}));
}

TEST_F(QloadmgrTest, asksForTheVersionOfWhatItLoads) {
  platform::ScriptedHttp http;
  load("a");
  load("a?b=1");
  load("games/info/x");
  Qloadmgr::addRequest("http://web/servlet", {{"userID", "5"}}, nullptr);
  EXPECT_EQ(http.request(0).url, "http://web/a?v=main7");
  EXPECT_EQ(http.request(1).url, "http://web/a?b=1&v=main7");
  EXPECT_EQ(http.request(2).url, "http://web/games/info/x?v=core8");
  EXPECT_EQ(http.request(3).url, "http://web/servlet");

  testing::GameContext phone(Kenv::Home, Kworld::Corvella, Kruntime::Mobile);
  load("modules/x");
  EXPECT_EQ(http.request(4).url, text("http://web/modules/x?v=", Version::client()));
}

TEST_F(QloadmgrTest, runsSoManyAtOnceInTheirOrder) {
  platform::ScriptedHttp http;
  Calls allComplete([&](Qloadmgr*) { stEvents += "all"; });
  auto qloadmgr = make<Qloadmgr>(2, allComplete);
  Ref<Qloader> qloaderA = load("a", qloadmgr);
  load("b", qloadmgr);
  Ref<Qloader> qloaderC = load("c", qloadmgr);
  load("d", qloadmgr);
  load("e", qloadmgr);
  load("f", qloadmgr, 3000);
  EXPECT_THROW(qloadmgr->pushQloader(qloaderA, nullptr), Error);
  EXPECT_EQ(http.crequest(), 2);

  // A success, a failure and a cancel each let the next load start. One that is cancelled while it waits never starts.
  qloaderC->cancel();
  http.answer(1, "b");
  EXPECT_EQ(http.request(2).url, "http://web/d?v=main7");
  http.answer(0, {.status = 404});
  EXPECT_EQ(http.crequest(), 4);  // the second attempt
  http.answer(3, {.status = 404});
  EXPECT_EQ(http.request(4).url, "http://web/e?v=main7");
  EXPECT_EQ(took(), "b+ a- error:a ");

  // The time in the queue counts toward the start delay.
  frames.pass(2000);
  http.answer(2, "d");
  frames.pass(900);
  EXPECT_EQ(http.crequest(), 5);
  frames.pass(200);
  EXPECT_EQ(http.request(5).url, "http://web/f?v=main7");
  http.answer(5, "f");
  qloadmgr->rgqloader().at(0)->cancel();
  EXPECT_EQ(took(), "d+ f+ all");
  EXPECT_FALSE(http.fWaiting(4));
  EXPECT_TRUE(fFinished());
}

TEST_F(QloadmgrTest, aCallbackMayCancelPushDisposeAndThrow) {
  platform::ScriptedHttp http;
  Ref<Qloader> qloaderSelf;
  auto qloadmgr = make<Qloadmgr>(1);
  Calls cancelsItself([&] {
    qloaderSelf->cancel();
    load("b", qloadmgr);
  });
  Calls throws([&] { throw Error("from a callback"); });
  qloaderSelf = qloadmgr->pushFile("http://web/a", cancelsItself);
  qloadmgr->pushFile("http://web/x", throws);
  http.answer(0, "a");
  EXPECT_THROW(http.answer(1, "x"), Error);
  http.answer(2, "b");
  EXPECT_EQ(took(), "b+ ");

  // After a cancel, not even the failure is reported.
  Calls cancels([&] { qloaderSelf->cancel(); });
  qloaderSelf = qloadmgr->pushFile("http://web/f", cancels, {.functionError = {this, &QloadmgrTest::onError}});
  http.answer(3, {.status = 404});
  http.answer(4, {.status = 404});
  EXPECT_EQ(took(), "");
  EXPECT_TRUE(log.took("(404) Not Found") && log.took("-Could not load"));

  Calls disposes([&] { qloadmgr->dispose(); });
  qloadmgr->pushFile("http://web/c", disposes);
  load("d", qloadmgr);
  http.answer(5, "c");
  load("e", qloadmgr);
  EXPECT_EQ(http.crequest(), 6);
  EXPECT_EQ(took(), "");
  EXPECT_TRUE(fFinished());
}

TEST_F(QloadmgrTest, tellsOfAFailureAtItsLevel) {
  platform::ScriptedHttp http;
  Qloadmgr::addFile("http://web/a?sessionID=x1", nullptr, {.kloadfail = Kloadfail::Error});
  http.answer(0, {.failure = platform::HttpFailure::Io, .stError = "no route"});
  http.answer(1, {.status = 404});
  ASSERT_EQ(dialogs.count(), 2);
  EXPECT_EQ(dialogs[0].stMessage,
            "WARNING: I/O error. Failed to load asset, usually caused by file not found.\n\n"
            "HTTP STATUS: (404) Not Found\n\nURL: http://web/a?sessionID=********");
  EXPECT_EQ(dialogs[1].stMessage,
            HelperErrorMessage::genReloadMessage() + "\n\n-Could not load: http://web/a?sessionID=********");
  EXPECT_TRUE(dialogs[0].onOK && dialogs[1].onOK) << "the player goes on";
  EXPECT_TRUE(log.took("(404) Not Found") && log.took("-Could not load"));

  // A file that can't be read is fetched once more, past all caches. If a document then still can't be read, the load
  // succeeds, but the result is empty.
  load("b.json");
  http.answer(2, "<html>");
  ASSERT_TRUE(waitUntil([&] { return http.crequest() == 4; }));
  EXPECT_FALSE(http.request(2).fPastCaches);
  EXPECT_TRUE(http.request(3).fPastCaches);
  http.answer(3, "<html>");
  ASSERT_TRUE(waitUntil([&] { return fFinished(); }));
  EXPECT_EQ(took(), "b.json- ");
  EXPECT_TRUE(log.took("Qloadmgr - Cannot parse json: http://web/b.json"));
  load("c.png");
  http.answer(4, "<html>");
  ASSERT_TRUE(waitUntil([&] { return http.crequest() == 6; }));
  http.answer(5, "<html>");
  ASSERT_TRUE(waitUntil([&] { return fFinished(); }));
  EXPECT_EQ(took(), "c.png- error:g ");
  EXPECT_TRUE(log.took("-Could not load: http://web/c.png"));

  // In developer debug mode the error is thrown, but the queue goes on.
  Debugging::fDevDebugMode = true;
  Qloadmgr::addFile("http://web/d", {this, &QloadmgrTest::onComplete, "d"}, {.kloadfail = Kloadfail::Error});
  http.answer(6, {.status = 500});
  EXPECT_ANY_THROW(http.answer(7, {.status = 500}));
  Debugging::fDevDebugMode = false;
  EXPECT_TRUE(log.took("(500) Internal Server Error"));
  EXPECT_EQ(took(), "d- ");
  EXPECT_TRUE(fFinished());
  EXPECT_EQ(Qloader::descriptiveHttpStatus(306), "(306) (Unused)");
  EXPECT_EQ(Qloader::descriptiveHttpStatus(505), "Could not recognize http status of 505");
}

TEST_F(QloadmgrTest, readsAFileInTheCallersOwnWay) {
  platform::ScriptedHttp http;
  Calls taken([&](const std::any& length) {
    stEvents += length.has_value() ? text(std::any_cast<std::size_t>(length), " ") : "none ";
  });
  auto read = [](std::string& bytes) {
    if (bytes.starts_with("cut")) throw Error("cut off");
    return std::any(bytes.size());
  };
  for (int i = 0; i < 2; ++i) {
    Qloadmgr::addFile(text("http://web/", i), taken, {.read = read});
    http.answer(2 * i, "cut");
    ASSERT_TRUE(waitUntil([&] { return http.crequest() == 2 * i + 2; }));
    http.answer(2 * i + 1, i ? "cut again" : "whole");
    ASSERT_TRUE(waitUntil([&] { return fFinished(); }));
  }
  EXPECT_EQ(took(), "5 none ");
  EXPECT_TRUE(log.took("Cannot parse binary: http://web/1"));
}

// Code modules are refused, and so is item art from servers that the settings don't name.
TEST_F(QloadmgrTest, refusesCodeAndForeignArt) {
  platform::ScriptedHttp http;
  const char* rgurl[] = {"http://localhost:8080/qy//modules/platform/shell.cask",
                         "http://localhost:8080.example/qy/item.cask", "http://elsewhere/item.cask"};
  for (int i = 0; i < 3; ++i) {
    Qloadmgr::addFile(rgurl[i], {this, &QloadmgrTest::onComplete, "x"});
    http.answer(i, "bytes");
    EXPECT_EQ(took(), "x- ") << rgurl[i];
    EXPECT_TRUE(log.took("no item art is loaded from this address"));
  }
}

// A phone's file cache whose contents a test can see.
struct Cache : ICacheFiles {
  std::map<std::string, std::string> mp_url_bytes;
  std::vector<std::string> rgurlAsked;

  bool fInCache(const std::string& url) override { return mp_url_bytes.count(url); }
  void load(const std::string& url, const Callback<void(std::string&)>& callback) override {
    rgurlAsked.push_back(url);
    Delayer::nextFrame({this, &Cache::answer, url, callback});
  }
  void answer(const std::string& url, const Callback<void(std::string&)>& callback) {
    std::string bytes = mp_url_bytes[url];
    callback(bytes);
  }
  void save(const std::string& url, const std::string& bytes) override { mp_url_bytes.emplace(url, bytes); }
};

TEST_F(QloadmgrTest, keepsFilesOnPhones) {
  platform::ScriptedHttp http;
  auto cache = make<Cache>();
  Qloader::setFileCache(cache);
  load("a.dat");
  load("b.json");
  http.answer(0, "first");
  http.answer(1, "{}");
  ASSERT_TRUE(waitUntil([&] { return fFinished(); }));
  EXPECT_EQ(cache->mp_url_bytes, (std::map<std::string, std::string>{{"http://web/a.dat", "first"}}));
  load("a.dat");
  frames.next();
  EXPECT_EQ(took(), "a.dat+ b.json+ a.dat+ ");
  EXPECT_EQ(http.crequest(), 2);

  // A file that is empty or damaged in the cache is loaded from the server.
  cache->mp_url_bytes = {{"http://web/c.dat", ""}, {"http://web/d.png", "damaged"}};
  load("c.dat");
  load("d.png");
  frames.next();
  ASSERT_TRUE(waitUntil([&] { return http.crequest() == 4; }));
  http.answer(2, "c");
  http.answer(3, platform::writePng(Picture(1, 1)));
  ASSERT_TRUE(waitUntil([&] { return fFinished(); }));
  EXPECT_EQ(took(), "c.dat+ d.png+ ");
}

TEST_F(QloadmgrTest, aSoundIsThereFromTheStart) {
  platform::ScriptedHttp http;
  auto qloader = make<QloaderSound>("http://web/a.mp3");
  make<Qloadmgr>(1)->pushQloader(qloader, {this, &QloadmgrTest::onComplete, "a"});
  Ref<Sound> soundBegun = qloader->sound();
  http.receive(0, "dam");
  http.answer(0, {.status = 500});
  Ref<Sound> sound = qloader->sound();
  EXPECT_TRUE(soundBegun->fComplete());
  EXPECT_FALSE(sound->fComplete());
  std::string bytes = "RIFF....WAVEfmt ....";
  http.receive(1, bytes.substr(0, 5));
  http.answer(1, bytes.substr(5));
  EXPECT_TRUE(sound->fComplete());
  EXPECT_EQ(took(), "a+ ");
  EXPECT_TRUE(log.took(text("Cannot read the sound http://web/a.mp3, ", bytes.size(), " bytes")));
}

struct Tracker : Qloadtrack {
  std::string stEvents;
  void addQloader(Qloader*) override { stEvents += "start "; }
  void notifyQloaderProgress(Qloader*, double fraction) override { stEvents += text(fraction, " "); }
  void notifyQloaderComplete(Qloader*, bool fSuccess) override { stEvents += fSuccess ? "done " : "failed "; }
};

TEST_F(QloadmgrTest, tellsProgressToItsCallerAndTheTracker) {
  platform::ScriptedHttp http;
  auto tracker = make<Tracker>();
  Qloader::setQloadtrack(tracker);
  Calls progress([&](Qloader* qloader, double fraction) {
    EXPECT_EQ(qloader->pctDone(), fraction);
    stEvents += text(fraction, " ");
  });
  Qloadmgr::addFile("http://web/a", nullptr, {.functionProgress = progress});
  http.progress(0, 1, 4);
  http.progress(0, 2, 4);
  http.answer(0, {.status = 500});
  http.answer(1, "a");
  Ref<Qloader> qloader = load("b");
  qloader->cancel();
  EXPECT_EQ(took(), "0.25 0.5 ");
  EXPECT_EQ(tracker->stEvents, "start 0.25 0.5 done start ");
}

TEST_F(QloadmgrTest, logsRequestsWithoutSecrets) {
  platform::ScriptedHttp http;
  Debugging::fLogHttpRequests = true;
  Qloadmgr::addRequest("http://web/login", {{"email", "a@b.cd"}, {"password", "s3cret"}},
                       {this, &QloadmgrTest::onComplete, "login"}, {}, platform::HttpMethod::Post);
  http.answer(0, R"({"userid":1001,"loginid":"s3cret"})");
  Debugging::fLogHttpRequests = false;
  EXPECT_EQ(took(), "login+ ");
  EXPECT_TRUE(log.took("    email: a@b.cd"));
  EXPECT_TRUE(log.took(R"(    response:{"userid":1001,"loginid":"********"})"));
  EXPECT_EQ(log.all().find("s3cret"), std::string::npos) << log.all();
}

TEST(Secrets, areNotWrittenDown) {
  const char* rgcase[][2] = {
      {"", ""},
      {"http://a/b?pinned=1&PIN=1234&x=2", "http://a/b?pinned=1&PIN=********&x=2"},
      {R"({"loginid" : "a1", "userid":5, "sessionID":7})",
       R"({"loginid" : "********", "userid":5, "sessionID":********})"},
      {"<r><loginid>a1</loginid></r>", "<r><loginid>********</loginid></r>"},
      {R"({"password":"a, b&c; d","loginid":"","x":1})", R"({"password":"********","loginid":"","x":1})"},
      {"access_token=", "access_token="},
      {"machine-id=qy1&ccCVV2=123", "machine-id=********&ccCVV2=********"},
      {"accessToken=a&finger1=b&purchaseToken=c", "accessToken=********&finger1=********&purchaseToken=********"},
      {"Wrong password", "Wrong password"},
      {"The password is missing", "The password is missing"},
  };
  for (const auto& [text, expected] : rgcase) EXPECT_EQ(withoutSecrets(text), expected);
}

TEST(Kfiletype, isToldByTheEnding) {
  struct Case {
    std::string_view url;
    const Kfiletype* kfiletype;
  } rgcase[] = {
      {"http://a/b.JSON?x=1", Kfiletype::JSON},
      {"b.json.gz", Kfiletype::Binary},
      {"b.bin.zip", Kfiletype::Binary},
      {"b.htm", Kfiletype::Text},
      {"b.mp3?v=1.png", Kfiletype::Sound},
      {"a.png/b", Kfiletype::Binary},
      {"", Kfiletype::Binary},
      {"png", Kfiletype::Binary},
      {"b.cask", Kfiletype::CASK},
  };
  for (const Case& test : rgcase) EXPECT_EQ(Kfiletype::fromUrl(test.url), test.kfiletype) << test.url;
}

}  // namespace qloadmgrTest_cpp

}  // namespace services
