/*
 * Tells whether a content has seasons by probing for a row under a derived key.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ContentRows.h"

// The seasons of ranked contents.
class Content_Season_Table : public BaseTable<Content_Season_TableData> {
public:
    bool IsSeasosContent(const std::string& content) const { return TryGetData(content + "_season"); }
};
