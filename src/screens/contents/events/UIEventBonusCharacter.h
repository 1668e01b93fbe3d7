#pragma once

#include "ui/UIPopup.h"
#include "ui/lists/RecordCell.h"

#include <string>

class AlertInfo;
class CharacterCell;
class ExTMPUI;
class Image;
class RecycleScroll;
struct Event_Bonus_Character_TableData;

struct BonusCharacterCellData {
    const Event_Bonus_Character_TableData* characterData = nullptr;
};

// A hero with what he adds in an event; dimmed unless the player has him.
class BonusCharacterCell final : public RecordCell<BonusCharacterCellData> {
public:
    FIELDS(BonusCharacterCell, _characterCell, _bounusTMP, _dimd)

private:
    void ShowRecord(BonusCharacterCellData& data) override;

    Ref<CharacterCell> _characterCell;
    Ref<ExTMPUI> _bounusTMP;
    Ref<Object> _dimd;
};

// Lists the heroes who bring more of an event's item.
//
// Options: Data (the row of the Event_Story table).
class UIEventBonusCharacter final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnClikcOk() { Close(true); }

    FIELDS(UIEventBonusCharacter, _icon, _nameTMP, _decsTMP, _scroll, _alertInfo)

private:
    Ref<Image> _icon;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _decsTMP;
    Ref<RecycleScroll> _scroll;
    Ref<AlertInfo> _alertInfo;
    SharedList<BonusCharacterCellData> _cellDatas;
};
