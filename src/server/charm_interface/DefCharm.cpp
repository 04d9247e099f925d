#include "server/charm_interface/DefCharm.h"

#include <algorithm>
#include <map>

#include "core/debugging/Output.h"
#include "server/charm_interface/CacheCharmsOwned.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/item_interface/DefItem.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {

const Kstarrate Kstarrate::One{100}, Kstarrate::Two{200}, Kstarrate::Three{300}, Kstarrate::Four{400},
    Kstarrate::Five{500}, Kstarrate::Six{600};

const Kstarrate* Kstarrate::fromCharmPurchase(const DefItemShop* def) {
  return fromGemPrice(def->gemBuyPrice, def->kitemtype->fFoodBox());
}

const Kstarrate* Kstarrate::fromGemPrice(int32_t gem, bool fFoodBox) {
  // The prices, in gems and in coins, from which each further star is given.
  constexpr int32_t kSteps[2][5] = {{4, 17, 67, 334, 2000}, {25, 125, 500, 2500, 15000}};
  int32_t count = 1;
  for (int32_t gemStep : kSteps[fFoodBox]) count += gem >= gemStep;
  return lookup(100 * count);
}

namespace defCharm_cpp {

// Converts "i/zv/totems/owl/upgrade/2/rare" to "totems/owl/upgrades/2_rare".
std::string txnameFolder(std::string_view url) {
  Assert::check(url.starts_with("i/zv/"), "Invalid path");
  std::string txname(url.substr(std::min<std::size_t>(url.size(), 5)));
  if (std::size_t at = txname.find("/rare"); at != txname.npos) txname.replace(at, txname.npos, "_rare");
  if (std::size_t at = txname.find("/upgrade/"); at != txname.npos) txname.replace(at, 9, "/upgrades/");
  return txname;
}

}  // namespace defCharm_cpp

std::string DefCharm::txnameStatic(std::string_view urlItem) {
  return defCharm_cpp::txnameFolder(urlItem) + "/static/charm";
}

std::string DefCharm::txnameRigbone(std::string_view urlItem) {
  return defCharm_cpp::txnameFolder(urlItem) + "/animations/charm";
}

DefCharm::DefCharm(const MessageBody& msgbody)
    : itemid(msgbody.getInteger(Tag::kDBItemID)),
      name(msgbody.getString(Tag::kDBName)),
      url(msgbody.getString(Tag::kDBItemURL)),
      rarity(msgbody.getInteger(Tag::kDBRarity)),
      gemBuyPrice(msgbody.getInteger(Tag::kDBGemsBuyPrice)),
      dbvalueType(msgbody.getString(Tag::kDBType)) {}

DefCharm* DefCharm::getDefFromMsgbody(const MessageBody& msgbody) {
  struct Defs : Cache<Defs> {
    std::map<int32_t, Ref<DefCharm>> mp_itemid_def;
  };
  auto read = make<DefCharm>(msgbody);
  DefCharm* def = Defs::instance()->mp_itemid_def.try_emplace(read->itemid, read).first->second;
  auto fields = [](const DefCharm& def) {
    return std::tie(def.name.stkey(), def.url, def.rarity, def.gemBuyPrice, def.dbvalueType);
  };
  Assert::check(fields(*def) == fields(*read), "Property mismatch");
  return def;
}

bool DefCharm::fAutoEquipEnabled() const {
  return Pcache::playerMe()->fAutoEquipFood() &&
         !CacheCharmsOwned::instance()->rgitemidDoNotAutoEquip().contains(itemid);
}

}  // namespace server
