/*
 * Builds what an area shows while its contents are missing: a spinner during loading, or a message
 * with a retry button after a failure. The message is laid out around its own origin, so whoever
 * places it gives the position of its middle.
 */
#include "display/styles/mkFailure.h"

#include "core/display_strings/FString.h"
#include "display/SpriteX.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/Layr.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"

namespace display {

Ref<Container> mkFailure(SpriteXAbstract* sprite, const Callback<void()>& functionRetry) {
  auto failure = make<Container>();
  Ref<Label> label = sprite->mkLabel(LS("qy.profile.load_failed"), KstyleText::BodyMedium);
  Ref<Button> button =
      sprite->mkButtonText(KstyleGame::SmallPrimary, LS("qy.profile.retry"), -1, -1,
                           {sprite, [](SpriteXAbstract*, const Callback<void()>& retry) { retry(); }, functionRetry});
  // The stack is centred on y = 0 with a gap of 24, and then both pieces on x = 0. mkLoading
  // relies on this: in an area of 400 by 300 it just moves the container to (200, 150).
  Layr::listV(Krefpt::Center, 0, {label, 24, button}, failure);
  Layr::centerX(0, {label, button});
  return failure;
}

Ref<DisplayObject> mkLoading(SpriteXAbstract* sprite, bool fFailed, const Callback<void()>& functionRetry, double width,
                             double height) {
  if (!fFailed) return KstyleGame::mkSpinner(sprite, width, height);
  Ref<Container> failure = mkFailure(sprite, functionRetry);
  failure->setPosition(width / 2, height / 2);
  return failure;
}

}  // namespace display
