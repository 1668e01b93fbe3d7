/*
 * Paints a node of the potential tree as selected, owned or dim. Init sets the click callback and
 * greys the lines, Show sets the root, and UpdateUI repaints from _isSelect and its argument. The
 * argument isn't stored, so each call decides anew whether the node looks owned.
 */
#include "ui/cells/PotentialCell.h"

#include "core/Call.h"
#include "engine/ui/Image.h"
#include "ui/helpers/WidgetHelpers.h"

void PotentialCell::Init(std::function<void(int)> onClick) {
    _isSelect = false;
    _onClick = std::move(onClick);
    ActiveLine(false);
}

void PotentialCell::ActiveLine(bool isOn) {
    for (const auto& line : _lines) ExtensionMethod::SetColor(*line, isOn ? "#333333" : "#7f7f7f");
}

void PotentialCell::Show(int rootNum) {
    _rootNum = rootNum;
    UpdateUI(false);
}

void PotentialCell::ShowImages() {
    static constexpr struct {
        const char* background;
        const char* icon;
        const char* colour;
    } roots[] = {{"UI_poten_purification", "UI_ic_stat_attack", "#5E1E1D"},
                 {"UI_poten_guard", "UI_ic_stat_defense", "#1c405f"},
                 {"UI_poten_life", "UI_ic_stat_vitality", "#195513"},
                 {"UI_poten_support", "UI_ingame_item", "#6e4575"}};
    // Roots run from 0 to 3; for another number the sprites and the icon's colour stay as they
    // were.
    if (_rootNum < 0 || _rootNum >= std::ssize(roots)) return;
    const auto& root = roots[_rootNum];
    ExtensionMethod::SetColor(*_icon, root.colour);
    // A core node of root 1 gets "UI_poten_guard2" and keeps the icons it already has.
    ExtensionMethod::SetSprite(*_bg, std::string(root.background) + (_isCore ? "2" : ""));
    if (_isCore) return;
    for (const auto& icon : {_icon, _activeIcon}) ExtensionMethod::SetSprite(*icon, root.icon);
}

void PotentialCell::UpdateUI(bool isApplied) {
    const bool isLit = _isSelect || isApplied;
    ShowImages();
    _selected->SetActive(_isSelect);
    _activeIcon->SetActive(isLit);
    ExtensionMethod::SetColor(*_bg, isLit ? "#ffffff" : "#B2B2B2");
    if (_isSelect) return;
    _icon->colour.a = isApplied ? 1 : 0.6f;
    // Lines are only lit here; going back to grey takes Init or ActiveLine(false).
    if (isApplied) ActiveLine(true);
}

void PotentialCell::SetSelect(bool selected) {
    // Repaints only when the value really changes, so a repeated Select or Deselect costs nothing.
    if (std::exchange(_isSelect, selected) != selected) UpdateUI(false);
}

void PotentialCell::ResetUI() {
    _isSelect = false;
    _selected->SetActive(false);
}

void PotentialCell::OnClickCell() { Call(_onClick, Index()); }
