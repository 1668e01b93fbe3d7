/*
 * Fills the battle settings from an asset file, matching its declared fields.
 */
#include "combat/battle/CombatOptionObject.h"

#include "engine/content/AssetFile.h"
#include "engine/content/FieldFormat.h"

void CombatOptionObject::Read(AssetFile& file) { file.ReadAll(*this); }
