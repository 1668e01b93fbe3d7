/*
 * Turns the events of a hero and one of his skills into what a button shows, and presses into
 * skill input. AddEventsBaisc drops the former binding, then listens to buffs, the skill and,
 * where there is a cost, DP; RemoveEvents undoes this and brings the picture back to rest.
 * Cooldown, DP and combo window meet in shared flags: an open window holds back the cooldown
 * picture and the lack of DP, and _active shows when neither is displayed. A press is remembered,
 * so that letting go, disabling or unbinding can end it.
 */
#include "combat/battle/hud/SkillButton.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/KeyHint.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/ui/Text.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillRows.h"
#include "ui/widgets/ExImage.h"

#include <algorithm>
#include <cmath>

namespace {

// Stands for a cost that can't be paid: any DP below it compares as too little.
constexpr float UnreachableDp = 2147483648.0f;
// Both the length of the animation and the point of the curve at which the icons rest.
constexpr float ReadyAnimationSeconds = 1.5f;

}  // namespace

bool SkillButton::IsStrikerSlot(CharacterState slot) {
    return slot == CharacterState::Skill100 || slot == CharacterState::Skill101;
}

// Only in a squad can a button belong to another hero than the selected one.
bool SkillButton::IsSelectModule() const {
    const CombatControllerBase& battle = *GameManager::CurrentBattle();
    return battle.PlayMode() != PlayType::Squad || battle.SelectModule() == _aiModule;
}

void SkillButton::AddEventsBaisc(::AIModule& unit, CharacterState slot, CharacterState skill, int index) {
    // RemoveEvents has the same guard. Together they keep a striker's button on its first unit.
    if (_aiModule && IsStrikerSlot(_skillState)) return;
    // Has to come before the fields below change, since it needs the old unit, skill and slot to
    // let go of them.
    RemoveEvents();
    _aiModule = &unit;
    _skillState = slot;
    // The slot decides key, overlays and input, the skill decides icon, cost and cooldown. With
    // Skill100 and Skill4, the button shows the icon of Skill4 under the key of Skill100.
    _skillData = unit.GetSkillData(skill);

    unit.OnAddBuffEvent.Add(this, &SkillButton::OnBuffStartEvent);
    unit.OnRemoveBuffEvent.Add(this, &SkillButton::OnBuffEndEvent);
    // Buffs from before the binding are replayed, so that a hero who is silenced already shows it
    // at once.
    for (Buff* buff : unit.GetActiveBuffs()) OnBuffStartEvent(*buff);
    // Runs before the null check so that an empty slot loses its old icon, and before the type is
    // chosen because it sets _needDp and _mpObj.
    UpdateSkillIcon(skill, index);
    if (!_skillData) return;

    // The comparison relies on the order of the enum. Slots outside this range keep the visibility
    // that the caller gave them.
    if (slot >= CharacterState::Dash && slot <= CharacterState::Skill4)
        SetActive(!GameManager::CurrentBattle()->IsIgnoreSkill(slot));
    FollowSkill(*_skillData);
    _skillButtonType = _needDp == 0 ? SkillButtonType::Combo : SkillButtonType::Dp;
    // A skill that is free for the moment, as during the time stop, will cost something again.
    if (_skillButtonType == SkillButtonType::Combo && !_mpObj->ActiveSelf()) return;
    unit.OnDeltaPointChangeEvent.Add(this, &SkillButton::OnDpChangeEvent);
    // Called once by hand, so that the dim is right before the DP first changes.
    OnDpChangeEvent(unit.CurrentDp());
}

void SkillButton::FollowSkill(SkillData& skill) {
    skill.OnSkillCoolTimeStartEvent.Add(this, &SkillButton::OnSkillCoolTimeStartEvent);
    skill.OnSkillCoolTimeChangeEvent.Add(this, &SkillButton::OnSkillCoolTimeChangeEvent);
    skill.OnSkillCoolTimeEndEvent.Add(this, &SkillButton::OnSkillCoolTimeEndEvent);
    skill.OnSkillComboTimeStartEvent.Add(this, &SkillButton::OnSkillComboTimeStartEvent);
    skill.OnSkillComboTimeChangeEvent.Add(this, &SkillButton::SetGageComboFillAmount);
    skill.OnSkillComboTimeEndEvent.Add(this, &SkillButton::OnSkillComboTimeEndEvent);
    skill.CustomSkillOnEvent.Add(this, [this] { SkillOnView(true); });
    skill.CustomSkillOffEvent.Add(this, [this] { SkillOnView(false); });

    // The skill may be in the middle of something when the button joins it, so its present state
    // is replayed. If a combo window is open too, it takes the cooldown picture off again below.
    if (skill.IsCoolTime()) OnSkillCoolTimeStartEvent();
    if (skill.IsStackSkill()) {
        LayOutPips(skill.SkillUseData.MaxStack());
        ShowPips(skill.SkillUseData.LocalStack());
        skill.SkillUseData.OnSkillStackChangeEvent.Add(this, &SkillButton::StackUpdate);
    }
    if (skill.IsComboTime) {
        OnSkillComboTimeStartEvent();
        SetGageComboFillAmount(skill.ComboTimeWeigt());
    }
}

void SkillButton::RemoveEvents() {
    if (_aiModule && IsStrikerSlot(_skillState)) return;
    // Comes first because ending a held press still needs the unit and the slot.
    Release();
    const auto leave = [this](auto&... events) { (events.RemoveAll(this), ...); };
    // The skill is cleared before OnSkillComboTimeEndEvent runs below; otherwise that would bring
    // back the cooldown of the skill just left.
    if (SkillData* skill = std::exchange(_skillData, nullptr))
        leave(skill->OnSkillCoolTimeStartEvent, skill->OnSkillCoolTimeChangeEvent,
              skill->OnSkillCoolTimeEndEvent, skill->OnSkillComboTimeStartEvent,
              skill->OnSkillComboTimeChangeEvent, skill->OnSkillComboTimeEndEvent, skill->CustomSkillOnEvent,
              skill->CustomSkillOffEvent, skill->SkillUseData.OnSkillStackChangeEvent);
    if (::AIModule* unit = std::exchange(_aiModule, nullptr))
        leave(unit->OnAddBuffEvent, unit->OnRemoveBuffEvent, unit->OnDeltaPointChangeEvent);

    StackClear();
    ShowCrowdControl(nullptr);
    OnSkillComboTimeEndEvent();
    SkillCoolTimeImage(false);
    MpDimSwitch(false);
    SkillOnView(false);
    if (PassibleDim) PassibleDim->SetActive(false);
    _readyAnimation.Stop();
    // Stopping the animation can leave the icons at a size in between, so they are set to the end
    // of the curve.
    SkillCoolTimePrograss(ReadyAnimationSeconds);
}

void SkillButton::LayOutPips(int count) {
    // Pips that stand far apart close up, and get narrower for it.
    const float squeeze = std::clamp((_stackGap - 5) * 0.25f, 0.0f, 1.0f);
    // With the default gap of 50 the squeeze is 11.25 clamped to 1, which gives a gap of 35 and
    // pips of 0.7 width. The new gap is kept, and 35 yields 35 again on the next call. A gap of 5
    // or less stays as it is.
    if (squeeze > 0) _stackGap = 35 * squeeze;
    if (!_stackPool.IsInit()) _stackPool.Initialize(_originStack);
    for (int i = 0; i < count; ++i) {
        Object& pip = *_stackPool.GetObject(_originStack->Parent());
        RectTransform& rect = RectTransform::Of(pip);
        pip.GetTransform().SetLocalScale({1 - 0.3f * squeeze, 1, 1});
        // Centres the row: with a gap of 35, three pips lie at -35, 0 and 35, and four at -52.5,
        // -17.5, 17.5 and 52.5.
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        rect.SetAnchoredPosition({_stackGap * fromMiddle, rect.AnchoredPosition().y});
        pip.SetActive(true);
        _stacks.emplace_back(&pip);
    }
}

void SkillButton::ShowPips(int stacks) {
    // Fills from the first pip on: 2 stacks of 3 give on, on, off. Pips without a child aren't
    // counted.
    for (int i = 0; const Object* pip : _stacks)
        if (!pip->Children().empty()) pip->Children().front()->SetActive(i++ < stacks);
}

void SkillButton::ShowGathered(int count, int most) {
    // The pips are laid out anew when the maximum changes; otherwise just their fillings do.
    if (std::ssize(_stacks) != most) {
        StackClear();
        LayOutPips(most);
    }
    ShowPips(count);
}

void SkillButton::StackUpdate(int stacks) {
    ShowPips(stacks);
    // In a squad, the button of a hero who isn't selected goes away with its last stack.
    // OnSkillCoolTimeEndEvent brings it back.
    if (stacks <= 0 && !IsSelectModule()) SetActive(false);
}

void SkillButton::StackClear() {
    // The list is emptied first, so it holds no pip that has gone back to the pool.
    for (Object* pip : std::exchange(_stacks, {})) {
        pip->SetActive(false);
        _stackPool.Dispose(pip);
    }
}

bool SkillButton::UpdateSkillIcon(CharacterState slot, int index) {
    const SkillData* skill = _aiModule ? _aiModule->GetSkillData(slot) : nullptr;
    const Skill_TableData* row = skill ? skill->GetSkillTableData(0) : nullptr;
    // Goes by the cost in the row and not the present one. AddEventsBaisc relies on this to go on
    // following DP for a skill that is free for the moment.
    _mpObj->SetActive(row && row->cost_dp != 0);
    if (!row) {
        UpdateSkillIcon(nullptr);
        _needDp = UnreachableDp;
        _keyHint->Show(KeyCode::None);
        return false;
    }

    // The key is that of the button's own slot, which for a striker differs from the slot passed
    // in.
    if (index == -1)
        _keyHint->Show(GameManager::CurrentBattle()->GetStateToKeycode(_skillState));
    else
        UpdateSkill4Key(index);
    CustomDimmedImage(false);
    UpdateSkillIcon(ResourceManager::Instance()->GetSprite(row->skill_icon));
    // Kept so that ChangeNeedDp can compare a new cost before the DP next changes.
    _currentDp = _aiModule->CurrentDp();
    ShowCost(skill->GetCostDP(*_aiModule, 0), static_cast<float>(row->cost_dp));
    ShowTypeMarks(*row);
    return true;
}

void SkillButton::UpdateSkillIcon(const std::shared_ptr<const Sprite>& sprite) {
    for (ExImage* icon : _skillIcons) {
        icon->sprite = sprite;
        icon->SetEnabled(sprite != nullptr);
    }
}

void SkillButton::UpdateSkill4Key(int index) {
    _keyHint->Show(GameManager::CurrentBattle()->GetIndexToLinkKeycode(index));
}

void SkillButton::ShowTypeMarks(const Skill_TableData& row) {
    const bool isHeld = row.skill_input_type == Consts::SKILL_INPUT_TYPE::key_hold;
    // The linked steps of a combo leave the marks as they were.
    if (!isHeld && row.skill_atk_type == Consts::SKILL_ATK_TYPE::a_combo_link) return;
    const bool isCombo = !isHeld && row.skill_atk_type == Consts::SKILL_ATK_TYPE::a_combo;
    _typeIcon->SetActive(isHeld || isCombo);
    _holdIcon->SetActive(isHeld);
    _comboIcon->SetActive(isCombo);
}

void SkillButton::ShowCost(float needDp, float originNeedDp) {
    _needDp = needDp < 0 ? UnreachableDp : needDp;
    // Cut to one decimal and not rounded, so 12.57 reads as 12.5 and the cost never looks higher
    // than it is.
    if (_displayDp && originNeedDp > 0) _displayDp->SetText(ToText(std::trunc(needDp * 10) / 10));
}

void SkillButton::ChangeNeedDp(float needDp, float originNeedDp) {
    ShowCost(needDp, originNeedDp);
    OnDpChangeEvent(_currentDp);
}

void SkillButton::OnDpChangeEvent(float dp) {
    _currentDp = dp;
    // Having exactly the cost is enough: at a cost of 30, 30 DP leaves the button bright and 29.9
    // dims it.
    MpDimSwitch(dp < _needDp);
}

// The next step of a combo is paid for already.
void SkillButton::MpDimSwitch(bool isShort) {
    // Without this dim _isShortOfDp stays false, and the readiness of the button depends on the
    // cooldown alone.
    if (!_mpDim1) return;
    _isShortOfDp = isShort && _comboTimeEnd;
    _mpDim1->SetActive(_isShortOfDp);
    if (_mpDim2) _mpDim2->SetActive(_isShortOfDp);
    ShowReadiness();
}

void SkillButton::SkillCoolTimeImage(bool shown) {
    _skillCoolTime->SetEnabled(shown);
    _coolTimeDim->SetActive(shown);
    // Serves as state too: ShowReadiness and OnSkillCoolTimeEndEvent read from it whether a
    // cooldown is displayed.
    _deactive->SetActive(shown);
    ShowReadiness();
}

void SkillButton::ShowReadiness() { _active->SetActive(!_deactive->ActiveSelf() && !_isShortOfDp); }

void SkillButton::CustomDimmedImage(bool isActive) {
    if (_customDimmed) _customDimmed->SetActive(isActive);
}

void SkillButton::SkillOnView(bool isOn) {
    if (_skillOn) _skillOn->SetActive(isOn);
}

void SkillButton::DisplayActive() {
    _skillCoolTime->SetText({});
    _coolTimeDim->SetActive(false);
}

// A skill without a cooldown passes through one all the same, which would make the button flicker.
void SkillButton::OnSkillCoolTimeStartEvent() {
    if (!_skillData->IsCoolTime()) return;
    // Text and fill are set even during a combo window, though the picture stays hidden until the
    // window closes.
    OnSkillCoolTimeChangeEvent(_skillData->CoolTimeWeight(), _skillData->CurrentCoolTime);
    if (_comboTimeEnd) SkillCoolTimeImage(true);
}

void SkillButton::OnSkillCoolTimeChangeEvent(float weight, float seconds) {
    _skillCoolTime->SetText(ToText(seconds, "F1"));
    _coolTimeDim->fillAmount = weight;
}

void SkillButton::OnSkillCoolTimeEndEvent() {
    // Read before the next call switches it off. A cooldown that was hidden, as by a combo window,
    // ends without the ready animation.
    const bool wasShown = _deactive->ActiveSelf();
    SkillCoolTimeImage(false);
    if (!IsSelectModule()) SetActive(true);
    if (wasShown) _readyAnimation.Restart(*this, SkillCoolTimeRoutine());
}

Routine SkillButton::SkillCoolTimeRoutine() {
    // Counts in the unit's own time, so the animation slows down with him.
    for (float seconds = 0; seconds < ReadyAnimationSeconds; seconds += _aiModule->UnitDeltaTime()) {
        SkillCoolTimePrograss(seconds);
        co_await NextFrame();
        // The unit may be unbound during the wait, and the loop's next step would read his time.
        if (!_aiModule) break;
    }
    SkillCoolTimePrograss(ReadyAnimationSeconds);
}

void SkillButton::SkillCoolTimePrograss(float seconds) {
    const auto* controller = GetInParent<SkillButtonController>();
    // The curve belongs to the controller above; a button outside one keeps its icon size.
    if (!controller) return;
    for (const ExImage* icon : _skillIcons)
        icon->GetTransform().SetLocalScale(glm::vec3(controller->_skillIconScale(seconds)));
}

void SkillButton::OnSkillComboTimeStartEvent() {
    _comboTimeEnd = false;
    SkillCoolTimeImage(false);
    SetGageComboFillAmount(0);
}

void SkillButton::OnSkillComboTimeEndEvent() {
    // Set before the cooldown is asked for, since OnSkillCoolTimeStartEvent shows nothing while a
    // window is open. A cooldown that began during the window appears now with what is left of it.
    _comboTimeEnd = true;
    SetGageComboFillAmount(0);
    if (_skillData && _skillData->IsCoolTime()) OnSkillCoolTimeStartEvent();
}

void SkillButton::SetGageComboFillAmount(float value) { _gage->fillAmount = value; }

void SkillButton::SkillButtonTypeChangeEvent() {
    _gage->SetActive(_skillButtonType != SkillButtonType::None);
    _gage->colour = _skillButtonType == SkillButtonType::Dp ? _dpColor : _comboColor;
}

// The blind can't use their normal attack, and the silenced nothing else.
Object* SkillButton::OverlayFor(const Buff& buff) const {
    const Consts::BUFF_EFFECT effect = buff.BuffTableData().buff_effect;
    if (_skillState == CharacterState::Skill1)
        return effect == Consts::BUFF_EFFECT::blindness ? _bliendness.Get() : nullptr;
    return effect == Consts::BUFF_EFFECT::silence ? _silence.Get() : nullptr;
}

void SkillButton::OnBuffStartEvent(Buff& buff) {
    if (const Object* overlay = OverlayFor(buff)) ShowCrowdControl(overlay);
}

void SkillButton::OnBuffEndEvent(Buff& buff) {
    if (!OverlayFor(buff)) return;
    // The overlay is cleared and then rebuilt from the other buffs, so of two silences the second
    // keeps it up. The ending buff is skipped because it may still be in the list.
    ShowCrowdControl(nullptr);
    for (Buff* other : _aiModule->GetActiveBuffs())
        if (other != &buff) OnBuffStartEvent(*other);
}

void SkillButton::ShowCrowdControl(const Object* overlay) {
    // Shows the one that matches and hides the other; null hides both.
    for (Object* one : {_bliendness.Get(), _silence.Get()}) one->SetActive(one == overlay);
    // The frame is found as the parent of _silence. If that is the button itself, it is left
    // alone, or the whole button would vanish with the overlay.
    if (Object* frame = _silence->Parent(); frame != &GetObject()) frame->SetActive(overlay);
}

// For the selected hero, a touch does what the slot's key does.
void SkillButton::OnPointerDown(PointerEvent& event) {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (event.button != 0 || !battle || !battle->CanUseController() || !_aiModule || !_skillData) return;
    _isPressed = true;
    if (IsSelectModule())
        battle->ForceSkillActive(battle->GetStateToKeycode(_skillState));
    else
        _aiModule->SkillButtonInputDown(_skillState, true);
}

void SkillButton::OnPointerUp(PointerEvent& event) {
    if (event.button == 0) Release();
}

// A button that goes away under the finger must not leave its skill held.
void SkillButton::OnDisabled() { Release(); }

void SkillButton::Release() {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    // The flag is cleared by the first call, so a release followed by disabling or unbinding ends
    // the press once.
    if (!std::exchange(_isPressed, false) || !battle || !_aiModule) return;
    if (IsSelectModule())
        battle->ForceSkillUnActive(battle->GetStateToKeycode(_skillState));
    else
        _aiModule->SkillButtonInputUp(_skillState);
}
