/*
 * Finds a bingo room's pictures by short name and gives its views their common tools.
 * BingoAssetManager searches its folders in order and caches the textures; each SpriteBingo passes
 * the same manager on to its parts. The animation helpers go through tween(), which allows an
 * object one running tween per view. SpritePopup builds its showing and hiding on fadeTo(), and
 * reports through a callback once the fade out is done.
 */
#include "games/bingo/views/BingoAssetManager.h"

#include "display/coin_animation/Coinbeam.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "server/charm_interface/DefCharm.h"
#include "services/audio/Ksound.h"
#include "services/tweening/Tweener.h"

namespace bingo {

BingoAssetManager::BingoAssetManager(Autocleaner* room, Txman* txman, std::vector<std::string> rgfolder,
                                     const Ktypeface* ktypeface, Ref<Ksound> ksoundClick)
    : CancellableForAutoclean(room),
      ktypefaceDefault(ktypeface),
      ksoundClick(std::move(ksoundClick)),
      m_txman(txman),
      m_rgfolder(std::move(rgfolder)) {}

BingoAssetManager::~BingoAssetManager() = default;

// The first match wins, so the order of the folders decides. With the single folder
// "games/bingosolo", "lobby_bg" gives "games/bingosolo/lobby_bg" if a loaded manifest has it.
std::string BingoAssetManager::txname(std::string_view name) const {
  for (const std::string& folder : m_rgfolder) {
    if (std::string txname = text(folder, "/", name); ManifestTexture::fTxnameInLoadedManifest(txname)) return txname;
  }
  return {};
}

glaze::Texture* BingoAssetManager::getTexture(const std::string& name) {
  Ref<glaze::Texture>& texture = m_mp_name_texture[name];
  if (!texture) {
    std::string found = txname(name);
    // A name that no folder has is passed on as it is, so a full name works too. The result is
    // cached under the name asked for, and a manifest loaded later does not change it.
    texture = m_txman->create(found.empty() ? name : found);
  }
  return texture;
}

std::string BingoAssetManager::getCharmTextureString(std::string_view urlItem) {
  std::string txname = urlItem.starts_with("i/zv/") ? DefCharm::txnameStatic(urlItem) : "";
  return ManifestTexture::fTxnameInLoadedManifest(txname) ? txname : "";
}

SpriteBingo::SpriteBingo(Autocleaner* owner, BingoAssetManager* assets)
    : ViewPanel(owner, assets->ktypefaceDefault), m_assets(assets) {}

Ref<glaze::Image> SpriteBingo::addPicture(const std::string& name, const Rect& box) {
  auto image = make<glaze::Image>(m_assets->getTexture(name));
  image->setWidth(box.width);
  image->setHeight(box.height);
  image->setTouchable(false);
  return addAt(image, {box.x, box.y});
}

Ref<glaze::Image> SpriteBingo::addPictureAt(const std::string& name, Point middle, double scale) {
  auto image = make<glaze::Image>(m_assets->getTexture(name));
  // The pivot goes to the middle first, so that the point below places the centre and scaling
  // leaves it there.
  image->alignPivot();
  image->setScale(scale);
  image->setTouchable(false);
  return addAt(image, middle);
}

Ref<StyleButton> SpriteBingo::styleOfKey(const std::string& name, const Letters& letters,
                                         const std::string& nameDisabled) {
  std::string txnameUp = m_assets->txname(name + "_up");
  BuilderStyleButtonTx style = StyleButtonTx::build();
  // Without an "_up" picture the plain one is used, and a zoom of 6% under the mouse answers the
  // pointer instead.
  style.txnameUp(txnameUp.empty() ? m_assets->txname(name) : txnameUp)
      .txnameOver(m_assets->txname(name + "_over"))
      .txnameDown(m_assets->txname(name + "_down"))
      .pctMouseZoom(txnameUp.empty() ? 0.06 : 0)
      .ksoundClick(m_assets->ksoundClick)
      .styleText(styleOf(letters))
      .centerXY();
  if (!nameDisabled.empty()) style.txnameDisabled(m_assets->txname(nameDisabled)).alphaDisabled(1);
  return style.finish();
}

Ref<ButtonText> SpriteBingo::addKey(const std::string& name, const Rect& box, const Clicked& functionClick,
                                    const FString& st, const Letters& letters) {
  return addButton(styleOfKey(name, letters), st, box, functionClick);
}

Ref<SpriteArmature> SpriteBingo::addArmature(const std::string& nameSkeleton, const std::string& nameArmature,
                                             Point middle) {
  Ref<SpriteArmature> armature = mkSpriteArmature("games/bingosolo/animations/" + nameSkeleton, nameArmature, "on");
  armature->stop();
  armature->setTouchable(false);
  return addAt(armature, middle);
}

void SpriteBingo::coinBeam(DisplayObject* source, Point from, DisplayObject* destination) {
  constexpr int32_t kDtickBeam = 400;
  // A source that is off the stage sends no coins.
  if (source->stage()) make<Coinbeam>(this, source, from.x, from.y, destination)->startFor(kDtickBeam);
}

// Knows just the tweens made through this view's own tween(); one that another view has made for
// the same object runs on. The list is tidied after the loop, which also drops entries of tweeners
// that are gone, so it does not keep growing.
void SpriteBingo::stopTween(DisplayObject* dob) {
  for (const Weak<Tweener>& tweener : m_rgtweener) {
    if (tweener && tweener->objectTarget() == dob) tweener->dispose();
  }
  std::erase_if(m_rgtweener, [](const Weak<Tweener>& tweener) { return !tweener || tweener->fDisposed(); });
}

// Since the earlier tween is stopped, effects on one object do not add up: moveTo() during a
// fadeTo() replaces the fade. Properties that should change together belong in one tween, as in
// moveTo().
Ref<Tweener> SpriteBingo::tween(DisplayObject* dob, int32_t dtick, const Easing& easing) {
  stopTween(dob);
  Ref<Tweener> tweener = mkTweener(dob, dtick, easing);
  m_rgtweener.emplace_back(tweener.get());
  return tweener;
}

void SpriteBingo::fadeTo(DisplayObject* dob, double alphaStart, double alphaEnd, const Done& functionDone) {
  // A hidden object must be made visible first, or its fade in would not be seen.
  dob->setVisible(true);
  tween(dob, kDtickFade)
      ->tweenFromTo("alpha", alphaStart, alphaEnd)
      ->setComplete({this, &SpriteBingo::onFaded, dob, functionDone})
      ->start();
}

void SpriteBingo::onFaded(DisplayObject* dob, const Done& functionDone) {
  // Visibility is settled before the callback, so that a callback may show the object again
  // without being overruled.
  dob->setVisible(dob->alpha() > 0);
  functionDone();
}

void SpriteBingo::moveTo(DisplayObject* dob, Point to) {
  tween(dob, kDtickMove, &EasingSine::easeInOut)->tweenTo("x", to.x)->tweenTo("y", to.y)->start();
}

void SpriteBingo::popIn(DisplayObject* dob, double scaleStart) {
  // This easing overshoots, so the object grows a little past full size before it settles.
  tween(dob, kDtickMove, &EasingBack::easeOut)
      ->tweenFromTo("scaleX", scaleStart, 1)
      ->tweenFromTo("scaleY", scaleStart, 1)
      ->start();
}

void SpriteBingo::throb(DisplayObject* dob, double scale) {
  tween(dob, 350, &EasingSine::easeInOut)
      ->tweenFromTo("scaleX", 1, scale)
      ->tweenFromTo("scaleY", 1, scale)
      ->setPingPong(true)
      ->setCountPlayback(0)
      ->start();
}

void SpriteBingo::blink(DisplayObject* dob) {
  tween(dob, 450, &EasingSine::easeInOut)
      ->tweenFromTo("alpha", 1, 0.2)
      ->setPingPong(true)
      ->setCountPlayback(0)
      ->start();
}

SpritePopup::SpritePopup(SpriteBingo* parent, bool fBackdrop, const Done& functionHidden)
    : SpriteBingo(parent), m_functionHidden(functionHidden) {
  if (fBackdrop) addCover(0.75);
  setVisible(false);
}

// May be called during a fade out: the cover goes, and the new fade takes the place of the old
// one, starting from transparent.
void SpritePopup::show() {
  m_fShown = true;
  takeAway(m_cover);
  glaze::TouchProcessor::surprise(this);
  fadeTo(this, 0, 1);
}

void SpritePopup::fadeAway(const Done& functionDone) {
  // A popup that is not shown ignores the call, so hiding twice does not run the callback twice.
  if (!std::exchange(m_fShown, false)) return;
  addChild(m_cover = mkQuad(BingoConstants::STAGE_WIDTH, BingoConstants::STAGE_HEIGHT, 0, 0));
  // Starts from the present alpha: a popup hidden when its fade in has reached 0.4 fades from 0.4,
  // without a flash.
  fadeTo(this, alpha(), 0, functionDone);
}

}  // namespace bingo
