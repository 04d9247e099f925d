#pragma once

#include <optional>

#include "base/Ref.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/gifts/OfferJackpot.h"

namespace server {

class DefItemShop;

class Kstarrate : public Kenum<Kstarrate> {
 public:
  static const Kstarrate One, Two, Three, Four, Five, Six;

  static const Kstarrate* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  // The star rating of an article in the shop, by its price.
  static const Kstarrate* fromCharmPurchase(const DefItemShop* def);
  static const Kstarrate* fromGemPrice(int32_t gem, bool fFoodBox);
  int32_t dbvalue() const { return valueBase(); }
  int32_t count() const { return dbvalue() / 100; }

 private:
  explicit Kstarrate(int32_t dbvalue) : Kenum(dbvalue) {}
};

// The numbers of a charm's statistics that the client reads.
enum class Kcharmstat : int32_t {
  HatchBonus = 208,
  BonusReceived = 210,  // 2 after the crack bonus was paid
  UsedPercentage = 211,
  StarRating = 213,
  NumberInGroup = 216,
};

// The properties that all charms of a kind share. There is one object for each item id, for the whole run. The servers
// call charms totems.
class DefCharm : public virtual Object {
 public:
  static DefCharm* getDefFromMsgbody(const MessageBody& msgbody);
  // The texture folder of an item that is shown as a charm, by the item's own folder.
  static std::string txnameStatic(std::string_view urlItem);
  static std::string txnameRigbone(std::string_view urlItem);

  explicit DefCharm(const MessageBody& msgbody);

  const int32_t itemid;
  const LString name;
  const std::string url;
  const int32_t rarity, gemBuyPrice;
  const std::string dbvalueType;

  bool fFood() const { return dbvalueType == "fd"; }
  bool fOneOnOneGift() const { return dbvalueType == "gi"; }
  bool fLimited() const { return dbvalueType == "le"; }
  bool fMonthly() const { return dbvalueType == "mo"; }
  bool fElite() const { return dbvalueType == "el"; }
  bool fRare() const { return rarity > 10; }
  // Food and gifts are put on automatically, and sold automatically when they are full. Other full charms are cracked
  // for a bonus, and can be revived.
  bool fAutoDelete() const { return fFood() || fOneOnOneGift(); }
  bool fHasCrackBonus() const { return !fAutoDelete(); }
  bool fReviveSupported() const { return !fAutoDelete(); }
  bool fAutoEquipEnabled() const;
};

// The player who gave a charm.
class Charmgift : public virtual Object {
 public:
  Charmgift(int32_t useridGiftedFrom, std::string nameGiftedFrom, bool fRoomGift,
            std::optional<OfferJackpot> offerJackpot)
      : useridGiftedFrom(useridGiftedFrom),
        nameGiftedFrom(std::move(nameGiftedFrom)),
        fRoomGift(fRoomGift),
        offerJackpot(offerJackpot) {}

  const int32_t useridGiftedFrom;
  const std::string nameGiftedFrom;
  const bool fRoomGift;  // given to everybody in the room
  const std::optional<OfferJackpot> offerJackpot;
};

}  // namespace server
