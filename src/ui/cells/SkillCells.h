#pragma once

#include "core/consts/Combat.h"
#include "engine/ui/PointerEvents.h"
#include "ui/lists/RecordCell.h"

#include <functional>

// The cells of the screens that explain skills and stats, and of the one that arranges a hero's skill keys.

class ExTMPUI;
class Image;
enum class CharacterState : std::int32_t;

struct SkillDetailCellData {
    std::string SkillTid;
};

// A skill with its name and what it does at the player's level of it.
class SkillDetailCell final : public RecordCell<SkillDetailCellData> {
public:
    void UpdateData(const std::string& skillTid);
    void ReSizingTitle();

    FIELDS(SkillDetailCell, _skillImage, _skillNameTMP, _skillDescTMP, _maxWidth)

private:
    void ShowRecord(SkillDetailCellData& data) override { UpdateData(data.SkillTid); }

    Ref<Image> _skillImage;
    Ref<ExTMPUI> _skillNameTMP;
    Ref<ExTMPUI> _skillDescTMP;
    float _maxWidth = 400;
};

struct SkillIconCellData {
    std::string SpriteName;
};

class SkillIconCell final : public RecordCell<SkillIconCellData> {
public:
    void UpdateData(const std::string& spriteName);

    FIELDS(SkillIconCell, _icon)

private:
    void ShowRecord(SkillIconCellData& data) override { UpdateData(data.SpriteName); }

    Ref<Image> _icon;
};

// By what share the next level of a skill raises one of its values. Without a name it hides.
class SkillReinforceStatCell final : public Component {
public:
    void UpdateCellData(const std::string& name, float share);

    FIELDS(SkillReinforceStatCell, _skillStatName, _upStatValue)

private:
    Ref<ExTMPUI> _skillStatName;
    Ref<ExTMPUI> _upStatValue;
};

struct StatDescCellData {
    std::string StatTid;  // text ids
    std::string DescTid;
};

// A stat and what it means.
class StatDescCell final : public RecordCell<StatDescCellData> {
public:
    FIELDS(StatDescCell, _statTmp, _descTMp)

private:
    void ShowRecord(StatDescCellData& data) override;

    Ref<ExTMPUI> _statTmp;
    Ref<ExTMPUI> _descTMp;
};

struct CustomeSkillKeyMainData {
    CharacterState State{};  // the slot
    std::string Tid;         // the skill of its first key
    std::function<void(int dataIndex, CharacterState slot)> OnClickCallback;
};

// The tab of one of a hero's skill slots. It answers to the press, and its screen switches its look.
class CustomeSkillKeyMainCell final : public RecordCell<CustomeSkillKeyMainData>, public PointerDownHandler {
public:
    void SetCellData(SharedList<CustomeSkillKeyMainData>& records) { SetCellDatas(records); }
    void ViewSwitch(bool isOn);
    void OnPointDown();
    void OnPointerDown(PointerEvent&) override { OnPointDown(); }

    FIELDS(CustomeSkillKeyMainCell, _tabs, _icon, _on, _off)

private:
    void ShowRecord(CustomeSkillKeyMainData& slot) override;

    std::vector<Ref<ExTMPUI>> _tabs;
    Ref<Image> _icon;
    Ref<Object> _on;
    Ref<Object> _off;
};

struct CustomeSkillKeySubData {
    Consts::SKILL_ACTION_TYPE SkillActionType{};
    std::function<void(int dataIndex)> OnClickCallback;
};

// The same for one key of the chosen slot.
class CustomeSkillKeySubCell final : public RecordCell<CustomeSkillKeySubData>, public PointerDownHandler {
public:
    void SetCellData(SharedList<CustomeSkillKeySubData>& records) { SetCellDatas(records); }
    void ViewSwitch(bool isOn);
    void PointDown();
    void OnPointerDown(PointerEvent&) override { PointDown(); }

    FIELDS(CustomeSkillKeySubCell, _indexs, _on, _off)

private:
    void ShowRecord(CustomeSkillKeySubData&) override;

    std::vector<Ref<ExTMPUI>> _indexs;
    Ref<Object> _on;
    Ref<Object> _off;
};
