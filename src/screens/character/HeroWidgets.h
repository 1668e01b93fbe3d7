#pragma once

#include "core/SpineConverter.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>

class Animator;
class ExTMPUI;
class Image;
class Slider;
class UILayoutGroup;

// Shows a hero gaining experience: the bar runs for 1.5 seconds, and each time it is full the level rises.
class UICharacterExp final : public Component {
public:
    void Init(const std::string& tid, int gainedExp);

    FIELDS(UICharacterExp, _characterPotraitImage, _characterLevelTMP, _characterExpSlider)

private:
    Routine FillExp(int level, int highestLevel, float gainedExp);
    void ShowLevel(int level);

    Ref<Image> _characterPotraitImage;
    Ref<ExTMPUI> _characterLevelTMP;
    Ref<Slider> _characterExpSlider;
    RoutineSlot _fill;
};

// A button that stays pressed while its page is open.
class UICharacterMenu final : public Component {
public:
    bool Selected = false;

    // Shows the pose at once.
    void Initialize(bool isSelected);
    void Select() { Change(true); }
    void DeSelect() { Change(false); }

private:
    void Change(bool isSelected);
};

// A level with the highest behind it.
class UICharacterLevel final : public Component {
public:
    void UpdateUI(int value, int maximum);

    FIELDS(UICharacterLevel, _value, _maxValue)
    OPTIONAL_FIELDS(UICharacterLevel, _layoutGroup)

private:
    Ref<ExTMPUI> _value;
    Ref<ExTMPUI> _maxValue;
    Ref<UILayoutGroup> _layoutGroup;
};

// A stat before and after a level-up.
class UICharacterLevelUpStatText final : public Component {
public:
    // What the last level has brought to a hero of the player.
    void SetText(const std::string& tid);
    void SetText(float before, float after);

    FIELDS(UICharacterLevelUpStatText, _statType, _beforeStatTypeText, _beforeStatValue, _nextStatTypeText,
           _nextStatValue)

private:
    Consts::STAT_APPLY _statType{};
    Ref<ExTMPUI> _beforeStatTypeText;
    Ref<ExTMPUI> _beforeStatValue;
    Ref<ExTMPUI> _nextStatTypeText;
    Ref<ExTMPUI> _nextStatValue;
};

// An option to choose: `OptionTid`.
class UICharacterMainOptionUI final : public Component {
public:
    void SetCallback(std::function<void(const std::string&)> onClick) { _callback = std::move(onClick); }
    void UpdateSelcetUI(bool isSelected);
    void OnClickOption();

    FIELDS(UICharacterMainOptionUI, OptionTid)
    OPTIONAL_FIELDS(UICharacterMainOptionUI, _selectImage)
    OPERATIONS(UICharacterMainOptionUI, OnClickOption)

private:
    std::string OptionTid;
    Ref<Object> _selectImage;
    std::function<void(const std::string&)> _callback;
};

// Holds a hero's illustration, which has a place of its own in each kind of screen. Where there is no such
// place, a plain picture stands in for it.
class UIMyeongbuIllust final : public Component {
public:
    // Finds the places and the illustration among the children.
    void Setup();
    void Show(IllustType type);
    void Display() { Show(_illustType); }

    FIELDS(UIMyeongbuIllust, _illustType)
    OPTIONAL_FIELDS(UIMyeongbuIllust, _nonExistimage, _illust, _illustTypeDic)

private:
    IllustType _illustType{};
    Ref<Object> _nonExistimage;
    Ref<Object> _illust;
    OrderedMap<IllustType, Ref<Object>> _illustTypeDic;
};
