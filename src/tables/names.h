#pragma once
// The two tables that are read row by row: how each language calls itself, and names for players that the
// game makes up.
#include "tables/rows.h"

using DB_Language = RowsOf<"Language">;
using DB_RandomName = RowsOf<"RandomName">;

std::string NameAt(int row);  // of DB_RandomName
// Positions in DB_RandomName, all different as long as there are enough of them.
std::vector<int> RandomNames(int count);
