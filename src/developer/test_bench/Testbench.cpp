/*
 * Starts the display engine, loads fonts, strings and the texture manifest one after another, and
 * then shows one sheet at a time below a row of tabs. If pictures are wanted, a sheet that is
 * shown is watched until loading has come to rest, captured and written, and then the next one is
 * shown until the last is done. These steps are joined by callbacks, so none of them blocks. The
 * layout functions of Benchsheet are defined here too.
 */
#include "developer/test_bench/Testbench.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fstream>

#include "avatar/parts/PersonPartGpu.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperEnterFrame.h"
#include "developer/test_bench/Benchsheet.h"
#include "display/buttons/ButtonText.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/modal/Kmodal.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/picture/PictureFile.h"
#include "services/font_loading/Kfont.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Settings.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloader.h"
#include "services/localization/Klocale.h"
#include "services/localization/Propbundle.h"

namespace developer {

namespace testbench_cpp {

// The stage is as wide as the window, from 4:3 to 16:9. Other windows get bars.
int32_t widthStage(const platform::Window& window) {
  // The height is always 2160 units. A window of 1920 by 1080 gives 3840, one of 1024 by 768 gives
  // 2880, and a square one also gets 2880.
  return int32_t(std::clamp(double(window.width()) / window.height(), 4 / 3., 16 / 9.) * 2160);
}

// Picks the smallest set of textures that is at least as high as the window: 900 gives "1080",
// 1600 gives "2160". The list has to stay in ascending order for this.
std::string stResolution(const platform::Window& window) {
  for (const char* st : {"768", "1080", "1536"}) {
    if (window.height() <= std::atoi(st)) return st;
  }
  return "2160";
}

// An empty name means the first sheet and is no error; an unknown one is reported and leads to the
// first sheet too.
int indexOfSheet(const std::string& stSheet) {
  std::span<const BenchsheetRow> rgsheet = benchsheets();
  for (std::size_t i = 0; i < rgsheet.size(); ++i) {
    if (rgsheet[i].name == stSheet) return int(i);
  }
  if (!stSheet.empty()) Output::error("Testbench", "There is no sheet ", stSheet);
  return 0;
}

}  // namespace testbench_cpp

Testbench::Testbench(platform::Window* window, const std::string& stSheet)
    : m_glazeInit(make<HelperGlazeInit>()),
      m_txman(make<Txman>(this)),
      m_isheet(testbench_cpp::indexOfSheet(stSheet)),
      m_fOneSheet(!stSheet.empty()) {
  using services::HelperDeveloper;
  HelperEnterFrame::init();
  HelperDeveloper::readEnvironment();
  services::Kruntime::initialize("installed");
  services::Kenv::init(services::Kenv::Home);
  services::AxiomaticSettings::mkFromJSON(HelperDeveloper::genAxiomaticJson());
  services::WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
  // Reads the current Kenv, so Kenv::init() has to come before it.
  ManifestTexture::init(services::URLs::urlImage(), "png", std::string(services::Kenv::current()->stAssetVariationCode),
                        "en", testbench_cpp::stResolution(*window));
  m_glazeInit->init(window, testbench_cpp::widthStage(*window), 2160, {this, &Testbench::load});
}

glaze::Engine& Testbench::engine() {
  return *m_glazeInit->engine();
}

// The objects that this one owns go first, while the engine they draw with still exists.
void Testbench::onDispose() {
  m_autoclean.dispose(this);
  m_glazeInit->dispose();
  Kmodal::reset();
}

void Testbench::load() {
  using services::Kfont;
  Kfont::ensureMultipleRegister({Kfont::CurseCasual, Kfont::AllerBold, Kfont::AllerRegular, Kfont::Verveine}, nullptr);
  // The manifest is requested when the strings have arrived, so both are in place before
  // onLoaded() builds the first sheet.
  Propbundle::build(URLs::urlCdn() + "config/strings", Klocale::English)->load({this, &Testbench::onStrings});
}

void Testbench::onStrings(Propbundle* propbundle) {
  Propbundle::addPropbundle(propbundle);
  ManifestTexture::load(this, "shared/manifest", {this, &Testbench::onLoaded});
}

void Testbench::onLoaded() {
  glaze::Stage& stage = engine().stage();
  stage.setBackgroundColor(0x24303C);
  // Has to be installed before the first sheet is shown, because a sheet may open a modal dialog
  // while it is being filled.
  auto layer = make<SpriteModalLayer>(stage.stageWidth(), stage.stageHeight());
  stage.addChild(layer);
  layer->install();
  showSheet(m_isheet);
}

void Testbench::showSheet(int isheet) {
  // Disposing the old sheet also ends the dialogs that its holders keep.
  if (m_sheet) m_sheet->dispose();
  m_isheet = isheet;
  m_sheet = make<Benchsheet>(this, m_txman);
  SpriteGlazeRoot::instance()->addChild(m_sheet);
  // Centres the 2880 units of a sheet on the stage, at a whole number: a stage of 3840 gives 480,
  // one of 2880 gives 0.
  m_sheet->setX(std::trunc((engine().stage().stageWidth() - 2880) / 2));

  auto tabs = make<Container>();
  double x = 0;
  for (int i = 0; i < int(benchsheets().size()); ++i) {
    Ref<ButtonText> tab = m_sheet->mkButtonText(KstyleGame::Tab, FS(benchsheets()[std::size_t(i)].name), -1, -1,
                                                {this, &Testbench::showSheet, i});
    tab->setSelected(i == isheet);
    tab->setX(x);
    tabs->addChild(tab);
    x += tab->width() + 6;
  }
  // Shrinks the row if it is too wide, but never enlarges it: tabs of 3600 in all are scaled by
  // 0.8.
  tabs->setScale(std::min(1.0, 2880 / x));
  m_sheet->addChild(tabs);
  benchsheets()[std::size_t(isheet)].fill(*m_sheet);
  // Runs after the sheet has been filled, so that its textures are among those waited for.
  if (m_functionPicturesWritten) m_sheet->waitForAllTextureAssetsToLoad({this, &Testbench::waitForRest, 0});
}

// Has to be called before the first sheet is shown, since showSheet() starts the wait for a
// picture only if the callback is already set.
void Testbench::writePictures(const std::string& path, const Callback<void(bool)>& functionComplete) {
  m_pathPictures = path;
  m_functionPicturesWritten = functionComplete;
  after(this, 0, {this, &Testbench::checkContext});
}

// Called when the stage has started. Without a graphics context no sheet could ever be drawn, so saving pictures fails.
void Testbench::checkContext() {
  if (!engine().fContextValid()) m_functionPicturesWritten.callOnce(false);
}

// Takes the picture once nothing has loaded for a while. A sheet that is built from a file or by a component asks for
// its textures some frames later, and texts are drawn again when their size on the screen is known.
void Testbench::waitForRest(int cstepQuiet) {
  // Any loading starts the count again. Checks are 50 apart and the picture is taken when the
  // count reaches 12, so nothing may have been seen loading for 12 * 50 = 600.
  if (Qloader::fAnyLoadingInProgress() || std::ranges::any_of(Txman::rgtxmanInUse(), &Txman::fLoadingAssets)) {
    cstepQuiet = 0;
  }
  if (cstepQuiet == 12) return takePicture();
  after(this, 50, {this, &Testbench::waitForRest, cstepQuiet + 1});
}

void Testbench::takePicture() {
  int csheet = int(benchsheets().size());
  std::string path = m_pathPictures;
  // With several sheets, the name goes before the ending: "bench.png" becomes "bench_form.png". A
  // path without that ending gets it at the end, and a single sheet uses the path unchanged.
  if (!m_fOneSheet) {
    std::size_t iend = path.ends_with(".png") ? path.size() - 4 : path.size();
    path.insert(iend, text("_", benchsheets()[std::size_t(m_isheet)].name));
  }
  // Set for the capture alone and taken back right after it.
  avatar::PersonPartGpu::fUnhurried = true;
  std::string png = writePng(engine().capture());
  avatar::PersonPartGpu::fUnhurried = false;
  std::ofstream file(path, std::ios::binary);
  file << png;
  // flush() brings out errors that the buffer would still hide. A failure doesn't stop the run:
  // the remaining sheets are still written, and the callback gets false at the end.
  if (png.empty() || !file.flush()) {
    m_fWritten = false;
    Output::error(this, "Can't write ", path);
  }
  if (m_fOneSheet || m_isheet + 1 == csheet) return m_functionPicturesWritten.callOnce(m_fWritten);
  showSheet(m_isheet + 1);
}

// Starts at xLine as line() does, so the names stand above objects spaced by the same dx.
void Benchsheet::columns(double dx, std::initializer_list<std::string_view> rgst) {
  double x = xLine;
  for (std::string_view st : rgst) {
    Ref<LabelString> label = mkLabelString(st, KstyleGame::Note);
    label->setPosition(x, m_yNext);
    addChild(label);
    x += dx;
  }
  m_yNext += 60;
}

void Benchsheet::line(std::string_view stName, const Rglayp& rglayp) {
  Ref<Container> line = make<Container>();
  Layr::listH(Krefpt::Left, 0, rglayp, line);
  double height = line->height();
  for (int i = 0; i < line->cchild(); ++i) Layr::centerY(height / 2, line->childAt(i));
  Ref<LabelString> label = mkLabelString(stName, KstyleGame::Note);
  Layr::centerY(m_yNext + height / 2, label, this);
  line->setPosition(xLine, m_yNext);
  addChild(line);
  m_yNext += height + 30;
}

}  // namespace developer
