#pragma once

#include "core/display_strings/FString.h"
#include "display/text_rendering/StyleText.h"
#include "platform/glaze/Container.h"

namespace glaze {
class Image;
}

namespace display {

class LabelString;
class Txman;

// How the text and the icon of a label are placed, and how much room both have.
struct IconLayout {
  double widthLayout = -1, heightLayout = -1;  // negative: as much as they need
  double duIconSpacing = 0;
  bool fVertLayout = false;  // the text below the icon, not to its right
  bool fPreferRasterFont = false;
};

// An icon with a text. Both are placed once: if a box is given, they are shrunk to fit it and centred there. A text
// that is set later starts where the first one began. The label's size is that of what it shows, not of the box.
//
// The label ends with its parent. Its text also ends with the owner, and the icon's texture with the texture handle.
class LabelIconBase : public glaze::Container {
 public:
  // Place and size of the icon, in the label's units.
  double xIcon() const;
  double yIcon() const;
  double widthIcon() const;
  double heightIcon() const;
  uint32_t colorIcon() const;
  void setColorIcon(uint32_t rgb);
  uint32_t colorLabel() const;
  void setColorLabel(uint32_t rgb);

 protected:
  LabelIconBase(Autocleaner* autocleaner, Txman* txman, const std::string& txnameIcon, std::string_view st,
                const Ref<StyleText>& styleText, const IconLayout& layout);
  void onDispose() override;
  LabelString& label() const { return *m_label; }

 private:
  void place(const IconLayout& layout);

  Ref<Txman> m_txman;
  Ref<glaze::Image> m_image;
  Ref<LabelString> m_label;
};

class LabelIcon : public LabelIconBase {
 public:
  LabelIcon(Autocleaner* autocleaner, Txman* txman, const std::string& txnameIcon, const FString& st,
            const Ref<StyleText>& styleText, const IconLayout& layout = {});

  const FString& st() const { return m_st; }
  void setSt(const FString& st);

 private:
  FString m_st;
};

class LabelIconNumber : public LabelIconBase {
 public:
  LabelIconNumber(Autocleaner* autocleaner, Txman* txman, const std::string& txnameIcon, double value,
                  const Ref<StyleText>& styleText, const IconLayout& layout = {});

  double value() const { return m_value; }
  void setValue(double value);

 private:
  double m_value = 0;
};

}  // namespace display
