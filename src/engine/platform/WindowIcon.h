/*
 * Makes a sprite the window's icon, fitted into a square.
 */
#pragma once

struct Sprite;

void SetWindowIcon(const Sprite& picture);
