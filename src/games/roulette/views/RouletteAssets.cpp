/*
 * Loads the animations and particle effects of the game ahead of their use, and plays them on
 * demand. The constructor goes through both lists of names once. After that, `flash` plays an
 * animation inside a container that the caller names, while `burst` adds its particles to this
 * view.
 */
#include "games/roulette/views/RouletteAssets.h"

#include "display/particles/ParticleHelper.h"
#include "display/rigbone/SpriteArmature.h"
#include "platform/glaze/ParticleSystem.h"

namespace roulette {
namespace rouletteAssets_cpp {

constexpr const char* kAnimations[] = {"popup",
                                       "straight_up_bet",
                                       "timer_clock_bg",
                                       "segmant_01_ripple",
                                       "segmant_02_ripple",
                                       "segmant_03_ripple",
                                       "segmant_04_ripple",
                                       "ball_stop",
                                       "wheel_segment_highlight",
                                       "place_chip"};
// Effects that belong together share their name up to the last underscore, and `burst` starts them
// as a group.
constexpr std::string_view kParticles[] = {"place_chip_1",      "place_chip_2",      "popup_1",        "popup_2",
                                           "popup_strait_up_1", "popup_strait_up_2", "special_spin_1", "special_spin_2",
                                           "special_spin_3",    "timer_flip_1",      "timer_flip_2",   "win_chip_1",
                                           "win_chip_2"};

}  // namespace rouletteAssets_cpp

RouletteAssets::RouletteAssets(Autocleaner* owner) : SpriteView(owner) {
  using namespace rouletteAssets_cpp;
  setTouchable(false);
  for (const char* name : kAnimations) getArmature(name)->dispose();  // loads its pictures, which are kept
  m_particles = make<ParticleHelper>(this, txman());
  for (std::string_view name : kParticles) m_particles->loadParticle(txname(text("particles/", name)), nullptr);
}

RouletteAssets::~RouletteAssets() = default;

void RouletteAssets::onDispose() {
  m_particles->dispose();
  SpriteView::onDispose();
}

Ref<SpriteArmature> RouletteAssets::getArmature(const std::string& name) {
  Ref<SpriteArmature> armature = mkSpriteArmature(txname("animations/" + name), name);
  armature->setTouchable(false);
  return armature;
}

void RouletteAssets::flash(const std::string& name, Container* parent, Point at, double rotation) {
  Ref<SpriteArmature> armature = getArmature(name);
  armature->setPosition(at.x, at.y);
  armature->setRotation(rotation);
  parent->addChild(armature);
  // The callback takes the armature off its parent. The caller gets no reference with which to do
  // it himself.
  armature->play(this, "on", {armature.get(), &SpriteArmature::removeFromParent, true});
}

void RouletteAssets::burst(std::string_view stStart, Point at, double seconds, double scale) {
  for (std::string_view name : rouletteAssets_cpp::kParticles) {
    // The whole stem must be equal: "popup" starts popup_1 and popup_2, but not popup_strait_up_1,
    // whose stem is popup_strait_up. A stem that isn't in the list starts nothing.
    if (name.substr(0, name.rfind('_')) != stStart) continue;
    glaze::ParticleSystem* effect = m_particles->startParticle(txname(text("particles/", name)));
    if (!effect) continue;
    effect->setScale(scale);
    // The scale enlarges the emitter's position too, so it is divided out: for x 300 at scale 2
    // the emitter is put at 150, which shows at 300. `scale` must not be 0.
    effect->setEmitterX(at.x / scale);
    effect->setEmitterY(at.y / scale);
    effect->start(seconds);
    addChild(effect);
  }
}

}  // namespace roulette
