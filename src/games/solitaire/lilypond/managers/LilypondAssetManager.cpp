#include "games/solitaire/lilypond/managers/LilypondAssetManager.h"

#include "display/styles/KstyleGame.h"
#include "gamekit/screens/ViewPanel.h"
#include "services/storage/HelperSharedObject.h"

namespace solitaire::lilypond {
namespace lilypondAssetManager_cpp {

BuilderStyleButtonTx buildButton(std::string_view color) {
  return buildPanelButton(LilypondAssetManager::tx(text("btn_", color, "_")), Ktypeface::CurseCasual, 67)
      .ksoundClick(Ksound::mk(text("i/zv/world/solitaire_lilypond_gpu/sounds/", LilypondSoundManager::buttonMenu)));
}

Ref<StyleButton> arrow(bool fLeft) {
  return buildTextured(LilypondAssetManager::tx("arrow_")).fFlipHorizontal(fLeft).alphaDisabled(0.3).finish();
}

}  // namespace lilypondAssetManager_cpp

void LilypondSoundManager::playPowerupIntro(Ksolitairepowerup kpowerup) {
  std::string stHeard = HelperSharedObject::readString(KstorageKey::LilypondMpIntros), stNumber = text(int(kpowerup));
  if (stHeard.find(stNumber) != std::string::npos) return;
  HelperSharedObject::write(KstorageKey::LilypondMpIntros, stHeard + stNumber);
  play(text("intro_", stNumber, ".mp3"));
}

LilypondAssetManager::LilypondAssetManager(Autocleaner* owner)
    : SolitaireAssetManager(owner, tx("lilypond")),
      soundManager(make<LilypondSoundManager>(owner)),
      buttonBlue(lilypondAssetManager_cpp::buildButton("blue").finish()),
      buttonBrown(lilypondAssetManager_cpp::buildButton("brown").finish()),
      buttonGreen(lilypondAssetManager_cpp::buildButton("green").finish()),
      buttonChoice(lilypondAssetManager_cpp::buildButton("brown").styleSelected(buttonGreen).finish()),
      buttonLeft(lilypondAssetManager_cpp::arrow(true)),
      buttonRight(lilypondAssetManager_cpp::arrow(false)) {}

std::string LilypondAssetManager::txOfPowerup(Ksolitairepowerup kpowerup) {
  return tx(kpowerup == Ksolitairepowerup::undo ? "arrow_undo" : text("powerup_", int(kpowerup)));
}

}  // namespace solitaire::lilypond
