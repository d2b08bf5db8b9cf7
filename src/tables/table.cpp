/*
 * Reads a tab-separated file into one string and cuts it into views, which are turned into values
 * only when a Row is asked for a column. A Row holds just a pointer to its table and a position,
 * so the table must outlive it. A broken cell costs one row, while a missing file or column stops
 * the load.
 */
#include "tables/table.h"

#include <algorithm>
#include <fstream>
#include <iterator>

#include "platform/log.h"

std::string_view Row::Text(std::string_view column) const {
    auto found = std::ranges::find(table->columns, column);
    // A runtime_error passes through ForEachEntity, which catches only invalid_argument; a missing
    // column would otherwise be logged for row after row.
    if (found == table->columns.end())
        throw std::runtime_error("The table " + table->name + " has no column " + std::string(column));
    return table->rows[position].Cells[found - table->columns.begin()];
}

Table::Table(std::string_view name) : name(name) {
    std::string path = Folder + this->name + ".tsv";
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("The game's table " + path + " is missing.");
    // Columns and cells point into this text, so it must be complete before the splitting and stay
    // unchanged after it.
    text.assign(std::istreambuf_iterator(file), {});

    int number = 0;
    std::string_view all = text;
    if (all.starts_with("\xef\xbb\xbf")) all.remove_prefix(3);  // spreadsheets write this mark
    for (std::string_view line : Split(all, '\n')) {
        // Counted before blank lines are skipped, so that logged numbers match the file.
        number++;
        // The file is opened as binary, so Windows line ends leave this character.
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.empty()) continue;
        Line row{number, Split(line, '\t')};
        if (columns.empty()) {
            columns = std::move(row.Cells);
        } else if (row.Cells.size() > columns.size()) {
            Report(row, "has more cells than there are columns");
        } else {
            // Short rows get empty cells, so Text can index any column.
            row.Cells.resize(columns.size());
            rows.push_back(std::move(row));
        }
    }
    if (columns.empty()) throw std::runtime_error("The game's table " + path + " is empty.");
}

Row Table::GetEntity(int index) const {
    if (index < 0 || index >= CountEntities())
        throw std::out_of_range("The table " + name + " has no row " + std::to_string(index));
    return Row(*this, index);
}

std::optional<Row> Table::GetEntity(std::string_view entityName) const {
    // Without this check Get would throw for the absent column.
    if (std::ranges::count(columns, "name") == 0) return std::nullopt;
    for (int i = 0; i < CountEntities(); i++)
        if (Row row(*this, i); row.Get<std::string>("name") == entityName) return row;
    return std::nullopt;
}

void Table::ForEachEntity(const std::function<void(const Row&)>& action) const {
    for (int i = 0; i < CountEntities(); i++) {
        try {
            action(Row(*this, i));
        } catch (const std::invalid_argument& error) {
            Report(rows[i], error.what());
        }
    }
}

void Table::Report(const Line& line, std::string_view what) const {
    Log::Error("Table " + name + ", line " + std::to_string(line.Number) + ", " + std::string(what));
}
