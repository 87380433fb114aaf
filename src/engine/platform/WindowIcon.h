#pragma once

struct Sprite;

// By which the desktop shows the window among others.
void SetWindowIcon(const Sprite& picture);
