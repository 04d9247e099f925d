#pragma once

#include <string>
#include <string_view>

#include "app/mobile/MobileOfferWall.h"
#include "core/data_structures/Kenum.h"
#include "platform/formats/Xml.h"
#include "server/server_objects/player_interface/Player.h"

namespace gem_central {

using namespace server;

// The document with the hosts of the offer services, and our accounts with them.
class VellumProperties {
 public:
  explicit VellumProperties(platform::Xml xml = {}) : m_xml(std::move(xml)) {}

  // Reads an attribute of the first element with that name, at any depth. Empty if there is none.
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

  // The address of the wall's page for a player. Empty for a wall that isn't a page, and if the properties name no
  // host.
  std::string urlProvider(const VellumProperties& properties, const PlayerMe& me) const;
  // The message that is shown together with the page.
  std::string overlayMessageProvider() const;

  const std::string_view stProviderName;

 private:
  KGemProvider(int32_t id, std::string_view stName, std::string_view stIcon, std::string_view stElement = {},
               std::string_view stPage = {})
      : Kenum(id), stProviderName(stName), m_stIcon(stIcon), m_stElement(stElement), m_stPage(stPage) {}

  std::string fill(std::string_view stName, const VellumProperties& properties, const PlayerMe& me) const;

  // `m_stPage` is a template of the page's address. {name} stands for a value of the player, or else for an attribute
  // of `m_stElement`.
  const std::string_view m_stIcon, m_stElement, m_stPage;
};

}  // namespace gem_central
