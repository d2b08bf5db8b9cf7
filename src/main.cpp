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
