#pragma once

#include <span>

#include "base/Callback.h"
#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace testing {
class GameContext;
}

namespace services {

// The languages of the client. The player's choice is stored on the device; the device's own language is ignored.
class Klocale : public Kenum<Klocale, std::string_view>, public HasNameUI {
 public:
  static const Klocale English, Portugese, Turkish, Polish, Romanian, Russian, French, German, Spanish, Greek, Latvian,
      Test;

  // The player's language: the stored one, or else English.
  static const Klocale* current();
  // Makes every string bundle load its texts in that language. Until `callback` runs, texts are in the old language.
  // Then the choice is stored or, if there are texts that can't be loaded, the old language stays. For the current
  // language this does nothing, and doesn't call back.
  static void setCurrentLocale(const Klocale* klocale, const Callback<void()>& callback);
  // Switches to English for this run, because the texts of the stored language can't be loaded.
  static void speakEnglish();
  // The languages that players may choose.
  static std::span<const Klocale* const> rgklocalSupported();
  static const Klocale* fromValue(std::string_view st) { return lookup(st); }
  // Makes the stored language current. If none is stored, returns null and changes nothing.
  static const Klocale* load();

  // Whether the language has changed since the game server was last told.
  static bool fNeedToUpdateServer() { return s_state.fNeedToUpdateServer; }
  static void fNeedToUpdateServer(bool fNeed) { s_state.fNeedToUpdateServer = fNeed; }

  // The language's code in files and messages.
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
