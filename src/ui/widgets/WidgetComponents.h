#pragma once

// Makes the component classes of this folder known to the engine. They stand on the engine's own widgets.
void RegisterWidgetComponents();
