#pragma once

#include <any>
#include <vector>

#include "base/Callback.h"
#include "services/localization/StringTable.h"

namespace testing {
class GameContext;
}

namespace services {

class Klocale;
class Qloader;

// A string bundle: one file of keyed texts on the content server, in the player's language. The start-up loads and
// registers two; then every keyed text (`LS`) finds its words, the bundle that was registered last first. Texts are
// looked up whenever they are shown, and so follow a change of the language.
class Propbundle : public virtual Object {
 public:
  using Loaded = Callback<void(Propbundle*)>;

  // The file's address begins with `urlBase`; the locale's code and the file's kind follow.
  static Ref<Propbundle> build(std::string_view urlBase, const Klocale* klocale);

  // Calls back once the texts are there. Where the language's can't be had, the run goes on in English; without English
  // ones nobody is called back.
  void load(const Loaded& functionComplete);
  // Until the new texts are there it answers with the old ones. If they can't be had it keeps the old ones, and its
  // locale, and calls back all the same.
  void switchLocale(const Klocale* klocale, const Loaded& functionComplete);
  bool fLoaded() const { return m_fLoaded; }
  const Klocale* klocale() const { return m_klocale; }
  // Null when it doesn't hold the key.
  const std::string* find(std::string_view stkey) const;

  // For good: bundles are never taken back.
  static void addPropbundle(Propbundle* propbundle);
  // Calls back once, after the last registered bundle has switched.
  static void switchLocaleOfAll(const Klocale* klocale, const Callback<void()>& functionComplete);
  // Which other locale there still is among them; none when all have this one.
  static const Klocale* klocaleOtherThan(const Klocale* klocale);

 protected:
  // As `LoadOptions::read`.
  using Read = std::any (*)(std::string& rgbyteFile);
  Propbundle(std::string_view urlBase, const Klocale* klocale, std::string_view stExtension, Read read);
  void onDispose() override;
  // Of what was read.
  virtual StringTable table(const std::any& file) const;

 private:
  friend class testing::GameContext;

  std::string url() const;
  void fetch();
  void onFile(const std::any& file);

  const std::string m_urlBase, m_stExtension;
  const Read m_read;
  const Klocale* m_klocale;        // whose file is loaded or being loaded
  const Klocale* m_klocaleLoaded;  // whose texts it has
  bool m_fLoaded = false;
  StringTable m_mp_stkey_stValue;
  Ref<Qloader> m_qloader;
  std::vector<KeptCallback<void(Propbundle*)>> m_rgfunctionComplete;

  inline static std::vector<Ref<Propbundle>> s_rgpropbundle;  // in the order of searching
};

// "bin.zip", which the content server has.
class PropbundleBin : public Propbundle {
 public:
  PropbundleBin(std::string_view urlBase, const Klocale* klocale);
};

// The same texts as people write them, zipped.
class PropbundleZip : public Propbundle {
 public:
  PropbundleZip(std::string_view urlBase, const Klocale* klocale);

 protected:
  StringTable table(const std::any& file) const override;
};

}  // namespace services
