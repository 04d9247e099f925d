/*
 * Keeps a stack of pop-ups over a screen, and draws the frame that list screens share. showPopup
 * pushes a backdrop and a pop-up onto m_rglayer and hides the close button beneath; closePopup
 * takes both away and shows that button again. Escape and the pop-up's own button both go through
 * its functionClose, which has to lead back to closePopup for the layer to disappear.
 */
#include "games/daily_fantasy/views/SpriteScreen.h"

#include "games/daily_fantasy/views/SpriteAthleteStatsPopup.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"

namespace daily_fantasy {

SpritePopup::SpritePopup(Autocleaner* autocleanerParent, const Callback<void()>& functionClose)
    : SpriteView(autocleanerParent),
      functionClose(functionClose),
      buttonClose(mkButtonClose(*this, {this, [](SpritePopup* self) { self->functionClose(); }})) {}

SpriteScreen::SpriteScreen(ViewRoomDailyFantasy* room) : SpriteView(room), room(room) {}

void SpriteScreen::onEscape() {
  if (m_rglayer.empty()) return onCloseClicked();
  // The reference keeps the pop-up alive while its own functionClose takes it off the stack.
  Ref<SpritePopup> popup = m_rglayer.back().popup;
  popup->functionClose();
}

void SpriteScreen::showAthlete(RosterData* athlete) {
  showPopup(make<SpriteAthleteStatsPopup>(this, *athlete, Callback<void()>{this, &SpriteScreen::closePopup}));
}

void SpriteScreen::showPopup(const Ref<SpritePopup>& popup, double alphaBackdrop) {
  room->hideTooltip();
  // This comes before the new layer is pushed, while the top of the stack still has the button
  // that is to be covered.
  setCloseVisible(false);
  Rect bounds = popup->getBounds();
  // The bounds need not start at 0: if they run from -100 to 500, their middle is 200, so the
  // origin goes 200 left of the room's middle.
  popup->setPosition(kWidthRoom / 2 - bounds.center().x, kHeightRoom / 2 - bounds.center().y);
  m_rglayer.push_back({mkQuad(kWidthRoom, kHeightRoom, 0, alphaBackdrop), popup});
  addChild(m_rglayer.back().backdrop);
  addChild(popup);
}

void SpriteScreen::closePopup() {
  if (m_rglayer.empty()) return;
  takeAway(m_rglayer.back().backdrop);
  takeAway(m_rglayer.back().popup);
  // The layer is dropped before the button is shown again, because setCloseVisible looks at
  // whatever is then on top.
  m_rglayer.pop_back();
  setCloseVisible(true);
}

void SpriteScreen::setCloseVisible(bool fVisible) {
  // A screen made without a close button has null here, and nothing happens.
  if (Button* button = m_rglayer.empty() ? m_buttonClose : m_rglayer.back().popup->buttonClose)
    button->setVisible(fVisible);
}

void SpriteScreen::showLoadingAnimation(const Ref<SpriteLoadingAnimation>& loading) {
  takeAway(m_loading);
  if (loading) addChild(m_loading = loading);
}

SpriteBasicView::SpriteBasicView(ViewRoomDailyFantasy* room, const FString& stHeader, bool fCloseButton,
                                 double widthList)
    : SpriteScreen(room) {
  constexpr double kBorder = 20;
  addChild(mkQuad(kWidthRoom, kHeightRoom, 0));
  for (bool fMirrored : {false, true}) {
    auto half = mkImageWithInsetTextureEdges(tx("frames/dialog/bg"), 1, 1, 1, 1, kWidthRoom / 2 - kBorder,
                                             kHeightRoom - 2 * kBorder);
    half->setPosition(fMirrored ? kWidthRoom - kBorder : kBorder, kBorder);
    // The right half is the same picture drawn leftwards from the right border. Both halves are
    // kWidthRoom / 2 - 20 wide, so they meet in the middle.
    if (fMirrored) half->setScaleX(-half->scaleX());
    addChild(half);
  }

  m_labelHeader = mkLabelRS(stHeader, KStyleTextDFS::styleTextArvoBold);
  m_labelHeader->setPosition((kWidthRoom - widthList) / 2, 100);
  auto flare = mkImage(tx("icons/title_flare"));
  flare->setScale(2);
  flare->setX(kBorder);
  Layr::centerY(m_labelHeader, {flare, m_labelHeader}, this);
  if (!fCloseButton) return;

  auto help = mkButtonHelp(*this, {room, &ViewRoomDailyFantasy::showHelpDialog});
  help->setX(Layr::getX(Krefpt::Right, m_labelHeader) + 20);
  m_buttonClose = mkButtonClose(*this, {this, &SpriteBasicView::onCloseClicked});
  Layr::centerX((kWidthRoom + widthList) / 2, m_buttonClose);
  Layr::centerY(m_labelHeader, {help, m_buttonClose}, this);
}

void SpriteBasicView::addEmptyState(const FString& stHeader, const FString& stBody, uint32_t color) {
  constexpr double kWidthBody = 1000;
  addChild(m_emptyState = make<Container>());
  auto header = mkLabel(stHeader, tinted(KStyleTextDFS::LabelLargeBold, color));
  auto body = mkLabel(stBody, wrapped(KStyleTextDFS::LabelMedium, color)->clone().centerX().finish(), kWidthBody);
  Layr::listV(Krefpt::Center, kHeightRoom / 2, {header, body}, m_emptyState);
  Layr::centerX(kWidthRoom / 2, {header, body});
  auto mascot = mkImage(tx("icons/mascot_dialog"));
  mascot->setPosition(body->x() - mascot->width(), header->y() - 300);
  m_emptyState->addChild(mascot);
  m_emptyState->setTouchable(false);
  m_colorEmpty = color;
  m_yBelowEmpty = Layr::getY(Krefpt::Bottom, body) + 200;
}

// addEmptyState must have run before loading is shown, since its container is read here to choose
// the place; hiding does not need it.
void SpriteBasicView::showLoading(bool fLoading, const FString& st) {
  using Ground = SpriteLoadingAnimation::Ground;
  if (!fLoading) return showLoadingAnimation(nullptr);
  showLoadingAnimation(m_emptyState->fVisible()
                           ? make<SpriteLoadingAnimation>(this, Ground::None, st, m_yBelowEmpty, m_colorEmpty)
                           : make<SpriteLoadingAnimation>(this, Ground::Band, st));
}

}  // namespace daily_fantasy
