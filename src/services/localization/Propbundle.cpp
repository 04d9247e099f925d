/*
 * Loads tables of texts, exchanges them when the language changes and answers the lookups of keyed
 * texts. Both load() and switchLocale() queue a callback and start a download; onFile() then takes
 * the new table or returns to the old language, and empties the queue. A newer request cancels the
 * running download but keeps the callbacks that wait. Registered bundles are shared by the lookup
 * and by switchLocaleOfAll(), which counts their answers. A bundle must be loaded before a lookup
 * reaches it.
 */
#include "services/localization/Propbundle.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "services/loading/HelperZip.h"
#include "services/loading/Qloadmgr.h"
#include "services/localization/Klocale.h"

namespace services {

Ref<Propbundle> Propbundle::build(std::string_view urlBase, const Klocale* klocale) {
  return make<PropbundleBin>(urlBase, klocale);
}

// Both languages start out equal although there are no texts yet; until the first file has come,
// m_fLoaded tells the difference.
Propbundle::Propbundle(std::string_view urlBase, const Klocale* klocale, std::string_view stExtension, Read read)
    : m_urlBase(urlBase), m_stExtension(stExtension), m_read(read), m_klocale(klocale), m_klocaleLoaded(klocale) {}

void Propbundle::onDispose() {
  if (Ref<Qloader> qloader = std::move(m_qloader)) qloader->cancel();
  m_rgfunctionComplete.clear();
}

std::string Propbundle::url() const {
  return text(m_urlBase, "_", m_klocale->st(), ".", m_stExtension);
}

void Propbundle::load(const Loaded& functionComplete) {
  m_rgfunctionComplete.emplace_back(functionComplete);
  fetch();
}

void Propbundle::switchLocale(const Klocale* klocale, const Loaded& functionComplete) {
  // The texts are there already. The callback still waits for the next frame, so that it doesn't
  // run inside the caller's own call.
  if (klocale == m_klocale && !m_qloader) {
    make<CancellableCallback<Propbundle*>>(nullptr, functionComplete)->doCallbackNextFrame(this);
    return;
  }
  m_rgfunctionComplete.emplace_back(functionComplete);
  // That language is already on its way, and its file will serve this callback too.
  if (klocale == m_klocale) return;
  m_klocale = klocale;
  fetch();
}

void Propbundle::fetch() {
  // Otherwise the file of a language that was given up could arrive later and replace the newer
  // texts.
  if (m_qloader) m_qloader->cancel();
  m_qloader = Qloadmgr::addFile(url(), {this, &Propbundle::onFile}, {.kfiletype = Kfiletype::Binary, .read = m_read});
}

void Propbundle::onFile(const std::any& file) {
  m_qloader = nullptr;
  if (file.has_value()) {
    m_mp_stkey_stValue = table(file);
    m_klocaleLoaded = m_klocale;
    m_fLoaded = true;
  } else {
    Output::warn("Propbundle", "No texts from ", url());
    // A bundle without any texts can't fall back on old ones, so the whole run turns to English.
    // The callbacks stay queued for the second download. If English fails as well, this condition
    // is false and the attempts end.
    if (!m_fLoaded && m_klocale != Klocale::English) {
      Klocale::speakEnglish();
      // Set here because speakEnglish() reaches only registered bundles, and this one may still be
      // waiting for its first texts.
      m_klocale = m_klocaleLoaded = Klocale::English;
      return fetch();
    }
    // Shows klocaleOtherThan() that the switch has failed: if Portuguese can't be had after
    // French, this is French again.
    m_klocale = m_klocaleLoaded;
  }
  // Taken out first, since a callback may call load() or switchLocale() and so add to the queue
  // during the loop.
  auto rgfunctionComplete = std::exchange(m_rgfunctionComplete, {});
  // Without texts the callbacks are dropped, but a later load() can try again with its own.
  if (!m_fLoaded) return;
  for (auto& functionComplete : rgfunctionComplete) functionComplete.callOnce(this);
}

// The type must be the one that m_read has put in, or any_cast throws.
StringTable Propbundle::table(const std::any& file) const {
  return std::any_cast<const StringTable&>(file);
}

// The pointer leads into the table, so it is valid only until onFile() replaces the table.
const std::string* Propbundle::find(std::string_view stkey) const {
  auto found = m_mp_stkey_stValue.find(stkey);
  return found == m_mp_stkey_stValue.end() ? nullptr : &found->second;
}

void Propbundle::addPropbundle(Propbundle* propbundle) {
  Assert::check(s_rgpropbundle.size() < 2, "Why are we adding a 3rd Propbundle?");
  // Put in front, so that the latest bundle wins if both have a key.
  s_rgpropbundle.insert(s_rgpropbundle.begin(), propbundle);
  LString::functionLookup([](std::string_view stkey) -> const std::string* {
    for (const Ref<Propbundle>& propbundle : s_rgpropbundle) {
      Assert::check(propbundle->fLoaded(), "You must wait for a Propbundle to be loaded before using it.");
      if (const std::string* stValue = propbundle->find(stkey)) return stValue;
    }
    return nullptr;
  });
}

const Klocale* Propbundle::klocaleOtherThan(const Klocale* klocale) {
  auto other = std::ranges::find_if(s_rgpropbundle, [&](auto& bundle) { return bundle->klocale() != klocale; });
  return other == s_rgpropbundle.end() ? nullptr : (*other)->klocale();
}

void Propbundle::switchLocaleOfAll(const Klocale* klocale, const Callback<void()>& functionComplete) {
  // Kept alive by the callbacks that wait for it; the last of them calls back.
  struct Switch : virtual Object {
    explicit Switch(const Callback<void()>& functionComplete) : functionComplete(functionComplete) {}
    void onSwitched() {
      if (--cpending == 0) functionComplete.callOnce();
    }
    KeptCallback<void()> functionComplete;
    // Must equal the number of switchLocale() calls below: with two bundles it goes from 2 to 1 to
    // 0, and the last one calls back.
    std::size_t cpending = s_rgpropbundle.size();
  };
  if (s_rgpropbundle.empty()) {
    if (functionComplete) Delayer::nextFrame(functionComplete);
    return;
  }
  Ref<Switch> switching = make<Switch>(functionComplete);
  for (const Ref<Propbundle>& propbundle : s_rgpropbundle) {
    propbundle->switchLocale(klocale, {switching.get(), &Switch::onSwitched});
  }
}

PropbundleBin::PropbundleBin(std::string_view urlBase, const Klocale* klocale)
    : Propbundle(urlBase, klocale, "bin.zip",
                 [](std::string& rgbyteFile) { return std::any(readStringBundle(rgbyteFile)); }) {}

// Here m_read only unpacks the archive. The parsing follows in table(), which onFile() calls.
PropbundleZip::PropbundleZip(std::string_view urlBase, const Klocale* klocale)
    : Propbundle(urlBase, klocale, "properties.zip",
                 [](std::string& rgbyteFile) { return std::any(HelperZip::extract(rgbyteFile)); }) {}

StringTable PropbundleZip::table(const std::any& file) const {
  return parseProperties(std::any_cast<const std::string&>(file));
}

}  // namespace services
