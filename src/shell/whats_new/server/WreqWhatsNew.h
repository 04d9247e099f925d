#pragma once

#include <optional>
#include <vector>

#include "core/data_structures/Date.h"
#include "services/web_server/Wreq.h"

namespace platform {
class Json;
}

namespace shell {

// One piece of news. Its JSON object has the fields title, text, image, link, start and end, of which only the title is
// required.
struct DataWhatsNewItem {
  std::string stTitle, stText;
  // A whole address, or a path below the image server's.
  std::string urlImage;
  // A deep link, or "none".
  std::string link;
  std::optional<Date> dateStart, dateEnd;

  // Null for a value that isn't a piece of news.
  static std::optional<DataWhatsNewItem> readFromJSON(const platform::Json& json);
  bool shouldShow(Date date) const { return (!dateStart || *dateStart <= date) && (!dateEnd || date < *dateEnd); }
  bool fLeadsSomewhere() const { return !link.empty() && lowerCase(link) != "none"; }
};

struct WretvalWhatsNew : Wretval {
  WretvalWhatsNew(Wreq* wreq, const std::string& stAnswer);
  // The news, the newest first.
  std::vector<DataWhatsNewItem> rgDataWhatsNewItem;
};

struct WreqWhatsNew : WreqFor<WretvalWhatsNew> {
  // A failure is only a warning in the log, since the dialog reports it.
  WreqWhatsNew() : WreqFor(Kservlet::WhatsNew, Kloadfail::Warning) { setValue("world", "qy"); }
};

}  // namespace shell
