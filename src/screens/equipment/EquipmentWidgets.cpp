/*
 * Fills small equipment widgets: a growth menu entry, the option lines of a piece, a hero's slot
 * and the chance of each stat. The slot passes clicks on with its item type, and the callback
 * given to the first UpdateSlot stays in place when the second is called alone.
 */
#include "screens/equipment/EquipmentWidgets.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "screens/items/details/UIOptionResult.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/EquipInfo.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIEquipGrowthMenu::Init() {
    constexpr Colour pale{188 / 255.0f, 188 / 255.0f, 188 / 255.0f, 1};
    _arrowImage->SetActive(false);
    _animator->SetEnabled(false);
    _decoImage->colour = pale.WithAlpha(0.6f);
    _nameTMP->colour = pale;
    _nameTMP->size = 48;
}

void UIEquipGrowthMenu::Play(const char* trigger) {
    // Init switches the animator off, so it has to be on again before it gets a trigger.
    _animator->SetEnabled(true);
    _animator->SetTrigger(trigger);
}

void UIEquipmentInfo::Show(const EquipInfo& piece) {
    _reinforceTMP->SetText(Format("+{0}", piece.Reinforce));
    UpdateOption(piece);
}

void UIEquipmentInfo::UpdateOption(const EquipInfo& piece) {
    for (int place = 0; const auto& line : _optionResults) {
        // The place advances with each line, so a line is hidden if the piece has no option at its
        // own place.
        const OptionInfo* option = piece.GetSubStatToIndex(place++);
        line->SetActive(option != nullptr);
        if (option) line->Show(option);
    }
}

void UIEquipmentSlot::UpdateSlot(const std::string& heroTid, Click onClick) {
    _onClickCell = std::move(onClick);
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    UpdateSlot(heroTid, hero ? hero->GetEquipmentUid(_itemSubType) : "");
}

void UIEquipmentSlot::UpdateSlot(const std::string& heroTid, const std::string& uid) {
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    // Falls back in turn: the worn piece if its uid matches, then the player's equipment, then his
    // infinity packs. If none is found, the slot is drawn empty.
    auto piece = hero ? hero->GetEquipment(_itemSubType) : nullptr;
    // One out of a stack is known to its wearer alone.
    if (!piece || piece->Uid != uid) piece = Player().GetEquipInfo(uid);
    if (!piece) piece = Player().GetInfinityPackInfo(uid);
    const auto click = [this](const std::string&) { Call(_onClickCell, _itemSubType); };
    if (piece)
        _cell->UpdateCell(*piece, Consts::ItemCustomValueType::None, click);
    else
        _cell->SetEmptySlot(_itemSubType, 0);
    // Set for both cases, as SetEmptySlot is given no callback and an empty slot must report
    // clicks too.
    _cell->SetOnClickCallback(click);
}

void UIEquipmentSlot::SetCallback(Click onClick) {
    _button->OnClick.Add(this, [this, onClick = std::move(onClick)] { Call(onClick, _itemSubType); });
}

void OptionRateCell::ShowRecord(OptionRateCellData& record) {
    ExtensionMethod::SetSprite(*_icon, ExtensionMethod::ToIconName(record.StatApply));
    _nameTMP->SetText(ExtensionMethod::ToTableText(record.StatApply));
    // Integer division cuts the chance to two decimals: with 7 stats, 10000 / 7 gives 1428, shown
    // as 14.28%.
    _rateTMP->SetText(Format("{0}%", static_cast<float>(10000 / RecordCount()) / 100));
    _bg->colour = record.BgColor;
}
