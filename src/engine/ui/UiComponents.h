#pragma once

// Makes the widgets, fonts and atlases known to the engine, and says how widgets are made that a template
// leaves out.
void RegisterUiComponents();
