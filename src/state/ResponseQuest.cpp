/*
 * Writes out whatever quests have been added since the last Clear.
 */
#include "state/ResponseQuest.h"

#include "engine/base/Json.h"

std::string ServerQuestData::Export() const { return ToJsonText(*this, JsonLayout::Indented); }
