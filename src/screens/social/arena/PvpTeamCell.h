#pragma once

#include "engine/base/Enum.h"
#include "engine/ui/PointerEvents.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class Image;
class PvpDragCell;
class RectSensor;
class UIPvpFormationSlot;

// Whose hero is hidden from the other side by the rules of a tier.
ENUM(HiddenType, None = 0, My = 1, Enemy = 2)

struct PvpTeamCellData {
    std::string PcTid;
    HiddenType Type{};
    bool Selected = false;  // the hero stands in the team

    // Below 0 this one comes first: favourites, then the higher grade, level and id.
    int CompareTo(const PvpTeamCellData& other) const;
};

// A hero on the screens that form teams for the arena. With a `RectSensor` beside it, it knows the position
// of the formation that it is over.
class PvpTeamCell : public RecordCell<PvpTeamCellData> {
public:
    using OnDrop =
        std::function<void(UIPvpFormationSlot& slot, const std::string& tid, bool isPlaced, bool isTeamTile)>;
    using OnClick = std::function<void(const std::string& tid, bool isPlaced)>;

    // For the tiles of the team: those of the roster, and the one tile that follows the finger.
    void SetListCells(std::vector<Ref<PvpTeamCell>> roster) { _cells = std::move(roster); }
    void SetupTeam(PvpDragCell& floating);
    void SetCallback(OnDrop onDrop, OnClick onClick);
    void SetCallback(std::function<void(const std::string& tid)> onEmptyDrop);

    void UpdateUI(const std::string& tid, HiddenType type, bool isSelected, bool isSupport);
    void UpdateHidden(HiddenType type);
    void Select(HiddenType type);
    void DeSelect();
    void SetActiveDimmed(bool shown);
    bool IsFormation() const { return Record() ? Record()->Selected : _isFormation; }
    UIPvpFormationSlot* EnterSlot() const;

    void OnClickCell();
    // Ends a drag: the floating tile goes, and no position is lit.
    void Hide();
    virtual void InitDrag() { _isDrag = false; }

    std::string Tid;
    HiddenType Type{};
    bool IsSupport = false;

    void OnCreated() override;

    FIELDS(PvpTeamCell, _portraitImage, _attributeImage, _classImage, _classTargetImage,
           _attritbuteDecoImages, _selectObj, _enemyHideObj, _myHideObj)
    OPTIONAL_FIELDS(PvpTeamCell, _formationObj)
    OPTIONAL_OPERATIONS(PvpTeamCell, OnClickCell)

protected:
    // The tile is larger than the gaps between the positions: of those that it touches, the one nearest to
    // its middle, and so to the finger, is meant.
    void FindSlot();

    bool _isDrag = false;
    bool _isFormation = false;  // marked as placed; such a tile can't be dragged
    bool _isEnterBg = false;
    Ref<PvpDragCell> _dragCell;
    std::vector<Ref<PvpTeamCell>> _cells;
    OnDrop _onPointUp;
    OnClick _onClick;
    std::function<void(const std::string&)> _onEmptyDrop;

private:
    void ShowRecord(PvpTeamCellData& data) override;
    void LeaveSlot();

    Ref<Image> _portraitImage;
    Ref<Image> _attributeImage;
    Ref<Image> _classImage;
    Ref<Image> _classTargetImage;
    std::vector<Ref<Image>> _attritbuteDecoImages;
    Ref<Object> _selectObj;
    Ref<Object> _formationObj;
    Ref<Object> _enemyHideObj;
    Ref<Object> _myHideObj;
    Ref<UIPvpFormationSlot> _curSlot;
};

// A hero of the team, who can be dragged to another position, or out of the team when the tile is named
// "Formation". The tile that follows the finger is one of these, too.
class PvpDragCell final : public PvpTeamCell,
                          public PointerDownHandler,
                          public PointerUpHandler,
                          public DragHandler {
public:
    void InitDrag() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    // A short tap counts as one on the same hero in the roster.
    void OnClickDragCell();

    void OnDisabled() override { InitDrag(); }

    OPTIONAL_OPERATIONS(PvpDragCell, OnClickDragCell)

private:
    Routine WaitDeSelect();
    void MoveFloatingTile(const PointerEvent& event);

    bool _isWaitDeSelect = false;
    RoutineSlot _deSelectTimer;
};
