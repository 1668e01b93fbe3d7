/*
 * Compares three accounts of each skill's damage: the numbers on the skill page, those in the long
 * text, and the blows that land in a battle. PageOf collects the page's numbers and labels,
 * ReadLongText finds the same labels in the text, and Deal plays the skill against an Anvil that
 * notes each blow in percent. Page and text must agree entry by entry. The battle has to match a
 * form at one of several distances, since a skill may miss from some of them.
 */
#include "HeroTest.h"
#include "StandIn.h"
#include "core/text/TextHelpers.h"
#include "engine/object/Registration.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/Skill_Info_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/screens/ReserveInfo.h"

#include <numeric>
#include <regex>

namespace skill_numbers {
namespace {

using Blows = std::vector<float>;

// Whose blows can't be compared.
constexpr struct {
    // Only the comparison with the battle is left out for these; page and long text still have to
    // agree. The reason is recorded as a property of the test.
    std::string_view skill, reason;
} Exceptions[] = {
    {"CH_raraze_01_skill_special_01", "its blows answer others"},
    {"CH_shion_01_skill_activeB_01", "it cuts the threads of other skills"},
    {"CH_sinsi_01_skill_passive_01", "the hawk strikes along with other skills"},
    {"CH_vadodiv_01_skill_activeB_01", "a shield"},
    {"CH_vedodudir_01_skill_activeA_01", "each seal strengthens the next blow"},
    {"CH_vedodudir_01_skill_normal_01", "each seal strengthens the next blow"},
    {"CH_verorov_01_skill_activeA_01", "the drones fight by themselves"},
    {"CH_verorov_01_skill_activeB_01", "drones that have just come out strike harder"},
    {"CH_verorov_01_skill_activeC_01", "only the attack drone has it"},
    {"CH_verorov_01_skill_swap_01", "drones that have just come out strike harder"},
    {"CH_virezid_01_skill_special_01", "it is paid with what other skills gain, and they strengthen it"},
    {"CH_zazu_01_skill_special_01", "its last two blows need a camera"},
    {"CH_zudur_02_skill_normal_01", "bubbles strike harder the longer they have flown"},
    {"CH_zuvizedu_01_skill_passive_01", "left to chance"},
};

// What a skill needs before it.
constexpr struct {
    std::string_view skill;
    CharacterState first;
} Openings[] = {
    {"CH_zaziz_02_skill_activeC_01", CharacterState::Skill2},
    {"CH_zaziz_02_skill_activeD_01", CharacterState::Skill3},
};

// Adds up what skills deal to it, in percent of the attack.
class Anvil : public AIUnit {
public:
    // Notes the multiplier before the base class deals with the hit, so defence or hit points have
    // no influence. A multiplier of 0.5 is kept as 50. Blows are filed by the name of their skill,
    // so one skill's numbers don't mix with another's.
    float HitFromOther(const Hit& hit) override {
        if (hit.hitUseType == Consts::HIT_USE_TYPE::damage && hit.multiplier > 0)
            taken[hit.skill->SkillName()].push_back(hit.multiplier * 100);
        return AIUnit::HitFromOther(hit);
    }

    std::map<std::string, Blows> taken;
};

// Numbers as a player reads them: "50% * 2+30%/90%" is 130 or 90.
Blows Read(const std::string& text) {
    static const std::regex tag("<[^>]*>|\u00A0"), number(R"(([\d.]+)%(?: ?(?:\*|×) ?([\d.]+))?|/|~)");
    const std::string plain = std::regex_replace(text, tag, "");
    // Starts with one form of 0, so the result is never empty, even for a text without numbers.
    Blows forms{0};
    // For the example above, 50 * 2 and then 30 go into the first form, the slash opens a second,
    // and 90 goes into that. The plus sign matches nothing, since numbers within a form are added
    // anyway.
    for (std::sregex_iterator found(plain.begin(), plain.end(), number), end; found != end; ++found) {
        const std::smatch& match = *found;
        if (match[1].matched)
            forms.back() += std::stof(match[1]) * (match[2].matched ? std::stof(match[2]) : 1);
        else
            forms.push_back(0);
    }
    return forms;
}

// Some blows gain a little with each one before them.
bool IsAbout(float one, float other) { return std::abs(one - other) <= 0.04f * other + 0.1f; }

}  // namespace
}  // namespace skill_numbers

namespace {

using namespace skill_numbers;

class SkillNumbersTest : public HeroTest {
protected:
    struct Promise {
        Blows forms;
        std::vector<std::string> labels;

        bool IsForEachHit() const {
            // Needs at least one label. PageOf stores a label before the forms of its line, and
            // the test skips pages without forms, so there is one by the time this is asked.
            return labels.front() == ExtensionMethod::ToTableText("str_skill_value_damage_each");
        }
        // What a held skill does in the end is the last of its forms.
        bool IsKept(const Blows& blows, bool isHeld) const {
            // Unless the page speaks of each hit, the blows are added up and compared with a
            // single form: the first for a tap, the last for a hold.
            if (!IsForEachHit())
                return IsAbout(std::accumulate(blows.begin(), blows.end(), 0.0f),
                               isHeld ? forms.back() : forms.front());
            // A skill that never struck must fail, but all_of is true for an empty list, hence the
            // first condition.
            return !blows.empty() && std::ranges::all_of(blows, [&](float blow) {
                return std::ranges::any_of(forms, [&](float form) { return IsAbout(blow, form); });
            });
        }
    };

    static Promise PageOf(const std::string& skill) {
        Promise promise;
        const auto& table = TableManager::Instance()->Skill_Info_Table();
        for (const auto* line : table.GetSkillInfoData(skill)) {
            // Lines whose first value doesn't name a hit promise no damage and are passed over.
            if (line->skill_value_01.empty() ||
                line->skill_value_01.front().find("_hit_") == std::string::npos)
                continue;
            const std::string label = ExtensionMethod::ToTableText(line->str_skill_desc_value_01);
            // Each label is kept once, otherwise ReadLongText would read its line again for every
            // repeat.
            if (std::ranges::count(promise.labels, label) == 0) promise.labels.push_back(label);
            for (const float form : Read(table.GetSkillInfoString(*line, 0, 0)))
                promise.forms.push_back(form);
        }
        return promise;
    }

    static Blows ReadLongText(const std::string& text, const std::vector<std::string>& labels) {
        Blows forms;
        for (const std::string& label : labels) {
            // The line break in front and the blank behind make sure that a whole label at the
            // start of a line is found, not a part of some other word.
            const auto start = text.find("\n" + label + " ");
            if (start == std::string::npos) continue;
            // On the last line find returns npos, and substr then simply takes everything that is
            // left.
            for (const float form : Read(text.substr(start, text.find('\n', start + 1) - start)))
                forms.push_back(form);
        }
        return forms;
    }

    // Uses a skill once, with all the steps that it has for whoever goes on pressing.
    Blows Deal(const std::string& heroTid, CharacterState slot, float distance, float held) {
        Random::Seed(7);  // so that no other skill has a say in it
        // Hero and anvil are made anew for every try and destroyed at its end, so no cool time,
        // buff or noted blow carries over.
        AIUnit& hero = Played(heroTid);
        hero.SetDPByRate(100);
        Anvil& anvil = StandIn<Anvil>({0, 0, distance});
        Frames(3);
        SkillData& skill = *hero.GetSkillData(slot);
        for (const auto& opening : Openings)
            if (opening.skill == skill.SkillName()) Use(hero, opening.first);
        hero.SkillButtonInputDown(slot, slot >= Skill6);
        Pass(held);
        hero.SkillButtonInputUp(slot);
        // Presses again every 0.1 seconds until the last step of the combo has come, or the skill
        // has ended, or ten seconds are over.
        for (float time = 0; skill.Combo() && hero.IsSkillActive() && !skill.LastCombo() && time < 10;
             time += 0.1f) {
            hero.SkillButtonInputDown(slot);
            Pass(0.05f);
            hero.SkillButtonInputUp(slot);
            Pass(0.05f);
        }
        WaitFor([&] { return !hero.IsSkillActive(); }, 10);
        // If nothing has struck, this makes an empty entry. The reference stays valid while
        // further blows arrive, as a map doesn't move its entries.
        Blows& blows = anvil.taken[skill.SkillName()];
        // Waits in steps of 3 seconds until one brings no new blow, for what still strikes after
        // the skill has ended. Starting from size + 1 forces at least one step: with 2 blows that
        // grow to 4, it waits twice.
        for (std::size_t before = blows.size() + 1; std::exchange(before, blows.size()) != blows.size();)
            Pass(3);
        // A copy is needed, because the list lives in the anvil, which is destroyed next.
        const Blows result = blows;
        anvil.GetObject().DestroyNow();
        hero.GetObject().DestroyNow();
        return result;
    }
};

TEST_F(SkillNumbersTest, PageLongTextAndBattleAgree) {
    REGISTER_COMPONENT(Anvil, AIUnit);
    const auto& tables = *TableManager::Instance();
    for (const auto& row : tables.Character_PC_Table().DataArray()) {
        std::vector<std::pair<CharacterState, const Skill_TableData*>> skills;
        // This hero only serves to list the skills. The rows are used after the hero is gone, so
        // they have to belong to the tables.
        AIUnit& hero = Played(row.tid);
        for (const auto& [slot, skill] : hero.SkillInventory())
            if (slot != Skill5 && slot != Dash) skills.emplace_back(slot, skill->GetSkillTableData(0));
        hero.GetObject().DestroyNow();

        for (const auto& [slot, step] : skills) {
            const Promise page = PageOf(step->tid);
            if (page.forms.empty()) continue;
            const std::string text = DescribeSkill(*step, 0);
            // Pointwise also asks for the same number of forms in the same order, each within one
            // percent point.
            EXPECT_THAT(ReadLongText(text, page.labels),
                        testing::Pointwise(testing::FloatNear(1), page.forms))
                << step->tid << ": " << text;
            const auto* exception =
                std::ranges::find(Exceptions, step->tid, [](const auto& one) { return one.skill; });
            if (exception != std::end(Exceptions)) {
                RecordProperty(step->tid, std::string(exception->reason));
                continue;
            }

            const bool canBeHeld = step->skill_input_type == Consts::SKILL_INPUT_TYPE::key_hold;
            std::vector<float> times{0};
            // Where each hit has its own number, a short hold is enough. Otherwise both ends are
            // tried: a tap for the first form and three seconds for the last.
            if (canBeHeld) times = page.IsForEachHit() ? std::vector{0.3f} : std::vector{0.0f, 3.0f};
            for (const float held : times) {
                std::vector<Blows> tries;
                // Stops at the first distance that keeps the promise. The blows of every try are
                // kept, so a failure can show them all.
                EXPECT_TRUE(std::ranges::any_of(
                    std::array{2.0f, 3.0f, 4.0f, 5.0f},
                    [&](float distance) {
                        return page.IsKept(tries.emplace_back(Deal(row.tid, slot, distance, held)), held > 0);
                    }))
                    << step->tid << " held " << held << " promises " << page.forms.front() << " and deals "
                    << testing::PrintToString(tries);
            }
        }
    }
}

}  // namespace
