#include "ui/lists/UITMPAddScroll.h"

#include "engine/base/Log.h"

void UITMPAddScroll::InitExTMPUI(ExTMPUI&) { NOT_BUILT(); }
