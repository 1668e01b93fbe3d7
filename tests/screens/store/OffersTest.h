#pragma once

#include "net/ServerCanvas.h"
#include "support/game/RoadTest.h"
#include "ui/UIPopupAlert.h"

// A player in the lobby who looks into his mail, his quests and the stores.
class OffersTest : public RoadTest {
protected:
    // The cells of a list in sight, in its order.
    template <class Cell>
    static std::vector<Cell*> Cells(const std::string& screen) {
        auto cells = UIManager::Instance()->GetUIByName(screen)->GetObject().GetAllInChildren<Cell>(false);
        std::ranges::sort(cells, {}, [](const Cell* cell) { return cell->DataIndex(); });
        return cells;
    }
    static Object& Of(const std::string& screen) {
        return UIManager::Instance()->GetUIByName(screen)->GetObject();
    }

    // Closes the list of rewards, and says whether there was one.
    bool CloseRewards() {
        UIBase* list = UIManager::Instance()->GetUIByName("UIRewardList");
        if (!list || !list->ActiveInHierarchy()) return false;
        Pass(2);
        list->Close(true);
        Rest();
        return true;
    }

    void DismissRefusal() {
        Settle();
        EXPECT_EQ(ServerMessage(), "Not now.");
        ServerCanvas::Current()->OpenAlert()->OnClickOk();
        peer->GoBetween = {};
        Rest();
    }
};
