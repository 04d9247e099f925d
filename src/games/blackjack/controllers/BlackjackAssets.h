#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::classic {

// The pictures of one visit to the classic table, in one of its two themes. They are released with the owner.
class BlackjackAssets : public SubscriberBase {
 public:
  static constexpr std::string_view ktheme_Hula = "hula", ktheme_Classic = "classic";

  // The theme of a place: hula if its name contains "hula".
  static std::string_view themeOf(std::string_view stPlace);
  // The full name of a picture that both themes share: txShared("frames/betbar").
  static std::string txShared(std::string_view stName) { return text("games/blackjack/shared/", stName); }

  // Calls back once all manifests and skeletons are there.
  BlackjackAssets(Autocleaner* owner, std::string_view theme, const Callback<void()>& funcOnAssetsLoaded);

  const std::string_view theme;
  bool fHula() const { return theme == ktheme_Hula; }
  std::string txTheme(std::string_view stName) const { return text("games/blackjack/", theme, "/", stName); }

 private:
  void onDispose() override;
  void onManifests();

  const Callback<void()> m_funcOnAssetsLoaded;
  bool m_fLoaded = false;
};

}  // namespace blackjack::classic
