#include "standin/bingo/Hall.h"
#include "standin/charms/Charms.h"
#include "standin/items/Gifts.h"
#include "standin/items/ItemTable.h"

// The tables of the hall. Food is the price of a seat at another table, and a gift for everybody at that table.
namespace standin::bingo {
namespace hallTables_cpp {

using ::bingo::hall::BingTable;

// Takes the price and serves the food. Returns false if the call has been refused.
bool serveFood(Call& call, BingTable& table) {
  const ItemRow* box = findRow(call.request.getInteger(Tag::kDBItemID));
  const ItemRow* food = box ? foodOf(*box) : nullptr;
  Kserror kserror = !food                                                 ? Kserror::Missing
                    : box->gems != call.request.getInteger(Tag::kDBPrice) ? Kserror::InvalidPrice
                    : !call.player.pay(0, box->gems)                      ? Kserror::InsufficientMoney
                                                                          : Kserror::Success;
  call.result(kserror);
  if (kserror != Kserror::Success) return false;
  ++table.cFoodBought;
  std::vector<Player*> guests = call.room().players();
  std::erase_if(guests, [&](Player* guest) {
    return guest != &call.player && table.getSeatIndexFromUserid(guest->userid) == BingTable::EMPTY_ID;
  });
  serveFood(call.player, guests, *food);
  return true;
}

void showFood(Call& call) {
  Message msg = Message::makeMessage(MsgTag::kTagMessageRoomGiftNotification);
  msg.addInteger(Tag::kDBUserId, call.player.userid);
  msg.createChild(Tag::kDBItems).addString(Tag::kDBItemURL, findRow(call.request.getInteger(Tag::kDBItemID))->url);
  call.room().pushAll(msg);
}

void buyTableGift(Call& call) {
  auto& tables = call.room().state<Hall>().state.bingtables;
  BingTable* table = tables.getBingTableFromTableid(tables.getTableidFromUserid(call.player.userid));
  if (!table) return call.refuse(Kserror::WrongPlace);
  if (!serveFood(call, *table)) return;
  showFood(call);
  pushState(call.room());
}

void changeTable(Call& call) {
  auto& tables = call.room().state<Hall>().state.bingtables;
  int32_t userid = call.player.userid, tableidFrom = tables.getTableidFromUserid(userid);
  BingTable* table = tables.getBingTableFromTableid(call.request.getInteger(Tag::kDBToSlot));
  if (!table || table->tableid == tableidFrom) return call.refuse(Kserror::WrongPlace);
  if (!table->fAnySeatAvailable()) return call.refuse(Kserror::Full);
  if (!serveFood(call, *table)) return;
  tables.addPlayerToTableid(table->tableid, userid);

  Message msg = Message::makeMessage(KmsgtagBingo::MovedTable);
  msg.addInteger(Tag::kDBUserId, userid);
  msg.addInteger(Tag::kDBFromSlot, tableidFrom);
  msg.addInteger(Tag::kDBToSlot, table->tableid);
  call.room().pushAll(msg);
  showFood(call);
}

const Feature feature{InHalls{town(KmsgtagBingo::BuyTableGift, &buyTableGift)},
                      InHalls{town(KmsgtagBingo::ChangeTable, &changeTable)}};

}  // namespace hallTables_cpp
}  // namespace standin::bingo
