#include "bake/Baker.h"
#include <cstdio>
#include <exception>

static void Print(const std::vector<std::string>& baked) {
    if (baked.empty()) return;
    std::string text = "Baked " + baked[0];
    if (baked.size() == 2) text += " and " + baked[1];
    if (baked.size() > 2) text += ", " + baked[1] + " and " + std::to_string(baked.size() - 2) + " more";
    std::puts(text.c_str());
}

int main(int argc, char** argv) {
    if (argc != 3) return std::fputs("bake ASSETS CONTENT: makes the folder that the game reads\n", stderr), 1;
    try {
        bake::Report report = bake::Bake(argv[1], argv[2]);
        Print(report.baked);
        for (auto& error : report.errors) std::fprintf(stderr, "error: %s\n", error.c_str());
        return report.errors.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
