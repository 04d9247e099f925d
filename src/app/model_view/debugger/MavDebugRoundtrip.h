#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/model_view/Mav.h"

namespace app {

// One measured wait. It begins when this record is made.
class MavRoundtrip : public Mav {
 public:
  MavRoundtrip();

  PROPERTY(bool, fResponseReceived)
  PROPERTY(int32_t, dtickRoundtrip)
  PROPERTY(int32_t, cframe)
  // The length of a frame during the wait: no answer can be noticed sooner.
  PROPERTY(int32_t, dtickTheoreticalMin)
  PROPERTY(std::string, stTimestampSent)
  PROPERTY(std::optional<std::string>, stTimestampReceived)

  void notifyReceived();

  // Formats a date in local time: "[9:5:9,42] Tue Nov 14 2023".
  static std::string formatTimestamp(Date date);

 private:
  const int32_t m_tickSent;
  const uint32_t m_cframeStart;
};

// Measures how long the client waits for answers or files. The results are only shown in the view debugger.
class MavDebugRoundtrip : public Mav {
 public:
  static constexpr int32_t cmavToKeep = 300;

  PROPERTY(bool, fEnableRoundtripTracking)
  // The records, the newest first. One that has left the list is kept until its wait ends.
  ACCESSOR(MvectorMav_RO*, rgmavRoundtrip)

  COMMAND(command_enableTracking)
  COMMAND(command_disableTracking)
  COMMAND(command_clear)

 protected:
  using Mav::Mav;

  void addMav(Object* awaited, MavRoundtrip* mav);
  // The record of something that is still awaited, or null.
  MavRoundtrip* findOpen(const Object* awaited) const;

 private:
  struct Wait {
    Weak<Object> awaited;
    Ref<MavRoundtrip> mav;
  };

  const Ref<MvectorMav> m_rgmavRoundtrip = make<MvectorMav>(true);
  std::vector<Wait> m_rgwait;
};

}  // namespace app
