#include "developer/exception_panel/DialogException.h"

#include "display/glazembx/HelperGlazeInit.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kruntime.h"

namespace developer {

void DialogException::show(const std::string& stText) {
  constexpr double kMargin = 20;
  glaze::Container* root = SpriteVellumRoot::instance();
  if (!root) return;
  HelperSplashScreen::clearSplashScreen();
  const glaze::Stage& stage = *root->stage();
  auto panel = make<DialogException>(stText, stage.stageWidth() - 2 * kMargin, stage.stageHeight() - 2 * kMargin);
  panel->setPosition(kMargin, kMargin);
  root->addChild(panel);
}

DialogException::DialogException(const std::string& stText, double width, double height) {
  double sizeTitle = Kruntime::fMobile() ? 72 : 36;
  fillRect({0, 0, width, height}, 0xEEEEEE);
  setClipRect(Rect{0, 0, width, height});
  add(buildText("Error :(", styleText(Ktypeface::Arial, sizeTitle, 0), sizeTitle).get(), 10, 5);
  add(make<LabelString>(nullptr, stText, styleText(Ktypeface::Arial, sizeTitle / 2, 0).finish(), width - 20).get(), 10,
      sizeTitle + 10);
  add(buildButton("X", styleText(Ktypeface::Arial, 40, 0), 60, 60, 0, {this, &DialogException::onClose}, 0.5).get(),
      width - 65, 3);

  onNotice(Notice::AddedToStage, [] { count(+1); });
  onNotice(Notice::RemovedFromStage, [] { count(-1); });
}

void DialogException::count(int32_t dcpanel) {
  static int32_t cpanel = 0;
  cpanel += dcpanel;
  HelperGlazeInit::instance()->engine()->stage().touches().setEnabled(cpanel <= 0);
}

}  // namespace developer
