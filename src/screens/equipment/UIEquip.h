#pragma once

#include "engine/base/Fields.h"
#include "net/RestRequest.h"
#include "screens/equipment/EquipMenuType.h"
#include "ui/UIBase.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Animator;
class EquipInfo;
class ExImage;
class ExTMPUI;
class UIEquipBase;
class UIEquipCharacterInfo;
class UITabMenu;

// Where one piece of equipment, or one infinity pack, is made stronger. Each way has a page, a `UIEquipBase`.
//
// Options: Tid (the piece's id, or its row for one out of a stack), Info (its record, if a hero wears it out
// of a stack), Name (the hero that it is opened for), Index (his preset), EnumType (`EquipMenuType`: the
// first page), Callback (`std::function<void()>`: something has changed), Callback2 (`PieceCallback`: which
// piece). Without Tid it shows the piece of the last time, or the player's best.
class UIEquip final : public UIBase {
public:
    // Hears of the piece after each change; it may have got an id of its own by it.
    using PieceCallback =
        std::function<void(const std::string& uid, int preset, const std::shared_ptr<EquipInfo>& piece)>;

    UIEquip() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;

    // Another screen has just opened this one and wants a certain page.
    void OnClickTabOtherScene(EquipMenuType type);
    void SetCloseCallback(std::function<void()> callback) { _closeCallback = std::move(callback); }
    void OnClickBack();
    // For tiers whose levels name a material of their own: says when the player has too little for the next.
    void OnClickReinforce();

    std::shared_ptr<EquipInfo> CurEquipInfo;
    std::string EquipCharacter;  // for whom it was opened; may be empty
    int EquipPresetIndex = 0;

    // For the pages. A piece out of a stack gets an id of its own before it can grow; what `next` then asks
    // for is part of the request that is given back. There may be nothing to ask.
    RestRequest CheckUUID(std::function<RestRequest(const std::string& uid)> next);
    // Draws everything anew, and tells whoever opened the screen.
    void PieceHasChanged();
    void UpdateUI();
    // Covers the screen for a moment of sparks, then goes on.
    void PlayReinforceAnim(std::function<void()> then);

    FIELDS(UIEquip, _uiTabMenu, _pages, _equipIcon, _equipName, _equipChar, _engraveLockIcon, _reinforceAnim,
           _emptyObj)
    OPTIONAL_OPERATIONS(UIEquip, OnClickBack)

private:
    std::shared_ptr<EquipInfo> Find(const std::string& key) const;
    bool CanBeEngraved() const;
    void OnClickTab(int index);
    void ShowPage(EquipMenuType type);
    void ShowPiece();
    Routine ReinforceAnim(std::function<void()> then);

    Ref<UITabMenu> _uiTabMenu;
    std::vector<Ref<UIEquipBase>> _pages;
    Ref<ExImage> _equipIcon;
    Ref<ExTMPUI> _equipName;
    Ref<UIEquipCharacterInfo> _equipChar;
    Ref<Object> _engraveLockIcon;
    Ref<Animator> _reinforceAnim;  // stops every touch while it is shown
    Ref<Object> _emptyObj;         // the player has no piece at all

    EquipMenuType _equipMenuType = EquipMenuType::Info;
    std::function<void()> _closeCallback;
    std::function<void()> UIUpdateCallback;
    PieceCallback _pieceCallback;
    RoutineSlot _animCo;
};

// The round portrait of the hero who wears the piece.
class UIEquipCharacterInfo final : public Component {
public:
    // Hidden without a hero.
    void Init(const std::string& heroTid);

    FIELDS(UIEquipCharacterInfo, _charIcon)

private:
    Ref<ExImage> _charIcon;
};
