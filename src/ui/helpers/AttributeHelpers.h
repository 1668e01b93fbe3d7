#pragma once

#include "core/consts/Character.h"
#include "core/consts/Item.h"
#include "engine/base/Colour.h"

#include <span>
#include <string>

class Image;

// How heroes' attributes, classes, kinds and grades, and the grades of items, are shown: names, colours and
// sprites. What is no attribute, class or kind has an empty name and no colour.
namespace ExtensionMethod {

// Text ids of an attribute, and of the stats that are for it and against it.
std::string AttributeString(Consts::ATTRIBUTE attribute);
std::string AttributeDamageString(Consts::ATTRIBUTE attribute);
std::string AttributeDefenseString(Consts::ATTRIBUTE attribute);

Colour AttributeColor(Consts::ATTRIBUTE attribute);
std::string AttributeColorCode(Consts::ATTRIBUTE attribute);  // without "#"
// Colours an image, which keeps its opacity; the purple is a darker one here.
void SetColor(Image& image, Consts::ATTRIBUTE attribute);
// The place of an attribute in sorted lists.
int AttributeSort(Consts::ATTRIBUTE attribute);

std::string ToIconId(Consts::ATTRIBUTE attribute);
void SetAttributeSprite(Image& image, Consts::ATTRIBUTE attribute, bool isMini);
// Shows the icon and gives its name. Sizes 1 and 2 are small; without an attribute the image is hidden.
std::string SarnCharacterPropertyIcon(Image& image, Consts::ATTRIBUTE attribute, int size);

// Sprites and name of a class.
std::string GetIconString(Consts::CLASS_TYPE type);
std::string ToClassIconId(Consts::CLASS_TYPE type);
std::string ToTableText(Consts::CLASS_TYPE type);

std::string GetCharacterSubTypeString(Consts::CHAR_SUBTYPE type);
// The names of all of them with "/" between.
std::string GetSubTypesTableText(std::span<const Consts::CHAR_SUBTYPE> types);

// By the number of a TIER_GRADE; the lowest one stands for whatever else there is.
std::string ToGrade(int grade);
std::string ToAwakenIcon(int grade);
// These put the sprite on the image, too; an unknown tier has none.
std::string SarnCharacterGradeImage(Image& image, int tier);
std::string SarnCharacterGradeBackgroundImage(Image& image, int tier);

void SetItemGradeImage(Image& image, Consts::ITEM_GRADE grade);
// Unique items have no colour of their own: the image stays as it is.
void SetColor(Image& image, Consts::ITEM_GRADE grade);
void SetColor(Image& image, int grade, bool isRightListCell);

}  // namespace ExtensionMethod

namespace Utils {

// The colour of the line below a hero in a team.
std::string GetAttributeColor(Consts::ATTRIBUTE attribute);
std::string GetElementIconName(Consts::ATTRIBUTE attribute, bool isSmall);

// Shows as many stars as the grade. Grades above 5 are five stars, of which the first few are yellow.
void UpdateGrade(std::span<Image* const> backgrounds, std::span<Image* const> stars, int grade);

}  // namespace Utils
