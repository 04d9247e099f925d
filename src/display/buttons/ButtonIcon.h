#pragma once

#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"

namespace display {

class LabelIcon;
class Txman;

// The base of buttons with a picture, which comes through a texture handle of the button's own.
class ButtonWithPicture : public Button {
 protected:
  struct Picture {
    Ref<Txman> txman;
    Ref<DisplayObject> dob;
  };
  ButtonWithPicture(Autocleaner* autocleaner, const Ref<StyleButton>& style, const Picture& picture, double width,
                    double height, const Clicked& functionClick);
  void onDispose() override;

  const Picture m_picture;
};

class ButtonIcon : public ButtonWithPicture {
 public:
  ButtonIcon(Autocleaner* autocleaner, const Ref<StyleButton>& style, const std::string& txnameIcon, double width = -1,
             double height = -1, const Clicked& functionClick = nullptr);
};

// An icon beside a text, or above it, as the style says.
class ButtonIconText : public ButtonWithPicture {
 public:
  ButtonIconText(Autocleaner* autocleaner, const Ref<StyleButton>& style, const std::string& txnameIcon,
                 const FString& st, double width = -1, double height = -1, const Clicked& functionClick = nullptr,
                 bool fPreferRasterFont = false);

  const FString& st() const;
  void setSt(const FString& st);
  uint32_t colorIcon() const;
  void setColorIcon(uint32_t rgb);

 private:
  LabelIcon& label() const;
};

// An icon beside a number: a price in coins or gems.
class ButtonIconNumber : public ButtonWithPicture {
 public:
  ButtonIconNumber(Autocleaner* autocleaner, const Ref<StyleButton>& style, const std::string& txnameIcon, double value,
                   double width = -1, double height = -1, const Clicked& functionClick = nullptr,
                   bool fPreferRasterFont = false);
};

}  // namespace display
