#pragma once

#include "core/consts/App.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/device/Device.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>

class UIToastMessage;

// What the player has said to one term. This is also how it is stored.
struct ProvisionData {
    Consts::PROVISION_TYPE Type{};
    bool IsCheck = false;
    std::string Url;
    OrderedMap<SystemLanguage, std::string> UrlDic;  // where the term can be read, by language
    FIELDS(ProvisionData, Type, IsCheck, Url, UrlDic)

    // Nobody can play without the essential ones.
    bool CheckEssential() const { return IsCheck || Type != Consts::PROVISION_TYPE::essential; }
};

struct ProvisionObject {
    ProvisionData Data;
    Ref<Object> CheckObj;  // the tick
    Ref<Object> Page;      // the term itself, for languages without a link
    FIELDS(ProvisionObject, Data, CheckObj, Page)
};

// Asks the player to agree to the terms of service. His answers are kept on the device, and the title asks
// again while an essential one is missing.
class UIProvision final : public Component {
public:
    std::function<void()> CloseCallback;

    // Begins with nothing ticked.
    void Show();

    // Terms are known by the keys that the layout gives them.
    void OnClickProvision(int index);
    void OnClickProvisionSite(int index);
    void OnClickClosePage();
    void OnClickAgree();
    void OnClickAllProvisionAgree();
    bool IsCheckEssentialProvision() const;

    FIELDS(UIProvision, _toast, _provisionDict)
    OPERATIONS(UIProvision, OnClickProvision, OnClickProvisionSite, OnClickClosePage, OnClickAgree,
               OnClickAllProvisionAgree)

private:
    static void Tick(ProvisionObject& term, bool on);
    void Finish();

    Ref<UIToastMessage> _toast;
    OrderedMap<int, ProvisionObject> _provisionDict;
};
