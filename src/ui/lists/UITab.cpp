/*
 * Fills a tab from the record at its index and switches it between its selected and unselected
 * look. SetCellDatas has to come before UpdateCellData, which leaves the tab as it is while there
 * is no record for the index. A click goes to the ClickButton of the record, and On swaps the two
 * looks and plays the matching animation.
 */
#include "ui/lists/UITab.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Canvas.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

void UITab::UpdateCellData(int dataIndex) {
    if (dataIndex >= std::ssize(_cellDatas)) return;
    // A cell can be filled again for other records, so the flag keeps the click handler from being
    // added each time.
    if (!_isInitEvent && _button) _button->OnClick.Add(this, &UITab::OnClick);
    _isInitEvent = true;
    const UITabData& data = *_cellDatas[dataIndex];
    SetTabUI(data.Title, data.Image, data.OnColorCode, data.OffColorCode);
    for (const auto& group : _uiLayoutGroups) group->UpdateLayoutGroup();
}

void UITab::OnClick() {
    if (DataIndex() >= std::ssize(_cellDatas)) return;
    // The tabs may get other data from it.
    const auto data = _cellDatas[DataIndex()];
    if (data->ClickButton) data->ClickButton(DataIndex());
}

void UITab::ShowNames(const std::string& name) {
    for (const auto& text : {_ontabName, _offtabName})
        if (text) text->SetText(name);
}

void UITab::SetTabUI(const std::string& title, const std::string& image, const std::string& onColorCode,
                     const std::string& offColorCode) {
    const std::string name = ExtensionMethod::ToTableText(title);
    // An empty result from the lookup means that the title is shown as it stands.
    ShowNames(name.empty() ? title : name);
    const auto show = [&](ExImage* icon, const std::string& colour) {
        if (!icon) return;
        icon->SetActive(!image.empty());
        // Without an image the icon is hidden and keeps its old picture and colour.
        if (image.empty()) return;
        ExtensionMethod::SetSprite(*icon, image);
        ExtensionMethod::SetColor(*icon, colour);
    };
    show(_onTabImage, onColorCode);
    show(_offTabImage, offColorCode);
}

void UITab::SetTabUI(const std::string& title, const std::string& iconName, bool useIcon) {
    for (const auto& text : _titles) text->SetText(title);
    if (!_iconImg) return;
    _iconImg->SetActive(useIcon);
    if (!iconName.empty()) ExtensionMethod::SetSprite(*_iconImg, iconName);
}

void UITab::SetTabName(const std::string& textTid) { ShowNames(ExtensionMethod::ToTableText(textTid)); }

void UITab::SetTabRedDotInfo(const std::string& redDotTid, int index, int parentIndex) {
    if (_uiRedDot) _uiRedDot->UpdateRedDot(redDotTid, index, parentIndex);
}

void UITab::On(bool active) {
    if (_onObj) _onObj->SetActive(active);
    if (_offObj) _offObj->SetActive(!active);
    if (!_animator) return;
    _animator->SetEnabled(true);
    _animator->Play(active ? "UILeftTab_On" : "UILeftTab_Off");
    // UITabMenu::Freeze leaves the speed at 0, and the animation would stand still without this.
    _animator->speed = 1;
}
