/*
 * Turns item rows of messages and records of catalogue files into definitions, with one shared
 * object for each id. The readers pass through define, which finds or creates that object, and
 * those that know the shop's fields go on to complete, which fills them in once. Loads by id go
 * through Fetch, to which Defs supplies the request, the lookup and the parser. They share the map
 * in Defs with the readers, so a definition completed from one source can serve a later load.
 */
#include "server/server_objects/item_interface/CacheDefItem.h"

#include "core/data_structures/DictionaryCache.h"
#include "platform/formats/ByteReader.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/Fetch.h"
#include "server/server_objects/readChildren.h"

namespace server {

namespace cacheDefItem_cpp {

struct SreqItemInfo : SreqInfo<MsgTag::kTagMessageItemInfo, Sretval> {
  static constexpr int32_t KfieldsAll = 2;

  explicit SreqItemInfo(const std::vector<int32_t>& rgitemid) {
    msg.addInteger(Tag::kTagFields, KfieldsAll);
    for (int32_t itemid : rgitemid) msg.createChild(Tag::kDBItems).addInteger(Tag::kTagID, itemid);
  }
};

// The parser behind read goes through define, which leaves the result in mp_itemid_def, so nothing
// else has to store what was loaded.
struct Defs : Cache<Defs> {
  using Value = DefItemShop;
  using Request = SreqItemInfo;
  static constexpr Tag tagChild = Tag::kDBItems;

  // A definition known only from a plain row gives null here although it is in the map, and so
  // counts as not yet loaded.
  static Ref<DefItemShop> find(int32_t itemid) { return HelperDefItem::getFromCache(itemid); }
  static Ref<DefItemShop> read(const MessageBody& child) { return HelperDefItem::parseDefItemShop(child); }
  static int32_t idOf(const DefItemShop& def) { return def.itemid; }

  // The limit is for definitions that nobody holds. Those in use stay, or an id could get a second
  // object.
  DictionaryCache<int32_t, DefItemShop> mp_itemid_def{100};
};

}  // namespace cacheDefItem_cpp

void CacheDefItem::getDefFull(Autocleaner* autocleaner, int32_t itemid,
                              const Callback<void(DefItemFull*)>& functionCallback) {
  Fetch<cacheDefItem_cpp::Defs>::one(autocleaner, itemid, functionCallback, false);
}

void CacheDefItem::getDefsFull(Autocleaner* autocleaner, const std::vector<int32_t>& rgitemid,
                               const Callback<void(const VectorDefItemShop&)>& functionCallback) {
  if (rgitemid.empty()) Output::error("CacheDefItem", "Request was made for a zero length item list");
  Fetch<cacheDefItem_cpp::Defs>::many(autocleaner, rgitemid, functionCallback, false);
}

void CacheDefItem::getList(Autocleaner* autocleaner, const std::vector<int32_t>& rgitemid,
                           const ServerList<DefItemShop>::Got& functionCallback) {
  Fetch<cacheDefItem_cpp::Defs>::list(autocleaner, rgitemid, functionCallback);
}

Ref<DefItemShop> HelperDefItem::getFromCache(int32_t itemid) {
  Ref<DefItemShop> def = cacheDefItem_cpp::Defs::instance()->mp_itemid_def.getValue(itemid);
  return def && def->m_fHasFieldsShop ? def : nullptr;
}

Ref<DefItemShop> HelperDefItem::define(int32_t itemid, std::string_view stkeyName, std::string_view url,
                                       std::string_view stCategory) {
  auto& mp_itemid_def = cacheDefItem_cpp::Defs::instance()->mp_itemid_def;
  const Kitemcat* kitemcat = Kitemcat::fromDbvalue(stCategory);
  Ref<DefItemShop> def = mp_itemid_def.getValue(itemid);
  // Even a plain row makes a DefItemShop, so that the shop's fields can be added later to the
  // object that others already hold.
  if (!def) mp_itemid_def.setValue(itemid, def = make<DefItemShop>(itemid, stkeyName, url, kitemcat));
  Assert::check(def->name.stkey() == stkeyName && def->urlDatabase == url && def->kitemcat == kitemcat,
                "Property mismatch");
  return def;
}

Ref<DefItemShop> HelperDefItem::complete(Ref<DefItemShop> def, const FieldsShop& fields) {
  FieldsShop& known = *def;
  // The first call sees false, stores the fields and sets the flag; later calls only compare. If a
  // price of 50 coins is known and a row says 60, it stays 50 and the check below reports the
  // mismatch.
  if (!std::exchange(def->m_fHasFieldsShop, true)) known = fields;
  Assert::check(known == fields, "Property mismatch");
  return def;
}

Ref<DefItem> HelperDefItem::parseDefItem(const MessageBody& msgbody, int32_t itemidOverride) {
  // An override of 0 or less means that the row's own id counts.
  return define(itemidOverride > 0 ? itemidOverride : msgbody.getInteger(Tag::kDBItemID),
                msgbody.getString(Tag::kDBName), msgbody.getString(Tag::kDBItemURL),
                msgbody.getString(Tag::kDBCategory));
}

Ref<DefItemShop> HelperDefItem::parseDefItemShop(const MessageBody& msgbody) {
  // The cast holds because define creates nothing but DefItemShop objects. The coin prices are
  // converted explicitly, as braces don't allow an implicit change from integer to double.
  return complete(static_cast<DefItemShop*>(parseDefItem(msgbody).get()),
                  {.stkeyDescription = msgbody.getString(Tag::kDBDescription),
                   .fNew = msgbody.getBoolean(Tag::kDBNew),
                   .fForSale = msgbody.getBoolean(Tag::kDBCanBuy),
                   .dateStartSale = Long::toDate(msgbody.getLong(Tag::kDBStart)),
                   .dateEndSale = Long::toDate(msgbody.getLong(Tag::kDBEnd)),
                   .coinBuyPrice = double(msgbody.getInteger(Tag::kDBCoinsBuyPrice)),
                   .coinSellPrice = double(msgbody.getInteger(Tag::kDBSellPrice)),
                   .gemBuyPrice = msgbody.getInteger(Tag::kDBGemsBuyPrice),
                   .levelMinimumToBuy = msgbody.getInteger(Tag::kDBMinimumLevel),
                   .secondsDuration = msgbody.getInteger(Tag::kDBDuration),
                   .canwear = msgbody.getInteger(Tag::kDBCanWear),
                   .partnerid = msgbody.getInteger(Tag::kDBPartnerIDs),
                   .dbvalueLocation = msgbody.getString(Tag::kDBLocation),
                   .dbvalueAction = msgbody.getString(Tag::kDBAction),
                   .dbvalueSubtype = msgbody.getString(Tag::kDBSubType),
                   .kitemtype = Kitemtype::fromDbvalue(msgbody.getString(Tag::kDBType)),
                   .kshopgroup = Kshopgroup::fromValue(msgbody.getInteger(Tag::kDBShopGroup))});
}

std::vector<Ref<DefItem>> HelperDefItem::parseRgDefItem(const MessageBody& msgbody) {
  // A lambda is needed because a pointer to parseDefItem would lose the default for
  // itemidOverride.
  return readChildren(msgbody, Tag::kDBItems, [](const MessageBody& child) { return parseDefItem(child); });
}

VectorDefItemShop HelperDefItem::parseRgDefItemShop(const MessageBody& msgbody) {
  return readChildren(msgbody, Tag::kDBItems, &parseDefItemShop);
}

VectorDefItemShop HelperDefItem::parseRgDefItemShopBinary(std::string_view bytes) {
  VectorDefItemShop rgdef;
  // Records follow each other without a count, so reading goes on until the bytes are used up.
  for (platform::ByteReader reader(bytes); !reader.fEnd();) rgdef.push_back(readDefItemShop(reader));
  return rgdef;
}

// The fields that are skipped have no meaning for the client.
Ref<DefItemShop> HelperDefItem::readDefItemShop(platform::ByteReader& reader) {
  // No field of the record tells whether the item is for sale, so being in the catalogue counts as
  // that.
  FieldsShop fields{.fForSale = true};
  int32_t itemid = reader.int32();
  std::string stkeyName(reader.text());
  fields.stkeyDescription = reader.text();
  std::string url(reader.text());
  // Each read moves the reader on, so the order of these lines is the file format. A skip of the
  // wrong length would shift the later fields, and the records after this one too.
  reader.bytes(2);
  fields.dbvalueLocation = reader.text();
  fields.levelMinimumToBuy = reader.int16();
  fields.kshopgroup = Kshopgroup::fromValue(reader.int16());
  reader.bytes(4);
  fields.coinBuyPrice = reader.int32();
  fields.gemBuyPrice = reader.int32();
  reader.bytes(2);
  fields.dateStartSale = Long::toDate(Long::readFromBytes(reader));
  fields.dateEndSale = Long::toDate(Long::readFromBytes(reader));
  std::string stCategory(reader.text());
  fields.kitemtype = Kitemtype::fromDbvalue(reader.text());
  fields.secondsDuration = reader.int32();
  reader.bytes(2);
  fields.dbvalueAction = reader.text();
  reader.bytes(4);
  fields.dbvalueSubtype = reader.text();
  fields.canwear = reader.int16();
  reader.bytes(24);
  fields.coinSellPrice = reader.int32();
  reader.bytes(2);
  fields.partnerid = reader.int32();
  fields.fNew = reader.int16() > 0;
  // The check comes before define, so a record that was cut off never reaches the cache. Complete
  // records before it are already there, although the caller gets no list.
  if (reader.fFailed()) throw Error("The catalogue ends inside a record");
  return complete(define(itemid, stkeyName, url, stCategory), fields);
}

}  // namespace server
