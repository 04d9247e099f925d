/*
 * Keeps the current language and carries out its change. The state takes the new language at once,
 * then all registered bundles are told to switch, and Change::onTexts decides the outcome when
 * they have finished. It saves the choice, gives way to a newer one, or leads all bundles back to
 * the language that one of them still has. The stored language is read when the current one is
 * first asked for.
 */
#include "services/localization/Klocale.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "services/localization/Propbundle.h"
#include "services/storage/HelperSharedObject.h"

namespace services {

// The codes stand in file names, in keys of names and in the stored setting. After a change of a
// code, a setting with the old one is no longer found, and load() takes English.
const Klocale Klocale::English{"en"};
const Klocale Klocale::Portugese{"pt"};
const Klocale Klocale::Turkish{"tr"};
const Klocale Klocale::Polish{"po"};
const Klocale Klocale::Romanian{"ro"};
const Klocale Klocale::Russian{"ru"};
const Klocale Klocale::French{"fr"};
const Klocale Klocale::German{"de"};
const Klocale Klocale::Spanish{"es"};
const Klocale Klocale::Greek{"el"};
const Klocale Klocale::Latvian{"lv"};
const Klocale Klocale::Test{"xx"};

const Klocale* Klocale::current() {
  if (!s_state.current && !load()) {
    Output::trace("Klocale", "Attempt to load a locale but, no locale has been previously saved.");
    s_state.current = English;
  }
  return s_state.current;
}

// An unknown code makes English current but stays in the storage. Null comes back only if nothing
// is stored.
const Klocale* Klocale::load() {
  if (!HelperSharedObject::hasValue(KstorageKey::Locale)) return nullptr;
  std::string st = HelperSharedObject::readString(KstorageKey::Locale);
  const Klocale* klocale = find(st);
  if (!klocale) {
    // Only a warning: before the client has started, nobody could correct the setting.
    Output::warn("Klocale", "No locale has the code that was saved: ", st);
    klocale = English;
  }
  Output::trace("Klocale", "Loaded locale: ", klocale->toString());
  return s_state.current = klocale;
}

// Kept alive by the callbacks that wait for it.
struct Klocale::Change : virtual Object {
  Change(const Klocale* klocale, const Callback<void()>& callback) : klocale(klocale), callback(callback) {}

  void onTexts() {
    if (klocale != s_state.current) return callback.callOnce();  // another language was chosen meanwhile
    // A bundle that couldn't load the new texts has gone back to its old language. The others must
    // follow, or texts of two languages would be mixed. This second switch calls the player's
    // callback directly and not onTexts, so it isn't repeated and nothing is stored.
    if (const Klocale* klocaleBefore = Propbundle::klocaleOtherThan(klocale)) {
      s_state = {klocaleBefore, true};
      return Propbundle::switchLocaleOfAll(klocaleBefore, callback.callback());
    }
    Output::trace("Klocale", "Saving locale: ", klocale->st());
    // Stored only now, so that a run that ends during the change leaves the old choice for the
    // next start.
    HelperSharedObject::write(KstorageKey::Locale, std::string(klocale->st()), true);
    callback.callOnce();
  }

  const Klocale* const klocale;
  KeptCallback<void()> callback;
};

void Klocale::setCurrentLocale(const Klocale* klocale, const Callback<void()>& callback) {
  if (!klocale) throw Error("Attempt to set locale to null");
  if (klocale == current()) return;
  // Must hold the new language before onTexts runs, which takes a different value here for a newer
  // choice.
  s_state = {klocale, true};
  Ref<Change> change = make<Change>(klocale, callback);
  Propbundle::switchLocaleOfAll(klocale, {change.get(), &Change::onTexts});
}

// Leaves the stored choice alone, so that the next start tries that language again.
void Klocale::speakEnglish() {
  s_state.current = English;
  Propbundle::switchLocaleOfAll(English, nullptr);
}

// This limits the choice only: load() also accepts the other codes, such as "tr", if they are
// stored.
std::span<const Klocale* const> Klocale::rgklocalSupported() {
  static constexpr const Klocale* kSupported[] = {&English, &Portugese, &Romanian, &French};
  return kSupported;
}

FString Klocale::nameUI() const {
  return LS(text("language.", st()));
}

std::string Klocale::toString() const {
  return text("[Locale :", st(), "]");
}

}  // namespace services
