#pragma once

#include "core/SharedList.h"
#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>

// Small parts that a layout of a team screen may use.

class ExTMPUI;
class Image;
class SarnInfo;
class SarnTeamData;

// A round portrait with its attribute.
class MiniTeamSlot final : public Component {
public:
    void Init(const SarnInfo* hero);

    FIELDS(MiniTeamSlot, characterImg, typeImg)

private:
    Ref<Image> characterImg;
    Ref<Image> typeImg;
};

// The card of a preset, which shows it on the formation screen.
class UITeamPreset final : public Component {
public:
    void Init(int presetIndex, const SarnTeamData& team, bool isSelected);
    void OnclickPreset();

    FIELDS(UITeamPreset, pName, miniTeamSlots, _selected)
    OPERATIONS(UITeamPreset, OnclickPreset)

private:
    Ref<ExTMPUI> pName;
    std::vector<Ref<MiniTeamSlot>> miniTeamSlots;
    Ref<Object> _selected;
    int index = 0;
};

// One of the heroes that can stand in a story's team.
class UITeamStoryCharacterCell final : public Component {
public:
    using Chosen = std::function<void(const std::shared_ptr<SarnInfo>&)>;

    // Without a hero it hides.
    void Init(std::shared_ptr<SarnInfo> hero, Chosen callback);
    void OnClickCell();
    void Close() { SetActive(false); }

    FIELDS(UITeamStoryCharacterCell, _icon, _levelTMP)
    OPERATIONS(UITeamStoryCharacterCell, OnClickCell)

private:
    Ref<Image> _icon;
    Ref<ExTMPUI> _levelTMP;
    std::shared_ptr<SarnInfo> _sarnInfo;
    Chosen _callback;
};

// A row of them.
class UITeamStoryCharacterSlot final : public Component {
public:
    void SetStoryCharacterCell(const SharedList<SarnInfo>& heroes,
                               const UITeamStoryCharacterCell::Chosen& callback);
    void Close() { SetActive(false); }

    FIELDS(UITeamStoryCharacterSlot, _cells)

private:
    std::vector<Ref<UITeamStoryCharacterCell>> _cells;
};

// Says whether a team fights as a squad or with strikers; its owner does the changing.
class UITeamStrikerToggleButton final : public Component {
public:
    void Init(bool isStriker, std::function<void()> clickCallback);
    void SetButtonState(bool isStriker);
    void OnClickButton();
    void Show() { SetActive(true); }
    void Close() { SetActive(false); }

    FIELDS(UITeamStrikerToggleButton, _squrdObject, _strikerObject)
    OPERATIONS(UITeamStrikerToggleButton, OnClickButton)

private:
    Ref<Object> _squrdObject;
    Ref<Object> _strikerObject;
    std::function<void()> _clickCallback;
};

// A button that changes between its two looks.
class UITeamSelectButton final : public Component {
public:
    void OnClickTeam();

    FIELDS(UITeamSelectButton, _defaultObj, _selectObj)
    OPERATIONS(UITeamSelectButton, OnClickTeam)

private:
    Ref<Object> _defaultObj;
    Ref<Object> _selectObj;
};

// A preset's button whose owner shows the mark.
class UIContentPresetButton final : public Component {
public:
    void SetSelected(bool isSelected) { _seletedObj->SetActive(isSelected); }

    FIELDS(UIContentPresetButton, _seletedObj)

private:
    Ref<Object> _seletedObj;
};

// Name, level and combat power of one of the player's heroes.
class TeamNewSlot final : public Component {
public:
    void UpdateUI(const std::string& characterTid);
    const std::string& GetSarnTid() const { return _characterTid; }

    FIELDS(TeamNewSlot, _characterInfo, _empty, _characterName, _level, _power)

private:
    Ref<Object> _characterInfo;
    Ref<Object> _empty;
    Ref<ExTMPUI> _characterName;
    Ref<ExTMPUI> _level;
    Ref<ExTMPUI> _power;
    std::string _characterTid;
};

// A stat that a striker gives, now and after its next step.
class UITeamSlotStrikerOptionText final : public Component {
public:
    void SetText(float currentValue, float nextValue);

    FIELDS(UITeamSlotStrikerOptionText, _statType, _optionTypeText, _optionValueText)
    OPTIONAL_FIELDS(UITeamSlotStrikerOptionText, _nextOptionTypeText, _nextOptionValueText)

private:
    Consts::STAT_APPLY _statType{};
    Ref<ExTMPUI> _optionTypeText;
    Ref<ExTMPUI> _optionValueText;
    Ref<ExTMPUI> _nextOptionTypeText;
    Ref<ExTMPUI> _nextOptionValueText;
};

// The panel of these stats.
class UITeamSlotStrikerOption final : public Component {
public:
    // Shows it if the player has the hero.
    void ShowStat(const std::string& tid);
    void Close() { SetActive(false); }
};
