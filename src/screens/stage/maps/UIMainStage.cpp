/*
 * Leads from the adventure menu to other screens and closes the menu behind it.
 */
#include "screens/stage/maps/UIMainStage.h"

#include "net/RestApiManager.h"
#include "screens/contents/dungeons/UIInfinity.h"
#include "state/ranking/RankData.h"
#include "ui/UIManager.h"

void UIMainStage::LeaveFor(const std::string& screen) {
    UIManager::Instance()->Show(screen);
    Close(true);
}

void UIMainStage::OnClickOpenInfinity() {
    // The callback captures nothing of this menu, so it can still run after the menu has closed.
    RestApiManager::Instance()->RequestInfinityGetMyRanking([](JToken reply) {
        using ExtensionMethod::Member;
        const RankData rank(Member(Member(reply, "result"), "rankData"));
        UIManager::Instance()->Show<UIInfinity>({{UIOption::Data, rank}});
    });
    Close(true);
}
