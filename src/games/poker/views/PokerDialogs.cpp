#include "games/poker/views/PokerDialogs.h"

#include <algorithm>

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/StakeSlider.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/poker/managers/PokerAssetManager.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace poker {
namespace pokerDialogs_cpp {

using namespace gamekit;

constexpr double kWidthBuyIn = 1500, kHeightBuyIn = 680;
constexpr Rect kRcAsk{0, 0, kWidthBuyIn, 260}, kRcAmount{0, 280, kWidthBuyIn, 140}, kRcSlider{150, 510, 1200, 0};

constexpr double kWidthRule = 850, kHeightRule = 400, kScaleRuleCard = 0.5, kDxRuleCard = 152;
constexpr int kColumns = 3;
constexpr Rect kRcHouse{0, 3 * kHeightRule, kColumns* kWidthRule, 90};

}  // namespace pokerDialogs_cpp

DialogBuyIn::DialogBuyIn(Autocleaner* owner, GameModel* gameModel)
    : DialogView(owner, KstyleDialog::Standard, nullptr, pokerDialogs_cpp::kWidthBuyIn, pokerDialogs_cpp::kHeightBuyIn,
                 LS("qy.poker_gpu.buy_in.title")),
      m_gameModel(gameModel) {
  using namespace pokerDialogs_cpp;
  double blind = double(gameModel->state().bigBlind), least = kBlindsLeast * blind;
  double most = std::min(kBlindsMost * blind, Pcache::playerMe()->coinBalance());
  Container* content = spriteContent();
  content->addChild(addCaption(this, LS(gameModel->stkeyBuyIn(), stAmount(blind / 2), stAmount(blind), kPercentOfHouse),
                               styleCaption(56), kRcAsk));
  content->addChild(m_labelAmount = make<LabelWinnings>(this, txman(), styleCaption(110, 0xFFE08A), kRcAmount,
                                                        LabelWinnings::txnameCoin(100), 100));
  m_slider = make<StakeSlider>(this, txman(), kRcSlider.width,
                               Callback<void(double)>{m_labelAmount.get(), &LabelWinnings::setValue});
  m_slider->setPosition(kRcSlider.x, kRcSlider.y);
  m_slider->setRange(least, most);
  m_slider->setValue(kBlindsPreset * blind);
  m_labelAmount->setValue(m_slider->value());
  content->addChild(m_slider);
  for (auto [x, amount] : {std::pair{kRcSlider.x, least}, {kRcSlider.right(), most}}) {
    content->addChild(addCaption(this, FS(stAmount(amount)), styleCaption(48), {x - 150, kRcSlider.y + 75, 300, 60}));
  }
  addCancelButton({}, true, {gameModel, &GameModel::command_leave});
  addConfirmButton(LS("qy.poker_gpu.buy_in.confirm"), false, {this, &DialogBuyIn::onConfirm});
  subscribeTrig(this, trig_buttonClose, {gameModel, &GameModel::command_leave});
}

DialogBuyIn::~DialogBuyIn() = default;

void DialogBuyIn::onConfirm() {
  m_gameModel->buyIn(int64_t(m_slider->value()));
}

DialogRuleCards::DialogRuleCards(Autocleaner* owner)
    : Dialog(owner, KstyleDialog::Standard, nullptr, pokerDialogs_cpp::kRcHouse.width,
             pokerDialogs_cpp::kRcHouse.bottom(), LS("qy.poker_gpu.rules.title")) {
  using namespace pokerDialogs_cpp;
  for (int irule = 0; const PokerAssetManager::RuleCards& rule : PokerAssetManager::getRuleCards()) {
    Rect rc{irule % kColumns * kWidthRule, irule / kColumns * kHeightRule, kWidthRule, 90};
    FString st = FS(text(++irule, ". ", rule.label.toString()));
    spriteContent()->addChild(addCaption(this, st, styleCaption(60, 0xFFE08A), rc));
    Spread spread{rc.center() + Point{0, 170}, kDxRuleCard};
    for (int icard = 0; Card card : rule.cards) {
      spriteContent()->addChild(addPicture(this, text(SpriteCard::kFolder, "/", card.nameTexture()),
                                           spread.spot(icard++, int(rule.cards.size())).at, kScaleRuleCard));
    }
  }
  spriteContent()->addChild(
      addCaption(this, LS("qy.poker_gpu.rules.house", kPercentOfHouse), styleCaption(56), kRcHouse));
}

}  // namespace poker
