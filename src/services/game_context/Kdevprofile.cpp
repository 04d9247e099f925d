/*
 * Holds the tables of device platforms, device profiles and stores, and the lookups that turn an
 * id or a name from outside into a row. A profile that can't be found is guessed from the current
 * Kruntime, with a warning, so the runtime should be initialized before the first lookup. An
 * unknown store has no such fallback and throws. Ids, model names and store names are the search
 * keys, so changing one changes which input finds the row.
 */
#include "services/game_context/Kdevprofile.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "services/game_context/Kruntime.h"

namespace services {

// Platforms come before the profiles and stores that refer to them, because static objects in one
// source file are initialized from top to bottom. Unknown has the same two flags as Desktop, so
// code that looks only at the flags treats both alike.
const Kdevplatform Kdevplatform::Unknown{"Unknown (which should not happen)", true, false};
const Kdevplatform Kdevplatform::Desktop{"Desktop", true, false};
const Kdevplatform Kdevplatform::iPad{"iPad", false, true};
const Kdevplatform Kdevplatform::iPhone{"iPhone", false, true};
const Kdevplatform Kdevplatform::Android{"Android", true, true};
const Kdevplatform Kdevplatform::Kindle{"Kindle", true, true};

// A row like the others: the id -1 or the model "unknown" finds it directly, without a guess and
// its warning.
const Kdevprofile Kdevprofile::Unknown{-1, "unknown", Kdevplatform::Unknown};
// Still found by the id 0 or the model "desktop", but guess() uses UnknownDesktopBrowser for the
// web.
const Kdevprofile Kdevprofile::Deprecated__DesktopWebBrowser{0, "desktop", Kdevplatform::Desktop};
// Of these generic profiles, guess() uses only the iPad and the Android one. An iPhone with an
// unknown model is therefore taken for an iPad.
const Kdevprofile Kdevprofile::TabletiPadGeneric{1, "ipad", Kdevplatform::iPad};
const Kdevprofile Kdevprofile::TabletAndroidGeneric{2, "android", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TableKindleGeneric{3, "kindle", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::IphoneGeneric{4, "iphone", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::UnknownDesktopBrowser{7, "unknown desktop", Kdevplatform::Desktop};
// From here the hundreds group the ids: 100 for iPads, 200 for Android, 300 for Kindle, 400 for
// iPhones and 700 for browsers.
const Kdevprofile Kdevprofile::TabletiPad1{100, "ipad1", Kdevplatform::iPad};
const Kdevprofile Kdevprofile::TabletiPad2{101, "ipad2", Kdevplatform::iPad};
const Kdevprofile Kdevprofile::TabletiPad3{102, "ipad3", Kdevplatform::iPad};
const Kdevprofile Kdevprofile::TabletiPad4{103, "ipad4", Kdevplatform::iPad};
const Kdevprofile Kdevprofile::TabletiPad5{104, "ipad5", Kdevplatform::iPad};
const Kdevprofile Kdevprofile::TabletiPad6{105, "ipad6", Kdevplatform::iPad};
const Kdevprofile Kdevprofile::TabletiPad7{106, "ipad7", Kdevplatform::iPad};
// The Android and Kindle rows run in parallel, and the last digit gives the memory step: 204 is
// "android-512m" and 304 is "kindle-512m".
const Kdevprofile Kdevprofile::TabletAndroidUnder128m{200, "android-under-128m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletAndroid128m{201, "android-128m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletAndroid196m{202, "android-196m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletAndroid256m{203, "android-256m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletAndroid512m{204, "android-512m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletAndroid1024m{205, "android-1024m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletAndroid2048m{206, "android-2048m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletAndroidOver2048m{207, "android-over-2048m", Kdevplatform::Android};
const Kdevprofile Kdevprofile::TabletKindleUnder128m{300, "kindle-under-128m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::TabletKindle128m{301, "kindle-128m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::TabletKindle196m{302, "kindle-196m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::TabletKindle256m{303, "kindle-256m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::TabletKindle512m{304, "kindle-512m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::TabletKindle1024m{305, "kindle-1024m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::TabletKindle2048m{306, "kindle-2048m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::TabletKindleOver2048m{307, "kindle-over-2048m", Kdevplatform::Kindle};
const Kdevprofile Kdevprofile::PhoneiPhone4s{401, "iphone4", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone5{402, "iphone5", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone5c{403, "iphone5c", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone5s{404, "iphone5s", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone6{405, "iphone6", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone6Plus{406, "iphone6plus", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone6s{407, "iphone6s", Kdevplatform::iPhone};
// The tab at the end belongs to the name: the web server has it, too.
const Kdevprofile Kdevprofile::PhoneiPhone6sPlus{408, "iphone6splus\t", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhoneSE{409, "iphonese", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone7{410, "iphone7", Kdevplatform::iPhone};
const Kdevprofile Kdevprofile::PhoneiPhone7plus{411, "iphone7plus", Kdevplatform::iPhone};
// Reached only by their own id or model; a guess in a browser doesn't look at which browser it is.
const Kdevprofile Kdevprofile::BrowserGoogleChrome{700, "chrome", Kdevplatform::Desktop};
const Kdevprofile Kdevprofile::BrowserFirefox{701, "firefox", Kdevplatform::Desktop};
const Kdevprofile Kdevprofile::BrowserMSIE{702, "ie", Kdevplatform::Desktop};
const Kdevprofile Kdevprofile::BrowserSafari{703, "safari", Kdevplatform::Desktop};
const Kdevprofile Kdevprofile::BrowserOpera{704, "opera", Kdevplatform::Desktop};
const Kdevprofile Kdevprofile::BrowserIE8{705, "ie8", Kdevplatform::Desktop};
const Kdevprofile Kdevprofile::BrowserEdge{706, "edge", Kdevplatform::Desktop};

// A store names a single platform. iTunes has iPad and AmazonMarketplace has Android, so comparing
// a store's platform with that of an iPhone or a Kindle finds no match.
const Kdistributor Kdistributor::WebStore{"Web", Kdevplatform::Desktop};
const Kdistributor Kdistributor::GooglePlay{"GooglePlay", Kdevplatform::Android};
const Kdistributor Kdistributor::AmazonMarketplace{"AmazonMarketplace", Kdevplatform::Android};
const Kdistributor Kdistributor::iTunes{"iTunes", Kdevplatform::iPad};
const Kdistributor Kdistributor::Playphone{"Playphone", Kdevplatform::Android};

std::string Kdevprofile::toString() const {
  // For UnknownDesktopBrowser this gives "{Kdevprofile: id=7, model=unknown desktop}".
  return text("{Kdevprofile: id=", id(), ", model=", stModel, "}");
}

const Kdevprofile* Kdevprofile::fromPlatformId(int32_t id) {
  const Kdevprofile* kdevprofile = find(id);
  // Both ways end in a row, so an unknown id doesn't lead to null.
  return kdevprofile ? kdevprofile : guess();
}

const Kdevprofile* Kdevprofile::fromModelName(std::string_view stModel) {
  for (const Kdevprofile& kdevprofile : rows()) {
    // The comparison is exact, including case and white space: "ipad2" finds its row, but "iPad2"
    // ends in a guess, as does "iphone6splus" without its tab.
    if (kdevprofile.stModel == stModel) return kdevprofile;
  }
  return guess();
}

const Kdevprofile* Kdevprofile::guess() {
  // The web must be tested first, because fAndroid and fiOS tell the system and not the kind of
  // player. In a browser on Android both fWeb and fAndroid are true, and the other order would
  // give a tablet profile.
  const Kdevprofile& guessed = Kruntime::fWeb()       ? UnknownDesktopBrowser
                               : Kruntime::fAndroid() ? TabletAndroidGeneric
                               : Kruntime::fiOS()     ? TabletiPadGeneric
                                                      : Unknown;
  // Logged at every guess, so a repeated lookup of the same unknown device repeats the warning.
  Output::warn("Kdevprofile", "Warning unknown platform, guessing: ", guessed.toString());
  return guessed;
}

const Kdistributor* Kdistributor::fromName(std::string_view st) {
  // The key is the text in the table and not the constant's name: "Web" finds WebStore, while
  // "WebStore" throws.
  if (const Kdistributor* kdistributor = find(st)) return kdistributor;
  throw Error("Unknown store name: ", st);
}

}  // namespace services
