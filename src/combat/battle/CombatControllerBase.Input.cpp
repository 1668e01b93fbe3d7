/*
 * Turns keys, pad, stick and mouse into movement and skill presses for the selected hero.
 * SetController picks the key data of a controller type and hands the coupler a down and an up
 * action per key group; InputData then reads the direction and lets the coupler work through the
 * skill keys. A press the hero can't obey yet waits in _input.keptPress, and a later InputData
 * replays it once he can act. The keycode getters read the same tables the other way, from a slot
 * or hero index to the key that belongs to it.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/AutoButtonController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/Cases.h"
#include "core/GameManager.h"
#include "core/input/ControllerCombiner.h"
#include "core/input/Joystick.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <array>
#include <optional>

namespace {

using KeysField = KeyCodeGroup ControllerData::*;

// KeyBindings walks this table to bind keys, and SkillKeys searches it for the group of a slot. It
// holds pointers to members rather than keys, so it fits whichever ControllerData is selected. A
// slot that isn't listed has no key.
constexpr std::pair<CharacterState, KeysField> KeysOfSlots[] = {
    {CharacterState::Skill1, &ControllerData::_skill1},
    {CharacterState::Skill2, &ControllerData::_skill2},
    {CharacterState::Skill3, &ControllerData::_skill3},
    {CharacterState::Skill4, &ControllerData::_skill4},
    {CharacterState::Skill5, &ControllerData::_skill5},
    {CharacterState::Skill6, &ControllerData::_skill6},
    {CharacterState::Skill7, &ControllerData::_skill7},
    {CharacterState::Skill8, &ControllerData::_skill8},
    {CharacterState::Skill9, &ControllerData::_skill9},
    {CharacterState::Skill10, &ControllerData::_skill10},
    {CharacterState::Skill11, &ControllerData::_skill11},
    {CharacterState::Dash, &ControllerData::_dash},
    {CharacterState::Skill100, &ControllerData::_skill100},
    {CharacterState::Skill101, &ControllerData::_skill101},
};

// The place in this array is the hero's index, so indices 0 to 3 have keys and LinkKeys answers
// null for others.
constexpr std::array<KeysField, 4> KeysOfHeroes{&ControllerData::_linkSkill1, &ControllerData::_linkSkill2,
                                                &ControllerData::_linkSkill3, &ControllerData::_linkSkill4};

// A running skill holds the hero back unless its cancel state is AllWithMove, and so does a hit or
// a buff that bars either moving or skills. SkillActive asks this before keeping a press and
// TakeKeptPress before giving it back, so both must go by the same rule.
bool CanAct(const AIModule& hero) {
    const bool isFree = !hero.IsSkillActive() || hero.GetSkillCancelState() == SkillCancelState::AllWithMove;
    return isFree && hero.GetHitState() == HitState::None && hero.BuffPassMove() && hero.BuffPassSkill();
}

// At a computer there are keys or a pad instead.
bool HasStickOnScreen(ControllerType type, const ControllerData& keys) {
    const bool isOnPc = GameManager::Instance()->CurrentPlatform() == Consts::BuildPlatform::Windows;
    // The key data must list the joystick as a way to move. Then type Mobile shows it even on
    // Windows, while other types show it on other platforms alone.
    return std::ranges::count(keys.moveBy, MoveSource::Joystick) > 0 &&
           (type == ControllerType::Mobile || !isOnPc);
}

// Null stands for a slot or hero without keys and becomes KeyCode::None, so the getters below need
// no check of their own.
KeyCode FirstKeyOf(const KeyCodeGroup* keys) { return keys ? keys->KeyCode1 : KeyCode::None; }

}  // namespace

void CombatControllerBase::SetUseController(ControllType holder) {
    _input.holder = holder;
    if (holder == ControllType::CanUse) return;
    // A press kept from before could otherwise still be carried out after control is given back.
    _input.keptPress = {};
    if (_selectModule) _selectModule->InputVelocityClear();
    // Who was about to come in doesn't burst into a story. Skills end their aims themselves.
    if (IsBringingIn()) TimeSclaeEventStop(false);
}

void CombatControllerBase::SetController(ControllerType type) {
    _input.coupler.InitControllerType(type);
    GameManager::Instance()->Controller.SetValue(type);

    // Read after InitControllerType has been given the new type, since the stick and all bindings
    // below are built from this data.
    const ControllerData* keys = _input.coupler.SelectControllerData();
    ::Joystick* stick = Joystick();
    if (stick) stick->SetActive(keys && HasStickOnScreen(type, *keys));
    // Without key data the stick has been hidden above, and the coupler is still called, with
    // empty events and bindings.
    if (!keys) return _input.coupler.SetControllerType(stick, {}, {});
    _input.coupler.SetControllerType(stick,
                                     {.OnStop = [this] { _input.isMove = false; },
                                      .OnMove = [this] { OnMove(); },
                                      .OnSwap = [this] { SwapByRightStick(); }},
                                     KeyBindings(*keys, type == ControllerType::XBoxPad));
}

// A hero's slots change in mid-fight, so they are asked for when the key is pressed.
InputEventData CombatControllerBase::SkillBinding(CharacterState input) {
    // Gives the slot the button stands for at this moment: Skill1 goes through SelectNormalSkill,
    // other inputs through SelectSkillState. Without a selected hero the input comes back
    // unchanged.
    const auto slot = [this, input] {
        if (!_selectModule) return input;
        return input == CharacterState::Skill1 ? _selectModule->SelectNormalSkill()
                                               : _selectModule->SelectSkillState(input);
    };
    // When the hero or his slot has changed meanwhile, the release still reaches the one that was pressed.
    struct Press {
        Ref<AIModule> hero;
        CharacterState slot;
    };
    // Shared, because the down and up actions are separate closures and the release must see what
    // the press has written.
    const auto press = std::make_shared<Press>();
    const auto down = [this, slot, press] {
        *press = {_selectModule, slot()};
        SkillActive(press->slot);
    };
    const auto up = [this, slot, press] {
        // Taken out, so that a second release without a new press doesn't reach the former hero
        // again.
        const Ref<AIModule> hero = std::exchange(press->hero, nullptr);
        // If hero A is pressed and B is selected before the release, A gets the release here and B
        // gets one below. If neither hero nor slot has changed, this is skipped and the hero is
        // released just once.
        if (hero && (hero != _selectModule || press->slot != slot())) hero->SkillButtonInputUp(press->slot);
        SkillUnActive(slot());
    };
    return {down, up};
}

// The keys passed in must be those the coupler has selected: LinkKeys looks there by itself, and
// its result is used below without a null check.
ControlleCoupler::SkillEvents CombatControllerBase::KeyBindings(const ControllerData& keys, bool isPad) {
    ::ControlleCoupler::SkillEvents bindings;
    // A key presses the button that shows it, so a press while that is hidden is lost. What the key holds can
    // still be let go.
    const auto bind = [&](const KeyCodeGroup& group, InputEventData actions) {
        const auto press = [this, down = std::move(actions.KeyDown)] {
            if (ShowsButtons()) Call(down);
        };
        bindings.emplace_back(group, InputEventData{press, std::move(actions.KeyUp)});
    };
    // Dash is let in beside what IsSkillSlot accepts. Table entries left out here get no binding,
    // but SkillKeys still finds their keys.
    for (const auto& [slot, group] : KeysOfSlots)
        if (IsSkillSlot(slot) || slot == CharacterState::Dash) bind(keys.*group, SkillBinding(slot));
    bind(keys._theWorld, {.KeyDown = [this] { TheWorldEvent(); }});
    for (int index = 0; index < std::ssize(KeysOfHeroes); ++index)
        bind(*LinkKeys(index), {[this, index] { SelectCharacterSwapSkillDown(index); },
                                [this, index] { SelectCharacterSwapSkillUp(index); }});
    // There is no down action here, so hidden buttons don't stop it. On a pad the aim is begun by
    // SwapByRightStick.
    if (isPad)
        bind(keys._swap, {.KeyUp = [this] {
                 if (_selectModule) SelectCharacterSwapSkillUp(_selectModule->Index());
             }});
    bind(keys._auto, {.KeyDown = [this] {
             auto* button = AutoButtonController();
             if (button && IsAutoCombatUnLock()) button->AutoButtonClick();
         }});
    // Decided while binding, so a change of team type shows in these keys after the next
    // SetController.
    if (!isPad && SelectedTeamType() == PlayType::Squad) {
        bind(keys._preCharacter, {.KeyDown = [this] { ChangePreSelectCharacter(); }});
        bind(keys._nextCharacter, {.KeyDown = [this] { ChangeNextSelectCharacter(); }});
    }
    return bindings;
}

void CombatControllerBase::OnMove() {
    ToForceAutoOff();
    if (_selectModule) _selectModule->AiStateSwipeDelayReset();
    // Stays true until the coupler calls OnStop. InputData keeps isMoveInput apart from it, worked
    // out anew from the direction.
    _input.isMove = true;
    OnMoveEvent.Raise();
}

// Up, left, right and down stand for the four heroes; a diagonal for none.
void CombatControllerBase::SwapByRightStick() {
    if (!ShowsButtons()) return;
    const glm::vec2 stick = ControllerCombiner::GetRightStickDirection();
    // A stick at rest, (0, 0), ends here too.
    if (std::abs(stick.x) == std::abs(stick.y)) return;
    const bool isSideways = std::abs(stick.x) > std::abs(stick.y);
    // For (-0.8, 0.3) the sideways part is larger and negative, which gives hero 1; (0.2, -0.9)
    // gives hero 3.
    const int index = isSideways ? (stick.x < 0 ? 1 : 2) : (stick.y < 0 ? 3 : 0);
    SelectCharacterSwapSkillDown(index, {.fromPad = true});
}

void CombatControllerBase::InputData() {
    if (!_selectModule) return;
    // Counted in the hero's own time and ahead of the returns below, so a kept press grows old
    // even while skill input is barred.
    _input.keptPress.secondsLeft -= _selectModule->UnitDeltaTime();
    // In a pause the arrows and the stick lead through its buttons.
    const glm::vec2 direction = IsPause() ? glm::vec2(0) : _input.coupler.InputUpdate();
    _input.isMoveInput = direction != glm::vec2(0);
    _selectModule->HorizontalValue = direction.x;
    _selectModule->VerticalValue = direction.y;
    // A click says no direction, but takes over from automatic play as well, unless a widget is there.
    if (!IsPause() && _input.coupler.WalksByMouse() && Input::MouseDown(1) &&
        !EventSystem::TopHit(Input::MouseDownPosition(1)))
        ToForceAutoOff();
    if (!UseSkillInput()) return;
    _input.coupler.SkillInput2();
    // Asked again, because what SkillInput2 sets off may have started a pause or barred the input.
    if (IsPause() || !UseSkillInput()) return;
    if (const auto slot = TakeKeptPress()) {
        const KeyCodeGroup* keys = SkillKeys(*slot);
        // Looked up before the forced press below. A button still held will bring its own release
        // later; for one already let go, the release is supplied at once so that the skill doesn't
        // stay pressed.
        const bool isHeld = _selectModule->IsPress(*slot) || (keys && keys->KeyPress());
        // The skill on this button may have changed since.
        const KeyCode key = GetStateToKeycode(*slot);
        ForceSkillActive(key);
        if (!isHeld) ForceSkillUnActive(key);
    }
    // A hero who may move takes the ordinary path. For one who may not, the lines below let two
    // keys through and merely keep the presses of skill keys.
    if (_selectModule->BuffPassMove()) return _input.coupler.SkillInput1();
    // The buttons on the screen do this for whoever reels as well.
    if (const ControllerData* keys = _input.coupler.SelectControllerData())
        for (const KeyCodeGroup* group : {&keys->_theWorld, &keys->_auto})
            if (group->KeyDownOnField()) ForceSkillActive(group->MainKey());
    // If several keys go down together, the last in table order is kept, since each KeepPress
    // replaces the one before.
    for (const auto& [slot, group] : KeysOfSlots)
        if (const KeyCodeGroup* keys = SkillKeys(slot); keys && keys->KeyDownOnField()) KeepPress(slot);
}

void CombatControllerBase::KeepPress(CharacterState slot) {
    // Runs down by the hero's UnitDeltaTime, so it isn't always real seconds.
    constexpr float longestWait = 0.8f;
    // There is room for one press. The hero is noted so that another one doesn't carry it out, and
    // wasAutomatic so that TakeKeptPress can tell whether automatic play began later.
    _input.keptPress = {.slot = slot,
                        .hero = _selectModule,
                        .secondsLeft = longestWait,
                        .wasAutomatic = _selectModule->IsAutomatic()};
}

// Of a hero who can act by now, once. Whoever has switched to automatic play since then wants to keep it.
std::optional<CharacterState> CombatControllerBase::TakeKeptPress() {
    // A press of another hero, or of one still busy, is left where it is and goes on running down.
    if (_input.keptPress.hero != _selectModule || !CanAct(*_selectModule)) return std::nullopt;
    // Emptied before it is judged, so a press that came too late is dropped as well.
    const KeptPress press = std::exchange(_input.keptPress, {});
    // After 0.5 of the 0.8 seconds, 0.3 are left and the press counts; after 0.9 it stands at -0.1
    // and is lost.
    const bool isMeant = press.secondsLeft >= 0 && (press.wasAutomatic || !_selectModule->IsAutomatic());
    return isMeant ? std::optional(press.slot) : std::nullopt;
}

void CombatControllerBase::SkillActive(CharacterState state) {
    if (!_selectModule || IsIgnoreSkill(state)) return;
    // What the hero had chosen by himself gives way.
    if (_selectModule->IsAutomatic() && !_selectModule->IsSkillPlay())
        _selectModule->SetCurrentActiveSkill(CharacterState::None);
    // The active skill and the use count are noted before the press, because comparing them
    // afterwards is how this method learns whether the hero obeyed.
    const CharacterState before = _selectModule->RealActiveSkill();
    const SkillData* skill = _selectModule->GetSkillData(state);
    const int uses = skill ? skill->UseCount() : 0;
    _selectModule->SkillButtonInputDown(state);
    skill = _selectModule->GetSkillData(state);  // the press may have changed it
    const bool isReady = skill && skill->State() == SkillState::Ready && !skill->IsCoolTime();
    const bool isUsed = skill && skill->UseCount() > uses;  // also one that needs no cast
    if (_selectModule->RealActiveSkill() != before || isUsed)
        _input.keptPress = {};  // he has gone on to something else
    else if (isReady && before != state && !CanAct(*_selectModule))
        KeepPress(state);
}

void CombatControllerBase::SkillUnActive(CharacterState state) {
    if (_selectModule) _selectModule->SkillButtonInputUp(state);
}

void CombatControllerBase::UpdateUserSkillInput(const std::string& key, bool blocked) {
    // Blocks are held by key, so lifting one leaves those under other keys in place.
    if (blocked)
        _input.skillBlockers.Add(key);
    else
        _input.skillBlockers.Remove(key);
}

// The result points into the selected ControllerData, so look it up anew after a change of
// controller instead of storing it.
const KeyCodeGroup* CombatControllerBase::SkillKeys(CharacterState state) const {
    const ControllerData* keys = _input.coupler.SelectControllerData();
    for (const auto& [slot, group] : KeysOfSlots)
        if (keys && slot == state) return &(keys->*group);
    return nullptr;
}

const KeyCodeGroup* CombatControllerBase::LinkKeys(int index) const {
    const ControllerData* keys = _input.coupler.SelectControllerData();
    if (!keys || index < 0 || index >= std::ssize(KeysOfHeroes)) return nullptr;
    return &(keys->*KeysOfHeroes[index]);
}

// The second forms of skills are on the buttons of their first.
KeyCode CombatControllerBase::GetStateToKeycode(CharacterState state) const {
    using enum CharacterState;
    // Skill7 is looked up as Skill2, and a slot without a case as itself. Skill9 becomes None,
    // which KeysOfSlots doesn't list, so its answer is KeyCode::None although the table has keys
    // for it.
    return FirstKeyOf(SkillKeys(CaseOf<CharacterState>(
        state, {{Skill7, Skill2}, {Skill8, Skill3}, {Skill9, None}, {Skill11, Skill1}}, state)));
}

KeyCode CombatControllerBase::GetTheWorldKeycode() const {
    const ControllerData* keys = _input.coupler.SelectControllerData();
    return keys ? keys->_theWorld.KeyCode1 : KeyCode::None;
}

KeyCode CombatControllerBase::GetIndexToLinkKeycode(int index) const { return FirstKeyOf(LinkKeys(index)); }

KeyCode CombatControllerBase::GetIndexToChangeKeycode(int index) const {
    // The same group as for the link keycode, but answered with its MainKey instead of KeyCode1.
    const KeyCodeGroup* keys = LinkKeys(index);
    return keys ? keys->MainKey() : KeyCode::None;
}
