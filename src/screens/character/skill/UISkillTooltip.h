#pragma once

#include "engine/base/Ordered.h"
#include "ui/UIPopup.h"

#include <glm/gtc/quaternion.hpp>

class Image;
class UILayoutGroup;

// Beside what a skill is shown.
ENUM(SkillTooltipPosition, Team, SelectTalisman, MountTalisman)

// How a rectangle lies in its parent.
struct RectData {
    glm::vec2 _anchoredPosition{0};
    glm::vec2 _sizeDelta{100};
    glm::vec2 _localScale{1};
    glm::quat _localRotation{1, 0, 0, 0};
    glm::vec2 _pivot{0.5f};
    glm::vec2 _anchorMax{0.5f};
    glm::vec2 _anchorMin{0.5f};
    FIELDS(RectData, _anchoredPosition, _sizeDelta, _localScale, _localRotation, _pivot, _anchorMax,
           _anchorMin)

    static RectData Of(const RectTransform& rect);
    void ApplyTo(RectTransform& rect) const;
};

// Where the tooltip and its arrow stand.
struct SkillToolRectData {
    RectData _skillTooltipRectData;
    RectData _arrowRectData;
    FIELDS(SkillToolRectData, _skillTooltipRectData, _arrowRectData)
};

// Shows a skill beside the place where it was touched; a tap elsewhere closes it. Its layout has a place for
// each position.
//
// Options: Tid (the skill), EnumType (`SkillTooltipPosition`).
class UISkillTooltip final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UISkillTooltip, _skillIconImage, _arrowImage, _rect, _skillTooltipInfo)
    OPTIONAL_FIELDS(UISkillTooltip, _uiLayoutGroup, _layoutGroups)

private:
    Ref<Image> _skillIconImage;
    Ref<Image> _arrowImage;
    Ref<RectTransform> _rect;
    OrderedMap<SkillTooltipPosition, SkillToolRectData> _skillTooltipInfo;
    Ref<UILayoutGroup> _uiLayoutGroup;
    std::vector<Ref<UILayoutGroup>> _layoutGroups;
};
