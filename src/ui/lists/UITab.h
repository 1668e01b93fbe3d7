#pragma once

#include "ui/lists/ScrollCell.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Animator;
class CanvasGroup;
class ExButton;
class ExImage;
class ExTMPUI;
class UILayoutGroup;
class UIRedDot;

// What a tab shows and does.
struct UITabData {
    std::string Title;  // a text id, or the title itself
    std::string Image;  // none: no icon
    std::string OnColorCode;
    std::string OffColorCode;
    std::function<void(int)> ClickButton;  // gets the index of the tab
};

// A tab with a look for when it is selected and one for when it is not.
class UITab final : public ScrollCell {
public:
    using Datas = std::vector<std::shared_ptr<UITabData>>;

    void UpdateCellData(int dataIndex) override;
    void SetCellDatas(Datas datas) { _cellDatas = std::move(datas); }

    void On(bool active);
    void SetTabUI(const std::string& title, const std::string& image, const std::string& onColorCode,
                  const std::string& offColorCode);
    // For tabs with one look: a plain title, and an icon that keeps its picture without a name.
    void SetTabUI(const std::string& title, const std::string& iconName, bool useIcon);
    void SetTabName(const std::string& textTid);
    void SetTabRedDotInfo(const std::string& redDotTid, int index, int parentIndex);

    int TanIndex = 0;
    ExButton* Button() const { return _button; }
    CanvasGroup* Group() const { return _group; }
    ::Animator* Animator() const { return _animator; }

    FIELDS(UITab, _button, _ontabName)
    OPTIONAL_FIELDS(UITab, _offtabName, _onTabImage, _offTabImage, _onObj, _offObj, _titles, _iconImg,
                    _animator, _uiRedDot, _uiLayoutGroups, _group)

private:
    void OnClick();
    void ShowNames(const std::string& name);

    Ref<ExButton> _button;
    Ref<ExTMPUI> _ontabName;
    Ref<ExTMPUI> _offtabName;
    Ref<ExImage> _onTabImage;
    Ref<ExImage> _offTabImage;
    Ref<Object> _onObj;
    Ref<Object> _offObj;
    std::vector<Ref<ExTMPUI>> _titles;
    Ref<ExImage> _iconImg;
    Ref<::Animator> _animator;
    Ref<UIRedDot> _uiRedDot;
    std::vector<Ref<UILayoutGroup>> _uiLayoutGroups;
    Ref<CanvasGroup> _group;
    Datas _cellDatas;
    bool _isInitEvent = false;
};
