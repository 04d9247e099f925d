/*
 * Shows a still picture of a charm and swaps it for a skeleton animation the first time one is to
 * be played. The first play starts loadAnimation; buildAnimation makes the armature, and
 * showAnimation puts it in the picture's place once its textures are there. Until then
 * m_nameWanted remembers what to play. While m_image is set, the swap hasn't happened.
 */
#include "app/charms/views/SpriteDefCharm.h"

#include "display/layout/HelperDob.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"
#include "server/charm_interface/DefCharm.h"
#include "server/server_objects/item_interface/DefItem.h"
#include "services/audio/Ksound.h"

namespace app {

Ref<SpriteXAbstract> SpriteDefCharm::mkForItem(Autocleaner* owner, const DefItemShop* def, double width,
                                               double height) {
  if (def->kitemcat == Kitemcat::Charm || def->kitemtype->fFoodBox())
    return make<SpriteDefCharm>(owner, def->urlDatabase, width, height);
  auto sprite = make<SpriteRow>(owner);
  sprite->addChild(sprite->txman()->createImageFromCask(def->urlItemCask(), width, height, false));
  return sprite;
}

SpriteDefCharm::SpriteDefCharm(Autocleaner* owner, std::string_view urlDatabase, double width, double height)
    : SpriteRow(owner), m_url(urlDatabase), m_width(width), m_height(height) {
  // A transparent quad gives the sprite its full box, even if the picture is smaller.
  addChild(mkQuad(width, height, 0, 0));
  std::string txname = DefCharm::txnameStatic(m_url);
  if (!ManifestTexture::fTxnameInLoadedManifest(txname)) {
    showError("Missing static: " + txname, 0xFF00FF);
    // m_image stays null, so play won't try to load an animation either.
    return;
  }
  addChild(m_image = mkImage(txname));
  HelperDob::scaleToFit(m_image, width, height);
  // Centres what is left over: a picture fitted to 100 by 100 in a box of 200 by 100 goes to x 50,
  // y 0.
  m_image->setPosition((width - m_image->width()) / 2, (height - m_image->height()) / 2);
}

void SpriteDefCharm::showError(const std::string& st, uint32_t color) {
  addChild(mkQuad(m_width, m_height, color, 0.2));
  addChild(mkLabel(FS(st), KstyleText::T3, m_width));
}

void SpriteDefCharm::play(const std::string& nameAnimation, bool fPlaySound) {
  if (fPlaySound) {
    Ref<Ksound>& ksound = nameAnimation == "idle" ? m_ksoundIdle : m_ksoundPayout;
    if (!ksound) ksound = Ksound::mk(text(m_url, "/", nameAnimation, ".mp3"));
    ksound->play(this);
  }
  // Loading is asked for only once, even if it fails. It also starts off the stage, so the
  // animation can be ready later.
  if (!std::exchange(m_fLoadAsked, true) && m_image) loadAnimation();
  if (!stage()) return;
  // If several animations are asked for during loading, the last one wins.
  m_nameWanted = nameAnimation;
  if (m_armature && !m_image) playWanted();
}

void SpriteDefCharm::loadAnimation() {
  std::string txname = DefCharm::txnameRigbone(m_url);
  if (!ManifestTexture::fTxnameInLoadedManifest(txname)) return showError("Missing animation: " + txname, 0x00FFFF);
  ManifestTexture::loadRigbone(this, txname, {this, &SpriteDefCharm::buildAnimation});
}

void SpriteDefCharm::buildAnimation() {
  std::string txname = DefCharm::txnameRigbone(m_url);
  m_armature = mkSpriteArmature(txname, "Charm_anim", "idle");
  // The still picture remains in place, and because m_image is still set, play doesn't touch the
  // empty armature.
  if (!m_armature->armature()) return showError("Missing 'Charm_anim' from: " + txname, 0xFF0000);
  txman()->waitForAssetsToLoad({this, &SpriteDefCharm::showAnimation});
}

void SpriteDefCharm::showAnimation() {
  // The scale must be read before the picture is taken away. The armature is placed by its middle,
  // the picture by its upper left corner.
  m_armature->setScale(m_image->scaleX());
  m_armature->setPosition(m_width / 2, m_height / 2);
  takeAway(m_image);
  addChild(m_armature);
  if (!m_nameWanted.empty()) playWanted();
}

void SpriteDefCharm::playWanted() {
  // Cancelled first, so that the end of the old animation doesn't reset the armature during the
  // new one.
  if (m_playing) m_playing->cancel();
  m_playing =
      m_armature->playAdvanced(this, m_nameWanted, -1, -1, 1, {m_armature.get(), &SpriteArmature::reset, m_nameWanted});
}

}  // namespace app
