/*
 * Runs the kitchen as a screen of its own, listing recipes of all three kinds narrowed by a filter
 * on the stat they raise. Opening, a changed filter and a refresh all end in the shared list of
 * UICraftBase.
 */
#include "screens/crafting/UICraftCook.h"

#include "screens/crafting/UICraftBg.h"
#include "screens/crafting/UICraftCellData.h"
#include "screens/crafting/UIUseCookFilter.h"
#include "ui/UIManager.h"

void UICraftCook::Init() {
    UICraftBase::Init();
    // Uses ShowRecipes and not BeginWith, so the chosen recipe stays chosen if it passes the new
    // filter.
    _filter->SetCallback([this](const UIUseCookFilter&) { ShowRecipes(FilteredRecipes()); });
}

UICraftBase::Recipes UICraftCook::FilteredRecipes() const {
    Recipes recipes = RecipesOf({"cook", "craft", "like"});
    std::erase_if(recipes, [this](const auto& recipe) { return !_filter->Passes(recipe->StatType); });
    return recipes;
}

void UICraftCook::Show(const UIOptions&) {
    // Cleared first, because FilteredRecipes asks the filter about each recipe.
    _filter->FilterClear();
    BeginWith(FilteredRecipes());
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
