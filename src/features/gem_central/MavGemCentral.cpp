/*
 * Loads a property file, builds from it the list of offer walls that suit the platform, and opens
 * the wall the player chooses. MavGemCentral fills the list once the properties arrive, and each
 * MavGemProvider opens its own wall through the mobile app, a page script or a plain page. The
 * providers share the central model's properties, its trigger for an unavailable wall and its flag
 * that a wall was shown. That flag links opening to closing: command_close loads the player again
 * only if a wall was opened since the last close.
 */
#include "features/gem_central/MavGemCentral.h"

#include <string>
#include <utility>

#include "app/mobile/MobileOfferWall.h"
#include "app/mobile/MobileSingleton.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "platform/formats/Json.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/loading/Kloadfail.h"
#include "services/loading/Qloadmgr.h"
#include "services/loading/Secrets.h"
#include "services/session/HelperFacebook.h"
#include "services/web_server/Kservlet.h"
#include "services/web_server/Wreq.h"

namespace gem_central {
namespace mavGemCentral_cpp {

struct WretvalTrackOfferWallUse : Wretval {
  // Secrets are removed before the answer is cut to 200 code units, since a cut made first could
  // leave part of a secret that no longer matches.
  WretvalTrackOfferWallUse(Wreq* wreq, const std::string& stAnswer)
      : Wretval(wreq), stResult(firstCodeUnits(withoutSecrets(stAnswer), 200)) {}
  std::string stResult;
};
struct WreqTrackOfferWallUse : WreqFor<WretvalTrackOfferWallUse> {
  explicit WreqTrackOfferWallUse(const KGemProvider* kgemprovider)
      : WreqFor(Kservlet::TrackOfferWallUse, Kloadfail::Warning) {
    setValue("providerID", kgemprovider->providerId());
  }
};

struct SretvalTrackOfferWallDisplay : Sretval {
  Kserror status = msgbody.getKserror();
  std::string stErrorMessage = msgbody.getString(Tag::kTagText, "");
};
struct SreqTrackOfferWallDisplay : SreqInfo<MsgTag::kTagMessageOfferDisplayed, SretvalTrackOfferWallDisplay> {
  // The type tag carries two things: at the top level the wall that was opened, and inside each
  // item one of the walls that were on offer. With two walls on offer the message has two items.
  SreqTrackOfferWallDisplay(bool fFirst, int32_t providerId, const MvectorOf_RO<MavGemProvider>& rgmavOffered) {
    msg.addBoolean(Tag::kDBNew, fFirst);
    msg.addInteger(Tag::kDBType, providerId);
    for (MavGemProvider* mav : rgmavOffered) {
      msg.createChild(Tag::kDBItems).addInteger(Tag::kDBType, mav->kgemprovider->providerId());
    }
  }
};

void logUse(MavGemProvider* mav, const WretvalTrackOfferWallUse& wretval) {
  Output::info(mav, "Tracked offerwall use for ", mav->kgemprovider->stProviderName, " result:", wretval.stResult);
}

void logDisplay(MavGemProvider* mav, const SretvalTrackOfferWallDisplay& sretval) {
  Output::info(mav, "Tracked offerwall display for ", mav->kgemprovider->providerId(),
               " status:", getCode(sretval.status), " error:", sretval.stErrorMessage);
}

void showFacebookTrialPay(const std::string& stThirdPartyId) {
  HelperBrowser::externalCall("showFacebookTrialPay", {Pcache::useridMe(), stThirdPartyId});
}

}  // namespace mavGemCentral_cpp

MavGemProvider::MavGemProvider(MavGemCentral* mavCentral, const KGemProvider* kgemprovider)
    : Mav(mavCentral), kgemprovider(kgemprovider), m_mavCentral(mavCentral) {}

void MavGemProvider::command_showOfferWall() {
  using namespace mavGemCentral_cpp;
  Linkshell::instance().fFullscreenMode(false);
  trackOfferWallUse();
  m_mavCentral->m_fWallShown = true;
  if (kgemprovider == KGemProvider::MobileOfferWall) {
    MobileSingleton::instance()->offerWall()->showWall();
  } else if (kgemprovider == KGemProvider::FacebookSuperSonic) {
    HelperBrowser::externalCall("showFacebookSuperSonic", {Pcache::useridMe()});
  } else if (kgemprovider == KGemProvider::FacebookTrialPay) {
    // On the network's own pages players don't sign in through us, so the network's script may not have been started.
    if (!HelperFacebook::instance()) HelperFacebook::mk();
    // The wall needs an id from the network, so the steps are chained: initialisation, then
    // askForThirdPartyId, then either the page script with the id or onNoThirdPartyId.
    HelperFacebook::instance()->waitForInit({this, &MavGemProvider::askForThirdPartyId});
  } else {
    showPage();
  }
}

void MavGemProvider::askForThirdPartyId() {
  HelperFacebook::instance()->showOffers(&mavGemCentral_cpp::showFacebookTrialPay,
                                         {this, &MavGemProvider::onNoThirdPartyId});
}

void MavGemProvider::onNoThirdPartyId(const platform::Json& fail) {
  Output::error(this, withoutSecrets(fail.write()));
  // Fired on the central model, so a listener needs one subscription whichever wall failed.
  m_mavCentral->fire(m_mavCentral->trig_unavailable);
}

void MavGemProvider::showPage() {
  std::string url = kgemprovider->urlProvider(m_mavCentral->m_properties, *Pcache::playerMe());
  platform::webPage() ? HelperBrowser::openOverlay(url, kgemprovider->overlayMessageProvider())
                      : HelperBrowser::openWindow(url);
}

void MavGemProvider::trackOfferWallUse() {
  using namespace mavGemCentral_cpp;
  // Static, so it is shared by all providers: the first wall opened in a run sends true and later
  // ones send false.
  static bool fFirstOfRun = true;
  make<WreqTrackOfferWallUse>(kgemprovider)->send(this, {this, &logUse});
  SreqTrackOfferWallDisplay(std::exchange(fFirstOfRun, false), kgemprovider->providerId(),
                            *m_mavCentral->rgmavGemProvider())
      .send(this, {this, &logDisplay}, Sreq::kIgnoreNoAnswer);
}

MavGemCentral::MavGemCentral(Autocleaner* owner) : Mav(owner) {
  Qloadmgr::addFile(URLs::urlCdn() + "config/vellum-properties.xml", {this, &MavGemCentral::onProperties});
}

void MavGemCentral::onProperties(const platform::Xml& xml) {
  if (fDisposed()) return;
  // The properties must be stored before chooseWalls, which builds the page addresses from them,
  // and fLoaded comes last so that whoever waits for it sees the final list.
  m_properties = VellumProperties(xml);
  if (!xml.fNone()) chooseWalls();
  fLoaded_(true);
}

void MavGemCentral::chooseWalls() {
  using K = KGemProvider;
  auto add = [&](const K* kgemprovider) { m_rgmavProvider->push(make<MavGemProvider>(this, kgemprovider)); };
  auto addPages = [&](std::initializer_list<const K*> rgkgemprovider) {
    for (const K* kgemprovider : rgkgemprovider) {
      // A page wall with an empty address for this player is left out.
      if (!kgemprovider->urlProvider(m_properties, *Pcache::playerMe()).empty()) add(kgemprovider);
    }
  };
  // A mobile device without offer wall support falls through to the other two branches.
  if (Plat::fMobile() && MobileSingleton::instance()->fOfferWallSupported()) {
    add(K::MobileOfferWall);
    addPages({K::JunGroup});
  } else if (Kenv::current()->fOnFacebook) {
    add(K::FacebookTrialPay);
    add(K::FacebookSuperSonic);
  } else {
    addPages({K::JunGroup, K::TrialPay, K::SuperRewards, K::AdGateMedia, K::OfferToro, K::RevenueUniverse});
  }
}

void MavGemCentral::command_buyGems() {
  Linkshell::instance().command_openPaymentCenterForGems();
}

void MavGemCentral::command_close() {
  if (std::exchange(m_fWallShown, false)) Pcache::refreshMe();
}

}  // namespace gem_central
