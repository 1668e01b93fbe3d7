/*
 * Opens a small popup with a skill's icon and moves it and its arrow to the place laid out for the
 * given position. RectData carries such a place: Of reads it from a rectangle and ApplyTo writes
 * it back.
 */
#include "screens/character/skill/UISkillTooltip.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "state/Shorthands.h"
#include "tables/battle/Skill_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/screens/UIBackDimmed.h"

using namespace shorthands;

RectData RectData::Of(const RectTransform& rect) {
    // Only x and y of the scale are kept; ApplyTo puts 1 back for z.
    const Transform& place = rect.GetTransform();
    return {rect.AnchoredPosition(), rect.SizeDelta(), glm::vec2(place.LocalScale()),
            place.LocalRotation(),   rect.Pivot(),     rect.AnchorMax(),
            rect.AnchorMin()};
}

void RectData::ApplyTo(RectTransform& rect) const {
    rect.GetTransform().SetLocalRotation(_localRotation);
    rect.GetTransform().SetLocalScale(glm::vec3(_localScale, 1));
    rect.SetPivot(_pivot);
    // Anchors and pivot go before size and position, which are measured against them.
    rect.SetAnchors(_anchorMin, _anchorMax);
    rect.SetSizeDelta(_sizeDelta);
    rect.SetAnchoredPosition(_anchoredPosition);
}

void UISkillTooltip::Show(const UIOptions& options) {
    UIPopup::Show(options);
    UIManager::Instance()->Show<UIBackDimmed>({{UIOption::Object, &GetObject()}});
    if (const Value* tid = options.Find(UIOption::Tid)) {
        if (const auto* skill = Tables().Skill_Table().TryGetData(tid->Get<std::string>()))
            ExtensionMethod::SetSprite(*_skillIconImage, skill->skill_icon);
        for (const auto& group : _layoutGroups) group->UpdateLayoutGroup();
    }
    // A position without an entry leaves the tooltip and arrow where they are.
    if (const Value* position = options.Find(UIOption::EnumType))
        if (const auto* place = _skillTooltipInfo.Find(position->Get<SkillTooltipPosition>())) {
            place->_skillTooltipRectData.ApplyTo(*_rect);
            place->_arrowRectData.ApplyTo(RectTransform::Of(_arrowImage->GetObject()));
        }
    // Runs after the icon and rectangles are set.
    if (_uiLayoutGroup) _uiLayoutGroup->UpdateLayoutGroup();
}
