/*
 * Runs one import from the command line and prints the new song's id; whatever Import throws
 * becomes a message on stderr and an exit code of 1.
 */
#include "import/Import.h"
#include <cstdio>
#include <exception>

int main(int argc, char** argv) {
    if (argc != 3) return std::fputs("import BEATMAP ASSETS: makes a song out of a beatmap of another game\n", stderr), 1;
    try {
        std::string id = import::Import(argv[1], argv[2]);
        std::printf("%s is in the list of free play. To play it at once: ./play --song %s\n", id.c_str(), id.c_str());
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s: %s\n", argv[1], error.what());
        return 1;
    }
}
