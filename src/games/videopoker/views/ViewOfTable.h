#pragma once

#include "app/model_view/SpriteView.h"
#include "games/videopoker/mavs/MavRoomVideoPoker.h"
#include "games/videopoker/views/SoundVideoPoker.h"

namespace videopoker {

// The base of the table's views. All are laid out in the room's 2880 by 2160, and are told about each step as it
// begins.
class ViewOfTable : public SpriteView {
 public:
  ViewOfTable(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);

 protected:
  static constexpr uint32_t colorText = 0x734500, colorTextDark = 0x4D2B00, colorTextDarker = 0x331D00;
  static constexpr double kXMiddle = 1440;

  virtual void showStep(Kstep) {}

  // Adds an object with its middle at the point.
  template <class T>
  Ref<T> addCentered(const Ref<T>& dob, Point at) {
    dob->alignPivot();
    dob->setPosition(at.x, at.y);
    addChild(dob);
    return dob;
  }
  Ref<Label> addLabel(const FString& st, const Ref<StyleText>& style, const Rect& rc);
  // Makes a button from the three shared pictures whose names begin with `name`.
  Ref<Button> mkButtonShared(std::string_view name, const Clicked& functionClick, const FString& st = {});
  static Ref<StyleText> styleSign(double size, uint32_t color = 0xFFFFFF);
  static Ref<StyleText> stylePlain(double size, uint32_t color);

  const Ref<MavRoomVideoPoker> m_mav;
  const Ref<SoundVideoPoker> m_sound;

 private:
  void onStep() { showStep(m_mav->kstep()); }
};

}  // namespace videopoker
