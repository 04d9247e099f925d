#pragma once

#include "core/broadcasting/Subscriptions.h"
#include "display/SpriteX.h"

namespace app {

using MvectorDob = MvectorOf<DisplayObject>;
using MvectorDob_RO = MvectorOf_RO<DisplayObject>;

// The base of views. A view is given its Mav, subscribes to it and calls its commands; it never disposes it.
//
//   ViewTable::ViewTable(Autocleaner* owner, MavTable* mav) : SpriteView(owner), m_mav(mav) {
//     addChild(m_labelFree = mkLabelNumber(0, KstyleText::BodyLarge));
//     addChild(mkButtonText(style, LS("qy.leave"), -1, -1, {mav, &MavTable::command_leave}));
//     subscribe(mav, mav->prop_cseatFree, {this, &ViewTable::onSeats}, true);
//   }
//
// It owns everything that its `mk…` functions make, or that has it as its owner. Its textures are released last.
class SpriteView : public SpriteXAbstract, public Triggering, public Autocleaner, protected Subscriptions {
 public:
  explicit SpriteView(Autocleaner* autocleanerParent);

  Autoclean& autoclean() final { return m_autoclean; }

 protected:
  ~SpriteView() override;
  void onDispose() override;

  Autocleaner* autocleaner() final { return this; }
  Txman* txman() final { return m_txman; }
  Filterman* filterman() final;

 private:
  Autoclean m_autoclean;
  const Ref<Txman> m_txman;
  Ref<Filterman> m_filterman;
};

}  // namespace app
