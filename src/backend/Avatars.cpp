/*
 * Stores players' pictures and hands them out again. An upload arrives as a bare JPEG or inside a
 * form; the picture is cut out, checked for size and format, and kept under an id made from its
 * hash. A reader asks for that id with ".jpeg" at the end of the path.
 */
#include "backend/Request.h"
#include "engine/data/Hash.h"
#include "engine/draw/PictureFile.h"
#include <algorithm>
#include <cstdio>

using backend::Database, backend::Refusal;

static constexpr std::size_t LARGEST = 64 << 10; // bytes
static constexpr unsigned WIDEST = 512;          // pixels of a side, since other players' games keep the whole picture in memory

// Finds the picture in a form, between two boundary lines and behind headers of its own.
static std::string PictureOf(const Question& question) {
    const std::string &type = question.type, &form = question.body;
    std::size_t name = type.find("boundary=");
    if (!type.starts_with("multipart/form-data") || name == type.npos) throw Refusal("expected a form with a picture");
    // Skips the 9 characters of "boundary=". Without a ';' the length is huge, and substr takes
    // the rest.
    std::string mark = "--" + type.substr(name + 9, type.find(';', name) - name - 9);
    std::erase(mark, '"');
    // `end + 2` steps over the line break, to the boundary that closes one part and opens the
    // next.
    for (std::size_t at = form.find(mark), end; at != form.npos; at = end + 2) {
        std::size_t start = form.find("\r\n\r\n", at);
        // Where no headers end, `start` is npos, so this search finds nothing either and the loop
        // stops.
        end = form.find("\r\n" + mark, start);
        if (end == form.npos) break;
        if (form.substr(at, start - at).find("name=\"avatar\"") != form.npos) return form.substr(start + 4, end - start - 4);
    }
    throw Refusal("the form has no whole file \"avatar\"");
}

static bool IsSmallJpeg(const std::string& file) {
    auto [width, height] = PictureFile::SizeOfJpeg(file);
    // Both sides count: 512 x 300 passes, 513 x 10 and 0 x 300 don't.
    return file.starts_with("\xff\xd8") && std::min(width, height) > 0 && std::max(width, height) <= WIDEST;
}

// The id comes from the picture itself, so sending a picture again changes nothing.
Answer backend::UploadAvatar(Database& database, const Question& question) {
    std::string picture = question.type == "image/jpeg" ? question.body : PictureOf(question);
    if (picture.size() > LARGEST) throw Refusal("the picture is too large", 413);
    if (!IsSmallJpeg(picture)) throw Refusal("expected a small JPEG picture");
    char id[32];
    std::snprintf(id, sizeof id, "custom%016llx", static_cast<unsigned long long>(HashOf(picture)));
    database.Change("INSERT OR IGNORE INTO avatar VALUES (?1, ?2)", std::string(id), picture);
    return Reply({{"success", true}, {"avatarId", id}});
}

Answer backend::ReadAvatar(Database& database, const Question& question) {
    std::string id = question.path.substr(question.path.rfind('/') + 1);
    if (!id.ends_with(".jpeg")) throw Refusal("no such picture", 404);
    // Drops the 5 characters of ".jpeg", which the stored ids don't have.
    auto found = database.Find("SELECT picture FROM avatar WHERE id = ?1", id.substr(0, id.size() - 5));
    if (!found.Next()) throw Refusal("no such picture", 404);
    return {.body = found.Text(0), .type = "image/jpeg"};
}
