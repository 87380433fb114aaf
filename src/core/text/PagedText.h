#pragma once
#include <string>
#include <string_view>
#include <vector>

// A text that is shown page by page. A new page begins at a line that starts with "--". Within a page, "--" separates the lines,
// and "++" separates alternative wordings of the whole page, of which one is shown:
//
//     Hello--and welcome++Good evening
//     --Let's go
struct PagedText {
    using Lines = std::vector<std::string>;
    std::vector<std::vector<Lines>> pages; // by page, then by wording; each page has at least one wording

    static PagedText Read(std::string_view text);
};
