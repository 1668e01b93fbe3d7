#include "engine/ui/RectTransform.h"
#include "pictures/Pictures.h"
#include "screens/contents/liberation/LiberationMissionCell.h"
#include "screens/contents/ranked/TotalRewardCell.h"
#include "screens/equipment/EquipSubOptionCell.h"
#include "screens/equipment/ItemOptionCell.h"
#include "screens/heroes/costumes/BookCharacterCell.h"
#include "screens/heroes/costumes/SkinListCell.h"
#include "screens/items/ChoiceItemCell.h"
#include "screens/social/arena/PvPBattleCell.h"
#include "screens/social/arena/PvpRewardCell.h"
#include "screens/social/arena/PvpTeamCell.h"
#include "screens/stage/popups/StarRewardCell.h"
#include "screens/store/daily/PostCell.h"
#include "screens/team/CharacterSlideCell.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "story/player/ChatCells.h"
#include "tables/battle/Skill_Table.h"
#include "tables/battle/Stage_Buff_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/heroes/Costume_Table.h"
#include "ui/cells/CharacterCell.h"
#include "ui/cells/ContentCell.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/MyungbuCharacterCell.h"
#include "ui/cells/PotentialCell.h"
#include "ui/cells/PresetCell.h"
#include "ui/cells/RewardCell.h"
#include "ui/cells/SkillCells.h"
#include "ui/cells/StageCells.h"
#include "ui/cells/TotalRankCell.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/lists/UITabMenu.h"
#include "ui/panels/SarnSlot.h"
#include "ui/panels/UIAccountInfo.h"
#include "ui/panels/UIStageBuff.h"
#include "ui/panels/UIStatInfo.h"
#include "ui/screens/CounterPanels.h"
#include "ui/screens/UIRewardList.h"
#include "ui/widgets/MenuButtons.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

namespace {

using ValueKind = Consts::ItemCustomValueType;

const std::vector<std::string> SampleTeam{"CH_noa_01", "CH_canna_01", "CH_shion_01", "CH_sinsi_01"};
const std::vector<int> SampleLevels{60, 58, 41, 7};

ItemCellData SampleReward(const std::string& tid, int amount, bool isFirst = false) {
    return {RewardCellData::Of(tid, amount), ValueKind::RewardAmount, isFirst};
}

RankData SampleRank(int rank, const std::string& tier) {
    RankData data;
    data.Rank = rank;
    data.Score = 128400;
    data.Tier = tier;
    return data;
}

const std::string& SampleRewardGroup() {
    return Tables().Liberation_Quest_Table()["liberation_01_01"]->quest_reward;
}

}  // namespace

PICTURE(Tiles) {
    for (const char* tid :
         {"i_gold", "i_free_cash", "i_exp_pellet_01", "equip_01_aries_t0", "equip_02_taurus_t3"})
        PlaceCell<ItemCell>(SampleReward(tid, 1200));
    PlaceCell<ItemCell>(SampleReward("i_cash", 50, true)).Select();
    PlaceCell<ItemCell>(SampleReward("i_cash", 50)).SetActiveAcquired(true);
    auto& hero = PlaceCell<ItemCell>(SampleReward("i_hero_CH_vedodudir_02", 1));
    RectTransform::Of(hero.GetObject()).SetSizeDelta({116, 116});
    Place<ItemCell>("ItemCell").UpdateData("i_gold", Consts::ITEM_TYPE::currency, ValueKind::NeedAmount, 300);
    auto& piece = Place<ItemCell>("ItemCell");
    piece.UpdateData("equip_03_gemini_t2", RewardCellData::Of("equip_03_gemini_t2", 1).ItemType,
                     ValueKind::Awake, 1, 12);
    piece.UpdateEquippedPortrait("CH_noa_01", true);
    piece.SetActiveLock(true);
    PlaceCell<RewardCell>(RewardCellData::Of("i_exp_pellet_01", 3));

    const std::string owned = Player().CharacterInfo.GetSarn()->Tid;
    CharacterCellData chosen = CharacterCellData::OfRoster(owned, {});
    chosen.Selected = true;
    PlaceCell<CharacterCell>(chosen).SetTeamDataSlot(1);
    for (const std::string& tid : SampleTeam) PlaceCell<CharacterCell>(CharacterCellData::OfRoster(tid, {}));
    PlaceCell<CharacterCell>(CharacterCellData());
    PlaceCell<BookCharacterCell>(BookCharacterCellData("CH_vidovi_01"));
    PlaceCell<SkinListCell>(SkinListCellData{Tables().Costume_Table()[0]});
    PlaceCell<CharacterSlideCell>(chosen);
    PlaceCell<CharacterSlideCell>(CharacterCellData::OfRoster("CH_bangno_01", {}));
    PlaceCell<MyungbuCharacterCell>(MyungbuCharacterCellData{.Tid = "CH_canna_01", .Selected = true});
    PlaceCell<PvpTeamCell>(PvpTeamCellData{"CH_shion_01"});
    PlaceCell<StageMonsterCell>(StageMonsterCellData{"MN_seonangnamu_01"});
    Place<UITeamSlot>("parts/TeamSlot").SetupMonster("MN_seonangnamu_01", "red", true);
    Place<PotentialCell>("PotentialCell").Show(1);
    Place<UICounter>("parts/Counter").Init(1, 20, 1);
}

PICTURE(RewardLines) {
    PostCellData post{.PostTid = "post_reward", .CreateTime = Player().NowTime()};
    post.ExpiredTime = post.CreateTime + TimeSpan::FromDays(7);
    for (const char* tid : {"i_gold", "i_cash", "i_exp_pellet_01", "i_action_point"}) post.Items.Set(tid, 20);
    PlaceCell<PostCell>(post);
    PlaceCell<StarRewardCell>(
        StarRewardCellData{"", Consts::RewardState::Active, "", SampleRewardGroup(), 12});
    PlaceCell<LiberationMissionCell>(LiberationMissionCellData{1, Tables().Liberation_Quest_Table()[0]});
    PlaceCell<ChoiceItemCell>(ChoiceItemCellData{Consts::ITEM_TYPE::currency, "i_gold", 5000});
    PlaceCell<SweepRewardCell>(
        SweepRewardCellData{{std::make_shared<ItemCellData>(SampleReward("i_gold", 300))}});
    PlaceCell<RoadDungeonCell>(RoadDungeonCellData{Tables().Stage_Table()["stage_main_01_01"], true});
}

PICTURE(RankLines) {
    const PvpConfig rival{
        .Name = "Moonlit Fox", .CombatPower = 48210, .Team = SampleTeam, .Levels = SampleLevels};
    Place<PvPBattleCell>("PvPBattleCell").UpdateUI(rival, SampleRank(8, "2"), 0);
    PlaceCell<PvpRankCell>(PvPRankCellData{rival, SampleRank(1, "1")});
    PlaceCell<PvpRewardCell>(
        PvpRewardCellData("2", SampleRewardGroup(), SampleRewardGroup(), SampleRewardGroup()));
    const auto raid = Consts::LEADERBOARDID::Total;
    PlaceCell<TotalRankCell>(TotalRankCellData{
        raid, {.Name = "Moonlit Fox", .ClanName = "Lanterns"}, SampleRank(2, "total_tier_01")});
    PlaceCell<TotalRewardCell>(TotalRewardCellData{raid, "total_tier_02", true});
    PlaceCell<InfinityRankCell>(InfinityRankCellData{
        {.Name = "Moonlit Fox", .Team = SampleTeam, .Levels = SampleLevels}, SampleRank(27, "")});
}

PICTURE(OtherCells) {
    PlaceCell<ContentCell>(ContentCellData{"instance_elemental_red"});
    RectTransform::Of(
        PlaceCell<ChatCell>(ChatCellData{"Who joins the raid?", "21:04", "Moonlit Fox", "CH_noa_01"})
            .GetObject())
        .SetAnchoredPosition({460, -28});
    PlaceCell<EquipSubOptionCell>(EquipSubOptionCellData{
        .tid = "option_equip_01_attack", .TableType = SUBOPTION_TABLE_TYPE::equip, .isSelect = true});
    PlaceCell<ConnectingChannelUserCell>(ConnectingChannelUserCellData{"Moonlit Fox", "CH_noa_01", 31});
    PlaceCell<StatDescCell>(StatDescCellData{"str_ui_stat_attack_001", "str_ui_list_empty"});
    Place<UIAccountInfo>("parts/AccountInfo").Show();
    PlaceCell<TeamCell>(TeamCellData{SampleLevels, SampleTeam});
}

PICTURE(Panels) {
    const std::string hero = Player().CharacterInfo.GetSarn()->Tid;
    Place<SarnSlot>("SarnSlot").Init(hero);
    Place<UIStageBuff>("parts/StageBuffs").UpdateCells({Tables().Stage_Buff_Table()[0]});
    Place<UIStatInfo>("parts/StatInfo").Show(hero);
    Show<UICashInfo>({{UIOption::Transform, &Place("parts/Amount")}});
}

PICTURE(SmallWidgets) {
    const std::string hero = Player().CharacterInfo.GetSarn()->Tid;
    const std::string skill = hero + "_skill_activeA_01";
    Place<UIPass>("parts/PassSwitch").OnClickPass();
    Place<UIAccountStatus>("parts/AccountStatus").Init();
    Place<UIAttributeStat>("parts/AttributeIcon").Init(hero);
    Place<UIShowcaseBossTicketCount>("parts/TicketMarks").SetActiveCount(2);
    Place("parts/FormationSlot");
    PlaceCell<SkillIconCell>(SkillIconCellData{Tables().Skill_Table()[skill]->skill_icon});
    PlaceCell<CustomeSkillKeyMainCell>(CustomeSkillKeyMainData{.Tid = skill}).ViewSwitch(true);
    PlaceCell<CustomeSkillKeySubCell>(CustomeSkillKeySubData{}).ViewSwitch(false);
    PlaceCell<PresetCell>(PresetCellData{});
    PlaceCell<SkillDetailCell>(SkillDetailCellData{skill});
    PlaceCell<SequenceLogCell>(SequenceLogCellData{"str_" + hero, "str_" + hero + "_welcome"});
    Place<SkillReinforceStatCell>("SkillReinforceStatCell").UpdateCellData("Damage", 0.15f);
    Place<ItemOptionCell>("ItemOptionCell").CellUpdate();
    Place<UIDetailStat>("parts/DetailStat").UpdateStat(hero);
    auto& tabs = Place<UITabMenu>("parts/TabList");
    tabs.SetUITabsList({"str_menu_store", "glyph/shop"});
    tabs.SetUITabsList({"str_menu_pass", "glyph/crown"});
    tabs.SetUITabMenu({});
    tabs.ReturnTab(1);
}

PICTURE(UIRewardList) {
    Show<UIRewardList>(
        {{UIOption::List, std::vector{SampleReward("i_hero_CH_raraze_01", 1), SampleReward("i_gold", 1200),
                                      SampleReward("equip_02_taurus_t3", 1)}}});
}
