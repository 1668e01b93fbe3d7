#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/CallEvent.h"
#include "engine/object/Object.h"

#include <string>

class ExTMPUI;
class Image;

// The line of what a potential gives: a stat, or an effect with two numbers.
class PotentialStatText final : public Component {
public:
    // A `rate` is in hundredths of a percent.
    struct Amount {
        Consts::OPT_TYPE type{};
        float value = 0;
    };

    void Show(Consts::STAT_APPLY stat, Amount amount);
    // An effect by its number: in one text, or with its name apart.
    void Show(int index, Amount first, Amount second);
    void Show_detail(int index, Amount first, Amount second);

    Consts::STAT_APPLY StatApply{};

    FIELDS(PotentialStatText, StatApply, _statNameTMP, _statValueTMP)
    OPTIONAL_FIELDS(PotentialStatText, _staticon)

private:
    Ref<Image> _staticon;
    Ref<ExTMPUI> _statNameTMP;
    Ref<ExTMPUI> _statValueTMP;
};

// The icon of the attribute that a hero attacks or defends with.
class UIAddStat final : public Component {
public:
    void Init(const std::string& heroTid);

    FIELDS(UIAddStat, _attributeImage, isAttack)

private:
    Ref<Image> _attributeImage;
    bool isAttack = false;
};

// Makes its layout's calls when an animation says that it has ended.
class EndClearEvent final : public Component {
public:
    void OnEnd() { _endClearCallback.Raise(); }

    FIELDS(EndClearEvent, _endClearCallback)
    OPTIONAL_OPERATIONS(EndClearEvent, OnEnd)

private:
    CallEvent<> _endClearCallback;
};
