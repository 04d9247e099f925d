#include "shell/whats_new/server/WreqWhatsNew.h"

#include <algorithm>

#include "core/helpers/HelperDate.h"
#include "platform/formats/Json.h"

namespace shell {

using platform::Json;

std::optional<DataWhatsNewItem> DataWhatsNewItem::readFromJSON(const Json& json) {
  DataWhatsNewItem item{json["title"].text(""), json["text"].text(""), json["image"].text(""), json["link"].text("")};
  if (item.stTitle.empty()) return {};
  try {
    if (!json["start"].fNone()) item.dateStart = HelperDate::parseW3CDTF(json["start"].text(""));
    if (!json["end"].fNone()) item.dateEnd = HelperDate::parseW3CDTF(json["end"].text(""));
  } catch (const std::exception&) {
    return {};
  }
  return item;
}

WretvalWhatsNew::WretvalWhatsNew(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
  Json json;
  try {
    json = Json::parse(stAnswer);
  } catch (const std::exception&) {
    // An answer that can't be parsed is reported below, like one without a list.
  }
  if (json.kind() != Json::Kind::List && json.kind() != Json::Kind::Object) {
    stError = text("Could not parse: ", firstCodeUnits(stAnswer, 200));
    Output::warn("WretvalWhatsNew", *stError);
    return;
  }
  auto add = [this](const Json& value) {
    if (auto item = DataWhatsNewItem::readFromJSON(value)) return rgDataWhatsNewItem.push_back(*item);
    Output::trace("WretvalWhatsNew", "QY WhatsNewWindow Error: ", value.write());
  };
  for (const Json& value : json.elements()) add(value);
  for (const Json::Entry& entry : json.entries()) add(entry.value);
  std::ranges::stable_sort(rgDataWhatsNewItem, std::greater(), &DataWhatsNewItem::dateStart);
}

}  // namespace shell
