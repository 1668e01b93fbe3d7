#include "screens/ScreenComponents.h"

void RegisterScreenComponents() { RegisterStageScreenComponents(); }
