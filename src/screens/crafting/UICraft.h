#pragma once

#include "engine/base/Enum.h"
#include "screens/crafting/UICraftBase.h"

class UITabMenu;

// The three workshops: the kitchen, the forge and the room where gifts are made. Each has its own host, who
// stands in a screen of its own behind this one.
//
// Options: EnumType (`UICraftTabType`: the workshop; without any options it is the kitchen).
class UICraft final : public UICraftBase {
public:
    ENUM_IN_CLASS(UICraftTabType, Cook, Craft, Likeability)

    void Init() override;
    void Show(const UIOptions& options) override;
    void Hide() override;
    void Refresh() override;
    void ChangeTabData(UICraftTabType type);

    FIELDS(UICraft, _tab, _buttonText)

private:
    void CraftSuccess() override;
    void EnterRoom();

    Ref<UITabMenu> _tab;
    Ref<ExTMPUI> _buttonText;
    UICraftTabType _tabType{};
};
