#pragma once

#include <string>
#include <string_view>

#include "app/mobile/MobileOfferWall.h"
#include "core/data_structures/Kenum.h"
#include "platform/formats/Xml.h"
#include "server/server_objects/player_interface/Player.h"

namespace gem_central {

using namespace server;

// The offer services' hosts, and our accounts with them.
class VellumProperties {
 public:
  explicit VellumProperties(platform::Xml xml = {}) : m_xml(std::move(xml)) {}

  // Of the first element of that name, wherever it stands. Empty when there is none.
  std::string value(std::string_view stElement, std::string_view stAttribute) const;

 private:
  platform::Xml m_xml;
};

// A service on whose wall players earn gems.
class KGemProvider : public Kenum<KGemProvider> {
 public:
  static const KGemProvider Encrave, FacebookTrialPay, FacebookSuperSonic, JunGroup, Matomy, PayGarden, Personaly,
      Radium, SponsorPay, SuperRewards, SuperSonic, MobileOfferWall, TrialPay, Virool, OfferToro, AdKnowledge,
      RevenueUniverse, AdGateMedia;

  int32_t providerId() const;
  std::string toString() const override { return std::string(stProviderName); }
  std::string stProviderIcon() const { return text("features/gem_center/icons/", m_stIcon); }

  // Its wall's page for that player. Empty for a wall that isn't a page, and when the properties name no host.
  std::string urlProvider(const VellumProperties& properties, const PlayerMe& me) const;
  // Shown with the page.
  std::string overlayMessageProvider() const;

  const std::string_view stProviderName;

 private:
  KGemProvider(int32_t id, std::string_view stName, std::string_view stIcon, std::string_view stElement = {},
               std::string_view stPage = {})
      : Kenum(id), stProviderName(stName), m_stIcon(stIcon), m_stElement(stElement), m_stPage(stPage) {}

  std::string fill(std::string_view stName, const VellumProperties& properties, const PlayerMe& me) const;

  // In the page's address, {name} stands for a value of the player's or else for an attribute of the element.
  const std::string_view m_stIcon, m_stElement, m_stPage;
};

}  // namespace gem_central
