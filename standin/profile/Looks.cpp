// The requests that change a player's face, colours and measures.
#include <algorithm>

#include "features/profile/looks/model/Measures.h"
#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/items/Clothes.h"
#include "standin/items/ItemTable.h"
#include "standin/people/Wardrobe.h"
#include "standin/players/Profile.h"

namespace standin {
namespace looks_cpp {

bool fFeature(const ItemRow* row) {
  return row && row->category == "s";
}

void allFeatures(Call& call) {
  call.ok();
  for (const ItemRow& row : itemTable()) {
    if (fFeature(&row)) addItemRow(call.answer, row);
  }
}

// Puts a feature on the face. It replaces the one of the same type, so a face never has two or none of them, whatever
// else the request says.
void wearFeature(Player& player, const ItemRow* row) {
  if (!fFeature(row) || !row->fFits(player.state<Profile>().fMale) || player.findItem(row->itemid)) return;
  std::erase_if(player.items(), [&](const OwnedItem& item) {
    const ItemRow* rowOld = findRow(item.itemid);
    return fFeature(rowOld) && rowOld->type == row->type;
  });
  player.give(row->itemid).status = 'w';
}

void updateFeatures(Call& call) {
  const Message& request = call.request;
  for (const MessageBody& change : request.getChildren(Tag::kDBItems)) {
    if (change.getString(Tag::kDBStatus) == "a") wearFeature(call.player, findRow(change.getInteger(Tag::kDBItemID)));
  }
  std::map<Tag, int32_t>& values = call.player.state<Body>().values;
  for (Tag tag : {Tag::kDBSkinColor, Tag::kDBHairColor, Tag::kDBEyeColor, Tag::kDBEyebrowColor}) {
    if (int32_t color = request.getInteger(tag); color >= 0) values[tag] = color & 0xFFFFFF;
  }
  for (const profile::Measure& measure : profile::kMeasures) {
    auto [least, most] = std::minmax({measure.onTheWire(measure.valueFirst), measure.onTheWire(measure.valueSecond)});
    values[measure.tag] = std::clamp(request.getInteger(measure.tag), least, most);
  }
  pushClothes(call.player);
}

std::optional<std::string> colorsFile(std::string_view) {
  platform::Xml root("colors");
  auto addList = [&](std::string_view stList, std::string_view stColor, const std::vector<int32_t>& rgcolor) {
    platform::Xml list = root.add(stList);
    for (int32_t color : rgcolor) {
      char digits[8];
      std::snprintf(digits, sizeof digits, "%06X", color & 0xFFFFFF);
      list.add(stColor).setText(std::string(digits));
    }
  };
  Palette colors = palette();
  addList("skincolors", "skin", colors.skins);
  addList("haircolors", "hair", colors.others);
  addList("haircolors_premium", "hair", colors.premium);
  return root.write(2);
}

const Feature feature{
    info(MsgTag::kTagMessageAllFeatures, &allFeatures),
    info(MsgTag::kTagMessageUpdateFeatures, &updateFeatures),
    Content{"*/config/colors.xml", &colorsFile},
};

}  // namespace looks_cpp
}  // namespace standin
