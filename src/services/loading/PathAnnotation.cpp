/*
 * Keeps one table of compiled expressions for the whole program, by annotation. A document reaches
 * it through `loadJSON` and `onAnswer`, or directly through `parseAnnotationJSON`; both ways end
 * by calling the waiting callback. Lookups search the given path with the expression of one
 * annotation.
 */
#include "services/loading/PathAnnotation.h"

#include <map>
#include <regex>
#include <string>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "platform/formats/Json.h"
#include "platform/network/HttpClient.h"

namespace services {

using platform::HttpAnswer, platform::Json;

namespace pathAnnotation_cpp {

std::map<std::string, std::regex, std::less<>> mp_id_regexp;
bool fInitialized = false;
KeptCallback<void()> callbackLoadAnnoDefs;

void onAnswer(HttpAnswer& answer) {
  if (answer.fSuccess()) {
    Guard::run("PathAnnotation", "Unreadable document: ", [&] { PathAnnotation::parseAnnotationJSON(answer.body); });
  }
  // Reached after a failed transfer or an unreadable document too, so that the one who waits can
  // go on.
  callbackLoadAnnoDefs.callOnce();  // does nothing if it was called already
}

}  // namespace pathAnnotation_cpp

void PathAnnotation::loadJSON(std::string_view url, const Callback<void()>& callbackDone) {
  pathAnnotation_cpp::callbackLoadAnnoDefs = callbackDone;
  platform::http().send({.url = std::string(url)}, &pathAnnotation_cpp::onAnswer);
}

void PathAnnotation::parseAnnotationJSON(std::string_view stJSON) {
  using namespace pathAnnotation_cpp;
  // Filled apart from the table in use, so an exception on the way leaves that one as it was.
  std::map<std::string, std::regex, std::less<>> mp_id_regexpNew;
  for (const auto& [stId, value] : Json::parse(stJSON).entries()) {
    mp_id_regexpNew.emplace(stId, std::regex(value.text()));
    if (Debugging::fMobileCacheDiagnostics) Output::trace("PathAnnotation", stId, ' ', value.text());
  }
  // `merge` moves over just the annotations that the new document lacks, so its expressions
  // replace earlier ones of the same name.
  mp_id_regexpNew.merge(mp_id_regexp);
  mp_id_regexp.swap(mp_id_regexpNew);
  // Set before the callback, which may ask for it. Even an empty document counts.
  pathAnnotation_cpp::fInitialized = true;
  callbackLoadAnnoDefs.callOnce();
}

bool PathAnnotation::fInitialized() {
  return pathAnnotation_cpp::fInitialized;
}

bool PathAnnotation::fPathHasAttribute(std::string_view stId, std::string_view stPath) {
  auto found = pathAnnotation_cpp::mp_id_regexp.find(stId);
  if (found == pathAnnotation_cpp::mp_id_regexp.end()) throw Error("Unknown path annotation: ", stId);
  return std::regex_search(stPath.begin(), stPath.end(), found->second);
}

}  // namespace services
