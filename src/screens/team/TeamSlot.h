#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/ui/PointerEvents.h"
#include "tables/battle/StageRows.h"

#include <functional>
#include <memory>
#include <optional>

class CanvasGroup;
class HeroCard;
class RectSensor;
class SarnInfo;
class UITeam;

// The card of one hero on the formation screen. A tap chooses another hero for its place; dragged onto
// another place, it swaps the two. The last place that it was dragged over counts, wherever it is let go.
class TeamSlot final : public Component,
                       public PointerDownHandler,
                       public PointerUpHandler,
                       public DragHandler {
public:
    // `dragEnded` puts the card back.
    void Init(UITeam& screen, int index, std::function<void()> dragEnded);
    // None empties it. The boss raid marks heroes that have fought.
    void SetSlot(std::shared_ptr<SarnInfo> hero, Consts::CONTENTS_TYPE_ID content);
    const std::shared_ptr<SarnInfo>& Hero() const { return sarnData; }

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDisabled() override { EndPress(); }

    FIELDS(TeamSlot, slotMain, _card, _sensor, _isUsedImage, _isStoryImage, _supportImage)

private:
    void OnEntered(RectSensor& other);
    void EndPress();

    Ref<Object> slotMain;
    Ref<HeroCard> _card;
    Ref<RectSensor> _sensor;
    Ref<Object> _isUsedImage;
    Ref<Object> _isStoryImage;
    Ref<Object> _supportImage;

    Ref<UITeam> _uiTeam;
    int _index = 0;
    std::function<void()> _onDragEndCallback;
    std::shared_ptr<SarnInfo> sarnData;
    bool _isPress = false;
    bool _isDrag = false;
    std::optional<int> _targetIndex;
};

// One place of the team, which holds a card and which cards are dropped on.
class UITeamCharacterSlot final : public Component {
public:
    void Init(UITeam& screen);
    void UpdateUI();
    void UpdateSelectEffect(bool isOn) { _selectObject->SetActive(isOn); }
    // Puts the card back into its place.
    void SetTeamSlot();

    TeamSlot& Slot() const { return *_teamSlot; }
    int SlotIndex() const { return _slotIndex; }

    FIELDS(UITeamCharacterSlot, _selectObject, _emptySlotLayer, _teamSlot, _slotIndex)

private:
    Ref<Object> _selectObject;
    Ref<Object> _emptySlotLayer;
    Ref<TeamSlot> _teamSlot;
    int _slotIndex = 0;
};
