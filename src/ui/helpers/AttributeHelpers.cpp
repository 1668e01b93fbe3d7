/*
 * Turns attributes, classes, subtypes, tiers and item grades into text ids, colours and sprite
 * names. What belongs to an attribute alone sits in one table behind LookOf, whose first row
 * stands for no attribute; an empty colour there is what the text ids and the property icon test
 * for. Tier numbers pass through TierName, and its empty result lets each caller choose its own
 * fallback. Functions that take an Image change it at once, and some also return the name of the
 * sprite they set.
 */
#include "ui/helpers/AttributeHelpers.h"

#include "core/ResourceManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/object/Object.h"
#include "engine/ui/Image.h"
#include "ui/helpers/WidgetHelpers.h"

namespace {

using Consts::ATTRIBUTE;
using Consts::CLASS_TYPE;

// The defaults are the look of no attribute: no colours, but still a line colour, and sort place 5
// behind the 1 to 4 of the real ones. `colour` is kept without "#" and `imageColour` with it;
// AttributeColor puts the "#" in front itself.
struct AttributeLook {
    const char* colour = "";
    const char* imageColour = "";
    const char* lineColour = "#FC5453";
    int order = 5;
};

// The attribute's number is the index, so the rows must stay in the order of the enum's values.
const AttributeLook& LookOf(ATTRIBUTE attribute) {
    static constexpr AttributeLook looks[] = {
        {},
        {"FF4200", "#FF4200", "#23BFFD", 4},  // red
        {"9B8CFF", "#8e6ae2", "#FFC000", 2},  // purple
        {"41C3FF", "#41C3FF", "#FC5453", 1},  // blue
        {"8BB067", "#8BB067", "#FC5453", 3},  // green
    };
    // A negative number becomes a huge one in this cast, so the single comparison below sends it
    // to row 0 together with numbers past the end.
    const auto number = static_cast<std::size_t>(attribute);
    return looks[number < std::size(looks) ? number : 0];
}

// A text id with the attribute's name in the middle.
std::string TextId(ATTRIBUTE attribute, std::string_view before, std::string_view behind = {}) {
    // Only the row for no attribute has an empty colour. Without this test the id would be built
    // around the name of a missing attribute.
    if (!*LookOf(attribute).colour) return {};
    return fmt::format("{}{}{}", before, NameOf(attribute), behind);
}

// Names a tier by its number, or gives an empty string outside R to SSR. The check is on the
// range, so a new tier has to lie between these two to be known here.
std::string TierName(int grade) {
    const auto tier = static_cast<Consts::TIER_GRADE>(grade);
    return tier >= Consts::TIER_GRADE::R && tier <= Consts::TIER_GRADE::SSR ? NameOf(tier) : "";
}

// An unknown tier returns before the image is touched, so the image keeps the sprite it had. For
// SSR and "_Bg" the sprite is "UI_Gacha_Grade_SSR_Bg".
std::string ShowTier(Image& image, int tier, std::string_view behind) {
    const std::string name = TierName(tier);
    if (name.empty()) return {};
    const std::string sprite = fmt::format("UI_Gacha_Grade_{}{}", name, behind);
    ExtensionMethod::SetSprite(image, sprite);
    return sprite;
}

// Replaces the whole colour, opacity included. A code that cannot be parsed makes the image clear.
void Paint(Image& image, const char* code) { image.colour = Colour::Parse(code).value_or(Colour::Clear()); }

}  // namespace

std::string ExtensionMethod::AttributeString(ATTRIBUTE attribute) {
    return TextId(attribute, "str_ui_attribute_");
}
std::string ExtensionMethod::AttributeDamageString(ATTRIBUTE attribute) {
    return TextId(attribute, "str_ui_stat_attribute_", "_001");
}
std::string ExtensionMethod::AttributeDefenseString(ATTRIBUTE attribute) {
    return TextId(attribute, "str_ui_stat_resistance_", "_001");
}

// Without an attribute only "#" is left to parse; whatever does not parse comes out as the clear
// colour.
Colour ExtensionMethod::AttributeColor(ATTRIBUTE attribute) {
    return Colour::Parse("#" + AttributeColorCode(attribute)).value_or(Colour::Clear());
}
std::string ExtensionMethod::AttributeColorCode(ATTRIBUTE attribute) { return LookOf(attribute).colour; }
void ExtensionMethod::SetColor(Image& image, ATTRIBUTE attribute) {
    // An empty code means no attribute, and the image then keeps the colour it has.
    if (const char* code = LookOf(attribute).imageColour; *code) SetColor(image, code);
}
int ExtensionMethod::AttributeSort(ATTRIBUTE attribute) { return LookOf(attribute).order; }

std::string ExtensionMethod::ToIconId(ATTRIBUTE attribute) {
    return "UI_type_" + NameOf(attribute) + "_ability";
}

void ExtensionMethod::SetAttributeSprite(Image& image, ATTRIBUTE attribute, bool isMini) {
    image.sprite = ResourceManager::Instance()->GetSprite((isMini ? "UI_ic_ele_mini_" : "UI_ic_mb_") +
                                                          NameOf(attribute));
}

std::string ExtensionMethod::SarnCharacterPropertyIcon(Image& image, ATTRIBUTE attribute, int size) {
    if (!*LookOf(attribute).colour) {
        image.SetActive(false);
        return {};
    }
    const std::string sprite = Utils::GetElementIconName(attribute, size == 1 || size == 2);
    SetSprite(image, sprite);
    return sprite;
}

// CLASS_TYPE number 0 already has "UI_Class_none" in the table; the fallback here is for numbers
// beyond it, for which ToClassIconId gives an empty name.
std::string ExtensionMethod::GetIconString(CLASS_TYPE type) {
    const std::string icon = ToClassIconId(type);
    return icon.empty() ? "UI_Class_none" : icon;
}

std::string ExtensionMethod::ToClassIconId(CLASS_TYPE type) {
    static constexpr const char* icons[] = {"UI_Class_none", "UI_Class_T_big", "UI_Class_G_big",
                                            "UI_Class_O_big", "UI_Class_S_big"};
    // Five icons take the numbers 0 to 4. A negative number turns huge in the cast and gets the
    // empty name, just as 5 does.
    const auto number = static_cast<std::size_t>(type);
    return number < std::size(icons) ? icons[number] : "";
}

std::string ExtensionMethod::ToTableText(CLASS_TYPE type) {
    // Relies on the real classes standing together in the enum, from guardian to supporter. The
    // call below is the overload for text ids, not this one again.
    const bool isClass = type >= CLASS_TYPE::guardian && type <= CLASS_TYPE::supporter;
    return isClass ? ToTableText("str_ui_class_" + NameOf(type)) : "";
}

std::string ExtensionMethod::GetCharacterSubTypeString(Consts::CHAR_SUBTYPE type) {
    if (type < Consts::CHAR_SUBTYPE::subtype_01 || type > Consts::CHAR_SUBTYPE::subtype_12) return {};
    return "str_character_" + NameOf(type);
}

std::string ExtensionMethod::GetSubTypesTableText(std::span<const Consts::CHAR_SUBTYPE> types) {
    std::string names;
    for (const auto& type : types) {
        // Only the first element lies at data(), so "/" goes before every name but the first: two
        // names give "A/B", one gives "A". The loop variable must stay a reference, for a copy
        // would have another address.
        if (&type != types.data()) names += "/";
        names += ToTableText(GetCharacterSubTypeString(type));
    }
    return names;
}

std::string ExtensionMethod::ToGrade(int grade) {
    const std::string tier = TierName(grade);
    return tier == "SSR"  ? "str_ui_character_tier_01"
           : tier == "SR" ? "str_ui_character_tier_02"
                          : "str_ui_character_tier_03";
}

std::string ExtensionMethod::ToAwakenIcon(int grade) {
    const std::string tier = TierName(grade);
    return "IC_i_Awaken_Jewel_" + (tier.empty() ? "R" : tier);
}

std::string ExtensionMethod::SarnCharacterGradeImage(Image& image, int tier) {
    return ShowTier(image, tier, "");
}
std::string ExtensionMethod::SarnCharacterGradeBackgroundImage(Image& image, int tier) {
    return ShowTier(image, tier, "_Bg");
}

void ExtensionMethod::SetItemGradeImage(Image& image, Consts::ITEM_GRADE grade) {
    SetSprite(image, "UI_itemback_" + NameOf(grade));
}

void ExtensionMethod::SetColor(Image& image, Consts::ITEM_GRADE grade) {
    using enum Consts::ITEM_GRADE;
    switch (grade) {
        case normal: return Paint(image, "#696969");
        case magic: return Paint(image, "#0000CD");
        case rare: return Paint(image, "#00FF7F");
        case legend: return Paint(image, "#FF0000");
        default: return;
    }
}

void ExtensionMethod::SetColor(Image& image, int grade, bool isRightListCell) {
    static constexpr const char* right[] = {"", "#43700A", "#0A3C70", "#3F1870", "#704D0A"};
    static constexpr const char* others[] = {"", "#5cca30", "#3bb0ee", "#c762e6", "#F7AD55"};
    // Entry 0 takes the grades outside 1 to 4, so the index cannot leave either table.
    Paint(image, (isRightListCell ? right : others)[grade >= 1 && grade <= 4 ? grade : 0]);
}

std::string Utils::GetAttributeColor(ATTRIBUTE attribute) { return LookOf(attribute).lineColour; }

std::string Utils::GetElementIconName(ATTRIBUTE attribute, bool isSmall) {
    return "UI_type_" + NameOf(attribute) + (isSmall ? "_small" : "_big");
}

// With five stars, grade 3 shows the first three in white. Grade 7 shows all five, and as 7 - 5 =
// 2, the first two are yellow. The colour is set on each star every time, so a row that is used
// again loses its old yellow.
void Utils::UpdateGrade(std::span<Image* const> backgrounds, std::span<Image* const> stars, int grade) {
    constexpr int row = 5;
    constexpr Colour white, yellow{1, 235 / 255.0f, 4 / 255.0f};
    for (int i = 0; i < static_cast<int>(stars.size()); ++i) {
        stars[i]->SetActive(i < grade);
        // There may be fewer backgrounds than stars; those beyond the number of stars are left as
        // they are.
        if (i < static_cast<int>(backgrounds.size())) backgrounds[i]->SetActive(i < grade);
        const bool isSecondRound = i < row && i < grade - row;
        stars[i]->colour = isSecondRound ? yellow : white;
    }
}
