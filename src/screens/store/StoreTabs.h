#pragma once

#include "core/consts/Content.h"
#include "ui/lists/RecordCell.h"

#include <string>

class Button;
class ExTMPUI;
class Image;
class UIRedDot;
struct Reward_TableData;
struct Store_Option_TableData;

// Tabs and icons for layouts of the stores and quests that stand in no list. None of ours has them.

// A button that is lit, and can't be clicked, while its tab is the open one.
class StoreTabButton : public Component {
public:
    void SetTitle(const std::string& textTid);
    void EnableTab() { Show(true); }
    void DisableTab() { Show(false); }

    FIELDS(StoreTabButton, _title, _bg, _button)

private:
    void Show(bool isOpen);

    Ref<ExTMPUI> _title;
    Ref<Object> _bg;
    Ref<Button> _button;
};

// The tab of a main option or a store.
class UIStoreMenuTab final : public StoreTabButton {
public:
    void InitData(const std::string& tab, const std::string& titleTid);

private:
    std::string _thisTab;
};

// The tab of a type of quests, with its badge.
class UIQuestTab final : public StoreTabButton {
public:
    void Init(Consts::QUEST_TYPE questType);
    void OnClickThisMenu();

    FIELDS(UIQuestTab, _redDot)
    OPERATIONS(UIQuestTab, OnClickThisMenu)

private:
    Ref<UIRedDot> _redDot;
    Consts::QUEST_TYPE _questType{};
};

struct StoreSubTabCellData {
    const Store_Option_TableData* Data = nullptr;
};

// A store in a list of tabs.
class StoreSubTabCell final : public RecordCell<StoreSubTabCellData> {
public:
    void OnClickSubTab();

    FIELDS(StoreSubTabCell, _tab)
    OPERATIONS(StoreSubTabCell, OnClickSubTab)

private:
    void ShowRecord(StoreSubTabCellData& data) override;

    Ref<StoreTabButton> _tab;
};

// A sample line for a log of quests. Each entry places a copy of it.
class ProfileCell final : public Component {
public:
    void SetLogData(const std::string& title, const std::string& amount, Object& parent);

    FIELDS(ProfileCell, _titleTMP, _amountTMP)

private:
    Ref<ExTMPUI> _titleTMP;
    Ref<ExTMPUI> _amountTMP;
};

// A reward of a package as a plain icon with its count.
class PackageItemCell final : public Component {
public:
    void InitData(const std::string& packageId, const Reward_TableData& reward);
    const std::string& RewardGroupName() const { return _packageGroupName; }

    FIELDS(PackageItemCell, _icon, _count)

private:
    Ref<Image> _icon;
    Ref<ExTMPUI> _count;
    std::string _packageGroupName;
};
