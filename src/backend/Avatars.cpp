#include "backend/Request.h"
#include "engine/data/Hash.h"
#include <cstdio>

using backend::Database, backend::Refusal;

static constexpr std::size_t LARGEST = 64 << 10; // bytes
static constexpr int WIDEST = 512;               // pixels on a side; other players' games keep the whole picture in memory

// The picture in a form: it stands between two boundary lines, behind its own headers.
static std::string FileOf(const Question& question) {
    const std::string &type = question.type, &form = question.body;
    std::size_t name = type.find("boundary=");
    if (!type.starts_with("multipart/form-data") || name == type.npos) throw Refusal("expected a form with a picture");
    std::string mark = "--" + type.substr(name + 9, type.find(';', name) - name - 9);
    std::erase(mark, '"');
    for (std::size_t at = form.find(mark), end; at != form.npos; at = end + 2) {
        std::size_t start = form.find("\r\n\r\n", at);
        end = form.find("\r\n" + mark, start);
        if (end == form.npos) break;
        if (form.substr(at, start - at).find("name=\"avatar\"") != form.npos) return form.substr(start + 4, end - start - 4);
    }
    throw Refusal("the form has no whole file \"avatar\"");
}

// Skips the parts of a JPEG before the one that tells its size.
static bool IsSmallJpeg(const std::string& file) {
    auto number = [&file](std::size_t at) { return at + 1 < file.size() ? (file[at] & 0xff) << 8 | (file[at + 1] & 0xff) : 0; };
    if (number(0) != 0xffd8) return false;
    for (std::size_t at = 2; number(at) >= 0xffc0; at += 2 + std::size_t(number(at + 2))) {
        int part = number(at) & 0xff;
        bool hasSize = part < 0xd0 && part != 0xc4 && part != 0xc8 && part != 0xcc;
        int height = number(at + 5), width = number(at + 7);
        if (hasSize) return std::min(width, height) > 0 && std::max(width, height) <= WIDEST;
    }
    return false;
}

// The id comes from the picture itself, so sending a picture again changes nothing.
Answer backend::UploadAvatar(Database& database, const Question& question) {
    std::string picture = question.type == "image/jpeg" ? question.body : FileOf(question);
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
    auto found = database.Find("SELECT picture FROM avatar WHERE id = ?1", id.substr(0, id.size() - 5));
    if (!found.Next()) throw Refusal("no such picture", 404);
    return {.body = found.Text(0), .type = "image/jpeg"};
}
