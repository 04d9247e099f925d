#pragma once

#include <optional>
#include <vector>

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "features/university/model/KvideoContent.h"
#include "server/gameserver/messages/Kserror.h"

namespace university {

using namespace app;

struct SretvalContentTracking;

class MavUniversityContentItem : public Mav {
 public:
  MavUniversityContentItem(Autocleaner* owner, const KvideoContent* videoContent, bool fWatched);

  const KvideoContent* const videoContent;
  PROPERTY(bool, fWatched)

  // Opens the video in the browser, and tells the server that it has been seen.
  COMMAND(command_gotoLink)
};

// The tutorial videos, and which of them the player has seen.
class MavUniversity : public Mav {
 public:
  explicit MavUniversity(Autocleaner* owner);

  MvectorOf_RO<MavUniversityContentItem>* rgmavUniversityContentItems() const { return m_rgmavItem; }
  // Whether the videos are listed. If the server can't say which have been seen, none count as seen.
  PROPERTY(bool, fInitialized)
  PROPERTY_RW(std::optional<Kserror>, kserror)

 private:
  void onSeen(const SretvalContentTracking& sretval);
  void list(Kserror kserrorList, const std::vector<Long>& rgwatchedID);

  const Ref<MvectorOf<MavUniversityContentItem>> m_rgmavItem = make<MvectorOf<MavUniversityContentItem>>(true);
};

}  // namespace university
