#include "ui/lists/ListComponents.h"

#include "engine/object/Registration.h"
#include "ui/lists/RecycleScroll.h"

void RegisterListComponents() { REGISTER_COMPONENT(RecycleScroll, Component); }
