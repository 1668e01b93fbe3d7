#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class AIModule;
class CharacterCustomUIBase;
class PlayerBoxBoss;
class PlayerBoxSelect;
class PlayerBoxUnSelect;

// The boxes of the HUD: a small one for each hero of the team, a large one for the hero whom the player
// drives, and one for a boss. It also keeps the gauges that some heroes have of their own.
class CombatPlayerDisplay : public Component {
public:
    Event<AIModule&> InsertPlayerBoxEvent;
    Event<AIModule&> RemovePlayerBoxEvent;

    // Gives a hero his box, and says whether he became the one that the player drives.
    bool InsertPlayer(AIModule& hero);
    void RemovePlayer(PlayerBoxUnSelect& box);
    void AllRemovePlayer();
    // None for an index that has no box.
    PlayerBoxUnSelect* GetPlayerBoxInList(int index) const;
    ::PlayerBoxSelect& PlayerBoxSelect() const { return *_playerBoxSelect; }
    // Another hero has been selected.
    void UpdateSelectPlayerBox();
    void UpdateSkillKey();

    void SetBossBox(AIModule& boss);
    void CloseBossBox();
    // Also while its box is closed.
    AIModule* CurrentBossAIModule() const;

    // A hero's own gauge, made at the first call, or none. That of "CH_nano_01" is the template
    // "nano_01_CustomUI". Selecting a hero closes all gauges; each hero shows his own.
    CharacterCustomUIBase* GetCustomUI(const std::string& tid);
    // That of the selected hero.
    CharacterCustomUIBase* GetCustomUI();
    void AllCloseCharacterCustomUI();
    void LastCustomUIOff();

    void OnCreated() override;

    FIELDS(CombatPlayerDisplay, _playerBoxSelect, _playerBoxBoss, _playerBoxs, _characterCustomUIParent)

private:
    void MarkOnField(AIModule& hero);

    Ref<::PlayerBoxSelect> _playerBoxSelect;
    Ref<PlayerBoxBoss> _playerBoxBoss;
    std::vector<Ref<PlayerBoxUnSelect>> _playerBoxs;  // by the hero's index
    Ref<Object> _characterCustomUIParent;

    OrderedMap<std::string, Ref<CharacterCustomUIBase>> _cacheCustomUIDict;
    Ref<CharacterCustomUIBase> _currentCustomUI;
    int _index = 0;  // how many heroes have been given a box
    Ref<Object> _curSelectCharacterParticle;
};
