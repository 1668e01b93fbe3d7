/*
 * Moves and scales the parent to one of three stored placements; every kind but Gacha and Special
 * gets the default one, and without a parent nothing happens.
 */
#include "core/SpineConverter.h"

void SpineConverter::UpdateParent(IllustType type) {
    if (!_parent) return;
    const bool gacha = type == IllustType::Gacha, special = type == IllustType::Special;
    Transform& placed = _parent->GetTransform();
    placed.SetLocalPosition(gacha ? _gachaPosition : special ? _specialPosition : _defaultPosition);
    placed.SetLocalScale(gacha ? _gachaScale : special ? _specialScale : _defaultScale);
}
