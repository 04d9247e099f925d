/*
 * Gives three pop-ups their behaviour. Two are notices whose content is fixed when they are made:
 * one can lead on to the suites and closes itself after a delay, the other holds the result of a
 * party gift. The third gathers two ticks and two texts, which command_switch packs into one
 * feedback request before the browser moves to the other client.
 */
#include "shell/mavs/PopupsZV.h"

#include "app/shell_communication/Linkshell.h"
#include "core/helpers/Delayer.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/parties/ServerpushPartyGiftReceived.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/URLs.h"

namespace shell {

namespace popupsZV_cpp {

// The constructor sets the number of the report; each call of addAnswer then appends a child item,
// so all answers must be added before the request is sent.
struct SreqUserFeedback : SreqInfo<MsgTag::kTagMessageUserFeedback, Sretval> {
  explicit SreqUserFeedback(int32_t kreport) { msg.addInteger(Tag::kTagType, kreport); }
  void addAnswer(int32_t kquestion, bool fYes, std::string_view stDetail) {
    MessageBody answer = msg.createChild(Tag::kTagItem);
    answer.addInteger(Tag::kDBType, kquestion);
    answer.addBoolean(Tag::kTagStatus, fYes);
    answer.addString(Tag::kTagText, stDetail);
  }
};

// The DPI counts 96 for a scale of 1, so a scale of 1.5 is reported as 144. The cast drops any
// fraction.
std::string diagnostics() {
  const platform::Window& window = HelperGlazeInit::instance()->engine()->window();
  return text("screenPixels=", window.width(), "x", window.height(),
              ";screenDPI=", int32_t(96 * window.pixelsPerPoint()));
}

void leave() {
  HelperBrowser::navigateTo(URLs::urlMain() + "../zv/members?env=home&switchUI=true");
}

}  // namespace popupsZV_cpp

MavHotelfloorUnlocked::MavHotelfloorUnlocked(Autocleaner* owner, const Hotelfloor* hotelfloor,
                                             const Callback<void()>& functionClose)
    : MavPopup(owner, functionClose), hotelfloor(hotelfloor) {
  after(this, 15000, {this, &MavPopup::command_close});
}

void MavHotelfloorUnlocked::command_gotoSuite() {
  Linkshell::instance().command_openFantasySuites();
  command_close();
}

// citemReceived reads kserror, so kserror must stay declared before it in the class. Unless the
// result is Success, the count is 0, whatever items the message lists.
MavPartyGiftReceived::MavPartyGiftReceived(Autocleaner* owner, const ServerpushPartyGiftReceived& serverpush,
                                           const Callback<void()>& functionFinished)
    : MavPopup(owner, functionFinished),
      kserror(serverpush.kserror),
      citemReceived(kserror == Kserror::Success ? int32_t(serverpush.rgitemid.size()) : 0) {}

void MavPartyGiftReceived::command_dismiss() {
  command_close();
}

void MavSwitchToVellum9::command_checkFeatureBroken() {
  fFeatureBroken_(true);
}

void MavSwitchToVellum9::command_uncheckFeatureBroken() {
  fFeatureBroken_(false);
}

void MavSwitchToVellum9::command_checkFeatureMissing() {
  fFeatureMissing_(true);
}

void MavSwitchToVellum9::command_uncheckFeatureMissing() {
  fFeatureMissing_(false);
}

void MavSwitchToVellum9::command_switch() {
  using namespace popupsZV_cpp;
  SreqUserFeedback sreq(1);
  // A text counts as a yes even when its box isn't ticked. The diagnostics are added to the first
  // answer only, and don't influence its yes or no.
  sreq.addAnswer(1, fFeatureBroken() || !stFeatureBroken().empty(), text(stFeatureBroken(), ";", diagnostics()));
  sreq.addAnswer(2, fFeatureMissing() || !stFeatureMissing().empty(), stFeatureMissing());
  // Both callbacks are the same, so the player is taken to the other client whichever of them
  // runs.
  sreq.send(nullptr, &leave, &leave);
}

}  // namespace shell
