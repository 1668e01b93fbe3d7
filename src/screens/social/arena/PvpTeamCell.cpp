/*
 * Shows the hero tiles for forming arena teams and carries out their drag and drop. The pressed
 * PvpDragCell stays where it is while a second tile, _dragCell, follows the pointer and finds the
 * formation slot beneath it. On release the pressed tile reads that slot and reports through the
 * callbacks. SetupTeam has to come first, since without a floating tile presses and drags are
 * ignored.
 */
#include "screens/social/arena/PvpTeamCell.h"

#include "core/Call.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectSensor.h"
#include "screens/social/arena/UIPvpFormationSlot.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"

#include <glm/geometric.hpp>

#include <tuple>

using namespace shorthands;

namespace {

constexpr int FormationBackgroundPriority = 1;

glm::vec3 MiddleOf(Object& widget) {
    const auto corners = RectTransform::Of(widget).WorldCorners();
    // Corners 0 and 2 lie opposite each other, so (0, 0) and (100, 40) give (50, 20).
    return (corners[0] + corners[2]) / 2.0f;
}

}  // namespace

int PvpTeamCellData::CompareTo(const PvpTeamCellData& other) const {
    const auto keyOf = [](const std::string& tid) {
        const auto hero = Player().CharacterInfo.GetSarn(tid);
        return hero ? std::tuple(hero->IsFavorites, hero->Grade, hero->TotalLevel(), tid)
                    : std::tuple(false, 0, 0, tid);
    };
    // The operands are swapped so that the greater key comes first: between two favourites, grade
    // 5 against the other's 3 gives -1. A hero the player doesn't have counts as no favourite,
    // with grade and level 0.
    const auto order = keyOf(other.PcTid) <=> keyOf(PcTid);
    return (order > 0) - (order < 0);
}

void PvpTeamCell::OnCreated() {
    RecordCell::OnCreated();
    auto* sensor = Get<RectSensor>();
    if (!sensor) return;
    const auto follow = [this](RectSensor& other, bool touches) {
        // The background only sets a flag, which OnPointerUp reads to tell a drop outside the
        // formation from one between the slots.
        if (other.priority == FormationBackgroundPriority) _isEnterBg = touches;
        FindSlot();
    };
    sensor->Entered.Add(this, [follow](RectSensor& other) { follow(other, true); });
    sensor->Left.Add(this, [follow](RectSensor& other) { follow(other, false); });
}

void PvpTeamCell::FindSlot() {
    const auto distanceTo = [middle = MiddleOf(GetObject())](const UIPvpFormationSlot& slot) {
        return glm::distance(MiddleOf(slot.GetObject()), middle);
    };
    UIPvpFormationSlot* nearest = nullptr;
    // The sensor is taken for granted here, so the floating tile must carry one.
    for (const Ref<RectSensor>& other : Get<RectSensor>()->Touching()) {
        auto* slot = other ? other->Get<UIPvpFormationSlot>() : nullptr;
        if (slot && (!nearest || distanceTo(*slot) < distanceTo(*nearest))) nearest = slot;
    }
    // Leaving early keeps a lit slot from being switched off and on at each move. Otherwise the
    // old slot is left before the new one is lit, so this tile lights one at most.
    if (_curSlot == nearest) return;
    LeaveSlot();
    _curSlot = nearest;
    if (nearest) nearest->Select();
}

void PvpTeamCell::LeaveSlot() {
    if (_curSlot) _curSlot->DeSelect();
    _curSlot = nullptr;
}

UIPvpFormationSlot* PvpTeamCell::EnterSlot() const { return _curSlot; }

void PvpTeamCell::SetupTeam(PvpDragCell& floating) { _dragCell = &floating; }

void PvpTeamCell::SetCallback(OnDrop onDrop, OnClick onClick) {
    _onPointUp = std::move(onDrop);
    _onClick = std::move(onClick);
}

void PvpTeamCell::SetCallback(std::function<void(const std::string&)> onEmptyDrop) {
    _onEmptyDrop = std::move(onEmptyDrop);
}

void PvpTeamCell::ShowRecord(PvpTeamCellData& data) {
    _curSlot = nullptr;
    UpdateUI(data.PcTid, data.Type, data.Selected, false);
}

void PvpTeamCell::UpdateUI(const std::string& tid, HiddenType type, bool isSelected, bool isSupport) {
    using namespace ExtensionMethod;
    IsSupport = isSupport;
    Tid = tid;
    UpdateHidden(type);
    SetActiveDimmed(isSelected);
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    if (!hero) return;
    SetSprite(*_portraitImage, hero->char_icon_square_02);
    _attributeImage->SetActive(true);
    SarnCharacterPropertyIcon(*_attributeImage, hero->character_style, 1);
    for (const auto& ornament : _attritbuteDecoImages) SetColor(*ornament, hero->character_style);
    SetSprite(*_classImage, GetIconString(hero->class_type));
    SetSprite(*_classTargetImage, GetIconString(hero->class_target));
}

void PvpTeamCell::UpdateHidden(HiddenType type) {
    Type = type;
    _enemyHideObj->SetActive(type == HiddenType::Enemy);
    _myHideObj->SetActive(type == HiddenType::My);
}

void PvpTeamCell::Select(HiddenType type) {
    // Counts for tiles without a record; for the others IsFormation goes by the record's Selected.
    _isFormation = true;
    SetActiveDimmed(true);
    UpdateHidden(type);
}

void PvpTeamCell::DeSelect() {
    _isFormation = false;
    SetActiveDimmed(false);
    UpdateHidden(HiddenType::None);
}

void PvpTeamCell::SetActiveDimmed(bool shown) {
    _selectObj->SetActive(shown);
    SetShown(_formationObj, shown);
}

// The callback gets a copy of the id, because handling the click may refill this tile and change
// Tid.
void PvpTeamCell::OnClickCell() { Call(_onClick, std::string(Tid), IsFormation()); }

void PvpTeamCell::Hide() {
    if (_dragCell) {
        _dragCell->SetActive(false);
        _dragCell->LeaveSlot();
    }
    LeaveSlot();
}

void PvpDragCell::InitDrag() {
    PvpTeamCell::InitDrag();
    _deSelectTimer.Stop();
    _isWaitDeSelect = false;
}

Routine PvpDragCell::WaitDeSelect() {
    _isWaitDeSelect = false;
    // A release after 0.4 seconds stops the timer with the flag still false, so the click counts
    // as a tap; after 1.5 seconds the flag is true and the click is ignored.
    co_await Seconds(1.15f);
    _isWaitDeSelect = true;
}

void PvpDragCell::MoveFloatingTile(const PointerEvent& event) {
    Transform& place = _dragCell->GetTransform();
    // The pointer has no depth, so the tile keeps its own.
    place.SetPosition({event.position, place.Position().z});
    _dragCell->FindSlot();
}

void PvpDragCell::OnPointerDown(PointerEvent& event) {
    if (_isFormation || !_dragCell) return;
    MoveFloatingTile(event);
    _deSelectTimer.Restart(*this, WaitDeSelect());
}

void PvpDragCell::OnDrag(PointerEvent& event) {
    if (_isFormation || !_dragCell) return;
    // True only for the first event of a drag, so the floating tile is filled and shown once. The
    // press has already placed it.
    if (!std::exchange(_isDrag, true)) {
        _dragCell->UpdateUI(Tid, Type, false, false);
        _dragCell->SetActive(true);
    }
    MoveFloatingTile(event);
}

// The click that follows still has to know how long the press was.
void PvpDragCell::OnPointerUp(PointerEvent&) {
    // The base version is named on purpose: the override would clear _isWaitDeSelect, which
    // OnClickDragCell reads next.
    PvpTeamCell::InitDrag();
    _deSelectTimer.Stop();
    if (!_dragCell) return;
    // Copied before the callbacks, which may refill this tile.
    const std::string tid = Tid;
    UIPvpFormationSlot* slot = _dragCell->EnterSlot();
    if (slot && slot->IsEnter()) {
        // A tile without records belongs to the team, which is what the last argument reports.
        if (!_isFormation && !_dragCell->IsSupport)
            Call(_onPointUp, *slot, tid, IsFormation(), !HasRecords());
    } else if (!_dragCell->_isEnterBg && Name() == "Formation") {
        // A hero dragged off the formation is reported first as a click on a placed hero, then as
        // an empty drop.
        Call(_onClick, tid, true);
        Call(_onEmptyDrop, tid);
    }
    // A tile marked as placed started no drag, so it leaves the floating tile alone.
    if (!_isFormation) Hide();
}

void PvpDragCell::OnClickDragCell() {
    // The click is passed on to the roster's tile with the same hero, so both go through one
    // callback path.
    const auto same =
        std::ranges::find_if(_cells, [&](const auto& tile) { return tile && tile->Tid == Tid; });
    if (!_isWaitDeSelect && same != _cells.end()) (*same)->OnClickCell();
}
