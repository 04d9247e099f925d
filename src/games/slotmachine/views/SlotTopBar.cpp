#include "games/slotmachine/views/SlotTopBar.h"

#include <algorithm>

#include "base/Text.h"
#include "core/helpers/HelperString.h"
#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/slot_tournaments/Tourney.h"
#include "services/game_context/Systeminfo.h"

namespace slotmachine {
namespace slotTopBar_cpp {

constexpr double kMargin = 40, kBetweenBoxes = 5;
// The displayed jackpot reaches the server's in twelve hours, by four coins a second.
constexpr double kCoinsToGrow = 172'800;
constexpr int32_t kDtickGrowing = 43'200'000;

}  // namespace slotTopBar_cpp

SpriteStat::SpriteStat(Autocleaner* owner, Txman* txman, const FString& stTitle, double width,
                       const Kcurrency* kcurrency)
    : SpriteX(owner, txman) {
  using slotTopBar_cpp::kMargin;
  Ref<SpriteSlice> ground = mkSlice("shell_new/frames/jackpot_display", Slice3(50, 50), width);
  addChild(ground);
  auto style = StyleText::build().ktypeface(Ktypeface::AllerBold).size(50).numformat(Knumformat::Integer);
  Ref<Label> title = mkLabel(stTitle, style.color(0xA69543).finish());
  title->setX(kMargin);
  Layr::centerY(ground, title, this);

  double x = kMargin + title->width() + 20;
  Rect rest{x, 0, width - kMargin - x, ground->height()};
  if (kcurrency) {
    addChild(labelCurrency =
                 make<LabelSlotWinnings>(owner, txman, kcurrency, style.color(0xE8C358).finish(), rest, 50));
  } else {
    labelText = mkLabelString("00:00:00", style.color(0xE8C358).centerXY().finish(), rest.width, rest.height);
    labelText->setX(x);
    addChild(labelText);
  }
}

SpriteStat::~SpriteStat() = default;

SlotTopBar::SlotTopBar(Autocleaner* owner, double progressive, Tourney* tourney)
    : SpriteView(owner), m_tourney(tourney) {
  using namespace slotTopBar_cpp;
  if (!tourney) {
    addChild(m_statJackpot = make<SpriteStat>(this, txman(), FS("Jackpot"), 800, &Kcurrency::Coin));
    m_statJackpot->setX(1040);
    setProgressive(progressive);
    return;
  }
  m_statCredits = make<SpriteStat>(this, txman(), LS("qy.slotmachine.credits"), 630, &Kcurrency::TourneyCredit);
  m_statScore = make<SpriteStat>(this, txman(), LS("qy.slotmachine.score"), 980, &Kcurrency::TourneyScore);
  m_statTime = make<SpriteStat>(this, txman(), LS("qy.slotmachine.time"), 630, nullptr);
  Layr::listH(Krefpt::Center, 1440, {m_statCredits, kBetweenBoxes, m_statScore, kBetweenBoxes, m_statTime}, this);
  subscribe(tourney, tourney->prop_creditTweening, {this, &SlotTopBar::onTourney});
  subscribe(tourney, tourney->prop_scoreTweening, {this, &SlotTopBar::onTourney}, true);
  onTick();
}

SlotTopBar::~SlotTopBar() = default;

void SlotTopBar::setProgressive(double progressive) {
  using namespace slotTopBar_cpp;
  if (!m_statJackpot) return;
  m_statJackpot->labelCurrency->setValue(std::max(progressive - kCoinsToGrow, 0.));
  m_statJackpot->labelCurrency->countTo(progressive, kDtickGrowing);
}

void SlotTopBar::onTourney() {
  m_statCredits->labelCurrency->setValue(m_tourney->creditTweening());
  m_statScore->labelCurrency->setValue(m_tourney->scoreTweening());
}

void SlotTopBar::onTick() {
  m_statTime->labelText->setSt(
      formatTime(m_tourney->dateWillFinish.milliseconds - Systeminfo::instance()->timeCurrent()));
  m_delayers->call(1000, {this, &SlotTopBar::onTick});
}

std::string SlotTopBar::formatTime(double milliseconds) {
  int64_t seconds = int64_t(std::max(milliseconds, 0.) / 1000);
  auto twoDigits = [](int64_t number) { return HelperString::padLeft(number, 2); };
  return text(twoDigits(seconds / 3600), ":", twoDigits(seconds / 60 % 60), ":", twoDigits(seconds % 60));
}

}  // namespace slotmachine
