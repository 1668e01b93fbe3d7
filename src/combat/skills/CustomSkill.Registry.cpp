#include "combat/skills/CustomSkill.h"

#include <optional>

namespace {

template <class Kind>
std::shared_ptr<CustomSkill> NewCustomSkill() {
    return std::make_shared<Kind>();
}

struct CustomSkillEntry {
    std::string_view skillName;
    std::shared_ptr<CustomSkill> (*create)();
    std::optional<CustomSkill::Owner> onlyFor;
};

constexpr CustomSkillEntry CustomSkills[] = {
    {"CH_zuvizedu_01_skill_special_01", NewCustomSkill<SkillChangeBase>, {}},
};

}  // namespace

std::shared_ptr<CustomSkill> CustomSkill::Create(std::string_view skillName, Owner owner) {
    for (const CustomSkillEntry& entry : CustomSkills)
        if (entry.skillName == skillName && entry.onlyFor.value_or(owner) == owner) return entry.create();
    return nullptr;
}
