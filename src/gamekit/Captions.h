#pragma once

#include "display/SpriteX.h"

// Helpers that put a text or a picture in its place on a game's table. What they add takes no touches.
namespace gamekit {

// A plain bold style, centred in its box. Numbers are written in groups of three digits.
Ref<StyleText> styleCaption(double size, uint32_t color = 0xFFFFFF);
Ref<Label> addCaption(SpriteXAbstract* view, const FString& st, const Ref<StyleText>& style, const Rect& box);
Ref<ImageX> addPicture(SpriteXAbstract* view, const std::string& txname, Point middle, double scale = 1);
// The part of a help text that explains the keys, from the text's key with ".keys" appended. Empty on a phone, or if
// there is none.
FString stOfKeys(std::string_view stkeyHelp);
// Writes an amount in groups of three digits: "1,234,567".
std::string stAmount(double amount);

}  // namespace gamekit
