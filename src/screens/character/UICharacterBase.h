#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "tables/heroes/VoiceRows.h"

#include <memory>
#include <string>
#include <vector>

class SarnInfo;
class UICharacter;
class UnownedHero;

// A page of the hero's screen. The screen shows the page whose `_menuType` is its tab and closes the others:
//
//     class UICharacterSkill final : public UICharacterBase {
//         void Show(const std::string& tid) override;   // first calls the base
//     };
//
// The hero may be one that the player doesn't have. A page then hides what only an own hero has, beginning
// with pop-ups that the last hero left open, and sends nothing.
class UICharacterBase : public Component {
public:
    // Each time the screen opens, on every page.
    virtual void InitToFirstShow() { StartOver(); }
    virtual void Show(const std::string& tid);
    virtual void Close() { SetActive(false); }
    // The screen goes out of sight: takes away what the page has beside it, such as things before the camera
    // and voices.
    virtual void PutAway() {}
    CharacterMainMenuType MenuType() const { return _menuType; }

    FIELDS(UICharacterBase, _menuType)
    OPTIONAL_FIELDS(UICharacterBase, _ownHeroOnly, _unownedHero)

protected:
    // Forgets what the player has chosen on the page: when the screen opens, and for another hero. After a
    // look at something else he finds it again.
    virtual void StartOver() {}
    // The screen that the page is on.
    UICharacter& Screen() const;

    std::string _characterTid;
    std::shared_ptr<SarnInfo> _charInfo;  // none: the player doesn't have the hero

private:
    CharacterMainMenuType _menuType{};
    std::vector<Ref<Object>> _ownHeroOnly;  // buttons that would do nothing for another hero
    Ref<UnownedHero> _unownedHero;
};
