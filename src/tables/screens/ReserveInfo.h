#pragma once

#include "engine/base/Enum.h"

#include <string>
#include <string_view>

struct Skill_TableData;

// One value token of skill descriptions, such as "[@mul]" or "[@s3]", and how the number that takes its place
// is worked out and coloured. "[@name]" and "[@account]" are tokens without a value of their own.
class ReserveInfo {
public:
    // S1 to S20 are the tokens "[@s1]" to "[@s20]".
    enum class DescType { Col, Account, Mul, Name, S1, S20 = S1 + 19 };

    explicit ReserveInfo(std::string_view token);

    DescType Type() const { return _type; }
    // What replaces the token for a skill at a reinforcement level, given the skill's first step; empty for
    // tokens without a value.
    std::string GetUpdateDesc(const Skill_TableData& step, int reinforce) const;

private:
    std::string UpdateMul(const Skill_TableData& step, int reinforce) const;

    DescType _type = DescType::Col;
    bool _hasValue = false;
};

// The description of a skill at a reinforcement level, given the skill's first step: its text with the values
// in place of their tokens.
std::string DescribeSkill(const Skill_TableData& step, int reinforce);
