/*
 * Resizes a chat cell before raising its event, so that listeners read the new size.
 */
#include "ui/lists/ChatScrollCell.h"

#include "ui/lists/ChatRecycleScroll.h"

void ChatScrollCell::SetRecycleScroll(ChatRecycleScroll* list) { _chatRecycleScroll = list; }

void ChatScrollCell::SetCellSize(glm::vec2 size) {
    Rect().SetSize(size);
    OnCellSizeChanged.Raise(*this);
}
