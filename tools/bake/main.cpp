/*
 * Runs the baker from the command line, for a folder or a single bundle, and prints its report.
 * Missing parts are only mentioned; errors in the report, an exception or wrong arguments make the
 * exit status 1.
 */
#include "bake/Baker.h"
#include "bake/Bundle.h"
#include <cstdio>
#include <exception>
#include <string_view>

// Names two results at most: four give "Baked a, b and 2 more", and none print nothing.
static void Print(const std::vector<std::string>& baked) {
    if (baked.empty()) return;
    std::string text = "Baked " + baked[0];
    if (baked.size() == 2) text += " and " + baked[1];
    if (baked.size() > 2) text += ", " + baked[1] + " and " + std::to_string(baked.size() - 2) + " more";
    std::puts(text.c_str());
}

int main(int argc, char** argv) {
    // The count is tested first, so that argv[1] is read only if it exists.
    bool isBundle = argc == 4 && argv[1] == std::string_view("--bundle");
    if (argc != 3 && !isBundle)
        return std::fputs("bake ASSETS CONTENT: makes the folder that the game reads\n"
                          "bake --bundle ASSETS FILE: makes a file that it can download\n",
                          stderr),
               1;
    try {
        bake::Report report = isBundle ? bake::BakeBundle(argv[2], argv[3]) : bake::Bake(argv[1], argv[2]);
        Print(report.baked);
        for (auto& part : report.missing) std::printf("Not in the bundle, so the game must have it: %s\n", part.c_str());
        for (auto& error : report.errors) std::fprintf(stderr, "error: %s\n", error.c_str());
        return report.errors.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
