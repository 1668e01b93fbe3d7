#pragma once

#include "screens/social/arena/UIPvpDefenceTeam.h"

#include <vector>

// Forms the teams with which the player attacks in the arena: three presets, of which the chosen one fights.
class UIPvpOffenceTeam final : public UIPvpDefenceTeam {
public:
    void Show(const UIOptions& options) override;
    void OnClickPreset(int index);
    void OnClickSaveTeam() override;

    FIELDS(UIPvpOffenceTeam, _presetOnObjs, _presetOffObjs)
    OPERATIONS(UIPvpOffenceTeam, OnClickPreset)

private:
    void ChangePreset(int index);

    static constexpr std::size_t Presets = 3;

    std::vector<Ref<Object>> _presetOnObjs;
    std::vector<Ref<Object>> _presetOffObjs;
    std::vector<PvpFormation> _presets = std::vector<PvpFormation>(Presets);
    int _preset = 0;
};
