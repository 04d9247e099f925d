/*
 * Sends the requests that the start depends on, and passes each result to a callback. On a phone
 * `queryMobileServer` finds the server first: its answer can end the start with a maintenance
 * picture or a message, or else it sets the main URL and leads on to the settings query.
 * `HelperGameServerHost` asks for the game's host and port under a time limit whose dialog can
 * repeat the request. A separate check tells whether a test file can be loaded.
 */
#include "app/startup/StartupServlets.h"

#include <cmath>

#include "app/mobile/MobileSingleton.h"
#include "app/startup/CaskTopGuy.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/HelperDob.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/Shapes.h"
#include "platform/picture/PictureFile.h"
#include "platform/storage/Folder.h"
#include "services/error_dialogs/HelperSystemDialog.h"
#include "services/error_dialogs/HelperTimeoutError.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/Settings.h"
#include "services/game_context/URLs.h"
#include "services/game_context/Version.h"
#include "services/loading/Qloadmgr.h"
#include "services/session/HelperJSON.h"

namespace app {

namespace startupServlets_cpp {

// Sends a request. A failure isn't reported to the player here, since the caller does that.
void ask(const std::string& url, platform::UrlVariables variables, const Qloadmgr::Complete& complete,
         std::any (*read)(std::string&) = nullptr) {
  Qloadmgr::addRequest(url, std::move(variables), complete,
                       {.kloadfail = Kloadfail::Warning, .kfiletype = Kfiletype::Binary, .read = read});
}

// The picture for maintenance, which is packaged with the client. It is centred in the window, and never enlarged.
class SpriteMaintenance : public glaze::Image {
 public:
  SpriteMaintenance(glaze::Stage& stage, glaze::Texture* texture) : Image(texture) {
    setName("maintenance.png");
    // Must come before `place`, which takes the size from the stage that the picture is on.
    stage.addChild(this);
    stage.resized.add({this, &SpriteMaintenance::place});
    place();
  }

 private:
  void onDispose() override {
    // The texture was made for this picture alone, so it goes with it.
    texture()->dispose();
    Image::onDispose();
  }
  void place() {
    // Back to full size before fitting. Otherwise a picture shrunk for a small window would stay
    // small when the window grows again.
    setScale(1);
    HelperDob::shrinkToFit(this, stage()->stageWidth(), stage()->stageHeight());
    // Cut to whole units: in a stage 801 wide, a picture 400 wide stands at 200, not at 200.5.
    setPosition(std::trunc((stage()->stageWidth() - width()) / 2), std::trunc((stage()->stageHeight() - height()) / 2));
  }
};

void showMaintenancePage() {
  constexpr uint32_t kColorAroundPicture = 0x3A1733;
  HelperGlazeInit::instance()->engine()->stage().setBackgroundColor(kColorAroundPicture);
  try {
    platform::Picture picture =
        platform::readPicture(platform::packagedFolder().read("maintenance.png").value_or(""), "maintenance.png");
    make<SpriteMaintenance>(HelperGlazeInit::instance()->engine()->overlay(),
                            glaze::GpuTexture::fromPicture(picture).get());
  } catch (const Error& error) {
    // An `Error` from reading the picture or from making its texture ends here, and the player
    // gets the news as text instead.
    Output::warn("MobileStartupServlets", "maintenance.png: ", error.what());
    HelperSystemDialog::createAndShowError("We are doing some maintenance. Please come back a little later.", "Sorry");
  }
}

// One object serves the first request and repetitions alike, so it keeps the address and the
// callback.
struct SettingsQuery : virtual Object {
  void ask() {
    // The qualified name is needed, since inside this struct `ask` means the method. The path is
    // simply appended, so `url` must end in a slash.
    startupServlets_cpp::ask(url + "inc/properties.jsp",
                             {{"platform", std::string(Plat::kdevprofile()->stModel)},
                              {"env", AxiomaticSettings::instance()->stEnv},
                              {"store", std::string(Plat::kdistributor()->name())},
                              {"version", std::string(Version::client())}},
                             {this, &SettingsQuery::onAnswer}, &SettingsQuery::read);
  }
  // The settings are handed on as text, but only if the document is valid JSON.
  static std::any read(std::string& bytes) {
    // Called only for its check; the result is dropped. The text is then moved into the `std::any`
    // as a `std::string`, the type that `onAnswer` casts to.
    platform::Json::parse(bytes);
    return std::move(bytes);
  }
  void onAnswer(const std::any& settings) {
    if (!settings.has_value()) return WebServerSettings::tellOfFailure();
    // Requests can be repeated, but the start must go on only once.
    callback.callOnce(std::any_cast<const std::string&>(settings));
  }

  std::string url;
  KeptCallback<void(const std::string&)> callback;
};

struct MobileServerQuery : virtual Object {
  static constexpr std::string_view kNoServer = "Cannot determine the server to connect to";
  void onAnswer(const std::string& stAnswer) {
    // Comes first, so that the time limit's dialog can't appear over the picture or message that
    // may follow.
    timeout->cancel();
    platform::Xml xml;
    try {
      xml = platform::Xml::parse(stAnswer);
    } catch (const Error&) {
      return CaskTopGuy::doomed(kNoServer);
    }
    if (xml.attribute("maintenance") == "true") return showMaintenancePage();

    // Without a `url` in the answer this is just "/", which `goOn` recognises as no server.
    urlServer = text(xml.attribute("url"), "/");
    std::string_view stAction = xml.attribute("action");
    // A title is chosen only for the three known actions, and serves if the answer brings none of
    // its own. With another action, or none, the pointer stays null and the start goes on; an
    // unknown one is merely logged.
    const char* stTitle = stAction == "info"     ? "Important Message"
                          : stAction == "stop"   ? "Sorry"
                          : stAction == "update" ? "Update Required"
                                                 : nullptr;
    if (stTitle) {
      std::string_view stTitleGiven = xml.attribute("title");
      // Only "info" lets the start continue, through `goOn`, when the dialog is done. For "stop"
      // and "update" there is no callback, so `goOn` isn't reached.
      HelperSystemDialog::createAndShowError(
          xml.attribute("text"), stTitleGiven.empty() ? stTitle : stTitleGiven,
          stAction == "info" ? Callback<void()>{this, &MobileServerQuery::goOn} : nullptr);
      return;
    }
    if (!stAction.empty()) Output::warn("MobileStartupServlets", "unknown action ", stAction);
    goOn();
  }

  void goOn() {
    // Stands before the test for "/", so an override works even if the answer named no server.
    if (MobileSingleton::instance()->fServerOverride()) {
      urlServer = URLs::urlMain();
      Output::trace("MobileStartupServlets", "Overriding default server to  ", urlServer);
    }
    if (urlServer == "/") return CaskTopGuy::doomed(kNoServer);
    // The main URL must change before the start goes on, because later requests, such as the one
    // for the game server, are built from it.
    URLs::updateMainURL(urlServer);
    MobileStartupServlets::queryStartupSettingsServlet(urlServer, callback.callback());
  }

  KeptCallback<void(const std::string&)> callback;
  // The limit starts running when the object is made, so the request should follow at once.
  Ref<CancelableTimeout> timeout = HelperTimeoutError::showErrorUponTimeout(20, "The server doesn't answer.\n\n");
  std::string urlServer;
};

}  // namespace startupServlets_cpp

void MobileStartupServlets::queryStartupSettingsServlet(const std::string& urlPrefix, const Retrieved& callback) {
  auto query = make<startupServlets_cpp::SettingsQuery>();
  query->url = urlPrefix;
  query->callback = callback;
  // Set up before the request goes out, so that it is in place when `onAnswer` reports a failure.
  WebServerSettings::await({query.get(), &startupServlets_cpp::SettingsQuery::ask});
  query->ask();
}

void MobileStartupServlets::queryMobileServer(const Retrieved& callback) {
  using namespace startupServlets_cpp;
  auto query = make<MobileServerQuery>();
  query->callback = callback;
  ask(URLs::urlMain() + "mobileserver",
      {{"env", std::string(Kenv::current()->stUrl())},
       {"version", std::string(Version::client())},
       {"devicetype", Kruntime::fAndroid() ? "android" : "ios"},
       {"finger", "{}"}},
      {query.get(), &MobileServerQuery::onAnswer});
}

void HelperGameServerHost::connect(int32_t idPlace, int32_t idOwner) {
  // Kept in members because the dialog of the time limit calls `ask` again without arguments.
  m_idPlace = idPlace;
  m_idOwner = idOwner;
  // Adds the last error that the server gave to the dialog, for example "- Cannot connect to
  // servlet", or nothing if there was none.
  auto details = [](HelperGameServerHost* host) {
    return host->m_stError.empty() ? "" : text("- ", host->m_stError, "\n");
  };
  m_timeout = HelperTimeoutError::showErrorUponTimeout(20, "The server doesn't say where the game is.\n\n", nullptr,
                                                       {this, details}, {this, &HelperGameServerHost::ask});
  ask();
}

// It holds its guard, which holds it.
void HelperGameServerHost::cancel() {
  cancelAndClear(m_timeout);
}

void HelperGameServerHost::ask() {
  startupServlets_cpp::ask(
      URLs::urlMain() + "config/gameserverhost",
      {{"userID", text(URLs::userid())}, {"placeID", text(m_idPlace)}, {"ownerID", text(m_idOwner)}},
      {this, &HelperGameServerHost::onAnswer});
}

void HelperGameServerHost::onAnswer(const std::string& stAnswer) {
  // No time limit means that the query was cancelled or has been answered. A late answer, or a
  // second one after a repetition, is ignored.
  if (!m_timeout) return;
  platform::Json json = HelperJSON::parse(stAnswer);
  std::string stHost = json["gameserver"].text();
  int32_t port = HelperJSON::toInt(json["port"]);
  m_stError = HelperJSON::toText(json["error"]);
  // An answer without an error must still name a host and a positive port. An empty host or port 0
  // is treated as a failure.
  if (m_stError.empty() && (stHost.empty() || port <= 0)) m_stError = "Cannot connect to servlet";
  // Brings the dialog now instead of after the 20 seconds. `m_timeout` stays set, so the answer to
  // a repeated request is still accepted.
  if (!m_stError.empty()) return m_timeout->forceError();
  cancel();
  // A developer's override replaces host and port together, but only after the server has given a
  // usable answer.
  URLs::updateGameServer(HelperDeveloper::fOverrideMobileHosts() ? HelperDeveloper::stGameServerHost() : stHost,
                         HelperDeveloper::fOverrideMobileHosts() ? HelperDeveloper::portGameServer() : port);
  m_callback.callOnce(this);
}

// Reports true if the test file doesn't arrive, whatever the cause, so a broken connection counts
// as meddling too. The load is silent, because a failure is an expected result here and no error
// for the player.
void HelperExternalMeddlingDetector::detectMeddling(const Callback<void(bool)>& fnfMeddling) {
  auto told = make<CancellableCallback<bool>>(nullptr, fnfMeddling);
  Qloadmgr::addFile(URLs::urlImage() + "i/qy/ad-block-tests/social/icons/test.txt",
                    {told.get(), [](CancellableCallback<bool>* told, const Asset& asset) { told->doCallback(!asset); }},
                    {.kloadfail = Kloadfail::Silent});
}

}  // namespace app
