#include "engine/draw/PictureFile.h"
#include <algorithm>

unsigned PictureFile::NumberAt(std::string_view file, std::size_t at, std::size_t bytes) {
    unsigned number = 0;
    for (unsigned char byte : file.substr(std::min(at, file.size()), bytes)) number = number << 8 | byte;
    return number;
}

// Parts of a JPEG are the byte FF, a kind and a length, which includes itself.
PictureFile::Size PictureFile::SizeOfJpeg(std::string_view file) {
    std::size_t at = 2;
    while (at + 4 < file.size()) {
        unsigned kind = NumberAt(file, at + 1, 1);
        if (file[at] != '\xff' || kind == 0xff)
            at++; // bytes between parts: the image library skips them, too
        else if (kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc)
            return {NumberAt(file, at + 7, 2), NumberAt(file, at + 5, 2)};
        else if (kind <= 0x01 || (kind >= 0xd0 && kind <= 0xd7))
            at += 2; // parts of these kinds have no length
        else
            at += 2 + std::max(2u, NumberAt(file, at + 2, 2));
    }
    return {};
}
