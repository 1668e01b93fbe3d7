/*
 * Hands out the shared managers; Session and RedDots dereference Instance(), which therefore must
 * not be null, while the two screen helpers test for a UIManager first.
 */
#include "state/Shorthands.h"

#include "net/RestApiManager.h"
#include "state/RedDotManager.h"
#include "ui/UIManager.h"

RestApiManager& shorthands::Session() { return *RestApiManager::Instance(); }
RedDotManager& shorthands::RedDots() { return *RedDotManager::Instance(); }

void shorthands::Toast(const std::string& textOrId) {
    if (UIManager* screens = UIManager::Instance()) screens->ShowToastMessage(textOrId);
}

UIBase* shorthands::ScreenInSight(const std::string& name) {
    const UIManager* screens = UIManager::Instance();
    return screens && screens->IsInSight(name) ? screens->GetUIByName(name) : nullptr;
}
