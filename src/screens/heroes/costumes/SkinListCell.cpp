#include "screens/heroes/costumes/SkinListCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/Costume_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void SkinListCell::ShowRecord(SkinListCellData& data) {
    const Costume_TableData& costume = *data.CostumeData;
    const GameInfoManager& player = Player();
    const auto hero = player.CharacterInfo.GetSarn(costume.costume_character);
    const bool isOwnClothes = costume.cosutume_grade == "default";
    const std::string& item = costume.coustume_item_groupid;
    _isHold = isOwnClothes ? hero != nullptr : !item.empty() && player.GetAmount(item) > 0;
    const bool isWorn =
        hero && (hero->CostumeTid == costume.tid || (hero->CostumeTid.empty() && isOwnClothes));

    const std::string name = ExtensionMethod::ToTableText(costume.costume_name);
    _nameTMP->SetText(name.empty() ? costume.tid + " 코스튬" : name);
    ExtensionMethod::SetSprite(*_skinImage, costume.costume_icon);
    _selectObj->SetActive(data.IsSelect);
    _nonHoldObj->SetActive(!_isHold);
    _holdObj->SetActive(_isHold && isWorn);
}

void SkinListCell::OnClickSkinCell() {
    const auto data = Record();
    if (!data || std::exchange(data->IsSelect, true)) return;
    _selectObj->SetActive(true);
    Call(data->OnClickSkinCell, *data->CostumeData, DataIndex(), _isHold);
}
