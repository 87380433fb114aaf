#pragma once
#include <string>
#include <string_view>
#include <vector>

// A text that is shown page by page. A line that begins with "--" begins a page. Within a page "--" parts its lines, and "++"
// other wordings of the whole page, one of which is shown:
//
//     Hello--and welcome++Good evening
//     --Let's go
struct PagedText {
    using Lines = std::vector<std::string>;
    std::vector<std::vector<Lines>> pages; // each has at least one wording

    static PagedText Read(std::string_view text);
};
