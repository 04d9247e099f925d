#include "gamekit/cards/SpriteCard.h"

#include "base/Text.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"

namespace gamekit {

SpriteCard::SpriteCard(Autocleaner* owner, Txman* txman, Card card, std::string folder)
    : SpriteX(owner, txman), m_folder(std::move(folder)), m_card(card) {
  addChild(m_face);
  if (!m_folder.empty()) SpriteCard::showFace();
}

SpriteCard::~SpriteCard() = default;

void SpriteCard::onDispose() {
  endFlip();
  m_timerFlight.cancel();
  if (m_tweenerFlight) m_tweenerFlight->dispose();
  SpriteX::onDispose();
}

void SpriteCard::loadAll(SpriteXAbstract& view, const std::string& folder) {
  for (int32_t code = Card::kFaceDown; code < Card::kCount; ++code) {
    view.mkTexture(text(folder, "/", Card(code).nameTexture()));
  }
}

void SpriteCard::showFace() {
  std::string txname = text(m_folder, "/", m_card.nameTexture());
  if (m_image) return m_image->setTexture(mkTexture(txname));
  m_face->addChild(m_image = mkImage(txname));
  m_image->alignPivot();
}

void SpriteCard::setTint(uint32_t rgb) {
  for (int i = 0; i < m_face->cchild(); ++i) {
    if (auto* image = dynamic_cast<glaze::Image*>(m_face->childAt(i))) image->setColor(rgb);
  }
}

void SpriteCard::setCard(Card card) {
  endFlip();
  m_card = card;
  m_face->setScaleX(1);
  showFace();
}

void SpriteCard::endFlip() {
  m_timerFlip.cancel();
  if (m_tweenerFlip) m_tweenerFlip->dispose();
}

void SpriteCard::flipTo(Card card, int32_t dtick) {
  if (fDisposed()) return;
  endFlip();
  m_card = card;
  m_tweenerFlip = mkTweener(m_face, dtick / 2, &EasingSine::easeIn)->tweenTo("scaleX", 0)->start();
  m_timerFlip.start(dtick / 2, {this, &SpriteCard::turnUp, dtick / 2});
}

void SpriteCard::turnUp(int32_t dtick) {
  endFlip();
  showFace();
  m_tweenerFlip = mkTweener(m_face, dtick, &EasingSine::easeOut)->tweenFromTo("scaleX", 0, 1)->start();
}

void SpriteCard::place(const Spot& spot) {
  m_timerFlight.cancel();
  if (m_tweenerFlight) m_tweenerFlight->dispose();
  setPosition(spot.at.x, spot.at.y);
  setRotation(spot.rotation);
  setScale(spot.scale);
}

void SpriteCard::flyTo(const Spot& spot, int32_t dtick, const Done& functionDone) {
  if (fDisposed()) return;
  if (m_tweenerFlight) m_tweenerFlight->dispose();
  m_tweenerFlight = mkTweener(this, dtick, &EasingSine::easeOut)
                        ->tweenTo("x", spot.at.x)
                        ->tweenTo("y", spot.at.y)
                        ->tweenTo("rotation", spot.rotation)
                        ->tweenTo("scaleX", spot.scale)
                        ->tweenTo("scaleY", spot.scale)
                        ->start();
  m_timerFlight.start(dtick, {this, &SpriteCard::land, spot, functionDone});
}

void SpriteCard::land(const Spot& spot, const Done& functionDone) {
  place(spot);
  functionDone();
}

}  // namespace gamekit
