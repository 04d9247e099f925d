#pragma once

#include <optional>
#include <vector>

#include "core/data_structures/Date.h"
#include "services/web_server/Wreq.h"

namespace platform {
class Json;
}

namespace shell {

// One piece of news: {title, text, image, link, start, end}. Only the title must be there.
struct DataWhatsNewItem {
  std::string stTitle, stText;
  // Below the image server, unless it is a whole address.
  std::string urlImage;
  // A deep link, or "none".
  std::string link;
  std::optional<Date> dateStart, dateEnd;

  // None for a value that is no item.
  static std::optional<DataWhatsNewItem> readFromJSON(const platform::Json& json);
  bool shouldShow(Date date) const { return (!dateStart || *dateStart <= date) && (!dateEnd || date < *dateEnd); }
  bool fLeadsSomewhere() const { return !link.empty() && lowerCase(link) != "none"; }
};

struct WretvalWhatsNew : Wretval {
  WretvalWhatsNew(Wreq* wreq, const std::string& stAnswer);
  // The newest first.
  std::vector<DataWhatsNewItem> rgDataWhatsNewItem;
};

struct WreqWhatsNew : WreqFor<WretvalWhatsNew> {
  // The dialog tells of a failure itself.
  WreqWhatsNew() : WreqFor(Kservlet::WhatsNew, Kloadfail::Warning) { setValue("world", "qy"); }
};

}  // namespace shell
