#pragma once
// Texts of fields separated by ";", as they stand in table cells and in answers of the game server:
// "Currency;Diamond;50". What can't be read throws std::invalid_argument with a sentence that names it.
#include <optional>
#include <string_view>
#include <vector>

#include "platform/describe.h"

// The whole text as a finite number, blanks around it allowed: int, int64_t, float or double.
template <class T>
std::optional<T> ReadNumber(std::string_view text);

// Empty parts stay: "a;;b" has three.
std::vector<std::string_view> Split(std::string_view text, char separator);

// What a name means that its enumeration lacks: the value 0, as the tables have it, or an error, as is right
// for texts from outside.
enum class UnknownNames { CountAsZero, AreErrors };

// The value of a name in exact case, or of a decimal number.
int ReadEnumValue(const describe::EnumTable& table, std::string_view text, UnknownNames names);
template <DescribedEnum E>
E ReadEnum(std::string_view text, UnknownNames names = UnknownNames::CountAsZero) {
    return static_cast<E>(ReadEnumValue(describe::TableOf<E>(), text, names));
}

// Reads the text where it lies; the text must live as long.
class Fields {
  public:
    explicit Fields(std::string_view text, UnknownNames names = UnknownNames::CountAsZero);

    size_t Count() const { return fields.size(); }
    bool Strict() const { return names == UnknownNames::AreErrors; }  // it comes from outside
    std::string_view Text(size_t at) const;
    bool IsInt(size_t at) const;
    int Int(size_t at) const;
    // Commas group digits and are skipped.
    double Number(size_t at) const;
    template <DescribedEnum E>
    E Enum(size_t at) const {
        return ReadEnum<E>(Text(at), names);
    }

  private:
    std::string_view text;
    std::vector<std::string_view> fields;
    UnknownNames names;
};
