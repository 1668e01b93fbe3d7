/*
 * Follows the buffs of one unit through its three buff events and keeps those with an icon in
 * order of arrival. The first in the list owns the sign. Its pictures are loaded once when it
 * takes that place, and each renewal then only picks one of them by the number of stacks.
 */
#include "combat/battle/hud/gauges/CustomBuffSprite.h"

#include "combat/units/AIModule.h"
#include "core/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/render/Renderer.h"
#include "tables/battle/BuffRows.h"

CustomBuffSprite::CustomBuffSprite(AIModule& unit, SpriteRenderer& icon)
    : _aiModule(&unit), _customBuffSpriteIcon(&icon) {
    unit.OnAddBuffEvent.Add(this, &CustomBuffSprite::AddBuffEvent);
    unit.OnRenewalBuffEvent.Add(this, &CustomBuffSprite::UpdateCustomBuffSpriteIcon);
    unit.OnRemoveBuffEvent.Add(this, &CustomBuffSprite::RemoveBuffEvent);
    icon.SetActive(false);
}

void CustomBuffSprite::Dispose() {
    if (_customBuffSpriteIcon) _customBuffSpriteIcon->SetActive(false);
    if (!_aiModule) return;
    _aiModule->OnAddBuffEvent.RemoveAll(this);
    _aiModule->OnRenewalBuffEvent.RemoveAll(this);
    _aiModule->OnRemoveBuffEvent.RemoveAll(this);
}

void CustomBuffSprite::AddBuffEvent(Buff& buff) {
    if (!buff.BuffTableData().buff_icon_haed) return;
    _cashs.emplace_back(&buff);
    // A later buff only queues up, and gets its turn when those before it are gone.
    if (_cashs.size() == 1) SelectFirst();
}

void CustomBuffSprite::RemoveBuffEvent(Buff& buff) {
    // Buffs that no longer exist are dropped on the same occasion, so the front of the list is a
    // living one again.
    if (std::erase_if(_cashs, [&](const Buff* one) { return !one || one == &buff; }) > 0) SelectFirst();
}

void CustomBuffSprite::SelectFirst() {
    _cashSprites.clear();
    if (const Buff* first = _cashs.empty() ? nullptr : _cashs.front().Get())
        for (int stacks = 1; stacks <= first->ReiterationCount; ++stacks)
            _cashSprites.push_back(ResourceManager::Instance()->GetSprite(first->BuffTableData().tid + "_" +
                                                                          ToText(stacks, "00")));
    UpdateCustomBuffSpriteIcon();
}

void CustomBuffSprite::UpdateCustomBuffSpriteIcon() {
    const Buff* first = _cashs.empty() ? nullptr : _cashs.front().Get();
    const auto stacks = static_cast<std::size_t>(first ? first->CurrentReiterationCount() : 0);
    _customBuffSpriteIcon->sprite =
        stacks > 0 && stacks <= _cashSprites.size() ? _cashSprites[stacks - 1] : nullptr;
    _customBuffSpriteIcon->SetActive(_customBuffSpriteIcon->sprite != nullptr);
}
