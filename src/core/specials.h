#pragma once
// Special staff by name. Tables, records and skills store their numbers.
namespace SpecialStaff {
constexpr int Velmont = 0, Threadkin = 1, Duskwing = 2, Korrin = 3, Marenka = 4, Brastow = 5, Kobo = 6,
              Novaclad = 7, Tovik = 8, Tarvo = 9, NanaPim = 10, Niklas = 11, Vela = 12, Emberly = 13,
              Tumbo = 14, Aviana = 15, Gullet = 16, Hush = 17, Pumpling = 18, Sterling = 19, Glacia = 20,
              Amory = 21, DameCluck = 22, Hopsel = 23;
}  // namespace SpecialStaff
