#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "ui/helpers/PackTexts.h"

#include <string>
#include <string_view>

class EquipInfo;
class ExImage;
class ExTMPUI;
class OptionInfo;

// One stat of a piece of equipment: its name and value, and where the layout has room for them the value of
// the next level and an icon.
class ItemStatText final : public Component {
public:
    Consts::STAT_APPLY StatApply{};

    void Show(Consts::STAT_APPLY stat, float value);
    // An option that is not open yet is left out.
    void Show(const OptionInfo& option, bool isLocked = false);
    // The value now, and what the piece would have at another level of reinforcement.
    void ShowToCustomReinforce(const EquipInfo& piece, Consts::STAT_APPLY stat, Consts::OPT_TYPE type,
                               float value, int nextReinforce);
    // The same for an infinity pack: its stat, or one of the lines of a pack that strikes.
    void ShowInfinityPackReinforceStat(const EquipInfo& pack, int nextReinforce);
    void ShowInfinityPackReinforceExtra(const EquipInfo& pack, int nextReinforce, PackTexts::Line line);

    // Shows the lock in place of the stat.
    void Lock(bool isLocked);
    void UpdateTextColor(std::string_view code);

    FIELDS(ItemStatText, _statNameTMP, _statValueTMP)
    OPTIONAL_FIELDS(ItemStatText, _statIcon, _nextStatNameTMP, _nextStatValueTmp, _statObj, _lockObj)

private:
    void ShowName(Consts::STAT_APPLY stat, const std::string& name);
    void ShowNext(const std::string& value);
    void ShowIcon();

    Ref<ExTMPUI> _statNameTMP;
    Ref<ExTMPUI> _statValueTMP;
    Ref<ExImage> _statIcon;
    Ref<ExTMPUI> _nextStatNameTMP;
    Ref<ExTMPUI> _nextStatValueTmp;
    Ref<Object> _statObj;
    Ref<Object> _lockObj;
};
