/*
 * Switches one crafting screen between three workshops, each with its own recipes, button text and
 * room behind it. Every change goes through ChangeTabData, which lists the recipes, closes the old
 * room and opens the new one, whose host then greets the player.
 */
#include "screens/crafting/UICraft.h"

#include "core/text/TextHelpers.h"
#include "scenes/lobby/hero/TalkBox.h"
#include "screens/crafting/UICraftBg.h"
#include "screens/crafting/UICraftCellData.h"
#include "ui/UIManager.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

// Closes all three, so callers need not know which one is open. Without a screen manager there is
// nothing to do.
void CloseRooms() {
    UIManager* screens = UIManager::Instance();
    if (!screens) return;
    screens->Close<UICraftCookBg>();
    screens->Close<UICraftBg>();
    screens->Close<UICraftRoraRoomBg>();
}

CraftRoom* OpenRoom(UICraft::UICraftTabType type) {
    UIManager& screens = *UIManager::Instance();
    switch (type) {
        case UICraft::UICraftTabType::Cook: return screens.Show<UICraftCookBg>();
        case UICraft::UICraftTabType::Craft: return screens.Show<UICraftBg>();
        case UICraft::UICraftTabType::Likeability: return screens.Show<UICraftRoraRoomBg>();
    }
    return nullptr;
}

}  // namespace

void UICraft::Init() {
    UICraftBase::Init();
    _tab->SetUITabMenu([this](int index) {
        // A report of the workshop already shown is ignored, since changing to it would drop the
        // chosen recipe.
        if (index != ToInt(_tabType)) ChangeTabData(static_cast<UICraftTabType>(index));
    });
}

void UICraft::Show(const UIOptions& options) {
    const Value* tab = options.Find(UIOption::EnumType);
    // A named workshop wins. No options at all mean the kitchen, while options without EnumType
    // keep the current one.
    ChangeTabData(tab ? tab->Get<UICraftTabType>() : options.empty() ? UICraftTabType::Cook : _tabType);
}

void UICraft::ChangeTabData(UICraftTabType type) {
    // The rows follow the order of UICraftTabType, which is their index, so a new workshop needs
    // its row at the same position.
    static constexpr struct {
        const char* storeType;
        const char* button;
    } tabs[] = {{"cook", "str_ui_stage_cook_button_01"},
                {"craft", "str_ui_craft_button"},
                {"like", "str_ui_craft_button"}};
    _tabType = type;
    _buttonText->SetText(ExtensionMethod::ToTableText(tabs[ToInt(type)].button));
    BeginWith(RecipesOf({tabs[ToInt(type)].storeType}));
    CloseRooms();
    EnterRoom();
}

void UICraft::CraftSuccess() {
    UICraftBase::CraftSuccess();
    Host().BuyAction();
}

void UICraft::EnterRoom() {
    _tab->ReturnTab(ToInt(_tabType));
    if (const CraftRoom* room = OpenRoom(_tabType)) Meet(*room);
}

void UICraft::Hide() {
    UICraftBase::Hide();
    CloseRooms();
}

void UICraft::Refresh() {
    UICraftBase::Refresh();
    EnterRoom();
}
