#pragma once

#include "services/audio/Ksound.h"

namespace live_betting {

using namespace gamekit;

struct KsoundLiveBetting {
  static const Ref<Ksound> AmbienceLoop, CollectHighlight, CollectPayout, ErrorMessage, FireLoop, FireOn,
      LightningNotify, LightningStrike, MenuButton, MinMaxButton, UpdateNotify, WinNotify, ExtraPoint, FieldGoal,
      FirstDown, Fumble, Interception, Sack, Safety, Touchdown, Conversion;

  // Loads all sounds, and keeps them for as long as the owner lives.
  static void loadAll(Object* owner, const Callback<void()>& functionLoaded);
  // The sound of a football play, whose "event" names the file; none for an event without a sound.
  static Ksound* ofEvent(std::string_view stEvent);
};

}  // namespace live_betting
