#include "services/session/MachineId.h"

#include <random>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"
#include "platform/dates/LocalTime.h"
#include "platform/device/FontNames.h"
#include "platform/formats/Digest.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kruntime.h"
#include "services/loading/Qloaders.h"
#include "services/session/HelperJSON.h"
#include "services/session/HelperLoginData.h"
#include "services/storage/HelperCookie.h"
#include "services/web_server/Wreq.h"

namespace services {

using platform::Json;

namespace machineId_cpp {

constexpr int32_t secondsMaxWait = 5;
constexpr std::size_t cchar = 64;
constexpr std::string_view stPrefix = "qy", stFailPrefix = "qyfail";
constexpr std::string_view stAlphabet = "abcdefghijklmenopqrstevwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

bool fMadeUp(std::string_view stid) {
  return stid.starts_with(stFailPrefix);
}

// The part of an id that may be logged, which is enough to tell two ids apart.
std::string stForLog(std::string_view stid) {
  return text(stid.substr(0, 10), "...");
}

}  // namespace machineId_cpp

class WretvalFinger : public Wretval {
 public:
  WretvalFinger(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
    Json json = HelperJSON::parse(stAnswer);
    if (!HelperJSON::fUsable(json)) {
      stError = "could not parse json";
      Output::error("WretvalFinger", *stError);
      return;
    }
    Output::debug("WretvalFinger", "result = ", json["match"].text());
    if (json["match"].text() == "found") id = json["id"].text();
  }
  std::string id;  // empty if the server doesn't recognise the device
};

struct WreqFinger : WreqFor<WretvalFinger> {
  WreqFinger(std::string_view finger1, std::string_view finger2)
      : WreqFor(Kservlet::FingerprintSet, Kloadfail::Error, false) {
    setValue("finger1", finger1);
    setValue("finger2", finger2);
  }
};

MachineId::State MachineId::s_state;

void MachineId::init(const Callback<void()>& fnCallback) {
  s_state.fnCreationCallback = fnCallback;
  loadOrCreateMachineId();
}

const std::string& MachineId::id() {
  if (s_state.stid.empty()) {
    throw Error("Machine id has not been calculated. You must first call loadOrCreateMachineId()");
  }
  return s_state.stid;
}

void MachineId::loadOrCreateMachineId() {
  std::string stid = HelperSharedObject::readString(KstorageKey::MachineId);
  // A temporary id gives way to the server's, unless a guest account may be tied to it.
  if (!stid.empty() && (!machineId_cpp::fMadeUp(stid) || HelperLoginData::fHasUseridGuest())) return take(stid);
  s_state.stidMadeUp = stid;
  Output::trace("MachineId", "No locally saved id found");
  if (Kruntime::fWeb()) {
    HelperCookie::getEvercookie(KstorageKey::MachineId, &MachineId::onEvercookie);
  } else {
    askServer();
  }
}

void MachineId::onEvercookie(const platform::WebPage::Arguments& arguments) {
  std::string stid = arguments.size() > 1 ? arguments[1].text() : std::string();
  if (stid.empty() || machineId_cpp::fMadeUp(stid)) {
    askServer();
  } else {
    take(stid);
  }
}

void MachineId::askServer() {
  Output::trace("MachineId", "Asking the server about the machone id");
  make<WreqFinger>(calcFontFingerprint(), calcScreenFingerprint())->send(nullptr, &MachineId::onServerAnswered);
}

void MachineId::onServerAnswered(const WretvalFinger& wretval) {
  Output::trace("MachineId", "server responded");
  // A temporary id was created meanwhile, and an account may be tied to it.
  if (!s_state.stid.empty()) return;
  if (!wretval.id.empty() && !machineId_cpp::fMadeUp(wretval.id)) {
    Output::trace("MachineId", "received id ", machineId_cpp::stForLog(wretval.id));
    return save(wretval.id);
  }
  if (!s_state.stidMadeUp.empty() && !wretval.fSuccess()) return take(s_state.stidMadeUp);
  Output::trace("MachineId", "no id found, generating id");
  generateRandomMachineId(machineId_cpp::stPrefix);
}

void MachineId::generateRandomMachineId(std::string_view stPrefix) {
  using namespace machineId_cpp;
  std::random_device random;
  double date = platform::clock().date();
  std::string stSeed = text(std::uniform_real_distribution<>()(random), date, -platform::localTime(date).offset);
  for (double timing : QloaderData::rgTimings) stSeed += text(timing);

  std::string stid = text(stPrefix, platform::sha1(stSeed));
  std::uniform_int_distribution<std::size_t> anyCharacter(0, stAlphabet.size() - 1);
  while (stid.size() < cchar) stid += stAlphabet[anyCharacter(random)];
  Output::trace("MachineId", "generated machine id ", stForLog(stid));
  save(stid);
}

void MachineId::take(std::string_view stid) {
  s_state.stid = stid;
  s_state.fnCreationCallback.callback()();
}

void MachineId::save(std::string_view stid) {
  HelperSharedObject::write(KstorageKey::MachineId, stid, true);
  if (Kruntime::fWeb()) HelperCookie::setEvercookie(KstorageKey::MachineId, stid);
  take(stid);
}

struct MachineId::Wait : virtual Object {
  void check() {
    if (!s_state.stid.empty()) {
      Output::trace("MachineId", "Machine id initialized: ", machineId_cpp::stForLog(s_state.stid));
    } else if (seconds < machineId_cpp::secondsMaxWait) {
      Output::trace("MachineId", "Waiting for machine id to initialize");
      seconds += 0.25;
      Delayer::call(250, {this, &Wait::check});
      return;
    } else {
      Output::trace("MachineId", "Machine id timed out, using, generating a random id");
      Output::warn("MachineId", "The machine id could not be initialized in time");
      if (s_state.stidMadeUp.empty()) {
        generateRandomMachineId(machineId_cpp::stFailPrefix);
      } else {
        take(s_state.stidMadeUp);
      }
    }
    callback.callOnce();
  }

  KeptCallback<void()> callback;
  double seconds = 0;
};

void MachineId::waitUntilMachineIdIsReady(const Callback<void()>& callback) {
  Ref<Wait> wait = make<Wait>();
  wait->callback = callback;
  Delayer::nextFrame({wait.get(), &Wait::check});
}

std::string MachineId::calcFontFingerprint() {
  std::string stNames;
  for (const std::string& stName : platform::fontNames()) stNames += (stNames.empty() ? "" : ",") + stName;
  return platform::md5(stNames);
}

std::string MachineId::calcScreenFingerprint() {
  if (!Kruntime::fWeb()) return "n/a";
  return platform::md5(HelperBrowser::externalCall("MBX.web.getScreenInfo").text());
}

}  // namespace services
