#pragma once

#include "core/consts/Screen.h"
#include "engine/base/Colour.h"

#include <glm/vec2.hpp>

#include <span>
#include <string>
#include <string_view>

class Button;
class Canvas;
class EventSystem;
class Image;
class Object;
class RectTransform;
class Selectable;
class SpriteRenderer;
class Text;

// Sprites and colours of widgets, and their places on the screen. Colours of attributes and grades are in
// AttributeHelpers.h.
namespace ExtensionMethod {

// The sprite that the player's language has for a name; without one the old sprite stays.
void SetSprite(Image& image, const std::string& spriteName);
void SetSprite(SpriteRenderer& renderer, const std::string& spriteName);

void SetAlpha(Image& image, float alpha);
// Parts of a colour from 0 to 255.
void SetColor(Image& image, int r, int g, int b, int a = 255);
void SetColor(Text& text, int r, int g, int b);
// Colours such as "#FF4200"; an image keeps its opacity.
void SetColor(Image& image, std::string_view hexaCode);
void SetColor(Text& text, std::string_view code);
void UpdateColors(Button& button, bool isSelected);

}  // namespace ExtensionMethod

namespace Utils {

// Gives a widget its tint for one state. Being selected has no look of its own, so that changes nothing.
void ChangeColorBlock(Consts::ButtonColorType state, Selectable& widget, Colour colour);
// The corners of a frame, lit while it is selected.
void UpdateCorner(std::span<Image* const> images, bool isSelect);

// The canvas that an object is drawn with by itself, seen from the object upwards.
Canvas* GetRootCanvas(Object& object);
// Makes a list's cell as wide as the list, less its padding.
void SetResolutionUI(Object& cell);
// Where a widget stands on the screen seen from a pivot, for another rectangle that wants to be there.
glm::vec2 GetOriginAnchoredPosition(RectTransform& target, Object& pivot, const RectTransform& myRect);

}  // namespace Utils

namespace Util {

bool IsPointerOverUi(int pointerId);
bool IsPointerOverUi(const EventSystem& eventSystem, int pointerId);
bool IsPointerOverUIObject(glm::vec2 screenPosition);

}  // namespace Util
