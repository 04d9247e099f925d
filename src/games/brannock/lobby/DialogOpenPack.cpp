#include "games/brannock/lobby/DialogOpenPack.h"

#include <algorithm>

#include "games/brannock/lobby/Dialogs.h"
#include "games/brannock/shared/Layers.h"
#include "games/brannock/shared/Models.h"
#include "platform/window/Input.h"
#include "services/game_context/Kenv.h"

namespace brannock {
namespace dialogOpenPack_cpp {

constexpr double kDxCard = 540, kYCards = -60, kScaleCard = 1.42;
constexpr int32_t kDtickShake = 700, kDtickApart = 550, kDtickTurned = 200;

}  // namespace dialogOpenPack_cpp

void openPackDialog(Context* context) {
  Kenv::fBrannock() ? openDialog<DialogOpenPackMobile>(*context) : openDialog<DialogOpenPack>(*context);
}

DialogOpenPack::DialogOpenPack(Context& context) : LobbyView(context) {
  addQuad(around({}, BrannockStage::stageWidth(), BrannockStage::stageHeight()), 0x000000, 0.6);
  addText(say("lobby.pack.title"), TextStyles::PROMPT_TITLE, around({0, -720}, 2000, 160));
  m_pack = add<View>({0, dialogOpenPack_cpp::kYCards});
  m_pack->addImage("lobby/frame/pack", around({}, 680, 960));
  m_pack->mkTweener(m_pack, 70)->tweenFromTo("rotation", -0.03, 0.03)->setPingPong(true)->setCountPlayback(0)->start();
  play(&Sounds::card_steam);
}

DialogOpenPackMobile::DialogOpenPackMobile(Context& context) : DialogOpenPack(context) {
  setScale(std::min(1.25, double(BrannockStage::stageWidth()) / StaticSettings::GAME_WINDOW_WIDTH));
}

void DialogOpenPack::close() {
  static_cast<Sounds&>(*context.assets->sounds).card_flame_loop->stopAll();
  if (m_cturned) play(&Sounds::card_send_to_pack);
  dispatchEvent(StackLayer::kClose);
}

void DialogOpenPack::onKey(int code) {
  using namespace platform::key;
  if (m_rgcard.empty()) return;
  if (code == Escape) return close();
  if (code == Space || code == Enter) m_cturned < m_rgcard.size() ? turnAll() : close();
}

void DialogOpenPack::burst(const Record& record) {
  m_rgid = record.cards;
  m_rgid.resize(std::min<std::size_t>(m_rgid.size(), Prices::kCardsInPack));
  after(this, dialogOpenPack_cpp::kDtickShake, {this, &DialogOpenPack::deal});
}

void DialogOpenPack::deal() {
  using namespace dialogOpenPack_cpp;
  takeAway(m_pack);
  for (const char* half : {"card_pack_bottom", "card_pack_top_alt"}) addAnimation(half, {0, kYCards});
  play(&Sounds::pack_open);
  play(&Sounds::card_send_to_position);
  model<BrannockEffectManager>().burst("attain_card_rare", this, {0, kYCards});
  for (std::size_t i = 0; i < m_rgid.size(); ++i) {
    CardSprite* card = m_rgcard.emplace_back(add<CardSprite>({0, kYCards}, CardSprite::kFaceDown));
    card->moveTo(placeOf(i), kScaleCard, 500);
    card->onClick({this, &DialogOpenPack::turn, i});
  }
  showButtons();
}

// Where a card will lie. It can be turned while it is still moving.
Point DialogOpenPack::placeOf(std::size_t icard) const {
  using namespace dialogOpenPack_cpp;
  return {(double(icard) - (double(m_rgid.size()) - 1) / 2) * kDxCard, kYCards};
}

void DialogOpenPack::turn(std::size_t icard) {
  CardSprite* card = m_rgcard[icard];
  if (card->id() != CardSprite::kFaceDown) return;
  card->flipTo(m_rgid[icard]);
  play(&Sounds::card_flip);
  model<BrannockEffectManager>().burst(text("click_card_", nameOf(cards()[card->id()].rarity)), this,
                                       {card->x(), card->y()});
  after(this, dialogOpenPack_cpp::kDtickTurned, {this, &DialogOpenPack::celebrate, icard});
  if (++m_cturned == m_rgcard.size()) showButtons();
}

void DialogOpenPack::turnAll() {
  auto next = std::ranges::find(m_rgcard, CardSprite::kFaceDown, &CardSprite::id);
  if (next == m_rgcard.end()) return;
  turn(next - m_rgcard.begin());
  m_timerTurn.start(dialogOpenPack_cpp::kDtickApart, {this, &DialogOpenPack::turnAll});
}

void DialogOpenPack::celebrate(std::size_t icard) {
  CardSprite* card = m_rgcard[icard];
  Krarity rarity = cards()[card->id()].rarity;
  Point at = placeOf(icard);
  model<BrannockEffectManager>().burst(text("attain_card_", nameOf(rarity)), this, at);
  addText(say(text("lobby.rarity.", nameOf(rarity))), TextStyles::HEADER_WORD_TWO, around(at + Point{0, 410}, 480, 80));
  if (held().countOf(card->id()) <= std::ranges::count(m_rgid, card->id())) {
    pulse(addText(say("lobby.pack.new"), TextStyles::HEADER_WORD_ONE, around(at - Point{0, 410}, 480, 80)));
  }
  if (rarity == Krarity::Common) return;
  play(rarity == Krarity::Uncommon ? &Sounds::card_glitter_green
       : rarity == Krarity::Rare   ? &Sounds::card_slam_rare
                                   : &Sounds::card_flame_on);
  if (rarity >= Krarity::Rare)
    card->setGlow(rarity == Krarity::Rare ? CardSprite::Glow::Yellow : CardSprite::Glow::Red);
  if (rarity == Krarity::Epic)
    context.assets->sounds->loop(static_cast<Sounds&>(*context.assets->sounds).card_flame_loop);
}

void DialogOpenPack::showButtons() {
  takeAway(m_buttons);
  m_buttons = add<View>({0, 620});
  auto addAt = [&](double x, const Ref<StyleButton>& style, const FString& st, void (DialogOpenPack::*function)()) {
    m_buttons->addButton(style, st, around({x, 0}, 620, 150), {this, function});
  };
  using K = KstyleButtonStyles;
  if (m_cturned < m_rgcard.size())
    return addAt(0, K::GREEN_BUTTON_BOLD, say("lobby.pack.turn_all"), &DialogOpenPack::turnAll);
  if (held().cpack > 0)
    addAt(-340, K::GREEN_BUTTON_BOLD, say("lobby.pack.next", held().cpack), &DialogOpenPack::openNext);
  addAt(held().cpack > 0 ? 340 : 0, K::SILVER_BUTTON, say("lobby.done"), &DialogOpenPack::close);
}

void DialogOpenPack::openNext() {
  close();
  openPackDialog(&context);
}

}  // namespace brannock
