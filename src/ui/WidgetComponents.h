#pragma once

// Makes the game's widgets, toasts, dialogs and speech balloons known to the engine.
void RegisterWidgetComponents();
