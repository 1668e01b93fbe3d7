#pragma once

#include "engine/base/Ref.h"

#include <memory>
#include <vector>

class AIModule;
class Buff;
class SpriteRenderer;
struct Sprite;

// The sign over a unit's head for buffs that ask for one. It shows the oldest of them, with a picture for
// each number of stacks: "<tid>_01", "<tid>_02" and so on.
class CustomBuffSprite : public Referable {
public:
    CustomBuffSprite(AIModule& unit, SpriteRenderer& icon);
    // Hides the sign and stops following the unit.
    void Dispose();

private:
    void AddBuffEvent(Buff& buff);
    void RemoveBuffEvent(Buff& buff);
    void SelectFirst();
    void UpdateCustomBuffSpriteIcon();

    Ref<AIModule> _aiModule;
    Ref<SpriteRenderer> _customBuffSpriteIcon;
    std::vector<Ref<Buff>> _cashs;
    std::vector<std::shared_ptr<const Sprite>> _cashSprites;
};
