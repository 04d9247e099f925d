/*
 * Answers how large the layout area is, deciding on each call between the real stage and the
 * design size, so a changed stage size shows up at the next call.
 */
#include "games/brannock/shared/BrannockStage.h"

#include "core/debugging/Output.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "games/brannock/model/StaticSettings.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/Stage.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"

namespace brannock {
namespace brannockStage_cpp {

// The stage whose real size the game uses; none if it uses the design size.
glaze::Stage* realStage() {
  display::HelperGlazeInit* glaze = display::HelperGlazeInit::instance();
  bool fRunning = glaze && glaze->engine();
  // Checked even where the design size would do. If execution goes on after a failed check, the
  // result is null and the design size is used.
  core::Assert::check(fRunning, "There is no Glaze initialized!");
  return fRunning && BrannockStage::fMobileLayout() ? &glaze->engine()->stage() : nullptr;
}

}  // namespace brannockStage_cpp

bool BrannockStage::fMobileLayout() {
  return services::Kenv::fBrannock() && !services::Plat::fIpad();
}

int32_t BrannockStage::stageWidth() {
  glaze::Stage* stage = brannockStage_cpp::realStage();
  // Fractions are cut off: 1170.8 becomes 1170.
  return stage ? int32_t(stage->stageWidth()) : StaticSettings::GAME_WINDOW_WIDTH;
}

int32_t BrannockStage::stageHeight() {
  glaze::Stage* stage = brannockStage_cpp::realStage();
  return stage ? int32_t(stage->stageHeight()) : StaticSettings::GAME_WINDOW_HEIGHT;
}

}  // namespace brannock
