#pragma once

#include "app/model_view/Mav.h"
#include "shell/incentive_banners/SreqIncentiveActions.h"

namespace app {
class JsonData;
struct JsonElement;
}  // namespace app

namespace shell {

struct WretvalFacebookOffer;

// The offers that the game server hands out, one at a time. It hears whether the player took an offer, and only then
// the player is led there.
class MavIncentiveBanners : public Mav {
 public:
  static constexpr int32_t DTICK_FIVE_MINUTES = 300'000;

  explicit MavIncentiveBanners(Autocleaner* owner);

  // The layouts have come. Without them nothing is ever asked for.
  PROPERTY(bool, fReady)
  JsonData* jsonData() const { return m_jsonData; }
  // The latest.
  const std::optional<Banner>& banner() const { return m_banner; }
  // It is to be shown; what was offered has been earned.
  const Trig trig_showBanner = trigNext(), trig_showResult = trigNext();
  // Of the offer that the result tells of.
  const std::optional<Banner>& bannerAccepted() const { return m_bannerAccepted; }

  // Asks whether one is due.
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
