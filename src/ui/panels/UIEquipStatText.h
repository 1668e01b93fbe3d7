#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "ui/helpers/PackTexts.h"

#include <functional>
#include <string>
#include <vector>

class EquipInfo;
class ExImage;
class ExTMPUI;

// A stat of a piece at one level of reinforcement, and beside it, where the layout has the texts, at the
// piece's own level: the two sides of a level-up.
class UIEquipStatText final : public Component {
public:
    Consts::STAT_APPLY statApply{};

    void UpdateData(const EquipInfo& piece, int level);
    // The piece at its level, or with `isResultUI` one lower.
    void SetData(const std::string& uid, bool isResultUI);
    void SetData(const std::string& uid, Consts::STAT_APPLY stat, bool isResultUI);
    void SetData(const std::string& uid, int level);

    // What a reinforcement has changed: for a piece of equipment, for a line of an infinity pack that
    // strikes, and for a pack that raises a stat.
    void SetDataToResultUI(const std::string& uid, Consts::STAT_APPLY stat, int levelBefore);
    void SetDataToResultUI(const std::string& uid, int levelBefore, PackTexts::Line line);
    void SetDataToResultUI(const std::string& uid, int levelBefore);

    FIELDS(UIEquipStatText, statApply, _statNameText, _statValueText)
    OPTIONAL_FIELDS(UIEquipStatText, _nextStatStringText, _nextStatNameText, _equipIcon)

private:
    Ref<ExTMPUI> _statNameText;
    Ref<ExTMPUI> _statValueText;
    Ref<ExTMPUI> _nextStatStringText;  // the name once more
    Ref<ExTMPUI> _nextStatNameText;    // the value at the piece's own level
    std::vector<Ref<ExImage>> _equipIcon;
};

// A button for one stat.
class UIEquipSubOptionButton final : public Component {
public:
    void Init(std::function<void(Consts::STAT_APPLY)> callback);
    void OnClick();

    FIELDS(UIEquipSubOptionButton, _statType, _text)
    OPERATIONS(UIEquipSubOptionButton, OnClick)

private:
    Consts::STAT_APPLY _statType{};
    Ref<ExTMPUI> _text;
    std::function<void(Consts::STAT_APPLY)> clickCallback;
};
