/*
 * Starts the game in a chain of steps and takes it down again. start() and startApp() create the
 * managers, and when the layers are ready, fonts and loading screen, configuration, assets and
 * mascot are loaded one after the other, each step beginning in the callback of the one before.
 * The lists of files pass through load() and onLoaded(), which breaks the chain if a file has
 * failed. destroy() can come at any point of this, so later steps and the teardown check what
 * exists.
 */
#include "games/quimble/shared/MainBase.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "games/quimble/framework/AnimationFactory.h"
#include "games/quimble/framework/DisplayConfig.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "games/quimble/shared/AudioManager.h"
#include "games/quimble/shared/ObjectMaps.h"
#include "games/quimble/shared/SharedControllers.h"
#include "games/quimble/shared/WCIHandler.h"
#include "platform/glaze/Shapes.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"

namespace quimble {

MainBase::MainBase(Container* content, bool isGame)
    : SubscriberBase(nullptr), parentContainer(content), m_isGame(isGame) {
  i = this;
}

MainBase::~MainBase() = default;

Ref<DisplayObject> MainBase::makeBoxShape(double width, double height, uint32_t color, double lineThickness) {
  // A thickness of 0 asks for a filled box, any other for an outline of four bars.
  if (lineThickness == 0) return make<glaze::Quad>(width, height, color);
  auto outline = make<glaze::QuadBatch>();
  for (Rect edge :
       {Rect{0, 0, width, 0}, Rect{0, height, width, 0}, Rect{0, 0, 0, height}, Rect{width, 0, 0, height}}) {
    // An edge has no width or no height of its own. Growing it by half the thickness, 2 for a
    // thickness of 4, gives the bar its body and lets the bars meet at the corners.
    Rect line = edge.grown(lineThickness / 2, lineThickness / 2);
    auto quad = make<glaze::Quad>(line.width, line.height, color);
    quad->setPosition(line.x, line.y);
    outline->add(*quad);
  }
  return outline;
}

std::string MainBase::roomUrl() const {
  return URLs::urlImage() + WORLD_PATH;
}

std::string_view MainBase::getCustomIOCClass() const {
  return empty_ioc_xml;
}

void MainBase::start() {
  // The callback is set first, since the player may leave before the layers are ready.
  WCIHandler::i().worldClientInitQuimble(nullptr, {this, &MainBase::destroy});
  // The container has to be filled before startApp() runs it, so the common and the custom classes
  // are defined right here.
  IOCManager::current = make<IOCManager>(this).get();
  CommonClassInclude(*IOCManager::current);
  includeCustomClasses(*IOCManager::current);
  // The session is set before the app starts, so that the events of the start already carry the
  // user and the visit.
  AnalyticProviderImpl::instance().initialize();
  startApp();
}

void MainBase::startApp() {
  quimbleLog("startApp()");
  ClipParser::defaultTextVAlignment = "top";
  MVCManager::current = make<MVCManager>(this).get();
  GameData::i = make<GameData>(this).get();
  ExportedAssetsVault::instance = make<ExportedAssetsVault>(this, AssetsManager::txman).get();
  ResourceManager::defaultManager = make<ResourceManager>(this).get();

  IOCManager& container = *IOCManager::current;
  for (std::string_view map : {common_ioc_xml, glaze_ui_ioc_xml, getCustomIOCClass()}) container.addXMLClassData(map);
  auto stage = make<NativeStage>(this, &HelperGlazeInit::instance()->engine()->window());
  // The managers that are used below through their current pointers, such as AssetsManager and
  // MessageManager, aren't made in this method, so they have to exist once the container has run.
  container.run({{"stage", stage}});
  // The closing slash is needed, as setRoomUrl() cuts off the last character.
  AssetsManager::current->setRoomUrl(roomUrl() + "_mobile/");
  AnimationFactory::current = make<GlazeAnimationFactory>(this).get();
  ArmatureFactory::current = make<GlazeArmatureFactory>(this).get();
  DisplayConfig::init(stage->stageWidth, stage->stageHeight, stage.get(), "noScale", "TL",
                      DisplayMetrics{.width = double(stage->stageWidth), .height = double(stage->stageHeight)});

  container.instantiateObject("LayerManagerController");
  LayerManagerController::current->defaultOverlayColor = 0;
  // The handler is added before start(), so that it isn't missed if the layers are ready at once.
  LayerManagerController::current->ready().add({this, &MainBase::onLayerReadyHandler});
  LayerManagerController::current->start(parentContainer.get());
  SoundManager::current->maxConcurrentSounds = 5;

  m_room = make<MBXMultiplayerRoom>(AssetsManager::autocleanerParent);
  // The room must be set before onUserReady() sends the first message.
  MessageManager::current->setRoom(m_room.get());
  onUserReady();
}

void MainBase::onUserReady() {
  quimbleLog("onUserReady()");
  MessageManager::current->send(
      {"PlatformInfo", {text("ClientDevice:Web.", Kenv::current()->stUrl(), ",ClientVersion:", "1.7.0")}});
}

void MainBase::onLayerReadyHandler() {
  quimbleLog("onLayerReadyHandler()");
  EnvironmentHelper::init();
  preloadConfigs();
}

void MainBase::preloadConfigs() {
  quimbleLog("preloadConfigs()");
  AssetRequestList requests;
  // Only what the loading screen needs is loaded here, as loadConfigs() builds that screen next.
  // No progress can be shown yet, and AssetsManager skips it while it has no view.
  requests.push("fonts/fonts.fontset");
  requests.pushPackage("loadingFX");
  load(requests, AssetsManager::QUIMBLE_MOBILE, {this, &MainBase::loadConfigs});
}

void MainBase::loadConfigs() {
  quimbleLog("loadConfigs()");
  m_loadingController =
      MVCManager::current->getControllerById<LoadingController>("LoadingController", "LoadingScreenContent");
  layers()->addComponent("overlay", m_loadingController->view.get());
  setLoadingProgressView(m_loadingController->getLoader());
  // The fractions of the next load fill only this part of the bar: half of the files bring it to
  // 0.15.
  AssetsManager::current->setProgressRange(0.1, 0.2);
  AssetRequestList requests;
  GameData::i->addAssetsToLoad(requests);
  load(requests, AssetsManager::QUIMBLE, {this, &MainBase::onConfigsLoaded});
}

void MainBase::onConfigsLoaded(const Resources& resources) {
  // The places follow the order in GameData::addAssetsToLoad(), islands first and power-ups
  // second. Change both together.
  GameData::i->init(resources[0]->XMLData, resources[1]->XMLData);
  loadAssets();
}

void MainBase::loadAssets() {
  quimbleLog("loadAssets()");
  AssetRequestList requests;
  // These are packages, so "help" stands for "help.cask/help.caskpck", while the sounds below are
  // single files.
  for (const char* name : {"common_ui", "help", "tutorial"}) requests.pushPackage(name);
  for (const char* id : {"default_sound", "purchasePU", "close", "btn_help", "notEnoughMoney", "host_pointing"}) {
    requests.push(text("sfx/", id, ".mp3"));
  }
  // The game's own files join the same list, so they share the progress range and the check for
  // failures. The configuration is already there and can be used to choose them.
  addAssetsToLoad(requests);
  AssetsManager::current->setProgressRange(0.2, maxProgressRateForLoadingAssets());
  load(requests, AssetsManager::QUIMBLE_MOBILE, {this, &MainBase::onAssetsLoaded});
}

void MainBase::addAssetsToLoad(AssetRequestList&) {
  quimbleLog("addAssetsToLoad()");
}

void MainBase::onAssetsLoaded(const Resources&) {
  // The start uses the usual mascot, the same that GameData gives for an island it doesn't know.
  loadMascot("normal");
}

void MainBase::loadMascot(const std::string& mascot) {
  quimbleLog("onAssetsLoaded()");
  AssetsManager::current->setProgressRange(0.8, 0.85);
  GameData::i->currentHost = mascot;
  // The manager must be set up before an armature is added to it. The chain goes on in the
  // callback, not through load().
  RigboneManager::init(this);
  RigboneManager::instance->addArmature(
      AssetsManager::current->getFileFullPath("/mascots/" + mascot + ".dbcask", AssetsManager::QUIMBLE_MOBILE), mascot,
      {this, &MainBase::onMascotArmatureReady});
}

void MainBase::onMascotArmatureReady() {
  AssetsManager::current->setProgressRange(0.85, 1);
  m_uiStarted = true;
  quimbleLog("startUI()");
  onStartupCompleted();
}

void MainBase::onStartupCompleted() {
  quimbleLog("onStartupCompleted()");
  startupCompleted();
}

void MainBase::load(const AssetRequestList& requests, const char* room, const AssetsManager::Completion& step) {
  // The step is bound as the first argument of onLoaded(), which gets the resources as its second
  // one when the list is done.
  AssetsManager::current->load(requests, {this, &MainBase::onLoaded, step}, room);
}

void MainBase::onLoaded(const AssetsManager::Completion& step, const Resources& resources) {
  // A single failed file is enough to stop here. The step isn't called, so steps such as
  // onConfigsLoaded() can use their resources without checking them again.
  if (std::ranges::any_of(resources, [](const Ref<Resource>& resource) { return resource->fFailed; })) return fail();
  step(resources);
}

void MainBase::fail() {
  // Closing the notice leads to the lobby, since a start that was broken off isn't taken up again.
  PopupManager::current->notice(LS("qy.quimble.failed.title"), LS("qy.quimble.failed"),
                                {&Linkshell::instance(), &Linkshell::command_gotoLobby});
}

void MainBase::setLoadingProgressView(ProgressView* view) {
  // The pointer is weak and empty after destroy(), so a late call does nothing.
  if (AssetsManager::current) AssetsManager::current->setLoadingProgressView(view);
}

void MainBase::onLoadingDone(bool fromLobby) {
  if (!m_loadingController) return;
  // From the lobby, the screen is hidden first and removed in the callback. The controller stays
  // in its member until then, as it is still at work.
  if (fromLobby) return m_loadingController->hideLoading({this, &MainBase::removeLoadingScreen});
  removeLoadingScreen();
}

void MainBase::removeLoadingScreen() {
  // This may run as a late callback after destroy() has cleared the member. Taking the controller
  // out first also makes a second call harmless to the layers.
  Ref<LoadingController> controller = std::exchange(m_loadingController, nullptr);
  if (!controller) return;
  layers()->removeComponent("overlay", controller->view.get(), true);
  controller->dispose();
  setLoadingProgressView(nullptr);
  // The sounds are prepared only now, when the loading screen is gone.
  ResourceManager::defaultManager->loadSounds();
}

void MainBase::destroy() {
  quimbleLog("destroy()");
  // The leave callback and other callers may both end up here; the second call stops at this line.
  if (fDisposed()) return;
  endSingleton(RigboneManager::instance);
  // The player may leave before the layers exist. If they do, they are destroyed while their
  // controller is still there to reach them.
  if (LayerManagerController::current) {
    if (EnvironmentHelper::isStandAlone) LayerManagerController::current->stop();
    layers()->removeAllSignalListeners();
    layers()->destroy();
  }
  endSingleton(LayerManagerController::current);
  endSingleton(MessageManager::current);
  // SoundManager has no line of its own here, as AudioManager ends it in onDispose(). Both go
  // before the resources whose sounds they play.
  endSingleton(AudioManager::current);
  DisplayConfig::destroy();
  // The room was made with another owner than this object, so it has to be destroyed explicitly.
  // The member is emptied first, so nothing called from there finds a room that is half gone.
  if (m_room) std::exchange(m_room, nullptr)->destroy();
  m_roomDone = nullptr;
  m_loadingController = nullptr;
  // From here on, the managers go that the views and sounds above were built on, with the
  // container last.
  endSingleton(AssetsManager::current);
  endSingleton(ResourceManager::defaultManager);
  endSingleton(ExportedAssetsVault::instance);
  endSingleton(Environment::instance);
  endSingleton(IOCManager::current);
  // Only a standalone game disposes of the parent container; otherwise it stays with whoever
  // passed it in.
  if (EnvironmentHelper::isStandAlone) parentContainer->dispose();
  dispose();
  i = nullptr;
}

}  // namespace quimble
