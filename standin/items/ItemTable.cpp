#include "standin/items/ItemTable.h"

#include <algorithm>

#include "platform/formats/ByteWriter.h"
#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/art/Symbols.h"

namespace standin {

namespace itemTable_cpp {

constexpr int32_t kAllPartners = 0xFFFF;

int32_t shopGroupOf(const ItemRow& row) {
  return row.stCatalogue.empty() ? 0 : 1;
}

std::optional<std::string> picture(std::string_view stPath) {
  const ItemRow* row = findRow(stPath.substr(1, stPath.rfind('/') - 1));
  if (!row || row->stSymbol.empty()) return {};
  Brush brush(256, 256, 1);
  drawSymbol(brush, row->stSymbol, brush.area().grown(-12, -12));
  return platform::writePng(brush.finish(), platform::PngSize::Quick);
}

void writeRecord(platform::ByteWriter& file, const ItemRow& row) {
  auto unused = [&](int cbyte) { file.bytes(std::string(cbyte, '\0')); };
  file.int32(row.itemid);
  file.text(row.stkeyName());
  file.text(row.stkeyDescription);
  file.text(row.url);
  unused(2);
  file.text(row.location);
  file.int16(row.level);
  file.int16(shopGroupOf(row));
  unused(4);
  file.int32(row.coins);
  file.int32(row.gems);
  unused(2 + 8 + 8);
  file.text(row.category);
  file.text(row.type);
  file.int32(row.seconds);
  unused(2);
  file.text(row.action);
  unused(4);
  file.text(row.subtype);
  file.int16(row.canwear);
  unused(24);
  file.int32(row.coinsSell);
  unused(2);
  file.int32(kAllPartners);
  file.int16(row.fNew);
}

// A catalogue file, such as "/qy/items/female/all/styl.dat". Of each article, the store shows the first colour.
std::optional<std::string> catalogue(std::string_view stPath) {
  std::vector<const ItemRow*> rows;
  for (const ItemRow& row : itemTable()) {
    if (row.fFits(fMatches("*/male/*", stPath)) && stPath.ends_with(text("/", row.stCatalogue, ".dat")))
      rows.push_back(&row);
  }
  std::ranges::stable_sort(rows, {}, &ItemRow::url);
  platform::ByteWriter file;
  for (const ItemRow* row : rows) writeRecord(file, *row);
  return file.take();
}

// The catalogue of sports items. A setting adds so many more, which look like the real ones, but have no texts and
// can't be bought.
void sportsCatalogue(WebCall& call) {
  platform::ByteWriter file;
  file.bytes(*catalogue(call.request.stPath));
  std::vector<const ItemRow*> models;
  for (const ItemRow& row : itemTable()) {
    if (!row.stCatalogue.empty()) models.push_back(&row);
  }
  for (int32_t i = 0; i < std::min<int64_t>(call.world.setting("stock").number(), 100'000); ++i) {
    ItemRow row = *models[i % models.size()];
    row.itemid = 50'000'000 + i, row.stkeyDescription = "";
    writeRecord(file, row);
  }
  call.file(file.take());
}

void itemInfo(Call& call) {
  for (const MessageBody& asked : call.request.getChildren(Tag::kDBItems)) {
    if (const ItemRow* row = findRow(asked.getInteger(Tag::kTagID))) addItemRow(call.answer, *row);
  }
}

const Feature feature{
    Content{"/i/*/item.cask", &picture},
    Content{"/qy/items/*/all/*.dat", &catalogue},
    servlet("items/*/all/spor.dat", &sportsCatalogue),
    setting("stock", "NUMBER", "further articles among the sports clothes, for figures"),
    info(MsgTag::kTagMessageItemInfo, &itemInfo),
};

}  // namespace itemTable_cpp

std::string ItemRow::stkeyName() const {
  std::string stkey = "item." + lowerCase(stName);
  std::ranges::replace(stkey, ' ', '_');
  return stkey;
}

const std::vector<ItemRow>& itemTable() {
  static const std::vector<ItemRow> table = [] {
    std::vector<ItemRow> rows;
    onItemTable.fire(rows);
    std::ranges::sort(rows, {}, &ItemRow::itemid);
    auto twin = std::ranges::adjacent_find(rows, {}, &ItemRow::itemid);
    if (twin != rows.end()) throw Error("Two items have the id ", twin->itemid);
    return rows;
  }();
  return table;
}

const ItemRow* findRow(int32_t itemid) {
  auto row = std::ranges::lower_bound(itemTable(), itemid, {}, &ItemRow::itemid);
  return row != itemTable().end() && row->itemid == itemid ? &*row : nullptr;
}

const ItemRow* findRow(std::string_view url) {
  auto row = std::ranges::find(itemTable(), url, &ItemRow::url);
  return row != itemTable().end() ? &*row : nullptr;
}

MessageBody addItemRow(MessageBody parent, const ItemRow& row) {
  MessageBody body = parent.createChild(Tag::kDBItems);
  body.addInteger(Tag::kDBItemID, row.itemid);
  body.addString(Tag::kDBName, row.stkeyName());
  body.addString(Tag::kDBItemURL, row.url);
  body.addString(Tag::kDBCategory, row.category);
  body.addString(Tag::kDBDescription, row.stkeyDescription);
  body.addBoolean(Tag::kDBNew, row.fNew);
  body.addLong(Tag::kDBStart, {});
  body.addLong(Tag::kDBEnd, {});
  body.addBoolean(Tag::kDBCanBuy, row.fForSale());
  body.addInteger(Tag::kDBCoinsBuyPrice, row.coins);
  body.addInteger(Tag::kDBGemsBuyPrice, row.gems);
  body.addInteger(Tag::kDBSellPrice, row.coinsSell);
  body.addInteger(Tag::kDBMinimumLevel, row.level);
  body.addInteger(Tag::kDBShopGroup, itemTable_cpp::shopGroupOf(row));
  body.addInteger(Tag::kDBDuration, row.seconds);
  body.addInteger(Tag::kDBCanWear, row.canwear);
  body.addInteger(Tag::kDBPartnerIDs, itemTable_cpp::kAllPartners);
  body.addString(Tag::kDBLocation, row.location);
  body.addString(Tag::kDBType, row.type);
  body.addString(Tag::kDBAction, row.action);
  body.addString(Tag::kDBSubType, row.subtype);
  return body;
}

MessageBody addOwnedItem(MessageBody parent, const OwnedItem& item) {
  const ItemRow* row = findRow(item.itemid);
  if (!row) throw Error("No item has the id ", item.itemid);
  MessageBody body = addItemRow(parent, *row);
  body.addInteger(Tag::kDBRank, item.rank);
  body.addString(Tag::kDBStatus, item.status);
  body.addInteger(Tag::kDBGift, item.useridGiver);
  return body;
}

OwnedItem& giveItems(Player& player, const ItemRow& row, int32_t count, int32_t useridGiver) {
  OwnedItem* stack = row.type == "emot" ? player.findItem(row.itemid) : nullptr;
  OwnedItem& item = stack ? *stack : player.give(row.itemid, useridGiver);
  item.count = stack ? item.count + count : count;
  return item;
}

}  // namespace standin
