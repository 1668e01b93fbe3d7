#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class InputField;

// Looks for one of the listed clans by its id. It is laid out hidden.
class UISearchClan final : public Component {
public:
    void Show() { SetClanSearchUI(true); }
    void SetClanSearchUI(bool on) { SetActive(on); }
    void OnClickCloseSearchClan();

    FIELDS(UISearchClan, _searchClanTMP)
    OPERATIONS(UISearchClan, OnClickCloseSearchClan)

private:
    Ref<InputField> _searchClanTMP;
};
