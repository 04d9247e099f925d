#pragma once

#include <string>

#include "base/Ref.h"

namespace app {

// The offer wall: an outside service where players earn gems.
class MobileOfferWall : public virtual Object {
 public:
  // Connects to the service after the sign-in, and has the wall prepared.
  void init();
  void showWall();

  bool fOfferWallReady() const { return m_fOfferWallReady; }
  bool fOfferWallCannotConnect() const { return m_fOfferWallCannotConnect; }

 private:
  void onConnect(const std::string& stError);
  void onContent(const std::string& stError);

  bool m_fOfferWallReady = false, m_fOfferWallCannotConnect = false;
};

}  // namespace app
