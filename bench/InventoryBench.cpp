#include "LongestFrame.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "screens/items/UIInventory.h"
#include "support/game/LobbyTest.h"
#include "ui/UIManager.h"

#include <benchmark/benchmark.h>

namespace {

class FullBag final : public LobbyTest {
public:
    FullBag() {
        SetUpTestSuite();
        SetUp();
        Give({{"equip_01_aries_t1", 297}});
    }

private:
    void TestBody() override {}
};

// A bag with 300 pieces opens for the first time and once more, and then all of them are picked at once to be
// taken apart.
void Inventory(benchmark::State& state) {
    const FullBag game;
    for (auto _ : state) {
        UIInventory* bag = nullptr;
        const auto open = [&] {
            bag = UIManager::Instance()->Show<UIInventory>(
                {{UIOption::EnumType, Consts::INVENTORY_TAB_TYPE::equipment}});
        };
        state.counters["1 ms to open"] = LongestFrame(open);
        bag->Close();
        state.counters["2 ms to open again"] = LongestFrame(open);
        auto& tiers = *bag->GetObject().GetInChildren<UIEquipmentTierFilter>(true);
        tiers.Show();
        tiers.UpdateFilterList(InventoryFilterData(Consts::EQUIP_GRADE::t1));
        state.counters["3 ms to pick all"] = LongestFrame([&] { tiers.OnClickSubmit(); });
    }
}
BENCHMARK(Inventory)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
