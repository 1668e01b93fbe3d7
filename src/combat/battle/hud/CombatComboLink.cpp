/*
 * Adds up hits and shows the total until no hit has come for _comboTime seconds. AddCombo restarts
 * the clock, refreshes the text and colour and fires the animation; OnFrame advances the clock
 * and, once it runs out, hides the display and clears the total.
 */
#include "combat/battle/hud/CombatComboLink.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Colour.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>
#include <array>

namespace {

constexpr int HitsPerComboTier = 100;
// The four corners of the count: upper left, upper right, lower left, lower right.
constexpr std::array<const char*, 4> ComboTiers[] = {
    {"#FFFFFF", "#CFCFCF", "#848484", "#848484"}, {"#FFFFFF", "#DFFFDF", "#97FF94", "#AEFFAC"},
    {"#ECFF94", "#FFDDAC", "#FF9800", "#FF9800"}, {"#FFFFFF", "#FFAAAA", "#FF5A45", "#FF1E00"},
    {"#FFFFFF", "#FFC540", "#FF8C00", "#FF7700"}, {"#FFFE00", "#FFB464", "#FF4100", "#FF1E00"},
};
constexpr int TopComboTier = static_cast<int>(std::size(ComboTiers)) - 1;

}  // namespace

void CombatComboLink::AddCombo(int count) {
    _localComboTime = 0;
    _combo += count;
    ExtensionMethod::ToTableText(*_comboTmp, "Combo");
    _comboCount->SetText(std::to_string(_combo));
    SetComboColor();
    _comboObj->SetActive(true);
    _comboAnimator->SetTrigger("combo");
}

void CombatComboLink::SetComboColor() {
    // Integer division picks the row: 99 hits give 0, 250 give 2, and 700 give 7, which is clamped
    // to the last row, 5.
    const int tier = std::clamp(_combo / HitsPerComboTier, 0, TopComboTier);
    _comboCount->size = tier == TopComboTier ? 170 : 130;
    std::ranges::transform(ComboTiers[tier], _comboCount->gradient.emplace().begin(),
                           [](const char* code) { return glm::vec4(*Colour::Parse(code)); });
}

void CombatComboLink::OnFrame() {
    // The check comes before this frame's time is added, so a chain ends on the frame after the
    // limit is reached.
    if (_localComboTime >= _comboTime && _comboTmp->ActiveInHierarchy()) {
        _comboObj->SetActive(false);
        _localComboTime = 0;
        _combo = 0;
    }
    _localComboTime += Clock::DeltaTime();
}
