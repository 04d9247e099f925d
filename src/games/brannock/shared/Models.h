#pragma once

#include "core/helpers/UpdateManager.h"
#include "games/brannock/shared/Context.h"

namespace glaze {
class AnimationClock;
}
namespace platform {
class Json;
}

// Models that both places use. Each place has its own instances.
namespace brannock {

// Loads the card data, which is kept for as long as the cache lives.
class CardsModel : public Model {
 public:
  using Model::Model;
  // Loads the data, and sends `CARD_DATA_LOADED` or `DATA_LOAD_FAILED`.
  void load();

 private:
  void onLoaded(const platform::Json& json);
};

void LoadCardDataCommand(Context& context, const Record&);

// Describes in words what cards do.
struct AbilitiesModel {
  static FString nameOf(const CardData& card);
  static FString describe(const CardData& card);
};

// The pictures on cards. The cache keeps those that are asked for first; any others are released with the given
// `txman`.
struct CardManager {
  static constexpr Point kSizePicture{321, 290};
  static glaze::Texture* pictureOf(Context& context, int32_t id, Txman* txman);
};

// The dialogs and prompts that are open. The topmost gets the keys.
class DialogModel : public Model {
 public:
  using Model::Model;
  void push(View* view);
  void remove(View* view);
  View* top();

 private:
  std::vector<Weak<View>> m_rgview;
};

class BrannockEffectManager : public Model, public IUpdatable {
 public:
  explicit BrannockEffectManager(Context& context);
  // Plays all layers of an effect, such as "flip_card_epic", once.
  void burst(std::string_view stEffect, Container* parent, Point at);

 private:
  void onDispose() override;
  void update(double dsecond) override;
  void start(const Weak<Container>& parent, Point at, glaze::ParticleSystem* particles);
  void onComplete(glaze::NamedEvent& event);

  const Ref<glaze::AnimationClock> m_clock;
};

}  // namespace brannock
