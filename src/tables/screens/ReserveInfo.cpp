/*
 * Replaces the value tokens in a skill's description with coloured numbers. DescribeSkill scans
 * the text, builds a ReserveInfo from each token and asks it for the replacement; an empty answer
 * leaves the token in place. The cooldown comes straight from the step, while other values are
 * looked up by its connect group and may be raised by a reinforcement row.
 */
#include "tables/screens/ReserveInfo.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Reinforce_Table.h"
#include "tables/battle/Skill_Table.h"

ReserveInfo::ReserveInfo(std::string_view token) {
    if (!token.starts_with("[@") || !token.ends_with("]")) return;
    // "[@s3]" has 5 characters: skipping 2 and taking 5 - 3 = 2 leaves "s3".
    const std::string_view name = token.substr(2, token.size() - 3);
    const auto number = name.starts_with('s') ? Parse<int>(name.substr(1)) : std::nullopt;
    // Relies on S1 to S20 being consecutive: "s3" becomes S1 + 2.
    if (number && *number >= 1 && *number <= 20)
        _type = static_cast<DescType>(static_cast<int>(DescType::S1) + *number - 1);
    else if (name == "mul")
        _type = DescType::Mul;
    else if (name == "account")
        _type = DescType::Account;
    else if (name == "name")
        _type = DescType::Name;
    else if (name != "col")
        return;
    // "col" gets here with the default type. Unknown names have returned above and keep that type
    // too, but without a value.
    _hasValue = _type != DescType::Account && _type != DescType::Name;
}

std::string ReserveInfo::GetUpdateDesc(const Skill_TableData& step, int reinforce) const {
    if (!_hasValue) return {};
    const std::string value =
        _type == DescType::Col ? std::to_string(step.cooltime / 1000) : UpdateMul(step, reinforce);
    return fmt::format("<color=#df606c>{}</color>", value);
}

std::string ReserveInfo::UpdateMul(const Skill_TableData& step, int reinforce) const {
    const std::string& group = step.skill_connect_group;
    auto [value, isPercent, isReinforce] =
        TableManager::Instance()->Skill_Table().GetConnectSkillMultiplier(group, _type);
    if (isReinforce && !group.empty()) {
        const auto& reinforces = TableManager::Instance()->Skill_Reinforce_Table();
        const auto* row = reinforces.TryGetData(group);
        // The group's own row wins over the shared "base" rows, where level 0 asks for 1. Adding
        // 1.0 computes in double, so the highest int can't overflow before the cast.
        if (!row) row = reinforces.GetReinforceData("base", SaturatingCast<int>(reinforce + 1.0));
        if (row)
            value = SaturatingCast(static_cast<float>(row->multiplier_add) +
                                   row->multiplier_multiply * static_cast<float>(value));
    }
    // Percent values are stored in hundredths: 1520 shows as 15%.
    return isPercent ? std::to_string(RoundToInt(static_cast<float>(value) * 0.01f)) + "%"
                     : std::to_string(value);
}

std::string DescribeSkill(const Skill_TableData& step, int reinforce) {
    std::string text = ExtensionMethod::ToTableText(step.str_desc);
    for (auto start = text.find("[@"); start != std::string::npos; start = text.find("[@", start)) {
        // Without a closing bracket the token runs to the end of the text, and the constructor
        // then gives it no value.
        const auto size = std::min(text.find(']', start), text.size() - 1) - start + 1;
        const ReserveInfo token(std::string_view(text).substr(start, size));
        const std::string value = token.GetUpdateDesc(step, reinforce);
        // What has no value stays for others to fill in.
        if (!value.empty()) text.replace(start, size, value);
        // Skips the inserted value so that it isn't scanned again, or moves one character on so
        // that a token left in place isn't found forever.
        start += std::max<std::size_t>(value.size(), 1);
    }
    return text;
}
