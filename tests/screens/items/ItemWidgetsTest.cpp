#include "engine/content/Assets.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "screens/items/details/PieceTexts.h"
#include "screens/items/details/UIHopaeReinforceEffect.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"
#include "screens/items/details/UIPopupSelectStat.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "support/game/SignedInTest.h"
#include "ui/UIManager.h"
#include "ui/widgets/UICheckBox.h"

namespace {

constexpr const char* Noa = "CH_noa_01";

class ItemWidgetsTest : public SignedInTest {
protected:
    template <class T>
    static T& Make(const std::string& key, Object* parent = nullptr) {
        Object& canvas = UIManager::Instance()->GetCanvas(Consts::UICanvasType::UI)->GetObject();
        Object& made = *Assets::Current().Instantiate(key, parent ? parent : &canvas);
        made.SetActive(true);
        return *made.Get<T>();
    }
    static std::string TextsOf(const std::string& packTid, int level) {
        EquipInfo pack;
        pack.Init(packTid, level);
        const auto texts = PieceTexts::OfPack(pack);
        return texts ? texts->steps : "none";
    }
};

// Three pieces make a set, six make it twice. A piece that the hero doesn't wear counts as the next one.
TEST_F(ItemWidgetsTest, APieceSaysHowFarItsSetIs) {
    server::Goods goods{{"equip_01_aries_t2", 1}};
    for (int slot = 1; slot <= 6; ++slot) goods[fmt::format("equip_0{}_aries_t1", slot)] = 1;
    Give(goods);
    const auto noa = State().CharacterInfo.GetSarn(Noa);
    auto& panel = Make<UIPopupEquipmentInfo>("items/PieceInfo");
    panel.SelectCharacterTid = Noa;
    const auto says = [&](const EquipInfo& piece) {
        panel.UpdateEquipmentUI(piece.Uid, 0);
        return TextOf(panel.GetObject(), "equipSetCountText").substr(0, 1);
    };
    const auto spare = State().GetEquipInfos("equip_01_aries_t2").front();
    std::string worn, next = says(*spare);
    for (int slot = 1; slot <= 6; ++slot) {
        const auto piece = State().GetEquipInfos(fmt::format("equip_0{}_aries_t1", slot)).front();
        noa->Equip(0, piece->ItemType, piece);
        worn += says(*piece);
        next += says(*spare);
    }
    EXPECT_EQ(worn, "123123");
    EXPECT_EQ(next, "0120123");
}

TEST_F(ItemWidgetsTest, AStepOfAPackIsGreyUntilItIsReached) {
    const auto greyIn = [](const std::string& text) {
        int count = 0;
        for (std::size_t at = 0; (at = text.find("<color=#5C5C5C>", at)) != text.npos; ++at) ++count;
        return count;
    };
    EXPECT_EQ(greyIn(TextsOf("infinity_chain_pack", 0)), 3);
    EXPECT_EQ(greyIn(TextsOf("infinity_chain_pack", 15)), 2);
    EXPECT_EQ(greyIn(TextsOf("infinity_chain_pack", 30)), 0);
    EXPECT_EQ(TextsOf("infinity_attack_01", 5), "") << "it has no steps";
    EXPECT_EQ(TextsOf("equip_01_aries_t0", 0), "none");
}

TEST_F(ItemWidgetsTest, OneStatIsPickedAtATime) {
    auto& popup = *UIManager::Instance()->Show<UIPopupSelectStat>();
    std::vector<UICheckStatBox*> boxes;
    for (int i = 0; i < 3; ++i)
        boxes.push_back(
            &Make<UICheckStatBox>("UICheckStatBox", popup.GetObject().FindDescendant("mainStat")));
    int picks = 0;
    const UIPopupSelectStat::Pick pick = [&](Consts::STAT_APPLY) { ++picks; };
    popup.Show({{UIOption::Callback, pick}, {UIOption::Bool, true}});
    popup.OnClickStat(2);
    popup.OnClickStat(0);
    EXPECT_TRUE(boxes[0]->Checked);
    EXPECT_FALSE(boxes[2]->Checked);
    popup.OnClickOk();
    EXPECT_EQ(picks, 1);
    EXPECT_FALSE(popup.ActiveSelf());
}

TEST_F(ItemWidgetsTest, TheSparksOverAPieceEndByThemselves) {
    auto& effect = Make<UIHopaeReinforceEffect>("UIHopaeReinforceEffect");
    const Image& picture = *effect.GetObject().FindDescendant("hopae")->Get<Image>();
    int ends = 0;
    effect.ShowEffect("IC_equip_01_aries", [&] { ++ends; });
    Pass(0.5f);
    EXPECT_NEAR(picture.colour.a, 0.5f, 0.15f);
    EXPECT_EQ(ends, 0);
    Pass(1);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(effect.ActiveSelf());
}

}  // namespace
