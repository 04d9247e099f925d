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

// A string bundle: a file of texts with their keys on the content server, in the player's language. The start-up loads
// and registers two. Keyed texts (`LS`) are looked up in them, beginning with the latest. That happens whenever a text
// is shown, so that it follows a change of the language.
class Propbundle : public virtual Object {
 public:
  using Loaded = Callback<void(Propbundle*)>;

  // The file's address is `urlBase`, followed by the language's code and the extension of the file's format.
  static Ref<Propbundle> build(std::string_view urlBase, const Klocale* klocale);

  // Calls back once the texts are loaded. If those of the language can't be loaded, the run goes on in English; if that
  // fails too, no callback comes.
  void load(const Loaded& functionComplete);
  // The old texts stay until the new ones are loaded. If these can't be loaded, the old ones and their language stay
  // for good. Calls back in either case.
  void switchLocale(const Klocale* klocale, const Loaded& functionComplete);
  bool fLoaded() const { return m_fLoaded; }
  const Klocale* klocale() const { return m_klocale; }
  // The text, or null if the bundle doesn't have the key.
  const std::string* find(std::string_view stkey) const;

  // Registers a bundle for good.
  static void addPropbundle(Propbundle* propbundle);
  // Calls back once, after all registered bundles have switched.
  static void switchLocaleOfAll(const Klocale* klocale, const Callback<void()>& functionComplete);
  // A language other than `klocale` that a registered bundle still has, or null.
  static const Klocale* klocaleOtherThan(const Klocale* klocale);

 protected:
  // See `LoadOptions::read`.
  using Read = std::any (*)(std::string& rgbyteFile);
  Propbundle(std::string_view urlBase, const Klocale* klocale, std::string_view stExtension, Read read);
  void onDispose() override;
  // Converts what `Read` has returned to a table.
  virtual StringTable table(const std::any& file) const;

 private:
  friend class testing::GameContext;

  std::string url() const;
  void fetch();
  void onFile(const std::any& file);

  const std::string m_urlBase, m_stExtension;
  const Read m_read;
  const Klocale* m_klocale;        // the language that is loaded or being loaded
  const Klocale* m_klocaleLoaded;  // the language of the present texts
  bool m_fLoaded = false;
  StringTable m_mp_stkey_stValue;
  Ref<Qloader> m_qloader;
  std::vector<KeptCallback<void(Propbundle*)>> m_rgfunctionComplete;

  inline static std::vector<Ref<Propbundle>> s_rgpropbundle;  // in the order in which they are searched
};

// Reads the binary format, "bin.zip", which the content server has.
class PropbundleBin : public Propbundle {
 public:
  PropbundleBin(std::string_view urlBase, const Klocale* klocale);
};

// Reads the same texts in the editable format, in a ZIP archive.
class PropbundleZip : public Propbundle {
 public:
  PropbundleZip(std::string_view urlBase, const Klocale* klocale);

 protected:
  StringTable table(const std::any& file) const override;
};

}  // namespace services
