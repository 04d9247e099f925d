#pragma once

#include "core/helpers/UpdateManager.h"
#include "games/brannock/shared/Context.h"

namespace glaze {
class AnimationClock;
}
namespace platform {
class Json;
}

// What both places have, each its own.
namespace brannock {

// The card data, which is loaded once for as long as the cache lives.
class CardsModel : public Model {
 public:
  using Model::Model;
  // Tells `CARD_DATA_LOADED` or `DATA_LOAD_FAILED`.
  void load();

 private:
  void onLoaded(const platform::Json& json);
};

void LoadCardDataCommand(Context& context, const Record&);

// What cards do, in words.
struct AbilitiesModel {
  static FString nameOf(const CardData& card);
  static FString describe(const CardData& card);
};

// The pictures on cards. The first that are asked for stay in the cache; others go with the handle that is given.
struct CardManager {
  static constexpr Point kSizePicture{321, 290};
  static glaze::Texture* pictureOf(Context& context, int32_t id, Txman* txman);
};

// What is open over the screen, and so has the keys.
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
  // Plays all layers of an effect, "flip_card_epic", once.
  void burst(std::string_view stEffect, Container* parent, Point at);

 private:
  void onDispose() override;
  void update(double dsecond) override;
  void start(const Weak<Container>& parent, Point at, glaze::ParticleSystem* particles);
  void onComplete(glaze::NamedEvent& event);

  const Ref<glaze::AnimationClock> m_clock;
};

}  // namespace brannock
