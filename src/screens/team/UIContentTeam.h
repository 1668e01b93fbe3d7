#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "tables/battle/StageRows.h"

#include <functional>
#include <map>
#include <memory>

class ExTMPUI;
class SarnTeamData;
class UIStageBuff;
class UITeamSlot;
class UITeamSlotTabs;

// The team on the screens before a battle (the template "parts/ContentTeam"), with its presets and the way to
// the formation screen. The next battle takes the team that it shows. The preset that the player taps is the
// content's last one from then on, so that he finds it wherever he goes next.
class UIContentTeam final : public Component {
public:
    // The player has chosen another preset here.
    std::function<void()> PresetChanged;

    void Show(const Stage_TableData& stage);
    int Index() const { return _index; }

    // Comes before whatever is done with the shown team, as another screen may have chosen its own meanwhile.
    void Choose();

    void UpdateTeam(Consts::CONTENTS_TYPE_ID content, int index);
    void UpdateSlotData(int index);
    void UpdateSlot(const SarnTeamData* team);
    void UpdateBuffData();
    void SetEventBonusUI(const SarnTeamData* team);
    void TeamSlotClear();

    void OnClickShowUITeam();

    FIELDS(UIContentTeam, _slots, _teamNumberTMP, _powerTMP, _needPowerTMP, _useSelectSlot, _uiTeamSlotTabs)
    OPTIONAL_FIELDS(UIContentTeam, _stageBuff, _eventbonusObj, _bonuspercentTMP)
    OPERATIONS(UIContentTeam, OnClickShowUITeam)

private:
    void Select(std::shared_ptr<SarnTeamData> team);
    void ShowLastTeam();
    void SetupStory();

    Ref<UIStageBuff> _stageBuff;
    Ref<ExTMPUI> _powerTMP;
    std::vector<Ref<UITeamSlot>> _slots;
    Ref<ExTMPUI> _teamNumberTMP;
    Ref<ExTMPUI> _needPowerTMP;
    bool _useSelectSlot = true;  // the presets can be chosen here
    Ref<UITeamSlotTabs> _uiTeamSlotTabs;
    Ref<Object> _eventbonusObj;
    Ref<ExTMPUI> _bonuspercentTMP;

    const Stage_TableData* _stageData = nullptr;
    std::shared_ptr<SarnTeamData> _shownTeam;
    // Those that stories give for their stages, as the player has set them.
    std::map<const Stage_TableData*, std::shared_ptr<SarnTeamData>> _storyTeams;
    int _index = 0;
};
