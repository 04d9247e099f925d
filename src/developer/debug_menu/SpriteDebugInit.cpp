#include "developer/debug_menu/SpriteDebugInit.h"

#include <algorithm>

#include "app/mobile/CacheFiles.h"
#include "app/mobile/MobileSingleton.h"
#include "core/debugging/Debugging.h"
#include "developer/debug_menu/DbWidgets.h"
#include "platform/glaze/Stage.h"
#include "services/game_context/HelperDeveloper.h"

namespace developer {

namespace spriteDebugInit_cpp {

// Adds a drop-down for an override. Its first entry is "default", which leaves the choice to the client. `rgst` lists
// the other entries, and `rgstValue` their values if these differ from the texts.
void addOverride(DbGroup* group, std::string_view stLabel, std::string* stOverride, std::vector<std::string> rgst,
                 std::vector<std::string> rgstValue = {}) {
  if (rgstValue.empty()) rgstValue = rgst;
  rgst.insert(rgst.begin(), "default");
  rgstValue.insert(rgstValue.begin(), "");
  auto set = [](DbGroup*, std::string* const& stOverride, const std::vector<std::string>& rgstValue, int32_t i) {
    *stOverride = rgstValue[std::size_t(i)];
  };
  group->addComboBox(stLabel, rgst, {group, set, stOverride, rgstValue});
}

Ref<DbGroup> graphics() {
  auto group = make<DbGroup>("Graphics");
  addOverride(group, "Texture Type", &HelperDeveloper::stOverrideTexture, {"png", "dxt", "pvr"});
  addOverride(group, "Resolution Class", &HelperDeveloper::stOverrideResolution,
              {"768", "1080", "1080_square", "1536", "2160"});
  addOverride(group, "Glaz Rendering Profile", &HelperDeveloper::stGlazeRenderProfile,
              {"BASELINE_CONSTRAINED", "BASELINE", "BASELINE_EXTENDED"},
              {"baselineConstrained", "baseline", "baselineExtended"});
  group->addComboBox("Render Mode", {"AUTO", "SOFTWARE"},
                     [](int32_t i) { HelperDeveloper::fForceSoftwareRenderMode = i == 1; });
  group->addCheckbox("Enable Atlas Avatars", &Debugging::fUseAtlasAvatars);
  group->addCheckbox("Stain Atlas Avatars", &Debugging::fStainAtlasAvatars);
  group->addCheckbox("Fake Connection Refused", &Debugging::fFakeConnectionFailure);
  return group;
}

Ref<DbGroup> logging() {
  auto group = make<DbGroup>("Logging and Debugging");
  group->addText("Debug Build: false");
  group->addText("Profiled Build: false");
  group->addCheckbox("Enable dev mode", &Debugging::fDevDebugMode);
  group->addCheckbox("Log startup", &Debugging::fStartupLogging);
  group->addCheckbox("Log loading", &Debugging::fLogLoading);
  group->addCheckbox("Log servlet calls", &Debugging::fLogHttpRequests);
  group->addCheckbox("Verify cookie/shared object saves", &Debugging::fVerifyCookiesAndSharedObjectSaves);
  group->addCheckbox("Show javascript calls", &Debugging::fShowJavascriptCalls);
  group->addCheckbox("Enable asserts when future flag is off", &Debugging::fEnableAssertsOnFutureFlagFalse);
  group->addCheckbox("Show FPS counter", &Debugging::fShowFPS);
  group->addCheckbox("Show exception dialogs", &Debugging::fShowExceptionDialogs);
  group->addCheckbox("Show warning dialogs", &Debugging::fShowWarningDialogs);
  return group;
}

Ref<DbGroup> mobile() {
  auto group = make<DbGroup>("Mobile");
  // The default profile comes first. It is the one that the run takes anyway, so the first entry applies nothing.
  using Profiles = std::vector<MobileAxiomaticJSON>;
  Profiles rgprofile = MobileAxiomaticJSON::loadStartupJSON();
  std::ranges::stable_partition(rgprofile, [](const MobileAxiomaticJSON& profile) {
    return profile.stName == MobileSingleton::stProfileDefault;
  });
  std::vector<std::string> rgstName;
  for (const MobileAxiomaticJSON& profile : rgprofile) rgstName.push_back(profile.stName);
  auto choose = [](DbGroup*, const Profiles& rgprofile, int32_t i) {
    MobileSingleton::axiomaticOverride = rgprofile[std::size_t(i)];
  };
  if (rgprofile.empty()) rgstName.push_back("none could be read");
  group->addComboBox("Startup Server", rgstName, {group.get(), choose, rgprofile});

  group->addCheckbox("Cache enabled", &CacheFiles::fCacheEnabled);
  group->addCheckbox("Cache Diagnostic Logging", &Debugging::fMobileCacheDiagnostics);
  group->addComboBox("File Logging", {"Off", "On"}, [](int32_t i) {
    if (i == 1) MobileSingleton::instance()->logOutputToFile();
  });
  return group;
}

}  // namespace spriteDebugInit_cpp

SpriteDebugInit::SpriteDebugInit(glaze::Stage* stage, const Callback<void()>& callback) : m_callback(callback) {
  using namespace spriteDebugInit_cpp;
  fillRect({0, 0, dxWidth, dyHeight}, 0xEEEEEE);
  Ref<DbGroup> groupGraphics = graphics();
  add(groupGraphics, 0, 0);
  add(logging().get(), dxWidth / 2, 0);
  if (MobileSingleton::fSupported()) add(mobile().get(), 0, groupGraphics->height() + 5);
  auto button = make<DbButton>("Close", Callback<void()>{this, &SpriteDebugInit::onClose});
  add(button, 5, dyHeight - button->height() - 5);

  stage->addChild(this);
  stage->resized.add({this, &SpriteDebugInit::sizeToStage});
  sizeToStage();
}

void SpriteDebugInit::sizeToStage() {
  if (!stage()) return;
  setScale(std::min(stage()->stageWidth() / dxWidth, stage()->stageHeight() / dyHeight));
  setX((stage()->stageWidth() - dxWidth * scaleX()) / 2);
}

void SpriteDebugInit::onClose() {
  m_callback.callOnce();
  removeFromParent(true);
}

}  // namespace developer
