#pragma once

#include "net/RestRequest.h"
#include "ui/UIPopup.h"

class CheckBadInputText;
class ExTMPUI;
class Image;
class InputField;

// Founds a clan of the player's own.
class UICreateClan final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override { SetHoldGood(); }
    void Close(bool needCached = true) override;

    void OnClickCreateClan();

    FIELDS(UICreateClan, _clanNameTMP, _badWords, _needIcon, _holdIcon, _needValueTMP, _holdValueTMP)
    OPERATIONS(UICreateClan, OnClickCreateClan)

private:
    void SetHoldGood();
    // Why a name can't be used; empty when it can.
    std::string ProblemOf(const std::string& name) const;

    Ref<InputField> _clanNameTMP;
    Ref<CheckBadInputText> _badWords;  // watches the field
    Ref<Image> _needIcon;
    Ref<Image> _holdIcon;
    Ref<ExTMPUI> _needValueTMP;
    Ref<ExTMPUI> _holdValueTMP;

    int _holdValue = 0;
    RestRequest _request;
};
