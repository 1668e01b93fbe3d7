#pragma once

// Makes the table manager and all tables known to the engine.
void RegisterTableComponents();
