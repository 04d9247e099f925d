/*
 * Turns JSON texts into the fields of two settings objects, through getters that log an unsuitable
 * value and go on with a substitute. `AxiomaticSettings` parses in its constructor and lets a
 * parse error out, whereas `WebServerSettings` catches it and shows a dialog. The wait for the web
 * server runs through `s_timeout`: `await()` starts it, `tellOfFailure()` forces its error, and
 * `mkFromJSON()` ends it.
 */
#include "services/game_context/Settings.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "platform/formats/Json.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperSystemDialog.h"
#include "services/error_dialogs/HelperTimeoutError.h"
#include "services/game_context/HelperDeveloper.h"

namespace services {

using platform::Json;

void SettingsBase::fail(std::string_view stMessage) const {
  if (!m_stSource.empty()) Output::trace("SettingsBase", "Settings error based on source:\n", m_stSource);
  Output::error("SettingsBase", stMessage);
}

void SettingsBase::check(std::string_view key, const Json& value, std::string_view stKind, bool fOfKind) const {
  // Tested first, since a missing value also fails the test of its kind and would be reported as
  // having the wrong type.
  if (value.fNone()) {
    fail(text("Parameter ", key, "is missing or null"));
  } else if (!fOfKind) {
    fail(text("Parameter is not a ", stKind, ", ", key, "= ", value.write()));
  }
}

std::string SettingsBase::getStringParam(std::string_view key, const Json& params) const {
  Json value = params[key];
  check(key, value, "String", value.kind() == Json::Kind::Text);
  return value.text("null");
}

bool SettingsBase::getBooleanParam(std::string_view key, const Json& params) const {
  Json value = params[key];
  check(key, value, "Boolean", value.kind() == Json::Kind::Flag);
  return value.flag();
}

int32_t SettingsBase::getIntParam(std::string_view key, const Json& params) const {
  Json value = params[key];
  check(key, value, "int", value.fWhole());
  return value.whole();
}

AxiomaticSettings::AxiomaticSettings(std::string_view json) : SettingsBase(json) {
  Json params = Json::parse(json);
  stEnv = getStringParam("env", params);
  urlMain = getStringParam("main-url", params);
  stWorld = getStringParam("world", params);
  // Comes after the parameters are read, so that a developer's address wins. The document must
  // still have "main-url", or an error is logged.
  if (HelperDeveloper::fOverrideWebServer()) urlMain = HelperDeveloper::urlMain();
}

const AxiomaticSettings& AxiomaticSettings::mkFromJSON(std::string_view json) {
  // The constructor runs before `reset()`, so if it throws, the former settings stay in place. On
  // success they are deleted, and references to them end.
  s_state.reset(new AxiomaticSettings(json));
  return *s_state;
}

Ref<CancelableTimeout> WebServerSettings::s_timeout;

void WebServerSettings::await(const Callback<void()>& fnAgain) {
  s_timeout = HelperTimeoutError::showErrorUponTimeout(
      20, "", nullptr, [] { return std::string("- Could not load the web server's settings\n"); }, fnAgain);
}

void WebServerSettings::tellOfFailure() {
  if (s_timeout) s_timeout->forceError();  // else an earlier request has been answered late
}

const WebServerSettings* WebServerSettings::mkFromJSON(std::string_view json) {
  // Ends the wait before parsing, so an unreadable answer brings the dialog of `parse()` and not a
  // later one about the time limit.
  cancelAndClear(s_timeout);
  WebServerSettings* settings = new WebServerSettings(json);
  // Stored before parsing: after a failure the result is null, but `instance()` gives an object
  // with empty strings. The plain pointer is needed because `s_state` gives only const access,
  // while `parse()` fills the fields.
  s_state.reset(settings);
  return settings->parse() ? settings : nullptr;
}

bool WebServerSettings::parse() {
  Json params;
  try {
    params = Json::parse(stSource());
  } catch (const Error& error) {
    HelperSystemDialog::createAndShowError(text(HelperErrorMessage::genReloadMessage(), "\nDetails:\n",
                                                HelperErrorMessage::genErrorContext(),
                                                "- Could not read the web server's settings\n"));
    fail(text("json parsing error: ", error.what()));
    return false;
  }

  // The paths of images begin with the folder "i", so their root must not end with it.
  std::string_view stFolder = "/i/";
  std::string stImage = params["image"].text();
  if (stImage.size() >= stFolder.size() && stImage.find(stFolder) == stImage.size() - stFolder.size()) {
    params.set("image", stImage.substr(0, stImage.size() - 2));
  }

  version = getStringParam("version", params);
  coreVersion = getStringParam("core-version", params);
  dsop = getStringParam("dsop", params);
  main = getStringParam("main", params);
  cdn = getStringParam("cdn", params);
  image = getStringParam("image", params);
  gameImage = getStringParam("game-image", params);
  cdnDynamicPersonal = getStringParam("cdn-dynamic-personal", params);
  cdnDynamicPhotos = getStringParam("cdn-dynamic-photos", params);
  cdnDynamicContests = getStringParam("cdn-dynamic-contests", params);
  cdnDynamicCrews = getStringParam("cdn-dynamic-crews", params);
  cdnDynamicCommon = getStringParam("cdn-dynamic-common", params);
  s3ImageBucket = getStringParam("s3-image-bucket", params);
  landing = getIntParam("landing", params);
  future = getBooleanParam("future", params);
  googleAnalyticsAccount = getStringParam("google-analytics-account", params);
  facebookAppId = getStringParam("facebook-app-id", params);
  facebookCanvasUrl = getStringParam("facebook-canvas-url", params);
  return true;
}

}  // namespace services
