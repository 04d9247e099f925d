#include "app/startup/CaskTopGuy.h"

#include <algorithm>

#include "app/component_factory/Kcomponent.h"
#include "app/mobile/CacheFiles.h"
#include "app/mobile/MobileOfferWall.h"
#include "app/mobile/MobileSingleton.h"
#include "app/mobile/Mobiletrack.h"
#include "app/mobile/store/MobileStore.h"
#include "app/model_view/debugger/SpriteDebugContainer.h"
#include "app/startup/SpriteNetworkBar.h"
#include "app/startup/StartupServlets.h"
#include "app/startup/Touch3Recognizer.h"
#include "base/Error.h"
#include "base/Uncaught.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperEnterFrame.h"
#include "display/SpriteX.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/Layr.h"
#include "display/system_dialogs/SystemDialogs.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/web_page/WebPage.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperTimeoutError.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Kcorvella.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/Settings.h"
#include "services/game_context/Systeminfo.h"
#include "services/game_context/URLs.h"
#include "services/game_context/Version.h"
#include "services/loading/Qloaders.h"
#include "services/localization/Klocale.h"
#include "services/localization/Propbundle.h"
#include "services/session/HelperFacebook.h"
#include "services/session/HelperLogin.h"
#include "services/session/MachineId.h"

namespace app {

namespace caskTopGuy_cpp {

constexpr uint32_t colorMobile = 0x01224B;
constexpr int32_t kHeightStage = 2160;
constexpr int32_t kDtickUntilLoading = 1000;

// The stage is as wide as the window, from 4:3 to 16:9. Other windows get bars, in one of which a phone's notch lies.
int32_t widthStage(const platform::Window& window) {
  if (Kruntime::fAndroid()) return 3840;
  return std::clamp(int32_t(double(window.width()) / window.height() * kHeightStage), 2880, 3840);
}

std::string pageParameter(std::string_view name) {
  return platform::webPage()->parameter(name);
}

// Calls back at once, or in a browser when the hosting page's script is ready.
void whenPageIsReady(const Callback<void()>& callback) {
  if (Kruntime::fWeb()) return HelperBrowser::delayUntilJSReady(callback);
  Delayer::nextFrame(callback);
}

// Shows the sign-in screens, from loading their component until somebody has signed in.
class SignInScreens : public SubscriberBase {
 public:
  explicit SignInScreens(const HelperLogin::SignInComplete& functionSignInComplete)
      : SubscriberBase(nullptr), m_functionSignInComplete(functionSignInComplete) {
    Kcomponent::SignIn.load({this, &SignInScreens::onLoaded});
  }

 private:
  void onLoaded(Component* component) {
    if (Debugging::fStartupLogging) Output::debug(this, "Loading SignIn page...");
    m_component = component->as<ComponentSignIn>();
    m_component->functionSignInComplete = m_functionSignInComplete.callback();
    glaze::Stage& stage = *SpriteGlazeRoot::instance()->stage();
    m_component->buildGlazeSprite(stage.stageWidth(), stage.stageHeight(), {this, &SignInScreens::onBuilt});
  }
  void onBuilt(SpriteXAbstract* sprite) {
    HelperSplashScreen::clearSplashScreen();
    SpriteGlazeRoot::instance()->addChild(m_sprite = sprite);
  }
  void onDispose() override {
    if (m_sprite) m_sprite->removeFromParent(true);
    if (m_component) m_component->dispose();
    m_functionSignInComplete = nullptr;
    SubscriberBase::onDispose();
  }

  KeptCallback<void(int32_t, const std::string&)> m_functionSignInComplete;
  Ref<ComponentSignIn> m_component;
  Ref<SpriteXAbstract> m_sprite;
};

}  // namespace caskTopGuy_cpp

CaskTopGuy::CaskTopGuy(platform::Window* window, Launch launch)
    : SubscriberBase(nullptr),
      m_window(window),
      m_launch(std::move(launch)),
      m_helperGlazeInit(make<HelperGlazeInit>()) {
  Kruntime::initialize(m_launch.stPlayerType, m_launch.system);
  Kruntime::setFQylon(true);
  Debugging::fAllowCallstackLocationTracking = !Kruntime::fMobile();
  if (Kruntime::fStandAlone()) Debugging::fDevDebugMode = Debugging::fShowExceptionDialogs = true;
  setUncaughtReporter({this, &CaskTopGuy::onUncaughtError});
  HelperSplashScreen::setFShowingSplashScreen(Kruntime::fWeb());
  HelperEnterFrame::init();
  HelperSystemDialog::setFactory(make<FactoryNoGlazeDialog>(window));
  if (Kruntime::fWeb()) URLs::initUrlBrowser(caskTopGuy_cpp::pageParameter("browserUrl"));
  initDevice();
  initGlaze();
}

void CaskTopGuy::onDispose() {
  m_window->resized.remove({this, &CaskTopGuy::logStage});
  if (m_componentBootstrap) m_componentBootstrap->dispose();
  if (m_signIn) m_signIn->dispose();
  SubscriberBase::onDispose();
  cancelAndClear(m_timeoutGlaze);
  cancelAndClear(m_timeoutStringsAndTextures);
  if (m_gameServerHost) m_gameServerHost->cancel();
  MobileSingleton::reset();
  SpriteVellumRoot::setInstance(nullptr);
  m_helperGlazeInit->dispose();
  setUncaughtReporter(nullptr);
}

void CaskTopGuy::doomed(std::string_view stMessage) {
  HelperSystemDialog::createAndShowError(stMessage, "Fatal Error");
  Output::error("CaskTopGuy", "Fatal Startup Error: ", stMessage);
}

// An uncaught exception is logged as an error even where it does no harm: a warning would hide it from tests.
void CaskTopGuy::onUncaughtError(const std::string& stMessage) {
  Output::error(this, "Uncaught exception: ", stMessage);
}

void CaskTopGuy::initDevice() {
  const Kdevprofile* kdevprofile = Kdevprofile::BrowserGoogleChrome;
  if (MobileSingleton::fSupported()) {
    kdevprofile = MobileSingleton::instance()->getDevStats().kdevprofile;
  } else if (Kruntime::fWeb()) {
    std::string stPlatformId = caskTopGuy_cpp::pageParameter("platformId");
    kdevprofile = stPlatformId.empty() ? Kdevprofile::UnknownDesktopBrowser
                                       : Kdevprofile::fromPlatformId(std::atoi(stPlatformId.c_str()));
  }
  Plat::initDeviceValues(kdevprofile, Kdistributor::WebStore);
  if (Kruntime::fMobile()) Qloader::setFileCache(MobileSingleton::instance()->cache());
}

// The renderer starts before all else, since it draws the dialogs and panels of the start, too.
void CaskTopGuy::initGlaze() {
  using namespace caskTopGuy_cpp;
  m_timeoutGlaze = HelperTimeoutError::showErrorUponTimeout(5, "Glaze initialization failed");
  auto spriteDebugContainer = make<SpriteDebugContainer>();
  m_helperGlazeInit->init(m_window, widthStage(*m_window), kHeightStage, {this, &CaskTopGuy::onGlazeInitComplete},
                          spriteDebugContainer, HelperDeveloper::fForceSoftwareRenderMode);
  glaze::Stage& overlay = m_helperGlazeInit->engine()->overlay();
  SpriteVellumRoot::setInstance(&overlay);
  overlay.addChild(spriteDebugContainer);
}

void CaskTopGuy::onGlazeInitComplete() {
  cancelAndClear(m_timeoutGlaze);
  if (m_launch.fDebugScreen || (Kruntime::fWeb() && !URLs::urlBrowserVars("debug").empty())) return showDebugScreen();
  if (!Kruntime::fMobile()) return init();
  m_helperGlazeInit->engine()->stage().setBackgroundColor(caskTopGuy_cpp::colorMobile);
  make<Touch3Recognizer>(this, m_window, Callback<void()>{this, &CaskTopGuy::showDebugScreen},
                         Callback<void()>{this, &CaskTopGuy::init});
}

void CaskTopGuy::showDebugScreen() {
  HelperSplashScreen::clearSplashScreen();
  m_helperGlazeInit->engine()->stage().setBackgroundColor(0);
  // The screen's result is applied a frame later, not within its click: a new graphics context may need a new window.
  m_launch.functionShowDebugScreen({this, [](CaskTopGuy* self) {
                                      after(self, 1, {self, &CaskTopGuy::onDebugScreenClosed});
                                    }});
}

// Applies the developer's settings. The display list is already running then, since it has drawn that screen.
void CaskTopGuy::onDebugScreenClosed() {
  if (!HelperDeveloper::stGlazeRenderProfile.empty()) {
    Output::warn(this, "There is one rendering profile, which stands for ", HelperDeveloper::stGlazeRenderProfile);
  }
  if (HelperDeveloper::fForceSoftwareRenderMode) {
    Output::warn(this, "Forcing into software mode");
    m_helperGlazeInit->engine()->makeContext(platform::RenderMode::Software);
  }
  init();
}

void CaskTopGuy::init() {
  using namespace caskTopGuy_cpp;
  after(this, kDtickUntilLoading, {this, &CaskTopGuy::showLoading});
  QloaderData::fCollectTimingInfo = true;  // the machine id is made of timings
  if (Debugging::fStartupLogging) {
    logStage();
    m_window->resized.add({this, &CaskTopGuy::logStage});
  }

  // On a real phone a developer's choice of servers replaces both settings documents. A desktop that imitates a phone
  // asks for them as usual.
  bool fRealPhone = platform::operatingSystem() != platform::OperatingSystem::Desktop;
  bool fGenerated = Kruntime::fStandAlone() || (fRealPhone && HelperDeveloper::fOverrideMobileHosts());
  if (fGenerated && fRealPhone) {
    if (HelperDeveloper::stWebServerHost() == "localhost") return doomed("Mobile webserver set to localhost");
    if (HelperDeveloper::stGameServerHost() == "localhost") return doomed("Mobile gameserver set to localhost");
  }
  std::string axiomaticJSON = fGenerated         ? HelperDeveloper::genAxiomaticJson()
                              : Kruntime::fWeb() ? pageParameter("axiomaticJSON")
                                                 : MobileSingleton::instance()->loadAxiomaticJSON();
  try {
    AxiomaticSettings::mkFromJSON(axiomaticJSON);
  } catch (const Error&) {
    return doomed("Unable to retrieve axiomic settings");
  }
  Kenv::init(Kenv::forName(AxiomaticSettings::instance()->stEnv));
  Kworld::init(Kworld::forName(AxiomaticSettings::instance()->stWorld));
  Systeminfo::init(Kruntime::fWeb() ? nullptr : m_window.get());
  if (MobileSingleton::fSupported()) MobileSingleton::instance()->store()->init(nullptr, nullptr);

  std::string webServerJSON = fGenerated         ? HelperDeveloper::genWebserverJson()
                              : Kruntime::fWeb() ? pageParameter("serverJSON")
                                                 : std::string();
  MobileStartupServlets::Retrieved retrieved{this, &CaskTopGuy::webServerJSONRetrieved};
  if (!webServerJSON.empty()) {
    webServerJSONRetrieved(webServerJSON);
  } else if (Kruntime::fWeb()) {
    MobileStartupServlets::queryStartupSettingsServlet(URLs::urlMain(), retrieved);
  } else {
    MobileStartupServlets::queryMobileServer(retrieved);
  }
}

// The stage is empty until the servers have answered, which mostly takes less time than this.
void CaskTopGuy::showLoading() {
  if (m_signIn || m_componentBootstrap) return;
  BuilderStyleText style = StyleText::build().ktypeface(Ktypeface::AllerRegular).color(0xFFFFFF).size(80);
  m_labelLoading = make<LabelString>(this, "Loading...", style.finish());
  const glaze::Stage& stage = *SpriteGlazeRoot::instance()->stage();
  Layr::centerX(stage.stageWidth() / 2, m_labelLoading);
  Layr::centerY(stage.stageHeight() / 2, m_labelLoading);
  SpriteGlazeRoot::instance()->addChild(m_labelLoading);
}

void CaskTopGuy::logStage() {
  const glaze::Stage& stage = m_helperGlazeInit->engine()->stage();
  platform::Screen screen = m_window->screen();
  Output::debug(this, "Window: ", m_window->width(), " x ", m_window->height(), ", ", m_window->pixelsPerPoint(),
                " pixels a point; stage: ", stage.stageWidth(), " x ", stage.stageHeight(), "; screen: ", screen.width,
                " x ", screen.height, ", ", screen.pixelsPerInch, " pixels an inch");
}

void CaskTopGuy::webServerJSONRetrieved(const std::string& json) {
  if (fDisposed()) return;
  const WebServerSettings* settings = WebServerSettings::mkFromJSON(json);
  if (!settings) return;
  HelperErrorMessage::stWebServer = settings->main;
  Qloader::fSilenceHttpsLoadFailures = HelperDeveloper::fRunningOnDeveloperMachine();
  Debugging::fShowWarningDialogs = false;
  if (Kruntime::fStandAlone()) {
    Debugging::fShowFPS = true;
    // A new version number for every run keeps cached files from being used.
    int64_t now = int64_t(Date::now().milliseconds);
    Version::init(text("StandAloneServer", now), text("CoreVersion", now));
  } else {
    Version::init(settings->version, settings->coreVersion);
  }
  Future::setEnabledDoNotCall(settings->future || m_launch.fFuture);
  Debugging::fUseAtlasAvatars = !Kruntime::fMobile() && (Future::fEnabled() || Debugging::fUseAtlasAvatars);
  Txman::fFuture = Future::fEnabled() && Kruntime::fStandAlone();
  if (Debugging::fShowFPS) m_helperGlazeInit->engine()->showStats();
  if (Debugging::fStartupLogging) URLs::dump();
  initTextures();

  m_timeoutStringsAndTextures = HelperTimeoutError::showErrorUponTimeout(
      20, "", nullptr, {this, &CaskTopGuy::composeTimeoutErrorMessage}, {this, &CaskTopGuy::loadStringsAndTextures});
  m_propbundle = Propbundle::build(URLs::urlCdn() + "config/register", Klocale::current());
  loadStringsAndTextures();
  if (Kruntime::fWeb()) {
    HelperExternalMeddlingDetector::detectMeddling({this, &CaskTopGuy::onAdBlockingChecked});
  } else {
    m_fAdBlockingChecked = true;
  }
  caskTopGuy_cpp::whenPageIsReady([] { MachineId::init(); });
}

void CaskTopGuy::loadStringsAndTextures() {
  if (!m_fStringsInit) m_propbundle->load({this, &CaskTopGuy::onStrings});
  if (m_fTxtsInit) return;
  ManifestTexture::askAgain("shared/manifest");
  ManifestTexture::load(this, "shared/manifest", {this, &CaskTopGuy::onTxShared});
}

void CaskTopGuy::initTextures() {
  DeviceStats stats = MobileSingleton::fSupported()
                          ? MobileSingleton::instance()->getDevStats()
                          : DeviceStats{Plat::kdevprofile(), DeviceStats::DXT, DeviceStats::R1080};
  if (!MobileSingleton::fSupported() && HelperDeveloper::fRunningOnDeveloperMachine())
    stats.stTextureFormat = stats.PNG;
  if (!HelperDeveloper::stOverrideTexture.empty()) stats.stTextureFormat = HelperDeveloper::stOverrideTexture;
  if (!HelperDeveloper::stOverrideResolution.empty()) stats.stResolution = HelperDeveloper::stOverrideResolution;
  Output::debug(this, "Textures: ", stats.toString());
  Plat::initTextureValues(stats.stTextureFormat, stats.stResolution);
  ManifestTexture::init(URLs::urlImage(), Plat::stTextureFormat(), std::string(Kenv::current()->stAssetVariationCode),
                        std::string(Klocale::current()->st()), Plat::stTextureResolution());
}

// The texts and pictures are asked for again when they are late, so both may come twice.
void CaskTopGuy::onStrings(Propbundle* propbundle) {
  if (std::exchange(m_fStringsInit, true)) return;
  Propbundle::addPropbundle(propbundle);
  loginOrShowFrontpageWhenInitialized();
}

void CaskTopGuy::onTxShared() {
  if (m_fTxtsInit) return;
  // A manifest that couldn't be loaded is empty, and no dialog can be drawn without these textures.
  m_fTxtsInit = ManifestTexture::fTxnameInLoadedManifest("shared/ui/buttons/secondary/up");
  loginOrShowFrontpageWhenInitialized();
}

void CaskTopGuy::onAdBlockingChecked(bool fBlocked) {
  if (fBlocked) {
    cancelAndClear(m_timeoutStringsAndTextures);
    HelperSystemDialog::createAndShowError(
        "It looks like you may have an Ad Blocker enabled.  Please disable it in order to play our game",
        "Ad Blocker Detected");
    return;
  }
  m_fAdBlockingChecked = true;
  loginOrShowFrontpageWhenInitialized();
}

std::string CaskTopGuy::composeTimeoutErrorMessage() const {
  return text(m_fStringsInit ? "" : "- Could not load strings\n", m_fTxtsInit ? "" : "- Could not load textures\n");
}

void CaskTopGuy::loginOrShowFrontpageWhenInitialized() {
  if (!m_fTxtsInit || !m_fStringsInit || !m_fAdBlockingChecked) return;
  cancelAndClear(m_timeoutStringsAndTextures);
  caskTopGuy_cpp::whenPageIsReady({this, &CaskTopGuy::loginOrShowFrontpage});
}

void CaskTopGuy::loginOrShowFrontpage() {
  if (fDisposed()) return;
  HelperLogin::functionShowSignIn({this, [](CaskTopGuy* topGuy, const HelperLogin::SignInComplete& complete) {
                                     Ref<Disposable> screens = make<caskTopGuy_cpp::SignInScreens>(complete);
                                     topGuy->m_signIn = screens;
                                     takeAway(topGuy->m_labelLoading);
                                     return screens;
                                   }});
  HelperFacebookMobile::functionShowCloseBar(&SpriteNetworkBar::show);
  make<HelperLogin>(Callback<void()>{this, &CaskTopGuy::onLoggedIn})->login();
}

void CaskTopGuy::onLoggedIn() {
  if (fDisposed()) return;
  if (URLs::userid() == URLs::useridDefault && !Kruntime::fStandAlone()) {
    return doomed("ILLEGAL SIGN-IN OF THE DEVELOPER TEST ACCOUNT");
  }
  HelperBrowser::setIdsForRequests(URLs::sessionid(), text(URLs::userid()));
  if (MobileSingleton::fSupported()) startMobileServices();
  m_gameServerHost = make<HelperGameServerHost>(HelperGameServerHost::Told{this, &CaskTopGuy::onGameServerUpdated});
  m_gameServerHost->connect(Kenv::current()->placeidStartingRoom, URLs::userid());
}

void CaskTopGuy::startMobileServices() {
  MobileSingleton* mobile = MobileSingleton::instance();
  mobile->store()->waitUntilInitialized(
      {mobile->store(), [](IMobileStore* store) { store->populate(nullptr, nullptr); }});
  if (mobile->fPushSupported()) mobile->initPush();
  if (mobile->fOfferWallSupported()) mobile->offerWall()->init();
  if (mobile->fTrackingSupported()) mobile->mobiletrack()->init();
}

void CaskTopGuy::onGameServerUpdated() {
  if (fDisposed()) return;
  Kcomponent::Bootstrap.load({this, &CaskTopGuy::onBootstrapLoaded});
}

void CaskTopGuy::onBootstrapLoaded(Component* component) {
  if (fDisposed()) return;
  m_componentBootstrap = component;
  takeAway(m_labelLoading);
  auto* bootstrap = component->as<CaskBootstrap>();
  bootstrap->kcomponentDeveloperToLoad = m_launch.kcomponentDeveloperToLoad;
  bootstrap->init(SpriteGlazeRoot::instance());
}

}  // namespace app
