/*
 * Shows the console with Dear ImGui, painted through SDL's renderer. The ImGui context lives from
 * the constructor to the destructor, so one window may exist at a time. TakeEvent gathers what
 * finger and mouse do between frames, and Draw passes that to ImGui as a mouse, lays out line,
 * commands and log, paints them and gives back the entered line. Tapping a command or recalling an
 * earlier line only fills the field; the line is entered with Enter or the Run button.
 */
#include "engine/debug/ConsoleWindow.h"
#include "engine/Log.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <backends/imgui_impl_sdl.h>
#include <imgui.h>
#include <imgui_stdlib.h>
#include <span>
#include <utility>

// Needs a current ImGui context. The texture belongs to the caller, who must destroy it.
static SDL_Texture* MakeFont(float height) {
    ImFontConfig font;
    font.SizePixels = height;
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    atlas.AddFontDefault(&font);
    unsigned char* pixels;
    int width, rows;
    atlas.GetTexDataAsRGBA32(&pixels, &width, &rows);
    SDL_Texture* texture = SDL_CreateTexture(Screen::Renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, rows);
    // The pitch is in bytes, four for each pixel: a row of 512 pixels has 2048.
    SDL_UpdateTexture(texture, nullptr, pixels, 4 * width);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    // Draw commands carry this id, and Paint casts it back to the texture.
    atlas.SetTexID(texture);
    return texture;
}

// Whether text input is on must be read before the first Draw, which may switch it.
ConsoleWindow::ConsoleWindow() : hadTextInput(SDL_IsTextInputActive()), recalled(int(history.size())) {
    ImGui::CreateContext();
    // Otherwise ImGui would write its window layout to a file in the working directory.
    ImGui::GetIO().IniFilename = nullptr;
    ImGui_ImplSDL2_InitForSDLRenderer(Screen::Window());
    int width, height;
    SDL_GetWindowSize(Screen::Window(), &width, &height);
    // About 28 lines of text fit the shorter side: 1120 units give a size of 40.
    float size = float(std::min(width, height)) / 28;
    font = MakeFont(size);
    ImGuiStyle& style = ImGui::GetStyle();
    // ImGui's default font and style are made for 13 pixels, so a size of 26 doubles all
    // distances. This must come before the values below, which are already in terms of `size` and
    // would be scaled twice.
    style.ScaleAllSizes(size / 13);
    style.FramePadding = {size * 0.6f, size * 0.7f}; // large enough for fingers
    style.CellPadding = {size * 0.3f, size * 0.5f};
    style.WindowBorderSize = 0;
    style.Colors[ImGuiCol_WindowBg].w = 0.9f;
}

static void SetTextInput(bool on) {
    if (on)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

// The backend's shutdown still uses the context, so the context goes after it.
ConsoleWindow::~ConsoleWindow() {
    SDL_DestroyTexture(font);
    ImGui_ImplSDL2_Shutdown();
    ImGui::DestroyContext();
    SetTextInput(hadTextInput);
}

// True for the back key, and for the one that opens the console.
static bool IsClosing(const SDL_KeyboardEvent& key) {
    // Repeats don't count, or holding the key that opened the console would close it again at
    // once.
    return !key.repeat && (key.keysym.scancode == SDL_SCANCODE_ESCAPE || key.keysym.scancode == SDL_SCANCODE_AC_BACK ||
                           key.keysym.scancode == SDL_SCANCODE_GRAVE);
}

bool ConsoleWindow::TakeEvent(const SDL_Event& event) {
    // Touches come as fractions of the window, so 0.5 in a window 800 wide is 400. Mouse positions
    // are in window units already.
    ImVec2 size = ImGui::GetIO().DisplaySize;
    ImGui_ImplSDL2_ProcessEvent(&event);
    switch (event.type) {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: finger = {event.tfinger.x * size.x, event.tfinger.y * size.y}; break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: finger = {float(event.button.x), float(event.button.y)}; break;
    case SDL_MOUSEMOTION: finger = {float(event.motion.x), float(event.motion.y)}; break;
    // Releases of keys fall to the default and reach the game, so a key it holds doesn't stay
    // down.
    case SDL_KEYDOWN: wantsToClose |= IsClosing(event.key); return true;
    case SDL_TEXTINPUT:
    case SDL_MOUSEWHEEL: return true;
    default: return false;
    }
    bool isPress = event.type == SDL_FINGERDOWN || event.type == SDL_MOUSEBUTTONDOWN;
    bool isRelease = event.type == SDL_FINGERUP || event.type == SDL_MOUSEBUTTONUP;
    wasPressed |= isPress;
    // A press sets it, a release clears it, and a motion leaves it as it was.
    isDown = isPress || (isDown && !isRelease);
    return !isRelease; // the game may still be holding this finger
}

// ---- the picture
static void Paint(const ImDrawData& picture) {
    SDL_Renderer* renderer = Screen::Renderer();
    // ImGui lays out in window units, the renderer draws in pixels. Where a unit is two pixels,
    // this is 2.
    float pixels = picture.FramebufferScale.x;
    SDL_RenderSetScale(renderer, pixels, pixels);
    for (ImDrawList* list : std::span(picture.CmdLists, std::size_t(picture.CmdListsCount)))
        for (const ImDrawCmd& part : list->CmdBuffer) {
            // ImGui gives left, top, right and bottom, SDL wants a width and a height: 10, 20,
            // 110, 70 becomes 10, 20, 100, 50.
            SDL_Rect clip{int(part.ClipRect.x), int(part.ClipRect.y), int(part.ClipRect.z - part.ClipRect.x),
                          int(part.ClipRect.w - part.ClipRect.y)};
            SDL_RenderSetClipRect(renderer, &clip);
            const ImDrawVert* corners = list->VtxBuffer.Data + part.VtxOffset;
            constexpr int STEP = sizeof *corners;
            // Position, colour and texture place lie side by side in each ImDrawVert, so all three
            // share the same step from one corner to the next.
            SDL_RenderGeometryRaw(renderer, static_cast<SDL_Texture*>(part.GetTexID()), &corners->pos.x, STEP,
                                  reinterpret_cast<const SDL_Color*>(&corners->col), STEP, &corners->uv.x, STEP,
                                  list->VtxBuffer.Size, list->IdxBuffer.Data + part.IdxOffset, int(part.ElemCount),
                                  sizeof(ImDrawIdx));
        }
    // The renderer keeps clip and scale, so without these two calls they would also apply to what
    // is drawn next.
    SDL_RenderSetClipRect(renderer, nullptr);
    SDL_RenderSetScale(renderer, 1, 1);
}

std::string ConsoleWindow::Draw(const std::vector<ConsoleCommand>& commands) {
    ImGuiIO& io = ImGui::GetIO();
    ImGui_ImplSDL2_NewFrame();
    // Set between the two NewFrame calls, so that this replaces what the backend has put there and
    // ImGui reads it.
    io.MousePos = {finger.x, finger.y};
    io.MouseDown[0] = isDown || wasPressed; // a press may be shorter than a frame
    wasPressed = false;
    ImGui::NewFrame();
    Rect safe = Screen::SafeArea();
    float pixels = io.DisplayFramebufferScale.x;
    // The safe area is in pixels with y upwards, ImGui counts down from the top. With 600 units of
    // height, two pixels each and a high.y of 1150, the top is at 600 - 575 = 25.
    ImGui::SetNextWindowPos({safe.low.x / pixels, io.DisplaySize.y - safe.high.y / pixels});
    ImGui::SetNextWindowSize({(safe.high.x - safe.low.x) / pixels, (safe.high.y - safe.low.y) / pixels});
    ImGui::Begin("console", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    std::string entered = DrawLine();
    DrawCommands(commands);
    DrawLog();
    ImGui::End();
    ImGui::Render();
    Paint(*ImGui::GetDrawData());
    // Switched only on a change. On a phone this shows and hides the keyboard as the fields gain
    // and lose focus.
    if (io.WantTextInput != bool(SDL_IsTextInputActive())) SetTextInput(io.WantTextInput);
    return entered;
}

std::string ConsoleWindow::Recall(int step) {
    // With three lines and `recalled` at 3, steps of -1 give 2, 1, 0 and then 0 again. Steps of 1
    // lead back to 3, which is the empty line.
    recalled = std::clamp(recalled + step, 0, int(history.size()));
    return recalled < int(history.size()) ? history[recalled] : "";
}

std::string ConsoleWindow::DrawLine() {
    // ImGui calls this for the up and down keys. It holds its own copy of the text while the field
    // is edited, so the change has to go through `data`, not `line`.
    auto recall = [](ImGuiInputTextCallbackData* data) {
        data->DeleteChars(0, data->BufTextLen);
        data->InsertChars(
            0, static_cast<ConsoleWindow*>(data->UserData)->Recall(data->EventKey == ImGuiKey_UpArrow ? -1 : 1).c_str());
        return 0;
    };
    const ImGuiStyle& style = ImGui::GetStyle();
    // Room for what stands to the right: the two words, the square arrow button, padding on both
    // sides of two buttons, and three gaps.
    float buttons =
        ImGui::CalcTextSize("RunClose").x + ImGui::GetFrameHeight() + style.FramePadding.x * 4 + style.ItemSpacing.x * 3;
    // The flag is cleared in either case. With a screen keyboard the field waits for a tap, so the
    // keyboard doesn't cover the lists unasked.
    if (std::exchange(needsFocus, false) && !SDL_HasScreenKeyboardSupport()) ImGui::SetKeyboardFocusHere();
    ImGui::SetNextItemWidth(-buttons);
    bool isEntered =
        ImGui::InputTextWithHint("##line", "command value", &line,
                                 ImGuiInputTextFlags_EnterReturnsTrue | ImGuiInputTextFlags_CallbackHistory, recall, this);
    ImGui::SameLine();
    if (ImGui::ArrowButton("earlier", ImGuiDir_Up)) line = Recall(-1);
    ImGui::SameLine();
    // With || in place of |=, the button would not be drawn in the frame in which Enter is
    // pressed.
    isEntered |= ImGui::Button("Run");
    ImGui::SameLine();
    wantsToClose |= ImGui::Button("Close");
    if (!isEntered || line.empty()) return {};
    // Repeating a line adds it once, so stepping back doesn't stop at equal neighbours.
    if (history.empty() || history.back() != line) history.push_back(line);
    recalled = int(history.size());
    needsFocus = true;
    return std::exchange(line, "");
}

static bool Contains(std::string_view text, std::string_view part) {
    auto isAlike = [](char a, char b) { return std::tolower(a) == std::tolower(b); };
    // An empty part matches everything, so an empty search lists all commands.
    return part.empty() || !std::ranges::search(text, part, isAlike).empty();
}

// Lists are scrolled by dragging them, so that they need no scrollbar.
static void BeginList(const char* name, float height) {
    ImGui::BeginChild(name, {0, height}, true, ImGuiWindowFlags_NoScrollbar);
    // A drag mostly begins on an item, which then counts as active and would otherwise hide that
    // the list is hovered.
    if (ImGui::IsWindowHovered(ImGuiHoveredFlags_AllowWhenBlockedByActiveItem) && ImGui::IsMouseDragging(0))
        ImGui::SetScrollY(ImGui::GetScrollY() - ImGui::GetIO().MouseDelta.y);
}

void ConsoleWindow::DrawCommands(const std::vector<ConsoleCommand>& commands) {
    ImGui::SetNextItemWidth(-1);
    ImGui::InputTextWithHint("##search", "search", &search);
    BeginList("commands", ImGui::GetContentRegionAvail().y * 0.5f);
    ImGui::BeginTable("commands", 3);
    for (auto width : {ImGuiTableColumnFlags_WidthFixed, ImGuiTableColumnFlags_WidthFixed, ImGuiTableColumnFlags_WidthStretch})
        ImGui::TableSetupColumn("", width);
    for (auto& command : commands) {
        if (!Contains(command.name, search) && !Contains(command.description, search)) continue;
        ImGui::TableNextColumn();
        // The name is also ImGui's id for the row, so it must be unique, which Register in
        // Console.cpp sees to.
        bool isTapped = ImGui::Selectable(command.name.c_str(), false, ImGuiSelectableFlags_SpanAllColumns);
        ImGui::TableNextColumn();
        ImGui::TextDisabled("%s", command.takes);
        ImGui::TableNextColumn();
        ImGui::TextWrapped("%s", command.description.c_str());
        // The delta stays 0 until the finger passes ImGui's drag threshold, so a slightly shaky
        // tap still counts.
        if (!isTapped || ImGui::GetMouseDragDelta(0).y != 0) continue; // the finger was scrolling
        // The space lets the value be typed right away. Console::Run trims it off if none follows.
        line = command.name + " ";
        needsFocus = true;
    }
    ImGui::EndTable();
    ImGui::EndChild();
}

void ConsoleWindow::DrawLog() {
    static const ImVec4 COLOURS[] = {{1, 1, 1, 1}, {1, 0.8f, 0.3f, 1}, {1, 0.5f, 0.45f, 1}};
    BeginList("log", 0);
    // Read before the new lines are added. Someone who has scrolled up to read stays there; at the
    // end, the list follows the log.
    bool isAtEnd = ImGui::GetScrollY() == ImGui::GetScrollMaxY();
    ImGui::PushTextWrapPos(0);
    for (auto& logged : Log::LastLines()) {
        // The level is the index, so it must be from 0 to 2.
        ImGui::PushStyleColor(ImGuiCol_Text, COLOURS[logged.level]);
        // Unformatted, since a log line may hold percent signs.
        ImGui::TextUnformatted(logged.text.c_str());
        ImGui::PopStyleColor();
    }
    ImGui::PopTextWrapPos();
    if (isAtEnd && !ImGui::IsMouseDown(0)) ImGui::SetScrollHereY(1);
    ImGui::EndChild();
}
