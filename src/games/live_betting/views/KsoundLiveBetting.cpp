/*
 * Creates the sounds of the live betting game, hands a group of them to the loader, and finds the
 * one that belongs to a football play. The file names matter beyond loading, as `ofEvent()`
 * compares them with the name of the event.
 */
#include "games/live_betting/views/KsoundLiveBetting.h"

#include "base/Error.h"

namespace live_betting {

// `file` must be a string literal, because it is joined with its neighbours at compile time:
// "sack" gives "i/zv/world/live_betting/sounds/sack.mp3".
#define SOUND(name, file) \
  const Ref<Ksound> KsoundLiveBetting::name = Ksound::mk("i/zv/world/live_betting/sounds/" file ".mp3");
SOUND(AmbienceLoop, "ambience_loop")
SOUND(CollectHighlight, "collect_highlight")
SOUND(CollectPayout, "collect_payout")
SOUND(ErrorMessage, "error_message")
SOUND(FireLoop, "fire_loop")
SOUND(FireOn, "fire_on")
SOUND(LightningNotify, "lightning_notify")
SOUND(LightningStrike, "lightning_strike")
SOUND(MenuButton, "menu_button")
SOUND(MinMaxButton, "minmax_button")
SOUND(UpdateNotify, "update_notify")
SOUND(WinNotify, "win_notify")
SOUND(ExtraPoint, "extra_point")
SOUND(FieldGoal, "field_goal")
SOUND(FirstDown, "first_down")
SOUND(Fumble, "fumble")
SOUND(Interception, "interception")
SOUND(Sack, "sack")
SOUND(Safety, "safety")
SOUND(Touchdown, "touchdown")
SOUND(Conversion, "two_pt_conversion")
#undef SOUND

void KsoundLiveBetting::loadAll(Object* owner, const Callback<void()>& functionLoaded) {
  Ksound::loadGroup(
      owner, {AmbienceLoop,    CollectHighlight, CollectPayout, ErrorMessage, FireLoop,   FireOn,    LightningNotify,
              LightningStrike, MenuButton,       MinMaxButton,  WinNotify,    ExtraPoint, FieldGoal, FirstDown,
              Fumble,          Interception,     Sack,          Safety,       Touchdown,  Conversion},
      functionLoaded);
}

Ksound* KsoundLiveBetting::ofEvent(std::string_view stEvent) {
  for (Ksound* ksound : {ExtraPoint, FieldGoal, FirstDown, Fumble, Interception, Sack, Safety, Touchdown, Conversion}) {
    // The slash makes the whole file name count. Without it, an event "down" would match
    // "first_down.mp3"; with it, that event has no sound.
    if (ksound->url().ends_with(text('/', stEvent, ".mp3"))) return ksound;
  }
  return nullptr;
}

}  // namespace live_betting
