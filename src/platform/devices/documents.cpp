/*
 * Reads folders of YAML files and turns failures into one sentence that names the kind of content
 * and the file or folder. ReadFolder lists the names with DocumentsIn and hands each to
 * ReadDocument, which parses the whole file. ReadTexts takes simple lines itself and leaves just
 * the others to yaml-cpp. Both ways of reading a file go through ReadFile, which words the errors.
 */
#include "platform/devices/documents.h"

#include <yaml-cpp/yaml.h>

#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "platform/devices/files.h"

namespace {
// Whether a line says no more than "name: text", in quotes or without; then it is taken.
bool TakeLine(std::string_view line, Texts& texts) {
    // A part that begins with one of these may mean something special in YAML, so its line is left
    // to the parser.
    constexpr std::string_view marks = " \"'#&*!|>%@`[]{},?:-~";
    const size_t colon = line.find(": ");
    if (colon == line.npos) return false;
    const std::string_view name = line.substr(0, colon);
    std::string_view text = line.substr(colon + 2);
    const bool quoted = text.size() > 1 && text.front() == '"' && text.back() == '"';
    if (quoted) text = text.substr(1, text.size() - 2);
    // Inside a part, ": " could begin another mapping and " #" a comment. So "play: Play now" is
    // taken here, while "a: b: c" is refused and goes to the parser.
    const auto plain = [&](std::string_view part) {
        return !part.empty() && marks.find(part.front()) == part.npos && part.back() != ' ' &&
               part.back() != ':' && part.find(": ") == part.npos && part.find(" #") == part.npos;
    };
    // Text in quotes may hold anything but a quote or a backslash, since escapes are not worked
    // out here.
    if (!plain(name) || (quoted ? text.find_first_of("\"\\") != text.npos : !plain(text))) return false;
    texts[std::string(name)] = text;
    return true;
}

void ReadFile(const std::string& folder, const std::string& name, std::string_view what,
              const std::function<void(const std::string& file)>& read) {
    std::string file = folder + "/" + name + ".yaml";
    // Covers the callback as well: what it throws about the content gets the same beginning with
    // the file's name.
    try {
        read(file);
    } catch (const std::exception& error) {
        throw std::runtime_error("The " + std::string(what) + " in " + file +
                                 " can't be read: " + error.what());
    }
}
}  // namespace

// Doesn't go into subfolders, and the names come in the order the system lists them, which is not
// sorted. A folder without any .yaml file is an error, not an empty list.
std::vector<std::string> DocumentsIn(const std::string& folder, std::string_view what) {
    std::vector<std::string> names;
    try {
        for (const auto& entry : std::filesystem::directory_iterator(folder))
            if (entry.path().extension() == ".yaml") names.push_back(entry.path().stem().string());
    } catch (const std::filesystem::filesystem_error& error) {
        throw std::runtime_error("The " + std::string(what) + " in " + folder +
                                 " can't be read: " + error.code().message());
    }
    if (names.empty())
        throw std::runtime_error("The " + std::string(what) + " in " + folder + " are missing.");
    return names;
}

void ReadDocument(const std::string& folder, const std::string& name, std::string_view what,
                  const std::function<void(const YAML::Node& document)>& read) {
    ReadFile(folder, name, what, [&](const std::string& file) { read(YAML::LoadFile(file)); });
}

Texts ReadTexts(const std::string& folder, const std::string& name, std::string_view what) {
    Texts texts;
    ReadFile(folder, name, what, [&](const std::string& file) {
        // A file that can't be read counts as empty, and the check at the end reports it.
        const std::string all = Files::Read(file).value_or("");
        // One indented line sends the whole file to the parser: taken alone, the line before it
        // would lose the rest of its text.
        const bool folded = all.find("\n ") != all.npos;  // a text goes on in the next line
        std::istringstream lines(all);
        std::string rest;  // each in its own line, as errors count them
        for (std::string line; std::getline(lines, line); rest += '\n')
            if (folded || !TakeLine(line, texts)) rest += line;
        // A name without a value gets an empty text. A name that was also taken above is
        // overwritten here.
        for (const auto& line : YAML::Load(rest))
            texts[line.first.Scalar()] = line.second.as<std::string>("");
        if (texts.empty()) throw std::runtime_error("the file is empty");
    });
    return texts;
}

void ReadFolder(const std::string& folder, std::string_view what,
                const std::function<void(const std::string& name, const YAML::Node& document)>& read) {
    for (const std::string& name : DocumentsIn(folder, what))
        ReadDocument(folder, name, what, [&](const YAML::Node& document) { read(name, document); });
}
