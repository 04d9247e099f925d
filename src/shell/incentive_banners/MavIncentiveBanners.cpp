#include "shell/incentive_banners/MavIncentiveBanners.h"

#include "app/json_driven/JsonData.h"
#include "app/payment_system/CachePaymentSystem.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/profile_communication/KtabProfile.h"
#include "app/room_interface/PlaceController.h"
#include "app/shell_communication/Linkshell.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"
#include "services/json_driven/AssertJson.h"
#include "services/web_server/Wreq.h"

namespace shell {

struct WretvalFacebookOffer : Wretval {
  WretvalFacebookOffer(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
    try {
      platform::Json json = platform::Json::parse(stAnswer);
      if (json.kind() == platform::Json::Kind::List) json = json[std::size_t(0)];
      idOffer = AssertJson::assertNumber(json, "facebook_offer_id", true, 0);
    } catch (const Error& error) {
      stError = error.what();
    }
  }
  double idOffer = 0;
};

MavIncentiveBanners::MavIncentiveBanners(Autocleaner* owner) : Mav(owner) {
  m_jsonData =
      make<JsonData>("config/incentiveBannersClient.json", Callback<void()>{this, &MavIncentiveBanners::fReady_, true});
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_fGuest, {this, &MavIncentiveBanners::onGuest});
}

void MavIncentiveBanners::command_showIncentiveBanner() {
  SreqIncentiveActions(SreqIncentiveActions::KactionRequestBanner)
      .send(this, {this, &MavIncentiveBanners::onBanner}, Sreq::kIgnoreNoAnswer);
}

void MavIncentiveBanners::askAgainLater() {
  after(this, DTICK_FIVE_MINUTES, {this, &MavIncentiveBanners::command_showIncentiveBanner});
}

void MavIncentiveBanners::onBanner(const SretvalIncentiveActions& sretval) {
  if (sretval.kserror == Kserror::Missing) return Output::info(this, "Not time for Incentive Banner.");
  if (sretval.kserror != Kserror::Success)
    return Output::warn(this, "No banner, with the result ", getCode(sretval.kserror));
  Banner banner(sretval.msgbody);
  if (banner.stLayoutId.empty())
    return Output::warn(this, "Could not display Incentive Banner as bannerId has no value");

  m_banner = banner;
  if (banner.fJumpDirectly) return accept({});
  if (banner.stLayoutId == "charm_party" || banner.stLayoutId == "early_purchase_dollargem_fb") {
    Output::info(this, "The banner ", banner.stLayoutId, " is suppressed");
    return command_declineBanner();
  }
  fire(trig_showBanner);
}

void MavIncentiveBanners::buttonPressed(const JsonElement& button) {
  if (!m_banner) return;
  bool fDeclined = button.stButtonId == ElementButton::ST_BUTTON_ID_CLOSE || m_banner->actionId == Kincentive::Close;
  fDeclined ? command_declineBanner() : accept(button.stLink);
}

void MavIncentiveBanners::command_declineBanner() {
  if (m_banner) SreqIncentiveActions(SreqIncentiveActions::KactionDeclineBanner, m_banner->longIncentiveId).send();
}

void MavIncentiveBanners::accept(const std::string& stLink) {
  if (m_banner->actionId == Kincentive::Invalid)
    return Output::warn(this, "A banner with the action 0 can't be accepted");
  SreqIncentiveActions(SreqIncentiveActions::KactionAcceptBanner, m_banner->longIncentiveId)
      .send(this, {this, &MavIncentiveBanners::onAccepted, *m_banner, stLink}, Sreq::kIgnoreNoAnswer);
}

void MavIncentiveBanners::onAccepted(const Banner& banner, const std::string& stLink,
                                     const SretvalIncentiveActions& sretval) {
  if (sretval.kserror != Kserror::Success)
    return Output::warn(this, "The action ", int32_t(banner.actionId), " was refused with ", getCode(sretval.kserror));
  m_bannerAccepted = banner;
  Linkshell& linkshell = Linkshell::instance();
  switch (banner.actionId) {
    case Kincentive::Register:
      linkshell.command_openSaveGuest();
      return askAgainLater();
    case Kincentive::Upgrade:
      CachePaymentSystem::resetCache();
      return linkshell.command_openPaymentCenterForMembership();
    case Kincentive::BuyGems:
      CachePaymentSystem::resetCache();
      return linkshell.command_openPaymentCenterForGems();
    case Kincentive::VerifyEmail:
    case Kincentive::FacebookConnect:
      return linkshell.command_openAccountCenter();
    case Kincentive::FindFriends:
      return linkshell.openProfileTab(Pcache::playerMe(), KtabProfile::Friends);
    case Kincentive::CharmParty:
      return linkshell.command_openPartyMenu();
    case Kincentive::PlayBrannock:
      return PlaceController::switchPlace(KplaceCorvella::BrannockLobby);
    case Kincentive::Link:
    case Kincentive::MobileZvs:
      if (!stLink.empty()) HelperBrowser::openWindow(banner.actionId == Kincentive::Link ? stLink : stLink + "&");
      return;
    case Kincentive::NinetyNine:
      make<WreqFor<WretvalFacebookOffer>>(Kservlet::BannerFacebookOffer)
          ->send(this, {this, &MavIncentiveBanners::onOffer});
      return;
    default:
      Output::warn(this, "Could not recognize ActionId:", int32_t(banner.actionId));
  }
}

void MavIncentiveBanners::onOffer(const WretvalFacebookOffer& wretval) {
  if (!wretval.fSuccess()) return;
  Output::error(this, "The social network's offer can't be opened in this client: ", URLs::urlMain(), "fb_og/zv_offer",
                wretval.idOffer, "?env=", Kenv::current()->stUrl());
}

void MavIncentiveBanners::onGuest() {
  // A guest who saves his character without clicking the banner has earned the reward, too.
  if (m_banner && m_banner->actionId == Kincentive::Register) m_bannerAccepted = m_banner;
  if (Pcache::playerMe()->fGuest() || !m_bannerAccepted || m_bannerAccepted->actionId != Kincentive::Register) return;
  fire(trig_showResult);
  askAgainLater();
}

}  // namespace shell
