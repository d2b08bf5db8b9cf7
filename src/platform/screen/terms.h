#pragma once
// Texts in the player's language. content/terms/<language>.yaml has a line a term: `Daily Reward: Tägliche
// Belohnung`.
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "platform/owner.h"

// Whatever can stand in a format.
class FormatValue {
  public:
    FormatValue(std::string_view text) : text(text) {}
    FormatValue(const std::string& text) : text(text) {}
    FormatValue(const char* text) : text(text) {}
    template <class Number>
    requires std::is_arithmetic_v<Number> FormatValue(Number number)
        : number(static_cast<double>(number)),
          isNumber(true),
          precision(std::is_integral_v<Number> ? 17
                    : sizeof(number) < 8       ? 7
                                               : 15) {}
    std::string Show(std::string_view format) const;

  private:
    std::string text;
    double number = 0;
    bool isNumber = false;
    int precision = 15;  // digits of the number itself
};

// Puts values into "{0}", "{1:0.#}", "{0:0.##}", "{0:N0}" or "{0:N}" (two decimals, grouped). Halves round
// away from zero. A place without a value stays as it stands.
std::string Format(std::string_view format, std::initializer_list<FormatValue> values);

namespace Terms {
// Finds the languages of a folder. One is read when it is chosen, English also when another lacks a term;
// that throws one clear sentence when it can't be read.
void Load(const std::string& folder);
// Missing: the English text, else the term itself; logged once.
std::string Translate(std::string_view term);
std::string Translate(std::string_view term, std::initializer_list<FormatValue> values);
bool Has(std::string_view term);

const std::vector<std::string>& Languages();  // enabled ones, in their order
const std::string& Language();
// Raises the event even when it is the same.
void SetLanguage(std::string_view language);
int Version();  // another after every change
std::vector<Callback<>>& OnChange();
}  // namespace Terms

// What something says: a text of its own, or a term in the language of the moment.
class Words {
  public:
    Words(std::string text = {}) : text(std::move(text)) {}
    Words(const char* text) : text(text) {}
    static Words Term(std::string term);
    // Made of a type's or an element's name, which need not be a term.
    static Words Name(const std::string& name) { return Terms::Has(name) ? Term(name) : name; }

    const std::string& Get() const;
    const std::string& Source() const { return term.empty() ? text : term; }  // the same in every language
    bool Empty() const { return Get().empty(); }

  private:
    mutable std::string text;
    std::string term;
    mutable int version = 0;  // of the terms that the text comes from
};
