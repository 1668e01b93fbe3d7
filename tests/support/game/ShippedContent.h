#pragma once

// Opens the shipped content in the current world. Nobody changes its tables, so a test program reads them
// once and every later world takes them over, unless a folder that is open already adds rows to them.
[[nodiscard]] bool OpenShippedContent();
