#pragma once

#include "support/game/TapsTest.h"

#include <string>
#include <vector>

// A player in the lobby who has played the first chapter, so that all contents are open.
class ContentTest : public TapsTest {
protected:
    enum class Monsters { AsShipped, Weakened };

    void SetUp() override;

    // From the lobby through the list of contents.
    void OpenContent(int tab, int place, const std::string& screen);
    // At which tab that list stands.
    static int TabOfList();
    [[nodiscard]] testing::AssertionResult Reaches(const std::string& screen);
    // After the tap that enters: wins the battle, sees its rewards and leaves its result.
    [[nodiscard]] static testing::AssertionResult WinsAndReturns(const std::string& stageTid,
                                                                 Monsters monsters = Monsters::AsShipped);

    // Taps the cell that shows a record, or what has this name in it.
    template <class Cell>
    void TapsCell(int index, const std::string& part = {}) {
        for (Cell* cell : Screens().GetObject().GetAllInChildren<Cell>(false))
            if (cell->DataIndex() == index) return TapsBelow(cell->GetObject(), part);
        ADD_FAILURE() << "no cell shows record " << index;
    }
    void TapsBelow(Object& where, const std::string& part);

    static UIManager& Screens() { return *UIManager::Instance(); }
    static Object& Screen(const std::string& name) { return Screens().GetUIByName(name)->GetObject(); }
    // None unless it is in sight.
    static Object* Seen(std::string_view name) { return World::Current().Find(name); }
};
