#include "screens/crafting/UICraftCook.h"

#include "screens/crafting/UICraftBg.h"
#include "screens/crafting/UICraftCellData.h"
#include "screens/crafting/UIUseCookFilter.h"
#include "ui/UIManager.h"

void UICraftCook::Init() {
    UICraftBase::Init();
    _filter->SetCallback([this](const UIUseCookFilter&) {
        Recipes dishes = RecipesOf("cook");
        std::erase_if(dishes, [this](const auto& dish) { return !_filter->Passes(dish->StatType); });
        ShowRecipes(std::move(dishes));
    });
}

void UICraftCook::Show(const UIOptions&) {
    _filter->FilterClear();
    BeginWith(RecipesOf("cook"));
    EnterKitchen();
}

void UICraftCook::EnterKitchen() {
    if (const CraftRoom* kitchen = UIManager::Instance()->Show<UICraftCookBg>()) Meet(*kitchen);
}

void UICraftCook::Hide() {
    UICraftBase::Hide();
    if (UIManager* screens = UIManager::Instance()) screens->Close<UICraftCookBg>();
}

void UICraftCook::Refresh() {
    UICraftBase::Refresh();
    EnterKitchen();
}

void UICraftCook::OnClickFilterButton() { _filter->Show(); }
