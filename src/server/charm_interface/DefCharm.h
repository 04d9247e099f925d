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
  // Of an article, by its price.
  static const Kstarrate* fromCharmPurchase(const DefItemShop* def);
  static const Kstarrate* fromGemPrice(int32_t gem, bool fFoodBox);
  int32_t dbvalue() const { return valueBase(); }
  int32_t count() const { return dbvalue() / 100; }

 private:
  explicit Kstarrate(int32_t dbvalue) : Kenum(dbvalue) {}
};

// The numbers that the server attaches to an owned charm, as far as the client reads them.
enum class Kcharmstat : int32_t {
  HatchBonus = 208,
  BonusReceived = 210,  // 2 once the crack bonus is paid
  UsedPercentage = 211,
  StarRating = 213,
  NumberInGroup = 216,
};

// What all charms of a kind share. One object an item id, for the whole run. The servers call charms totems.
class DefCharm : public virtual Object {
 public:
  static DefCharm* getDefFromMsgbody(const MessageBody& msgbody);
  // The textures of any item that is shown as a charm, by its folder.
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
  // Food and gifts are put on by themselves, and sold by themselves once they are full. All others are then cracked
  // for a bonus, and can be revived.
  bool fAutoDelete() const { return fFood() || fOneOnOneGift(); }
  bool fHasCrackBonus() const { return !fAutoDelete(); }
  bool fReviveSupported() const { return !fAutoDelete(); }
  bool fAutoEquipEnabled() const;
};

// From whom a charm came.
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
  const bool fRoomGift;  // given to all who were there
  const std::optional<OfferJackpot> offerJackpot;
};

}  // namespace server
