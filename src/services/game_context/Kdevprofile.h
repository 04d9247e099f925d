#pragma once

#include "core/data_structures/Kenum.h"

namespace testing {
class GameContext;
}

namespace services {

// A family of devices, such as iPhone.
class Kdevplatform : public TableRow<Kdevplatform> {
 public:
  static const Kdevplatform Unknown, Desktop, iPad, iPhone, Android, Kindle;

  std::string_view name() const { return valueBase(); }
  const bool fSupportsCodeImport;
  const bool fMobile;

 private:
  Kdevplatform(std::string_view name, bool fSupportsCodeImport, bool fMobile)
      : TableRow(name), fSupportsCodeImport(fSupportsCodeImport), fMobile(fMobile) {}
};

// A model of device. Both servers know it by its number, the web server also by its name.
class Kdevprofile : public TableRow<Kdevprofile, int32_t> {
 public:
  static const Kdevprofile Unknown, Deprecated__DesktopWebBrowser, TabletiPadGeneric, TabletAndroidGeneric,
      TableKindleGeneric, IphoneGeneric, UnknownDesktopBrowser;
  static const Kdevprofile TabletiPad1, TabletiPad2, TabletiPad3, TabletiPad4, TabletiPad5, TabletiPad6, TabletiPad7;
  static const Kdevprofile TabletAndroidUnder128m, TabletAndroid128m, TabletAndroid196m, TabletAndroid256m,
      TabletAndroid512m, TabletAndroid1024m, TabletAndroid2048m, TabletAndroidOver2048m;
  static const Kdevprofile TabletKindleUnder128m, TabletKindle128m, TabletKindle196m, TabletKindle256m,
      TabletKindle512m, TabletKindle1024m, TabletKindle2048m, TabletKindleOver2048m;
  static const Kdevprofile PhoneiPhone4s, PhoneiPhone5, PhoneiPhone5c, PhoneiPhone5s, PhoneiPhone6, PhoneiPhone6Plus,
      PhoneiPhone6s, PhoneiPhone6sPlus, PhoneiPhoneSE, PhoneiPhone7, PhoneiPhone7plus;
  static const Kdevprofile BrowserGoogleChrome, BrowserFirefox, BrowserMSIE, BrowserSafari, BrowserOpera, BrowserIE8,
      BrowserEdge;

  int32_t id() const { return valueBase(); }
  const std::string_view stModel;
  const Kdevplatform& kdevplatform;
  std::string toString() const override;

  // For an unknown number, logs a warning and returns the generic row for the running system.
  static const Kdevprofile* fromPlatformId(int32_t id);
  static const Kdevprofile* fromModelName(std::string_view stModel);

 private:
  Kdevprofile(int32_t id, std::string_view stModel, const Kdevplatform& kdevplatform)
      : TableRow(id), stModel(stModel), kdevplatform(kdevplatform) {}
  static const Kdevprofile* guess();
};

// The shop through which the client was delivered.
class Kdistributor : public TableRow<Kdistributor> {
 public:
  static const Kdistributor WebStore, GooglePlay, AmazonMarketplace, iTunes, Playphone;

  std::string_view name() const { return valueBase(); }
  const Kdevplatform& kPlattype;

  // Throws for an unknown name.
  static const Kdistributor* fromName(std::string_view st);

 private:
  Kdistributor(std::string_view name, const Kdevplatform& kPlattype) : TableRow(name), kPlattype(kPlattype) {}
};

}  // namespace services
