/*
 * Fills the stat lines of the current piece, by one path for infinity packs and another for
 * equipment, and toggles its lock through a request whose reply replaces the screen's current
 * piece.
 */
#include "screens/equipment/UIEquipInfo.h"

#include "net/RestApiManager.h"
#include "screens/equipment/UIEquip.h"
#include "state/Shorthands.h"
#include "state/items/AllEquipInfo.h"
#include "ui/helpers/Shown.h"
#include "ui/panels/ItemStatText.h"

using namespace shorthands;

void UIEquipInfo::UpdateUI() {
    const auto piece = Piece();
    _lockIconOn->SetActive(piece->IsLock);
    _lockIconOff->SetActive(!piece->IsLock);

    // Lines are hidden first, so that those of the piece shown before don't stay when this one
    // fills fewer.
    SetShown(_basicStatList, false);
    SetShown(_subStatList, false);
    if (!piece->EquipmentData) {
        using enum PackTexts::Line;
        const bool strikes = PackTexts::Strikes(*piece);
        // A pack that strikes fills the lines up to and including Cooldown; one that doesn't fills
        // the first alone.
        for (int line = 0; const auto& text : _basicStatList) {
            if (!strikes && line == 0) text->ShowInfinityPackReinforceStat(*piece, piece->Reinforce);
            if (strikes && line <= ToInt(Cooldown))
                text->ShowInfinityPackReinforceExtra(*piece, piece->Reinforce, PackTexts::Line(line));
            ++line;
        }
        return;
    }
    const auto showAll = [](const auto& lines, const auto& stats) {
        for (std::size_t line = 0; const auto& [stat, value] : stats)
            if (line < lines.size()) lines[line++]->Show(stat, value);
    };
    showAll(_basicStatList, piece->GetReinforceBasicStats());
    showAll(_subStatList, piece->GetTierStat());
    // The option goes to the last line, whatever the tier stats have filled before it. The list is
    // optional, and back() must not be called on an empty one.
    if (const OptionInfo* option = piece->GetSubStatToIndex(0); option && !_subStatList.empty())
        _subStatList.back()->Show(*option);
}

void UIEquipInfo::OnClickLock() {
    const auto piece = Piece();
    // A click is ignored while the last request is still under way.
    if (!piece || !_request.Ended()) return;
    _request = Session().UpdateEquiptmentDatas(
        {{"key", piece->Uid}, {"lock", piece->IsLock ? "0" : "1"}}, piece->EquipCharacter, piece->EquipPreset,
        Guard(this, [this](const std::string& uid, bool) {
            // The piece is looked up by the uid in the reply before the screen is told of the
            // change.
            UIEquip().CurEquipInfo = Player().AllEquipInfos.GetEquip(uid);
            UIEquip().PieceHasChanged();
        }));
}
