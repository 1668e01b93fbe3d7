#pragma once

#include "tables/BaseTable.h"
#include "tables/rows/TextRows.h"

// Texts in every language by their id.
class String_Table : public BaseTable<String_TableData> {};

// The texts of all sheets together. This is the table that the game reads.
class StringTableCombiner : public String_Table {};
