/*
 * Fills one popup with the outcome of four kinds of growth. Show reads the kind from the options,
 * turns on its layout alone and hands the options to the matching method, which only copies values
 * into texts and icons. Old and new figures come from the caller, except for skills, which are
 * looked up by id. Close hides the layouts and then runs the caller's callback.
 */
#include "screens/character/growth/UIReinforceResultUI.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "state/Shorthands.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/Skill_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIReinforceResultUI::Show(const UIOptions& options) {
    // Stored before the kind is checked, so that Close passes it on even if no kind was given.
    _closeCallback = options.Get(UIOption::Callback).Get<std::function<void()>>();
    const Value* given = options.Find(UIOption::EnumType);
    if (!given) return;
    const auto type = given->Get<ReinforceUIType>();
    _levelLayout->SetActive(type == ReinforceUIType::Level);
    _awakeningLayout->SetActive(type == ReinforceUIType::Awaken);
    _skillLayout->SetActive(type == ReinforceUIType::Skill);
    _breakthroughLayout->SetActive(type == ReinforceUIType::Limit);
    switch (type) {
        case ReinforceUIType::Level: ShowLevel(options); break;
        case ReinforceUIType::Awaken: ShowAwaken(options); break;
        case ReinforceUIType::Skill: ShowSkill(options); break;
        case ReinforceUIType::Limit: ShowLimit(options); break;
    }
    // Runs after the texts are filled in, as the arrangement is meant for the new content.
    for (const auto& group : _layoutGroupList) group->UpdateLayoutGroup();
}

void UIReinforceResultUI::ShowLevel(const UIOptions& options) {
    const auto write = [&](const std::vector<Ref<ExTMPUI>>& lines, UIOption key) {
        const auto values = options.Get(key).Get<std::vector<float>>();
        // Stops at the shorter of the two lists, so a missing value leaves its line untouched.
        for (std::size_t i = 0; i < std::min(lines.size(), values.size()); ++i)
            lines[i]->SetText(ToText(values[i], "0.0"));
    };
    write(_beforeOption, UIOption::Current);
    write(_afterOption, UIOption::After);
    _levelText->SetText(ToText(options.Get(UIOption::Int).Get<int>()));
    _beforeLevelText->SetText(ToText(options.Get(UIOption::Data).Get<int>()));
}

void UIReinforceResultUI::ShowAwaken(const UIOptions& options) {
    _awakenIcon->UpdateAwakenIcon(options.Get(UIOption::Value).Get<int>());
    _awakeningBeforeMaxLevel->SetText(ToText(options.Get(UIOption::Int).Get<int>()));
    _awakeningCurrentMaxLevel->SetText(ToText(options.Get(UIOption::Int2).Get<int>()));
}

void UIReinforceResultUI::ShowLimit(const UIOptions& options) {
    _breakthorughDescText->SetText(
        ExtensionMethod::ToTableText(options.Get(UIOption::Value).Get<std::string>()));
}

void UIReinforceResultUI::ShowSkill(const UIOptions& options) {
    const auto tid = options.Get(UIOption::Name).Get<std::string>();
    const auto* row = Tables().Skill_Table().TryGetData(tid);
    const auto skill = Player().GetSkillInfo(tid, SkillContentType::none);
    // Without both the table row and the player's record, the texts and icons keep what they had.
    if (!row || !skill) return;
    ExtensionMethod::SetSprite(*_skillIcon, row->skill_icon);
    if (_skillIcon2) ExtensionMethod::SetSprite(*_skillIcon2, row->skill_icon);
    _skillName->SetText(ExtensionMethod::ToTableText(row->str));
    _skillDesc->SetText(skill->GetSkillDesc());
    const int passive = options.Get(UIOption::Int).Get(-1);
    // Int is optional and -1 stands for its absence. The record counts from zero, so a Reinforce
    // of 4 reads 5, while a passive level of 3 is shown unchanged as Lv.3.
    _skillLevelTextAfter->SetText(passive < 0 ? ToText(skill->Reinforce() + 1) : Format("Lv.{0}", passive));
    if (_skillScrollStopper) _skillScrollStopper->SetTopText();
}

void UIReinforceResultUI::Close(bool needCached) {
    for (const auto& layout : {_levelLayout, _awakeningLayout, _skillLayout, _breakthroughLayout})
        layout->SetActive(false);
    UIBase::Close(needCached);
    // The member is emptied before the call, so a second Close does not run the same callback
    // again, and one that opens this popup anew can leave its own callback there.
    Call(std::exchange(_closeCallback, {}));
}
