#pragma once

#include <vector>

#include "base/Callback.h"
#include "services/localization/StringTable.h"

namespace testing {
class GameContext;
}

namespace services {

class Asset;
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

  // Calls back once the texts are there, and not at all when they can't be had.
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

 protected:
  Propbundle(std::string_view urlBase, const Klocale* klocale, std::string_view stExtension);
  void onDispose() override;
  // Throws an Error when the file can't be read.
  virtual StringTable parse(std::string_view rgbyteFile) const = 0;

 private:
  friend class testing::GameContext;

  std::string url() const;
  void fetch();
  void onFile(const Asset& asset);

  const std::string m_urlBase, m_stExtension;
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
  PropbundleBin(std::string_view urlBase, const Klocale* klocale) : Propbundle(urlBase, klocale, "bin.zip") {}

 protected:
  StringTable parse(std::string_view rgbyteFile) const override;
};

// The same texts as people write them, zipped.
class PropbundleZip : public Propbundle {
 public:
  PropbundleZip(std::string_view urlBase, const Klocale* klocale) : Propbundle(urlBase, klocale, "properties.zip") {}

 protected:
  StringTable parse(std::string_view rgbyteFile) const override;
};

}  // namespace services
