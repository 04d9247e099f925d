#pragma once

#include "app/model_view/SpriteView.h"
#include "display/layout/Layr.h"

namespace display {
class Dialog;
class LabelCurrency;
}  // namespace display

namespace server {
class PlayerFull;
}

namespace app {

// A balance as counters show it, with an optional prefix. If a size to fit is given, it is scaled to that whenever the
// number changes; a length of -1 doesn't limit it. The default style is white, of size 60.
class ViewBalance : public SpriteView {
 protected:
  ViewBalance(Autocleaner* owner, double widthFitTo, double heightFitTo)
      : SpriteView(owner), m_widthFitTo(widthFitTo), m_heightFitTo(heightFitTo) {}

  void build(const Ref<LabelCurrency>& label, const FString& stPrefix);
  void show(double value);

 private:
  const double m_widthFitTo, m_heightFitTo;
  Ref<LabelCurrency> m_label;
  Ref<Label> m_labelPrefix;
};

class ViewPlayerCoins : public ViewBalance {
 public:
  // The tint is for developers: red while the signed-in player's counter differs from the server's balance.
  ViewPlayerCoins(Autocleaner* owner, PlayerFull* player, const Ref<StyleText>& styleText = nullptr,
                  const FString& stPrefix = {}, double widthFitTo = -1, double heightFitTo = -1,
                  bool fTintWhenOutOfSync = false);

 private:
  void update();

  const Ref<PlayerFull> m_player;
  Ref<glaze::Quad> m_quadOutOfSync;
};

// The gems of the signed-in player.
class ViewPlayerGems : public ViewBalance {
 public:
  explicit ViewPlayerGems(Autocleaner* owner, const Ref<StyleText>& styleText = nullptr, const FString& stPrefix = {},
                          double widthFitTo = -1, double heightFitTo = -1);

 private:
  void update();
};

// The signed-in player's coins, gems or both, in a row. The row begins at its origin, ends there, or is centred on it.
class ViewPlayerMeMoney : public SpriteView {
 public:
  // Adds the balances at the right of a dialog's header.
  static ViewPlayerMeMoney* addToDialog(Dialog* dialog, bool fShowCoins, bool fShowGems);

  ViewPlayerMeMoney(Autocleaner* owner, bool fShowCoins, bool fShowGems, const Ref<StyleText>& styleText = nullptr,
                    const FString& stPrefixCoins = {}, const FString& stPrefixGems = {}, Krefpt krefpt = Krefpt::Left);

 private:
  void layOut() { Layr::listH(m_krefpt, 0, m_rglayp, this); }

  const Krefpt m_krefpt;
  std::vector<Layp> m_rglayp;
};

}  // namespace app
