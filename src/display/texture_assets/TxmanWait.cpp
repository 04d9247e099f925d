/*
 * Calls functions back once textures have loaded, for a whole Txman or for one texture.
 * Txman::wait files a function under a reach and schedules check, which puts itself off while
 * something in that reach is loading and then works through the list. A single texture goes
 * through checkTexture, which repeats in the same way with its own callback. On both paths the
 * function runs in a later frame, not inside the call that asked for it.
 */
#include <algorithm>

#include "core/debugging/Output.h"
#include "display/SpriteX.h"
#include "display/texture_assets/Atlas.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"

// Waiting is polling: a screen's textures are shared with others, come and go, and belong to many handles, so that
// counting them would be harder.

namespace display {

namespace txmanWait_cpp {

constexpr int32_t kdtickCheck = 50, kdtickCheckTexture = 100;

using TextureCallback = CancellableCallback<glaze::Texture*>;

// Tests for disposal again, because a frame has passed since checkTexture found the texture
// loaded.
void tellOfTexture(TextureCallback* callback, const Ref<glaze::Texture>& texture) {
  if (!texture->fDisposed()) callback->doCallback(texture);
}

void checkTexture(TextureCallback* callback, const Ref<glaze::Texture>& texture) {
  auto* master = dynamic_cast<TextureMasterConcrete*>(texture->root());
  if (callback->fCancelled()) return;
  // Disposal ends the wait: the callback is not called, and no further check is scheduled.
  if (texture->fDisposed() || master->fDisposed()) {
    Output::warn("Txman", "Waiting for texture to load that has already been disposed of: ", master->url());
  } else if (master->fLoading()) {
    Delayer::call(kdtickCheckTexture, {callback, &checkTexture, texture});
  } else {
    Delayer::nextFrame({callback, &tellOfTexture, texture});
  }
}

}  // namespace txmanWait_cpp

// An atlas in lazy use doesn't count. A texture whose master comes late counts only with
// fLateOnes; check passes false, so such textures hold no function up.
bool Txman::fLoading(bool fLateOnes) const {
  return m_cLoading > 0 ||
         std::any_of(m_rgatlas.begin(), m_rgatlas.end(),
                     [](const AtlasUse& use) { return !use.fLazyLoad && use.atlas->fLoading(); }) ||
         std::any_of(m_rgtextureCreated.begin(), m_rgtextureCreated.end(), [&](const Ref<TextureSubExtended>& texture) {
           return texture->fLoading() && (fLateOnes || !texture->master()->fComesLate());
         });
}

void Txman::wait(Reach reach, const Told& functionComplete) {
  Assert::check(!fDisposed(), "Cannot wait for children to load when we do not have an autocleaner object");
  if (fDisposed()) return;
  Wait& wait = m_rgwait[reach];
  bool fWaits = std::any_of(wait.rgfunction.begin(), wait.rgfunction.end(),
                            [&](const auto& function) { return function.callback() == functionComplete; });
  if (!fWaits) wait.rgfunction.push_back(functionComplete);
  // A delayer that is set means that a check for this reach is already due, and it will serve the
  // new function too.
  if (!wait.delayer) wait.delayer = Delayer::nextFrame({this, &Txman::check, reach});
}

void Txman::check(const Reach& reach) {
  Wait& wait = m_rgwait[reach];
  const Autoclean* owner = reach == Own ? nullptr : m_owner.get();
  if (fLoading(false) || (owner && fTreeLoading(*owner, reach == ChildrenAndSiblings))) {
    wait.delayer = Delayer::call(txmanWait_cpp::kdtickCheck, {this, &Txman::check, reach});
    return;
  }
  // Cleared before the functions run. One that calls wait again would otherwise find a delayer,
  // schedule nothing and stay in the list.
  wait.delayer = nullptr;
  // Callbacks that are added meanwhile wait for the next check.
  for (std::size_t c = wait.rgfunction.size(); c > 0 && !wait.rgfunction.empty(); --c) {
    // Taken off the list before the call, so that a function that registers itself again isn't
    // dropped as a duplicate. If the first of two functions adds a third, c still counts down from
    // 2, and the third stays for the check that its wait has scheduled.
    KeptCallback<void(Txman*)> function = std::move(wait.rgfunction.front());
    wait.rgfunction.erase(wait.rgfunction.begin());
    Guard::run(this, "Exception calling wait function: ", [&] { function.callOnce(this); });
  }
}

bool Txman::fTreeLoading(const Autoclean& autoclean, bool fSiblings) const {
  for (Disposable* disposable : autoclean.rgdisposableSystemPrivate()) {
    auto* txman = dynamic_cast<const Txman*>(disposable);
    if (txman) {
      // Directly under this Txman's owner, a Txman counts only if siblings do; check has already
      // asked this one itself. Those further down count either way.
      if ((fSiblings || &autoclean != m_owner.get()) && txman->fLoading(false)) return true;
    } else if (auto* owner = dynamic_cast<Autocleaner*>(disposable)) {
      // An owner that is listed in its own autoclean is skipped, as it would recurse without end.
      if (&owner->autoclean() != &autoclean && fTreeLoading(owner->autoclean(), fSiblings)) return true;
    }
  }
  return false;
}

Ref<Cancellable> Txman::waitForTextureToLoad(Autocleaner* autocleaner, glaze::Texture* texture,
                                             const Callback<void(glaze::Texture*)>& functionCallback) {
  auto* master = dynamic_cast<TextureMasterConcrete*>(texture->root());
  Assert::check(master, "We cannot wait for textures that were not created by Txman.");
  // The caller still gets something that it can cancel, though nothing will be called.
  if (!master) return make<CancellableFlag>();
  if (texture->fDisposed()) {
    Output::error("Txman", "Waiting for texture to load that has already been disposed of: ", master->url());
  }
  auto callback = make<CancellableCallback<glaze::Texture*>>(autocleaner, functionCallback);
  txmanWait_cpp::checkTexture(callback, texture);
  return callback;
}

void SpriteXAbstract::waitForAllTextureAssetsToLoad(const Callback<void(SpriteXAbstract*)>& functionCallback) {
  KeptCallback<void(SpriteXAbstract*)> kept = functionCallback;
  // The lambda is bound to the sprite and the kept function, so that the function gets the sprite
  // and not the Txman that check hands out.
  txman()->waitForChildrenToLoad(
      {this, [](SpriteXAbstract* sprite, const KeptCallback<void(SpriteXAbstract*)>& kept) { kept.callback()(sprite); },
       kept});
}

}  // namespace display
