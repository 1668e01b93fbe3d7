/*
 * Extends the defence editor to several attack teams. _presets holds the working copies and
 * _preset the one on display, whose latest edits live in the formation until a change of preset or
 * a save copies them back. Saving sends all presets if one differs from the saved data; otherwise
 * the player's side is set up locally without a request.
 */
#include "screens/social/arena/UIPvpOffenceTeam.h"

#include "net/RestApiManager.h"
#include "screens/social/arena/UIPvpReady.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "ui/UIManager.h"

#include <algorithm>

using namespace shorthands;

namespace {

PvpFormation PresetOf(const PvpOffenceData* presets, std::size_t index) {
    // A preset that was never saved, or lacks its team or positions, counts as an empty formation,
    // both on display and in the comparison when saving.
    if (!presets || index >= presets->Teams.size() || index >= presets->Positions.size()) return {};
    return {presets->Teams[index], presets->Positions[index]};
}

// The player's side as the server would send it back.
void FightWith(const PvpFormation& formation, int power) {
    PvPTeam::Heroes heroes;
    std::shared_ptr<SarnInfo> supporter;
    for (int entry = 0; entry < PvpFormation::Entries; ++entry) {
        const auto hero = Player().CharacterInfo.GetSarn(ItemAt(formation.Team, entry));
        // The supporter is told by his position, not by his entry, and is kept out of the other
        // heroes.
        if (ItemAt(formation.Positions, entry) == PvPTeam::SupporterPosition)
            supporter = hero;
        else
            heroes.Add(entry, hero);
    }
    Player().PvpInfo.MyTeam->SetTeam(std::move(heroes), std::move(supporter), formation.Team,
                                     formation.Positions, power);
}

}  // namespace

void UIPvpOffenceTeam::Show(const UIOptions& options) {
    // The base puts the defence team on display, so the preset must be chosen after it.
    UIPvpDefenceTeam::Show(options);
    const auto* saved = Player().PvpInfo.OffenceData.get();
    for (std::size_t i = 0; i < Presets; ++i) _presets[i] = PresetOf(saved, i);
    // A saved index out of range is moved to the nearest preset: with 3 presets, 7 becomes 2.
    ChangePreset(saved ? std::clamp(saved->Index, 0, static_cast<int>(Presets) - 1) : 0);
}

void UIPvpOffenceTeam::OnClickPreset(int index) {
    if (index == _preset) return;
    // The edits must be kept before ChangePreset displays another team over them.
    _presets[_preset] = Formation();
    ChangePreset(index);
}

void UIPvpOffenceTeam::ChangePreset(int index) {
    _preset = index;
    for (int i = 0; i < std::ssize(_presetOnObjs); ++i) {
        ItemAt(_presetOnObjs, i)->SetActive(i == index);
        ItemAt(_presetOffObjs, i)->SetActive(i != index);
    }
    Display(_presets[index]);
}

void UIPvpOffenceTeam::OnClickSaveTeam() {
    if (!_request.Ended()) return;
    if (!Formation().CanFight()) return Toast("str_ui_pvp_part_error_001");
    _presets[_preset] = Formation();
    const auto saved = Player().PvpInfo.OffenceData;
    bool isChanged = !saved;
    PvpOffenceData data{.Teams = {}, .Positions = {}, .Index = _preset};
    for (std::size_t i = 0; i < Presets; ++i) {
        isChanged = isChanged || PresetOf(saved.get(), i) != _presets[i];
        data.Teams.push_back(_presets[i].Team);
        data.Positions.push_back(_presets[i].Positions);
    }
    const auto leave = [this] {
        if (auto* ready = UIManager::Instance()->GetUI<UIPvpReady>()) ready->ShowSavedTeam();
        OnSaved();
    };
    // Without saved data isChanged starts as true, so past this branch saved is set.
    if (isChanged) {
        _request = RestApiManager::Instance()->RequestPvpSetOffenceConfig(data, Guard(this, leave));
        return;
    }
    // Only another team was chosen, which the next battle tells the server.
    saved->Index = _preset;
    FightWith(Formation(), CombatPower());
    leave();
}
