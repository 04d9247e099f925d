#pragma once

#include "features/create_party/mavs/MavPages.h"
#include "server/gameserver/messages/Kserror.h"

namespace server {
struct PartyPlan;
}

namespace create_party {

// Leads the host through the pages, checks each before it is left, and schedules the party when he pays. Going back to
// the first page clears all others.
class MavPartyCreate : public Mav {
 public:
  enum class Page { Type, Personalize, Schedule, Filter, CharmCost };

  explicit MavPartyCreate(Autocleaner* owner);

  const Ref<MavPartySelectKparty> mavPartySelectKparty;
  // The models of the other pages. Null until a type is selected; the last one exists only for a charm party.
  PROPERTY(Ref<MavPartyPersonalize>, mavPartyPersonalize)
  PROPERTY(Ref<MavPartyScheduleTime>, mavPartyScheduleTime)
  PROPERTY(Ref<MavPartyFilter>, mavPartyFilter)
  PROPERTY(Ref<MavPartyCharmCost>, mavPartyCharmCost)

  PROPERTY(Page, page, Page::Type)
  // Whether this is the last page, which shows prices in place of the Next button.
  bool fPaymentPage() const { return page() == (mavPartyCharmCost() ? Page::CharmCost : Page::Filter); }
  // False while a payment is under way, and for a charm party without a fee.
  PROPERTY(bool, fCanPay)
  // Why a check or the server has refused the party; `Success` if there is nothing to report.
  PROPERTY(Kserror, kserror, Kserror::Success)
  const Trig trig_created = trigNext();

  COMMAND(command_back)
  COMMAND(command_next)
  COMMAND(command_paycoins)
  COMMAND(command_paygems)
  COMMAND(command_closeErrorPopup)

 private:
  void onType();
  void updateCanPay();
  // Returns false, with the error set, when the page can't be left.
  bool checkPage();
  PartyPlan plan(int32_t itemidBoughtWith) const;
  void sendCreatePartyMessage(int32_t itemidBoughtWith);
  void onAnswer(int32_t itemidBoughtWith, Kserror kserrorAnswer);

  bool m_fSending = false;
};

}  // namespace create_party
