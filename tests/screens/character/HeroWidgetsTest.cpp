/*
 * Checks small parts of the hero pages one at a time, without walking to the pages. A part is
 * either created under the name of its component class or built from a few lines of JSON that hold
 * just the children it looks up. The tests then call its methods directly and judge it by its
 * texts, its active children and its counters.
 */
#include "screens/character/HeroScreenTest.h"

#include "core/ResourceManager.h"
#include "engine/object/ComponentClass.h"
#include "engine/ui/Text.h"
#include "screens/character/HeroWidgets.h"
#include "screens/character/affection/LevelRewards.h"
#include "screens/character/affection/UICharacterLikeabilityCon.h"
#include "screens/character/growth/AwakenWidgets.h"
#include "screens/character/growth/UIExpItemSlot.h"
#include "support/Built.h"

namespace {

// Pieces of hero pages without a layout of their own.
class HeroWidgetsTest : public HeroScreenTest {
protected:
    template <class T>
    static T& Make() {
        return *ResourceManager::Instance()->Create(ComponentClass::Find(typeid(T))->Name())->Get<T>();
    }
};

// The three gains mark the borders: 50 leaves the bar at level 1 and 100 brings it to 2, so the
// first step takes more than 50 and at most 100. Ten million ends at 20.
TEST_F(HeroWidgetsTest, GainedExperienceRunsThroughTheLevelsUpToTheHighest) {
    for (const auto& [gained, level] : {std::pair{50, "1"}, {100, "2"}, {10'000'000, "20"}}) {
        auto& bar = Make<UICharacterExp>();
        bar.Init(Noa, gained);
        Pass(2);
        EXPECT_EQ(TextOf(bar.GetObject(), "characterLevelTMP"), level);
    }
}

// The node has index 2. At awakening 2 it is reached, so line and effect are both lit. At 1 it is
// the next step, and the effect alone shows that the materials are there. At 0 the step before is
// still missing, so materials change nothing.
TEST_F(HeroWidgetsTest, AStepOfAwakeningIsLitOrCanBePaidOrNeither) {
    Object& built = Built(R"({ "components": { "UICharacterAwakenNode": { "_index": 2 } },
        "children": [{ "name": "effect" }, { "name": "dotLineOn" }] })");
    auto& node = *built.Get<UICharacterAwakenNode>();
    const auto looks = [&](int awakening, bool hasMaterials) {
        node.UpdateNodeEffect(awakening, hasMaterials);
        return std::pair(built.Find("dotLineOn")->ActiveSelf(), built.Find("effect")->ActiveSelf());
    };
    EXPECT_EQ(looks(2, false), std::pair(true, true));
    EXPECT_EQ(looks(1, true), std::pair(false, true));
    EXPECT_EQ(looks(1, false), std::pair(false, false));
    EXPECT_EQ(looks(0, true), std::pair(false, false));
}

// The picture begins beside GachaParent and is found below it after the first Show, so showing
// moves it. For Pvp there is no child to take it, so the plain picture comes on and the moved one
// goes off.
TEST_F(HeroWidgetsTest, AnIllustrationWithoutAPlaceOfItsOwnIsAPlainPicture) {
    Object& built = Built(R"({ "components": { "UIMyeongbuIllust": {} },
        "children": [{ "name": "GachaParent" }, { "name": "_nonExistimage" }, { "name": "Illust" }] })");
    auto& holder = *built.Get<UIMyeongbuIllust>();
    holder.Setup();
    holder.Show(IllustType::Gacha);
    EXPECT_TRUE(built.Find("GachaParent")->Find("Illust")->ActiveSelf());
    holder.Show(IllustType::Pvp);
    EXPECT_TRUE(built.Find("_nonExistimage")->ActiveSelf());
    EXPECT_FALSE(built.Find("GachaParent")->Find("Illust")->ActiveSelf());
}

TEST_F(HeroWidgetsTest, GiftsAreCountedUpToTheHighestAffectionAndOnlyChosenOnesAreSent) {
    auto& panel = Make<UICharacterLikeabilityCon>();
    panel.Show(Noa);
    auto& gift = Make<GiftItemCell>();
    gift.Init(panel, "i_like_gift_01", 30);
    // Minus at zero must leave zero: the count then runs 0, 1, 2, 1. If it went below, the same
    // clicks would end at 0.
    gift.OnClickMinusBtn();
    gift.OnClickGiftItem();
    gift.OnClickGiftItem();
    gift.OnClickMinusBtn();
    EXPECT_EQ(panel.RequiredPrevExp(), 30);
    EXPECT_EQ(TextOf(gift.GetObject(), "useCnt"), "1");
    // The cell was made apart from the panel. Its 30 points count in the panel's sum, yet the
    // button answers that nothing is selected.
    panel.OnClickGiveGiftBtn();
    Frames(1);
    ExpectToast("str_ui_stage_failed_not_selected");
}

// An empty hint has two causes here: story 1 is open already, while story 9 is closed and no
// affection level is known for it.
TEST_F(HeroWidgetsTest, AStoryThatIsStillClosedSaysWhenItOpensIfThatIsKnown) {
    for (const auto& [number, hint] :
         {std::pair{1, ""}, {2, "Opens at affection 3."}, {4, "Opens at affection 7."}, {9, ""}}) {
        Object& built = Built(
            R"({ "components": { "StoryCell": { "_storyIndex": )" + std::to_string(number) +
            R"( } }, "children": [{ "name": "unOpendObj" }, { "name": "unOpendText", "style": "label" }] })");
        built.Get<StoryCell>()->UpdateUI(Noa);
        EXPECT_EQ(built.Find("unOpendObj")->ActiveSelf(), number > 1);
        EXPECT_EQ(built.Find("unOpendText")->Get<Text>()->GetText(), hint) << number;
    }
}

TEST_F(HeroWidgetsTest, AHeldItemIsChosenFasterAndFasterUntilNoneIsLeft) {
    Give({{"i_exp_pellet_02", 30}});
    int experience = 0;
    auto& slot = Make<UIExpItemSlot>();
    // The callback receives changes, not totals, so their sum is the experience chosen at the
    // moment.
    slot.Init("i_exp_pellet_02", [&](int change) { experience += change; });
    PointerEvent press;
    slot.OnPointerDown(press);
    EXPECT_EQ(slot.AppliedCount(), 1);
    Pass(0.9f);
    EXPECT_EQ(slot.AppliedCount(), 1);
    Pass(1.2f);
    EXPECT_NEAR(slot.AppliedCount(), 7, 1);
    Pass(3);
    EXPECT_EQ(slot.AppliedCount(), 30);
    EXPECT_EQ(experience, 30'000);
    slot.OnPointerUp(press);

    slot.MinusButtonDown();
    Pass(0.5f);
    slot.MinusButtonUp();
    EXPECT_EQ(slot.AppliedCount(), 29);
    // Refresh gives back the 29 items still chosen. At 1,000 points each that is a change of
    // -29,000, which brings the sum to 0.
    slot.Refresh();
    EXPECT_EQ(experience, 0);
}

}  // namespace
