#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class PvpDragCell;
class PvpTeamCell;
class UIPvpFormationSlot;

// Who stands where in a team of the arena: five entries, each with a hero or an empty text, and a position: 0
// to 11 on the field, 12 the supporter's, -1 none.
struct PvpFormation {
    static constexpr int Entries = 5;

    std::vector<std::string> Team = std::vector<std::string>(Entries);
    std::vector<int> Positions = std::vector<int>(Entries, -1);

    PvpFormation() = default;
    // What is too much, or no position, is left out.
    PvpFormation(const std::vector<std::string>& team, const std::vector<int>& positions);

    int EntryOf(const std::string& tid) const;
    int EntryAt(int position) const;
    // Whether a hero stands on the field; the supporter alone can't fight.
    bool CanFight() const;
    bool IsFull() const { return EntryOf("") < 0; }
    // Places a new hero, or takes one out.
    void Add(const std::string& tid, int position);
    void Remove(const std::string& tid);
    // Moves a hero, who changes places with whoever stands there. A full team can't do without its supporter.
    bool Move(const std::string& tid, int position);

    bool operator==(const PvpFormation&) const = default;
};

// Shows a formation of the player, whose heroes can be dragged to other positions.
class UIPvpTeamFormation final : public Component {
public:
    std::function<void()> OnChanged;

    void Initialize();
    // Shows it on its positions. The last entries are hidden from others by the player's tier.
    void UpdateUI(const PvpFormation& formation);
    const PvpFormation& Formation() const { return _formation; }
    // A short tap on one of the team counts as one on the same hero among these.
    void SetRoster(const std::vector<Ref<PvpTeamCell>>& roster);
    // The first free position, or -1: the supporter's for the fifth hero, if it is free.
    int FreePosition() const;
    int SupporterPosition() const;

    // Whether the player's tier hides an entry of his team.
    static bool IsHidden(int entry);

    FIELDS(UIPvpTeamFormation, _slots, _formationCells, _dragCell)

private:
    void OnDropped(UIPvpFormationSlot& slot, const std::string& tid);

    std::vector<Ref<UIPvpFormationSlot>> _slots;  // by position; the last one is the supporter's
    std::vector<Ref<PvpDragCell>> _formationCells;
    Ref<PvpDragCell> _dragCell;  // follows the finger
    PvpFormation _formation;
};
