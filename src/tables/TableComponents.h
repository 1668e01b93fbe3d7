#pragma once

// Makes the table manager and all tables known to the engine.
void RegisterTableComponents();

// Its parts, one for each group of tables. They stand in files of their own, because they compile the readers
// of all columns.
void RegisterHeroTables();
void RegisterBattleTables();
void RegisterItemTables();
void RegisterContentTables();
void RegisterScreenTables();
