/*
 * Takes the player from blank terms to stored answers. Show clears ticks and pages, clicks flip
 * single terms through Tick, and both ways of agreeing end in Finish.
 */
#include "ui/dialogs/UIProvision.h"

#include "core/QNPlayerPrefs.h"
#include "core/text/LanguageHelpers.h"
#include "engine/base/Json.h"
#include "engine/ui/Layout.h"
#include "ui/toasts/UIToastMessage.h"

void UIProvision::Show() {
    SetActive(true);
    for (auto& [key, term] : _provisionDict) Tick(term, false);
    OnClickClosePage();
    // Comes last, when ticks and pages have their final visibility.
    RebuildLayout(RectTransform::Of(GetObject()));
}

// Changes the answer and its visible tick together, so that they stay in step.
void UIProvision::Tick(ProvisionObject& term, bool on) {
    term.Data.IsCheck = on;
    if (term.CheckObj) term.CheckObj->SetActive(on);
}

void UIProvision::OnClickProvision(int index) {
    if (ProvisionObject* term = _provisionDict.Find(index)) Tick(*term, !term->Data.IsCheck);
}

void UIProvision::OnClickProvisionSite(int index) {
    // An index without a term is ignored.
    const ProvisionObject* term = _provisionDict.Find(index);
    if (!term) return;
    // A link in the player's language wins over the page; with neither, the click does nothing.
    if (const std::string* link = term->Data.UrlDic.Find(Utils::GetLanguage()))
        Device::OpenAddress(*link);
    else if (term->Page)
        term->Page->SetActive(true);
}

void UIProvision::OnClickClosePage() {
    for (const auto& [key, term] : _provisionDict)
        if (term.Page) term.Page->SetActive(false);
}

// An unticked optional term does not count against the player, and an empty list passes.
bool UIProvision::IsCheckEssentialProvision() const {
    return std::ranges::all_of(_provisionDict,
                               [](const auto& term) { return term.second.Data.CheckEssential(); });
}

void UIProvision::OnClickAgree() {
    constexpr float toastTime = 2;
    if (IsCheckEssentialProvision())
        Finish();
    else
        _toast->Show("str_ui_terms_agree_06", toastTime);
}

void UIProvision::OnClickAllProvisionAgree() {
    for (auto& [key, term] : _provisionDict) Tick(term, true);
    Finish();
}

void UIProvision::Finish() {
    std::vector<ProvisionData> answers;
    for (const auto& [key, term] : _provisionDict) answers.push_back(term.Data);
    QNPlayerPrefs::SetString("SarnProvisionData", ToJsonText(answers));
    // Hidden before the callback runs, so a callback that shows the dialog again is not undone.
    SetActive(false);
    if (CloseCallback) CloseCallback();
}
