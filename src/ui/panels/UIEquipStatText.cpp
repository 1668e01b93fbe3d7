/*
 * Writes a stat's value before and after a reinforcement, for equipment and for infinity packs.
 * The equipment overloads look the piece up by uid and end in UpdateData, which reads statApply,
 * so that must be set first. The pack overloads take finished texts from PackTexts instead. An
 * unknown uid leaves the texts as they are.
 */
#include "ui/panels/UIEquipStatText.h"

#include "core/Call.h"
#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/items/EquipInfo.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using Consts::STAT_APPLY;

void UIEquipStatText::UpdateData(const EquipInfo& piece, int level) {
    const std::string name = ExtensionMethod::ToTableText(statApply);
    _statNameText->SetText(name);
    // The value text follows the level given, while the next text below uses the piece's own
    // level, so the two differ only if the levels do.
    _statValueText->SetText(ToText(piece.GetReinforceBasicStat(level, statApply), "0.0"));
    if (_nextStatNameText) _nextStatNameText->SetText(ToText(piece.GetReinforceBasicStat(statApply), "0.0"));
    if (_nextStatStringText) _nextStatStringText->SetText(name);
}

// For a result the piece must already hold its new level: at Reinforce 5 the value is that of 4
// and the next one that of 5.
void UIEquipStatText::SetData(const std::string& uid, bool isResultUI) {
    if (const auto piece = Player().GetEquipInfo(uid))
        UpdateData(*piece, piece->Reinforce - (isResultUI ? 1 : 0));
}

void UIEquipStatText::SetData(const std::string& uid, STAT_APPLY stat, bool isResultUI) {
    statApply = stat;
    SetData(uid, isResultUI);
}

// The type of the second argument picks the overload: 1 means level 1, but true means one level
// below the piece's own.
void UIEquipStatText::SetData(const std::string& uid, int level) {
    if (const auto piece = Player().GetEquipInfo(uid)) UpdateData(*piece, level);
}

void UIEquipStatText::SetDataToResultUI(const std::string& uid, STAT_APPLY stat, int levelBefore) {
    statApply = stat;
    SetData(uid, levelBefore);
    for (const auto& icon : _equipIcon)
        ExtensionMethod::SetSprite(
            *icon, ExtensionMethod::IsMainStat(stat) ? ExtensionMethod::ToIconName(stat) : "");
}

// Leaves the name text and statApply alone, since a line of this kind isn't tied to a stat.
void UIEquipStatText::SetDataToResultUI(const std::string& uid, int levelBefore, PackTexts::Line line) {
    const auto pack = Player().GetInfinityPackInfo(uid);
    if (!pack) return;
    _statValueText->SetText(PackTexts::LineAt(*pack, levelBefore, line));
    if (_nextStatNameText) _nextStatNameText->SetText(PackTexts::LineAt(*pack, pack->Reinforce, line));
}

// The pack itself decides the stat, so statApply is overwritten with the one it has at
// levelBefore.
void UIEquipStatText::SetDataToResultUI(const std::string& uid, int levelBefore) {
    const auto pack = Player().GetInfinityPackInfo(uid);
    if (!pack) return;
    statApply = PackTexts::StatOf(*pack, levelBefore);
    _statNameText->SetText(ExtensionMethod::ToTableText(statApply));
    _statValueText->SetText(PackTexts::StatAt(*pack, levelBefore));
    if (_nextStatNameText) _nextStatNameText->SetText(PackTexts::StatAt(*pack, pack->Reinforce));
}

// The callback receives the button's own stat, so one function can serve several buttons.
void UIEquipSubOptionButton::Init(std::function<void(STAT_APPLY)> callback) {
    clickCallback = std::move(callback);
    _text->SetText(ExtensionMethod::ToTableText(_statType));
}

void UIEquipSubOptionButton::OnClick() { Call(clickCallback, _statType); }
