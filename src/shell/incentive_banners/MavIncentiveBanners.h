#pragma once

#include "app/model_view/Mav.h"
#include "shell/incentive_banners/SreqIncentiveActions.h"

namespace app {
class JsonData;
struct JsonElement;
}  // namespace app

namespace shell {

struct WretvalFacebookOffer;

// Offers of the game server, which come one at a time. The server is told whether the player accepted, and only then he
// is taken to what was offered.
class MavIncentiveBanners : public Mav {
 public:
  static constexpr int32_t DTICK_FIVE_MINUTES = 300'000;

  explicit MavIncentiveBanners(Autocleaner* owner);

  // Whether the banners' layouts have loaded. Without them the server is never asked.
  PROPERTY(bool, fReady)
  JsonData* jsonData() const { return m_jsonData; }
  // The latest banner.
  const std::optional<Banner>& banner() const { return m_banner; }
  // Fire when a banner is to be shown, and when the player has earned what was offered.
  const Trig trig_showBanner = trigNext(), trig_showResult = trigNext();
  // The banner whose reward `trig_showResult` announces.
  const std::optional<Banner>& bannerAccepted() const { return m_bannerAccepted; }

  // Asks the server whether a banner is due.
  COMMAND(command_showIncentiveBanner)
  COMMAND(command_declineBanner)
  void buttonPressed(const JsonElement& button);

 private:
  void onBanner(const SretvalIncentiveActions& sretval);
  void accept(const std::string& stLink);
  void onAccepted(const Banner& banner, const std::string& stLink, const SretvalIncentiveActions& sretval);
  void onOffer(const WretvalFacebookOffer& wretval);
  void onGuest();
  void askAgainLater();

  Ref<JsonData> m_jsonData;
  std::optional<Banner> m_banner, m_bannerAccepted;
};

}  // namespace shell
