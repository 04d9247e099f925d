#pragma once

#include "app/component_factory/Cask.h"

namespace shell {

// Turns the signed-in guest's account into a registered one, for which he gets a reward.
class CaskSaveGuest : public CaskDisplayComponentBase, public ComponentMav {
 public:
  CaskSaveGuest() : CaskDisplayComponentBase({"login/manifest"}) {}
  Ref<Mav> buildMav(Autocleaner* autocleanerParent) override;

 private:
  Ref<SpriteXAbstract> mkView(Autocleaner* autocleanerParent, Mav* mav, double width, double height) override;
  virtual bool fFootball() const { return false; }
};

// Saves a guest's account, too, but with the plain form of the football product.
class CaskBrannockSaveGuest : public CaskSaveGuest {
  bool fFootball() const override { return true; }
};

}  // namespace shell
