#pragma once

#include "display/SpriteX.h"

// What a table's views do again and again: to put a text or a picture in its place. None of it takes touches.
namespace gamekit {

// Bold, plain, and in the middle of its box; numbers have their commas.
Ref<StyleText> styleCaption(double size, uint32_t color = 0xFFFFFF);
Ref<Label> addCaption(SpriteXAbstract* view, const FString& st, const Ref<StyleText>& style, const Rect& box);
Ref<ImageX> addPicture(SpriteXAbstract* view, const std::string& txname, Point middle, double scale = 1);
// What a help text says of the keyboard, under its own key and ".keys". Nothing on a phone, or if it says nothing.
FString stOfKeys(std::string_view stkeyHelp);
// 1,234,567
std::string stAmount(double amount);

}  // namespace gamekit
