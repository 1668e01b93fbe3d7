/*
 * Turns the table rows of a buff group into lines of text. Both ways in look the group up by its
 * id and end in UpdateCells, which reuses the lines it has and copies the template for more.
 * SetStageBuff also decides whether the panel shows and whether it stands at a side;
 * SetTeamDataBuffCells goes by the side setting of the call before.
 */
#include "ui/panels/UIStageBuff.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/ScrollView.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Buff_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void BuffInfoItem::SetBuffInfo(const Stage_Buff_TableData& buff) {
    _infoTMP->SetText(ExtensionMethod::ToTableText(buff.str_stage_buff));
    SetBuffType(buff);
}

void BuffInfoItem::SetBuffType(const Stage_Buff_TableData& buff) {
    using namespace ExtensionMethod;
    switch (buff.select_type) {
        case 1: return _typeTMP->SetText(ToTableText(AttributeString(buff.attribute)));
        case 2: return _typeTMP->SetText(ToTableText(GetCharacterSubTypeString(buff.char_subtype)));
        case 3: return _typeTMP->SetText(ToTableText(buff.class_type));
        default: return _typeTMP->SetText("");
    }
}

void BuffInfoItem::SetBuffColor(Colour colour) { _infoTMP->colour = colour; }

void UIStageBuff::SetStageBuff(const std::string& groupId, bool isSideInfo) {
    _isSideInfo = isSideInfo;
    const auto& buffs = Tables().Stage_Buff_Table().GetGroupData(groupId);
    // An empty id hides the panel whatever the table returns for it.
    SetIsShowBuffs(!groupId.empty() && !buffs.empty());
    UpdateCells(buffs);
}

void UIStageBuff::SetTeamDataBuffCells(const std::string& groupId) {
    UpdateCells(Tables().Stage_Buff_Table().GetGroupData(groupId));
}

void UIStageBuff::UpdateCells(const RowList<Stage_Buff_TableData>& buffs) {
    constexpr std::size_t inSight = 3;
    // Three rows don't scroll, four do, unless the panel is at a side. _isSideInfo must therefore
    // be set before this runs.
    if (_scrollRect) _scrollRect->SetEnabled(!_isSideInfo && buffs.size() > inSight);
    // Lines are added but not destroyed: after five buffs, a group of two leaves three spare lines
    // for later.
    while (_buffInfoItems.size() < buffs.size())
        _buffInfoItems.emplace_back(&Instantiate(*_buffInfoItemObj, _buffInfoItemObj->GetObject().Parent()));
    ShowFirst(_buffInfoItems, static_cast<int>(buffs.size()));
    for (std::size_t i = 0; i < buffs.size(); ++i) _buffInfoItems[i]->SetBuffInfo(*buffs[i]);
}
