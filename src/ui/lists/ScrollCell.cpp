/*
 * Ties a cell to its list, with `RecycleScroll` fully defined here.
 */
#include "ui/lists/ScrollCell.h"

#include "ui/lists/RecycleScroll.h"

void ScrollCell::SetScroll(RecycleScroll* scroll) { _recycleScroll = scroll; }
