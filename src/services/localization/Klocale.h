#pragma once

#include <span>

#include "base/Callback.h"
#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace testing {
class GameContext;
}

namespace services {

// The languages that the client can speak. The player's choice is kept on the device; the device's own language counts
// for nothing.
class Klocale : public Kenum<Klocale, std::string_view>, public HasNameUI {
 public:
  static const Klocale English, Portugese, Turkish, Polish, Romanian, Russian, French, German, Spanish, Greek, Latvian,
      Test;

  // The player's. Settled when it is first asked for: English, unless another one was kept.
  static const Klocale* current();
  // Has every string bundle load its texts in that language; keyed texts speak the old one until `callback` runs. Then
  // the choice is kept, or the old one is current again, if there are texts that can't be had. Nothing happens, and
  // nothing is called, for the locale that is current already.
  static void setCurrentLocale(const Klocale* klocale, const Callback<void()>& callback);
  // For this run: the texts of the kept locale can't be had.
  static void speakEnglish();
  // Those that players may choose.
  static std::span<const Klocale* const> rgklocalSupported();
  static const Klocale* fromValue(std::string_view st) { return lookup(st); }
  // Makes the kept locale current. None, and nothing changes, where none was kept.
  static const Klocale* load();

  // The locale has changed since the game server was told of it.
  static bool fNeedToUpdateServer() { return s_state.fNeedToUpdateServer; }
  static void fNeedToUpdateServer(bool fNeed) { s_state.fNeedToUpdateServer = fNeed; }

  // Its code, as files and servers know it.
  std::string_view st() const { return valueBase(); }
  FString nameUI() const override;
  std::string toString() const override;

 private:
  friend class testing::GameContext;
  struct Change;
  explicit Klocale(std::string_view st) : Kenum(st) {}

  struct State {
    const Klocale* current;
    bool fNeedToUpdateServer;
  };
  inline static State s_state{};
};

}  // namespace services
