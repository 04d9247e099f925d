/*
 * Wraps an armature built by the texture manager in a sprite. Notices of the stage add it to the
 * shared skeleton clock and remove it again, which is why it moves only there. Completion
 * callbacks don't depend on that clock: they wait for a delay worked out from the length that the
 * armature reports, so they also come for a figure that is off the stage or missing.
 */
#include "display/rigbone/SpriteArmature.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/skeleton/SkeletonClock.h"

namespace display {

SpriteArmature::SpriteArmature(Autocleaner* autocleaner, Txman* txman, const std::string& txname,
                               const std::string& nameArmature, const std::string& nameAnimation)
    : SpriteX(autocleaner, txman), m_armature(txman->buildArmature(txname, nameArmature, nameAnimation)) {
  if (!m_armature) {
    Output::warn(this, "There is no armature ", nameArmature, " in: ", txname);
    // Without an armature no notices are registered, so `onStage` can't hand a null to the clock.
    return;
  }
  addChild(m_armature);
  onNotice(Notice::AddedToStage, {this, &SpriteArmature::onStage});
  onNotice(Notice::RemovedFromStage, {this, &SpriteArmature::offStage});
}

void SpriteArmature::onDispose() {
  SpriteX::onDispose();
  // The clock must let go of the armature while `m_armature` still points to it, so the reference
  // is cleared last.
  offStage();
  m_armature = nullptr;
}

void SpriteArmature::onStage() {
  glaze::SkeletonClock::instance().add(m_armature);
}

void SpriteArmature::offStage() {
  glaze::SkeletonClock::instance().remove(m_armature);
}

bool SpriteArmature::fReady() const {
  Assert::check(!fDisposed(), "Why are we being called after we have been disposed of?");
  // Disposal clears the pointer too, so the answer is false even where the check merely reports.
  return m_armature;
}

bool SpriteArmature::fPlaying() const {
  return fReady() && m_armature->fPlaying();
}

Ref<Cancellable> SpriteArmature::playAdvanced(Autocleaner* autocleaner, const std::string& nameAnimation,
                                              int32_t dtickFadeIn, int32_t dtickDuration, double count,
                                              const Callback<void()>& functionComplete) {
  Assert::check(autocleaner || !functionComplete,
                "If functionComplete is specified, autocleaner must be specified as well.");
  // Written as a negation to let NaN pass, since any comparison with NaN is false; `count >= 1`
  // would refuse the default.
  Assert::check(!(count < 1),
                "Count should not be less than one.  If you want to loop continuously call playLoop instead.");
  std::optional<double> seconds;
  if (fReady()) {
    // Ticks are milliseconds and the armature takes seconds: 250 becomes 0.25. Any negative value
    // becomes -1, for the animation's own.
    seconds = m_armature->play(nameAnimation, dtickFadeIn < 0 ? -1 : dtickFadeIn / 1000.,
                               dtickDuration < 0 ? -1 : dtickDuration / 1000., count);
    if (!seconds) Output::warn(this, "There is no animation: ", nameAnimation);
  }
  // The caller gets something to cancel even when no callback waits. A disposed sprite drops the
  // callback.
  if (!functionComplete || fDisposed()) return make<CancellableFlag>();
  auto callback = make<CancellableCallback<>>(autocleaner, functionComplete);
  // A length of 0.5 seconds waits 500 ms. A missing figure or animation counts as 0 and is raised
  // to 1 ms.
  callback->doCallbackOnDelay(std::max(HelperNumber::wrapToInt(seconds.value_or(0) * 1000), 1));
  return callback;
}

void SpriteArmature::playLoop(const std::string& nameAnimation) {
  // A count of 0 stands for endless here, a value that `playAdvanced` refuses.
  if (fReady()) m_armature->play(nameAnimation, 0, -1, 0);
}

void SpriteArmature::stop() {
  if (fReady()) m_armature->stop();
}

void SpriteArmature::reset(const std::string& nameAnimation) {
  if (fReady()) m_armature->gotoAndStop(nameAnimation);
}

Ref<SpriteArmature> SpriteXAbstract::mkSpriteArmature(const std::string& txname, const std::string& nameArmature,
                                                      const std::string& nameAnimation) {
  return make<SpriteArmature>(autocleaner(), txman(), txname, nameArmature, nameAnimation);
}

}  // namespace display
