/*
 * Draws the small parts of the equipment page: a slot, a set effect and the infinity pack before
 * the camera. Each takes its data from the caller and switches to an empty look when given null,
 * so the page can pass on whatever it finds.
 */
#include "screens/character/equip/EquipWidgets.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Image.h"
#include "state/helpers/ItemHelpers.h"
#include "state/items/EquipInfo.h"
#include "tables/items/EquipmentRows.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void UICharacterEquipItem::SetItemData(const std::shared_ptr<EquipInfo>& piece) {
    _equipLayer->SetActive(piece != nullptr);
    _emptyLayer->SetActive(!piece);
    if (!piece) return;
    // Ordinary equipment and infinity packs keep their icon and grade in different rows. A piece
    // without EquipmentData must therefore have InfinityPackData, which is read here without a
    // further test.
    const auto [icon, grade] =
        piece->EquipmentData
            ? std::pair(piece->EquipmentData->equip_icon, piece->EquipmentData->equip_grade)
            : std::pair(piece->InfinityPackData->equip_icon, piece->InfinityPackData->equip_grade);
    ExtensionMethod::SetSprite(*_equipIcon, icon);
    _equipReinforce->SetText(Format("+{0}", piece->Reinforce));
    _equipTierText->SetText(ExtensionMethod::EquipGradeString(grade));
}

void UICharacterEquipItem::OnClickButton() { Call(_clickCallback, _itemType); }

void UICharacterEquipActiveSetUI::SetEffectText(const Equipment_Set_TableData* set) {
    _activeLayer->SetActive(set != nullptr);
    _noActiveLayer->SetActive(!set);
    if (!set) return;
    _setEffectName->SetText(ExtensionMethod::ToTableText(set->set_effect_str));
    _setEffectDesc->SetText(ExtensionMethod::ToTableText(set->set_effect_str_desc));
}

void UICharacterEquipObject::UpdateInfinityPackData(const EquipInfo* pack) {
    // A piece that isn't an infinity pack is treated like none at all.
    const bool isWorn = pack && pack->InfinityPackData;
    ExtensionMethod::SetSprite(*_packSprite, isWorn ? pack->InfinityPackData->equip_big_icon : "IC_IP_Empty");
    _tierTMP->SetActive(isWorn);
    _upgradeTMP->SetActive(isWorn);
    // The texts are hidden by now, so their old content can stay. A worn pack with Awaken 3 and
    // Reinforce 5 reads "T3" and "+5".
    if (!isWorn) return;
    _tierTMP->SetText(Format("T{0}", pack->Awaken));
    _upgradeTMP->SetText(Format("+{0}", pack->Reinforce));
}
