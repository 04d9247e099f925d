#pragma once

#include "services/audio/Ksound.h"

namespace live_betting {

using namespace gamekit;

struct KsoundLiveBetting {
  static const Ref<Ksound> AmbienceLoop, CollectHighlight, CollectPayout, ErrorMessage, FireLoop, FireOn,
      LightningNotify, LightningStrike, MenuButton, MinMaxButton, UpdateNotify, WinNotify, ExtraPoint, FieldGoal,
      FirstDown, Fumble, Interception, Sack, Safety, Touchdown, Conversion;

  // For as long as the owner lives.
  static void loadAll(Object* owner, const Callback<void()>& functionLoaded);
  // A football play's "event" is the name of its sound's file. None for any other.
  static Ksound* ofEvent(std::string_view stEvent);
};

}  // namespace live_betting
