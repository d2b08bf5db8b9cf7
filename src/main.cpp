#include <cstring>
#include <fstream>
#include <iostream>

#include "app/boot/program.h"
#include "platform/devices/display.h"
#include "platform/devices/driver.h"
#include "platform/world/engine.h"
#include "zestoria.h"

// zestoria [--script FILE]: plays the lines of a file by itself, as fast as it can, then closes.
int main(int count, char** arguments) try {
    const char* script = count == 3 && std::strcmp(arguments[1], "--script") == 0 ? arguments[2] : nullptr;
    if (count > 1 && !script) {
        const bool asked = std::strcmp(arguments[1], "--help") == 0;
        if (!asked) std::cerr << "Zestoria does not understand \"" << arguments[1] << "\". ";
        (asked ? std::cout : std::cerr)
            << "Start it without any option to play, or with --script FILE to see it "
               "play the lines of that file by itself.\n";
        return asked ? 0 : 1;
    }
    Display::Open("Zestoria");
    struct Running {
        ~Running() { Program::Stop(); }
    } running;  // also when it ends with an error
    Zestoria::Load();
    Zestoria::Start();
    if (script) {
        std::ifstream lines(script);
        if (!lines) throw std::runtime_error(std::string("The script ") + script + " can't be read.");
        Driver::Follow(lines, std::cout);
        Engine::Close();
    }
    Engine::Run();
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    if (count == 1) Display::Tell("Zestoria", error.what());  // most players see no terminal
    return 1;
}
