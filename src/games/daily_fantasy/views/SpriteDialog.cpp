/*
 * Builds message boxes and loading displays that lie over the whole room. init measures the pages,
 * derives the frame from them and adds either answer buttons or page arrows, so it has to run
 * before keys are handled. Buttons and keys meet in close, which takes the dialog away and then
 * calls the OK function if the answer was yes. The loading display moves its coin and dots from a
 * frame listener until stopAnimation removes that.
 */
#include "games/daily_fantasy/views/SpriteDialog.h"

#include <algorithm>

#include "display/layout/Put.h"
#include "display/slicing_tiling/Slice.h"
#include "platform/window/Input.h"

namespace daily_fantasy {

namespace spriteDialog_cpp {

constexpr double widthContentMin = 1000, heightContentMin = 650;
constexpr double dxMascot = 350;  // how far the mascot stands out of the frame
constexpr double kMargin = 50;
constexpr double kWidthButton = 260, kHeightButton = 120;

}  // namespace spriteDialog_cpp

Ref<DisplayObject> SpriteDialog::mkPageOfText(const FString& st) {
  return mkLabel(st, wrapped(KStyleTextDFS::LabelMedium, kWhite), spriteDialog_cpp::widthContentMin);
}

// Sizes are worked out from the inside: pages, then content, then frame. With small pages, a short
// title and no mascot the content is 1000 by 650 and the frame 1100 wide, with a height of 650 +
// 120 + 150 plus the title's.
void SpriteDialog::init(const std::vector<Ref<DisplayObject>>& rgdobPage, const Options& options) {
  using namespace spriteDialog_cpp;
  m_rgdobPage = rgdobPage;
  m_functionOK = options.functionOK;
  m_fCancel = options.fCancel;

  auto title = mkLabelRS(options.stHeader, KStyleTextDFS::styleTextArvoBold);
  Ref<ImageX> mascot = options.fMascotVisible ? mkImage(tx("icons/mascot_dialog")) : nullptr;
  // The strip at the left of the content that is set aside for the mascot: a picture 700 wide
  // gives 700 - 350 - 200 = 150. It is added after the maximum is taken, so it widens the frame
  // instead of using up room of the pages.
  double dxCovered = mascot ? mascot->width() - dxMascot - 200 : 0;
  Rect content{0, 0, std::max(widthContentMin, title->width() + 2 * kMargin), heightContentMin};
  for (DisplayObject* page : rgdobPage) {
    content.width = std::max(content.width, page->width() + 2 * kMargin);
    content.height = std::max(content.height, page->height() + 2 * kMargin);
  }
  content.width += dxCovered;
  Rect frame{0, 0, content.width + 2 * kMargin, content.height + kHeightButton + title->height() + 3 * kMargin};
  frame.x = (kWidthRoom - frame.width) / 2;
  frame.y = (kHeightRoom - frame.height) / 2;
  content.x = frame.x + kMargin;
  content.y = frame.y + title->height() + 2 * kMargin;

  addChild(mkQuad(kWidthRoom, kHeightRoom, 0, options.alphaBackground));
  Put::at(this, mkImage(tx("frames/dialog/bg"), frame.width, frame.height), {frame.x, frame.y});
  Put::at(this, mkImage(tx("icons/title_flare")), {content.x, frame.y + kMargin});
  Put::at(this, title, {content.x, frame.y + kMargin});
  Put::at(this, getSpriteSlice3(txman(), tx("frames/dialog/content_bg"), content.width, content.height),
          {content.x, content.y});
  if (mascot) Put::at(this, mascot, {frame.x - dxMascot, content.y - kMargin + 10});
  // Half of the covered strip is added to the middle, which centres each page in what remains
  // beside the mascot.
  for (const Ref<DisplayObject>& page : rgdobPage) {
    Put::at(this, page,
            {content.center().x + dxCovered / 2 - page->width() / 2, content.center().y - page->height() / 2});
  }
  // With several pages there is no Cancel button and stOK is not shown, but fCancel still decides
  // what Escape means.
  rgdobPage.size() > 1 ? addArrows(frame) : addButtons(frame, content, options);
}

void SpriteDialog::addButtons(const Rect& frame, const Rect& content, const Options& options) {
  using namespace spriteDialog_cpp;
  Rglayp buttons;
  if (options.fCancel) {
    buttons = {mkButtonText(KstyleDFS::styleButtonTertiary, DFSCommon::st("common.cancel"), kWidthButton, kHeightButton,
                            {this, &SpriteDialog::close, false}),
               kMargin};
  }
  buttons.push_back(m_buttonOK = mkButtonText(KstyleDFS::styleButtonDefault, options.stOK, kWidthButton, kHeightButton,
                                              {this, &SpriteDialog::close, true}));
  Layr::listH(Krefpt::Right, content.x + content.width, buttons, this);
  Layr::alignY(Krefpt::Bottom, frame.y + frame.height - 25, buttons);
}

void SpriteDialog::addArrows(const Rect& frame) {
  addChild(m_buttonOK = mkButtonClose(*this, {this, &SpriteDialog::close, true}));
  m_buttonOK->setPosition(frame.x + frame.width - 0.666 * m_buttonOK->width(), frame.y - m_buttonOK->height() / 3);

  // The step is also the direction of the picture: -1 puts the button 50 left of the middle and
  // mirrors it, 1 puts it 50 right, as drawn.
  auto mkArrow = [&](int32_t step) {
    auto button = mkButtonTx(tx("buttons/dialog_arrow_up"), tx("buttons/dialog_arrow_over"),
                             tx("buttons/dialog_arrow_down"), {this, &SpriteDialog::turnPage, step});
    button->setPosition(frame.center().x + step * spriteDialog_cpp::kMargin,
                        frame.y + frame.height - button->height() - 16);
    button->setScaleX(step);
    addChild(button);
    return button;
  };
  m_buttonLeft = mkArrow(-1);
  m_buttonRight = mkArrow(1);
  turnPage(0);
}

void SpriteDialog::turnPage(int32_t step) {
  int32_t ilast = int32_t(m_rgdobPage.size()) - 1;
  // A single page has no arrow buttons, yet the arrow keys still lead here.
  if (ilast == 0) return;
  m_ipage = std::clamp(m_ipage + step, 0, ilast);
  for (int32_t ipage = 0; ipage <= ilast; ++ipage) m_rgdobPage[ipage]->setVisible(ipage == m_ipage);
  m_buttonLeft->setEnabled(m_ipage > 0);
  m_buttonRight->setEnabled(m_ipage < ilast);
}

void SpriteDialog::onKey(int code) {
  if (code == platform::key::Enter) close(true);
  // Without the choice to cancel, Escape counts as OK and functionOK is called too.
  if (code == platform::key::Escape) close(!m_fCancel);
  if (code == platform::key::Left) turnPage(-1);
  if (code == platform::key::Right) turnPage(1);
}

// The local reference keeps the dialog alive when its parent lets go of it. It leaves the screen
// before functionOK runs, so that function finds it already gone, and dispose comes last because
// the callback is read from a member.
void SpriteDialog::close(bool fOK) {
  Ref<SpriteDialog> alive = this;
  removeFromParent();
  if (fOK && m_functionOK) m_functionOK();
  dispose();
}

SpriteLoadingAnimation::SpriteLoadingAnimation(Autocleaner* autocleanerParent, Ground ground, const FString& st,
                                               double yCenter, uint32_t colorLabel)
    : SpriteView(autocleanerParent), m_st(st) {
  constexpr double kSizeCoin = 200;
  // For the other two grounds the quad is transparent, but it still covers the room to catch
  // touches.
  addChild(mkQuad(kWidthRoom, kHeightRoom, 0, ground == Ground::FullScreen ? 1 : 0));
  for (int i = 1; i <= 8; ++i) m_rgtexture.push_back(mkTexture(text("shared/loading/spinning_coin_0", i)));
  m_imageCoin = mkImage("shared/loading/spinning_coin_01", kSizeCoin, kSizeCoin);
  m_label = mkLabel(st, tinted(KStyleTextDFS::LabelLargeBold, colorLabel));
  m_imageCoin->setY(yCenter - kSizeCoin / 2);
  m_label->setY(yCenter + kSizeCoin / 2);
  if (ground == Ground::Band) {
    addChild(m_band = mkQuad(kWidthRoom, kSizeCoin + m_label->height() + 100, 0, 0.8));
    m_band->setY(m_imageCoin->y() - 50);
  }
  Ref<ImageX> mascot = ground == Ground::FullScreen ? mkImage(tx("icons/mascot_dialog")) : nullptr;
  if (mascot) Layr::centerY(yCenter, mascot);
  Layr::listH(Krefpt::Center, kWidthRoom / 2, {mascot, m_label}, this);
  Layr::centerX(m_label, m_imageCoin, this);
  onEnterFrame({this, &SpriteLoadingAnimation::onFrame});
}

void SpriteLoadingAnimation::onFrame(double dsecond) {
  m_second += dsecond;
  m_imageCoin->setTexture(m_rgtexture[std::size_t(m_second * 8) % m_rgtexture.size()]);
  // The dots change once a second and start with three: at 0 seconds 3 % 4 gives 3, at 1 second 4
  // % 4 gives none, then come one and two.
  std::string st = m_st.toString() + std::string(std::size_t(m_second + 3) % 4, '.');
  if (st != m_label->stDisplay()) m_label->setSt(FS(st));
}

void SpriteLoadingAnimation::stopAnimation() {
  offEnterFrame({this, &SpriteLoadingAnimation::onFrame});
  m_imageCoin->setVisible(false);
  m_label->setSt(m_st);
  // With the coin hidden the label would sit low in the band, so it moves to the middle; the other
  // grounds have no band.
  if (m_band) Layr::centerXY(m_band, m_label);
}

}  // namespace daily_fantasy
