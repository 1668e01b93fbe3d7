#pragma once

#include "engine/object/Routine.h"
#include "state/ServerValues.h"
#include "ui/UIBase.h"

#include <memory>
#include <string>
#include <vector>

class ExTMPUI;
class Image;
struct HelperData;

// One of the slots in which the player lends a hero to his clan, with what the hero has earned there.
class HelperCharacterCell final : public Component {
public:
    void InitData(int slot, std::shared_ptr<HelperData> helper);
    // Whether the slot can be set now; otherwise it says why not.
    bool OnClickSetHelpler() const;

    // The screen lets the player choose a hero.
    void OnClickHelperCell();
    void OnClickGetReward();
    void OnClickRewardDimd();

    FIELDS(HelperCharacterCell, _icon, _infoObj, _noInfoObj, _name, _rewardTMP, _rewardDimd, _useTMP,
           _organizationTMP)
    OPERATIONS(HelperCharacterCell, OnClickHelperCell, OnClickGetReward, OnClickRewardDimd)

    void OnDisabled() override { _refresh.Stop(); }

private:
    bool HasHero() const;
    std::int64_t Reward() const;
    void ShowReward();
    // Whenever another period is over.
    Routine RefreshReward();
    void ShowRewardResult(JToken reply);

    Ref<Image> _icon;
    Ref<Object> _infoObj;
    Ref<Object> _noInfoObj;
    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _rewardTMP;
    Ref<Object> _rewardDimd;
    Ref<ExTMPUI> _useTMP;  // for which content it is
    Ref<ExTMPUI> _organizationTMP;

    int _helperCellIndex = 0;
    std::shared_ptr<HelperData> _helperData;
    RoutineSlot _refresh;
};

// The heroes that the player lends to his clan. The first two slots are for the story's stages, the others
// for everything else.
class UIHelperCharacter final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickHelperCell(int slot);

    FIELDS(UIHelperCharacter, _helperCells)

private:
    void ShowSlots();
    void OnClickEndSetting(int slot, const std::string& heroTid);

    std::vector<Ref<HelperCharacterCell>> _helperCells;
};
