/*
 * Builds the records that hero tiles show, with one factory for each source: the player's roster,
 * a table row, a story hero and a lent helper. The helper factory starts from the table-row one
 * and adds the keys of the loan. Grade, class and subtypes aren't stored in the record; the
 * getters look them up by Tid at each call.
 */
#include "ui/cells/CharacterCellData.h"

#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_PC_Table.h"

using namespace shorthands;

namespace {

// A missing row gives an empty one, so callers read fields without a check. It is static because a
// reference to it leaves the function.
const Character_PC_TableData& HeroRowOrEmpty(const std::string& tid) {
    static const Character_PC_TableData empty;
    const auto* row = Tables().Character_PC_Table().TryGetData(tid);
    return row ? *row : empty;
}

}  // namespace

CharacterCellData CharacterCellData::OfRoster(const std::string& tid, Click onClick) {
    const Hero hero = Player().CharacterInfo.GetSarn(tid);
    return {.Tid = tid,
            .attribute = HeroRowOrEmpty(tid).character_style,
            .OnClickCallback = std::move(onClick),
            .Level = hero ? hero->Level : 100,
            .IsExistCharacter = hero != nullptr};
}

CharacterCellData CharacterCellData::OfRow(const std::string& tid) {
    const auto* row = Tables().CharacterTableCombiner().GetData(tid);
    // An unknown id gives a record with an empty Tid, which OfHelper tests for.
    if (!row) return {};
    return {.Tid = tid, ._charType = row->char_type, .attribute = row->attribute, .Level = row->level};
}

// The hero must not be null, since his attribute and level are read at once.
CharacterCellData CharacterCellData::OfStory(const std::string& tid, Hero hero) {
    return {.Tid = tid,
            .attribute = hero->GetAttribute(),
            .Content = Consts::CONTENTS_TYPE_ID::stage_main,
            .IsStoryChatacter = true,
            .StorySarnInfo = hero,
            .Level = hero->Level,
            .IsExistCharacter = true};
}

CharacterCellData CharacterCellData::OfHelper(const std::string& lenderKey, const std::string& slot,
                                              std::shared_ptr<HelperData> helper,
                                              CHARACTER_USE_TYPE useType) {
    CharacterCellData data = OfRow(helper->PcTid);
    data.helperTargetKey = lenderKey;
    data.helperSlot = slot;
    // The pointer is moved away here, so PcTid has to be read before.
    data.helperData = std::move(helper);
    if (data.Tid.empty()) return data;
    data.charUseType = useType;
    data.IsUsed = Player().HelperInfo.IsUsedHelper(lenderKey, slot);
    return data;
}

int CharacterCellData::GetGrade() const { return HeroRowOrEmpty(Tid).tier_grade; }
Consts::CLASS_TYPE CharacterCellData::GetClassType() const { return HeroRowOrEmpty(Tid).class_type; }
std::vector<Consts::CHAR_SUBTYPE> CharacterCellData::GetSubType() const {
    return HeroRowOrEmpty(Tid).char_subtype;
}
