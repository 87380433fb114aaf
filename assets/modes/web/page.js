"use strict";
// What our pages share: the picture, the drawings, the sound, and the way from one round to the next. It is written into each.
// A page has `drawings` and a `game` with room, begin(), step(seconds), draw(), and where it wants them backdrop(),
// music(sixteenth, when), down(x, y), move(x, y), up(), hint() and extent(), how far from the middle it draws: the rest of a wide
// picture then stays as it is. It calls `finish()` when a round is lost. The upper left corner belongs to the close button.
const pen = stage.getContext("2d", {alpha: false}), scenery = document.createElement("canvas");
const INK = "#1d1238", CREAM = "#fff3df", CORAL = "#ff6f61", AMBER = "#ffc83d", TEAL = "#4fd1c5", VIOLET = "#b993ff";
const {PI, abs, min, max, sin, cos, floor, hypot} = Math;
const random = (from, to) => from + (to - from) * Math.random(), clamp = (x, a, b) => max(a, min(b, x));
const pick = list => list[floor(Math.random() * list.length)];

let width = 540, height = 960, unit = 1; // the picture in units, at least what `game.room` says, and the pixels of one
let state = "ready", since = 0;          // ready: the first touch begins; play; over. And the seconds in it
let time = 0, score = 0, best = 0, isRecord = false;

// -- drawings. Each is painted once, as large as it is shown: { name: [scale, ids of groups from back to front] }, of which
// some may be missing.
const pictures = {};
async function paint(name, [scale, ...ids]) {
  const groups = ids.map(id => document.getElementById(id)).filter(group => group), boxes = groups.map(group => group.getBBox());
  const lines = groups.flatMap(group => [...group.querySelectorAll("[stroke-width]")]); // they reach beyond the boxes
  const edge = max(8, ...lines.map(line => line.getAttribute("stroke-width"))) / 2 + 2;
  const left = min(...boxes.map(box => box.x)) - edge, top = min(...boxes.map(box => box.y)) - edge;
  const wide = max(...boxes.map(box => box.x + box.width)) + edge - left,
        tall = max(...boxes.map(box => box.y + box.height)) + edge - top;
  const canvas = document.createElement("canvas"), image = new Image(), sheet = document.querySelector("svg").cloneNode();
  canvas.width = Math.ceil(wide * scale * unit);
  canvas.height = Math.ceil(tall * scale * unit);
  sheet.setAttribute("width", canvas.width);
  sheet.setAttribute("height", canvas.height);
  sheet.setAttribute("viewBox", [left, top, canvas.width / scale / unit, canvas.height / scale / unit].join(" "));
  sheet.append(...groups.map(group => group.cloneNode(true)));
  image.src = "data:image/svg+xml," + encodeURIComponent(new XMLSerializer().serializeToString(sheet));
  await image.decode();
  canvas.getContext("2d").drawImage(image, 0, 0);
  pictures[name] = {canvas, scale, left: left * scale, top: top * scale, wide: canvas.width / unit, tall: canvas.height / unit};
}
// The drawing's point (jointX, jointY) comes to (x, y), and it turns around that.
function draw(name, x, y, angle = 0, wide = 1, tall = wide, jointX = 0, jointY = 0) {
  const {canvas, scale, left, top, wide: w, tall: h} = pictures[name];
  pen.save();
  pen.translate(x, y);
  if (angle) pen.rotate(angle);
  if (wide != 1 || tall != 1) pen.scale(wide, tall);
  pen.drawImage(canvas, left - jointX * scale, top - jointY * scale, w, h);
  pen.restore();
}
function line(points, thick, colour, pencil = pen) {
  pencil.lineCap = pencil.lineJoin = "round";
  pencil.lineWidth = thick;
  pencil.strokeStyle = colour;
  pencil.beginPath();
  points.forEach(([x, y]) => pencil.lineTo(x, y));
  pencil.stroke();
}
function oval(x, y, wide, tall, colour, edge = 0, pencil = pen) {
  pencil.beginPath();
  pencil.ellipse(x, y, wide, tall, 0, 0, 7);
  if (edge) pencil.lineWidth = edge * 2, pencil.strokeStyle = INK, pencil.stroke();
  pencil.fillStyle = colour;
  pencil.fill();
}
const disc = (x, y, radius, colour, edge, pencil) => oval(x, y, radius, radius, colour, edge, pencil);
function box(x, y, wide, tall, colour, pencil = pen) {
  pencil.fillStyle = colour;
  pencil.fillRect(x, y, wide, tall);
}
const labels = new Map(); // texts are drawn once, too
function label(text, x, y, size, colour = CREAM, angle = 0, scale = 1) {
  const key = [text, size, colour].join();
  if (labels.size > 150) labels.clear();
  if (!labels.has(key)) {
    const canvas = document.createElement("canvas"), pencil = canvas.getContext("2d"),
          font = `800 ${size}px "Noto Sans", sans-serif`;
    pencil.font = font;
    const wide = pencil.measureText(text).width + size * 0.5;
    canvas.width = Math.ceil(wide * unit);
    canvas.height = Math.ceil(size * 1.5 * unit);
    pencil.scale(unit, unit);
    pencil.font = font;
    pencil.textAlign = "center";
    pencil.textBaseline = "middle";
    pencil.lineJoin = "round";
    pencil.lineWidth = size * 0.26;
    pencil.strokeStyle = INK;
    pencil.strokeText(text, wide / 2, size * 0.78);
    pencil.fillStyle = colour;
    pencil.fillText(text, wide / 2, size * 0.78);
    labels.set(key, canvas);
  }
  const canvas = labels.get(key), w = canvas.width / unit, h = canvas.height / unit;
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  pen.scale(scale, scale);
  pen.drawImage(canvas, -w / 2, -h / 2, w, h);
  pen.restore();
}
// Whatever flies about for a moment; it is drawn with the share of its life that has passed.
let sparks = [];
const fly = (x, y, vx, vy, life, weight, draw) => sparks.push({x, y, vx, vy, life, weight, draw, age: 0});
function spark(x, y, colour, count = 8, speed = 260, weight = 500) {
  for (let i = 0; i < count && sparks.length < 90; i++) {
    const way = random(0, 2 * PI), fast = random(0.4, 1) * speed, size = random(3, 7);
    fly(x, y, cos(way) * fast, sin(way) * fast - speed * 0.4, random(0.4, 0.8), weight,
      (x, y, share) => disc(x, y, size * (1 - share), colour));
  }
}
const rise = (text, x, y, colour, size = 30) => fly(
  x, y, 0, -90, 0.8, 0, (x, y, share) => label(text, x, y, size, colour, 0, min(1, 0.4 + share * 6, 4 - share * 4)));

function moon(x, y, size, pencil = pen) {
  disc(x, y, size * 1.27, "#ffe9b81e", 0, pencil);
  disc(x, y, size, "#ffe9b8", 0, pencil);
  for (const [a, b, r] of [[-0.34, -0.23, 0.2], [0.3, 0.27, 0.25], [0.23, -0.45, 0.1], [-0.39, 0.39, 0.13]])
    disc(x + a * size, y + b * size, r * size, "#f2d193", 0, pencil);
}
// The night city, up to `ground`.
function city(pencil, ground, hasMoon = true) {
  const sky = pencil.createLinearGradient(0, 0, 0, ground);
  sky.addColorStop(0, "#1a1038");
  sky.addColorStop(0.55, "#43206b");
  sky.addColorStop(1, "#a23d78");
  box(0, 0, width, height, sky, pencil);
  let seed = 7; // always the same city
  const next = (from, to) => from + (to - from) * ((seed = seed * 16807 % 2147483647) / 2147483647);
  for (let i = 0; i < 60; i++) {
    pencil.globalAlpha = next(0.2, 0.8);
    disc(next(0, width), next(0, ground * 0.6), next(0.8, 2), "#fff", 0, pencil);
  }
  pencil.globalAlpha = 1;
  if (hasMoon) moon(width / 2, ground * 0.42, 88, pencil);
  ["#2b1a52", "#22153f"].forEach((colour, row) => {
    for (let x = -20; x < width;) {
      const wide = next(70, 130),
            tall = ground * next(0.2, 0.38) * (row ? 0.75 : 1.15) * (0.65 + abs(x + wide / 2 - width / 2) / width);
      box(x, ground - tall, wide + 1, tall, colour, pencil);
      if (next(0, 1) < 0.4) pencil.fillRect(x + wide * 0.6, ground - tall - 18, 14, 20);
      for (let at = ground - tall + 16; at < ground - 30; at += 30)
        for (let along = x + 12; along < x + wide - 16; along += 24)
          if (next(0, 1) < 0.3) box(along, at, 10, 14, next(0, 1) < 0.8 ? "#ffc83d88" : "#4fd1c566", pencil);
      x += wide;
    }
  });
}

// -- sound. `when` is a moment of `time`; what comes from a touch is heard at once.
const sound = new AudioContext(), master = sound.createGain(), limiter = sound.createDynamicsCompressor();
master.gain.value = 1.25;
master.connect(limiter).connect(sound.destination);
const band = sound.createGain(), effects = sound.createGain(); // what `game.music` plays, and all else
band.connect(master);
effects.connect(master);
let bus = effects; // of the next sound
function setVolume(music, others) { // the game says it: 1 is the usual one
  band.gain.value = music;
  effects.gain.value = others;
}
const hiss = sound.createBuffer(1, 48000, 48000);
hiss.getChannelData(0).forEach((_, i, all) => all[i] = random(-1, 1));
let ahead = 0; // the sound's clock against ours
let tempo = 112, sixteenth = 0, nextSixteenth = 0;
const beat = () => sixteenth / 4 - (nextSixteenth - time) * tempo / 60; // since the round began, with its fraction

function shape(source, when, seconds, volume, attack) {
  const gain = sound.createGain(), from = max(sound.currentTime, when + ahead);
  gain.gain.setValueAtTime(0, from);
  gain.gain.linearRampToValueAtTime(volume, from + attack);
  gain.gain.exponentialRampToValueAtTime(volume / 300, from + max(seconds, attack + 0.01));
  source.connect(gain).connect(bus);
  source.start(from);
  source.stop(from + seconds + 0.02);
  return from;
}
function note(pitch, {when = time, seconds = 0.3, volume = 0.2, wave = "triangle", to = pitch, attack = 0.005} = {}) {
  if (sound.state != "running") return;
  const source = sound.createOscillator(), hertz = pitch => 440 * 2 ** ((pitch - 69) / 12);
  source.type = wave;
  const from = shape(source, when, seconds, volume, attack);
  source.frequency.setValueAtTime(hertz(pitch), from);
  if (to != pitch) source.frequency.exponentialRampToValueAtTime(hertz(to), from + seconds);
}
function knock(hertz, {when = time, seconds = 0.08, volume = 0.2, kind = "bandpass", sharp = 1} = {}) {
  if (sound.state != "running") return;
  const source = sound.createBufferSource(), filter = sound.createBiquadFilter();
  source.buffer = hiss;
  source.loop = true;
  filter.type = kind;
  filter.frequency.value = hertz;
  filter.Q.value = sharp;
  const connect = source.connect.bind(source);
  source.connect = gain => (connect(filter), filter.connect(gain));
  shape(source, when, seconds, volume, 0.002);
}
const drum = (when, volume = 0.5) => note(52, {when, seconds: 0.16, volume, wave: "sine", to: 28});

// -- rounds
const PAUSE = 1.2; // seconds after the end of a round, until the next one can begin
let isReady = false, isWanted = false, isAwake = false, isTold = true, last = 0;
let isHeld = false; // it was put to rest in the middle of a round, and goes on with the next touch
function finish() {
  state = "over";
  since = 0;
  isTold = false;
  isRecord ||= score > best;
  best = max(best, score);
}
function celebrate() { // in the middle of the round
  isRecord = true;
  spark(width / 2 + 92, 45, AMBER, 24, 320);
  [0, 4, 7, 12, 16].forEach((step, i) => note(72 + step, {when: time + i * 0.07, seconds: 0.3, volume: 0.14}));
}
function again() {
  state = "ready";
  since = 0;
  score = 0;
  isRecord = false;
  sparks = [];
  sixteenth = 0;
  nextSixteenth = time + 0.1;
  game.begin();
}
function tell() { // once a round: an ad disturbs nobody now
  if (isTold) return;
  isTold = true;
  location = "zuvo://tap?best=" + best;
}
function start(known = 0) { // the game says "start(...)", with the best score of former days
  best = max(best, known);
  isWanted = true;
  if (isAwake || !isReady || document.hidden) return;
  isAwake = true;
  last = performance.now();
  sound.resume();
  requestAnimationFrame(frame);
}
function rest() {
  isHeld ||= isAwake && state == "play";
  isAwake = false;
  sound.suspend();
  tell(); // whoever leaves at once keeps his record, too
}
const vm = {}; // the game says "vm.runtime.stopAll()" when it closes the page
vm.runtime = {
  stopAll: rest
};
document.addEventListener("visibilitychange", () => document.hidden ? rest() : start());

function frame(now) {
  if (!isAwake) return;
  requestAnimationFrame(frame);
  const passed = clamp((now - last) / 1000, 0, 0.05);
  last = now;
  if (!isHeld) {
    time += passed;
    since += passed;
    const offset = sound.currentTime - time;
    ahead = abs(offset - ahead) > 0.08 ? offset : ahead + (offset - ahead) * 0.03;
    bus = band;
    for (; nextSixteenth < time + 0.12; sixteenth++, nextSixteenth += 15 / tempo) game.music?.(sixteenth, nextSixteenth);
    bus = effects;
    game.step(passed);
    if (best && score > best && !isRecord) celebrate();
    for (const s of sparks) {
      s.age += passed;
      s.vy += s.weight * passed;
      s.x += s.vx * passed;
      s.y += s.vy * passed;
    }
    sparks = sparks.filter(s => s.age < s.life);
    if (state == "over" && since > PAUSE) tell();
  }
  show();
}
function crown(x, y, size) {
  line([[-1, 0.6], [-1.1, -0.5], [-0.45, 0.05], [0, -0.8], [0.45, 0.05], [1.1, -0.5], [1, 0.6], [-1, 0.6]].map(
         ([a, b]) => [x + a * size, y + b * size]),
    size * 0.55, INK);
  pen.fillStyle = AMBER;
  pen.fill();
}
let drawnOn = 0; // half of the width that was drawn on last
function show() {
  const now = state == "over" || isHeld ? width / 2 : min(width / 2, game.extent?.() ?? width / 2), half = max(now, drawnOn);
  const left = floor((width / 2 - half) * unit), wide = stage.width - 2 * left;
  drawnOn = now;
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.drawImage(scenery, left, 0, wide, stage.height, left, 0, wide, stage.height);
  pen.setTransform(unit, 0, 0, unit, 0, 0);
  game.draw();
  for (const s of sparks) s.draw(s.x, s.y, s.age / s.life);
  if (state != "over") label(score, width / 2, 46, 56);
  if (best && state != "over") {
    const most = max(best, score);
    crown(width / 2 + 92, 45, isRecord ? 14 + sin(time * 9) * 3 : 12);
    label(most, width / 2 + 116 + 8 * String(most).length, 46, 26, AMBER);
  }
  if (state == "ready" && !isHeld) game.hint?.();
  if (state == "over" && since > 0.9) {
    const open = min(1, (since - 0.9) * 5), middle = height * 0.42;
    box(0, 0, width, height, `rgba(18,13,38,${open * 0.6})`);
    label(score, width / 2, middle - 70, 120, isRecord ? AMBER : CREAM, isRecord ? sin(time * 6) * 0.04 : 0, open);
    crown(width / 2 - 14 - 13 * String(best).length, middle + 22, isRecord ? 19 + sin(time * 9) * 3 : 16);
    label(best, width / 2 + 20, middle + 24, 42, AMBER);
    button(width / 2, middle + 138, open * (1 + sin(time * 5) * 0.05), true);
  }
  if (isHeld) {
    box(0, 0, width, height, "rgba(18,13,38,.6)");
    button(width / 2, height / 2, 1, false);
  }
}
function button(x, y, size, isAgain) {
  disc(x, y + 6, 52 * size, INK, 5);
  disc(x, y, 52 * size, AMBER, 5);
  pen.save();
  pen.translate(x, y);
  pen.scale(size, size);
  pen.lineWidth = 10;
  pen.strokeStyle = pen.fillStyle = INK;
  pen.lineJoin = "round";
  if (isAgain) pen.beginPath(), pen.arc(0, 2, 23, -0.5, 4.3), pen.stroke();
  pen.beginPath();
  for (const [a, b] of isAgain ? [[11, -27], [-15, -35], [-4, -6]] : [[-14, -22], [-14, 22], [24, 0]]) pen.lineTo(a, b);
  pen.closePath();
  pen.fill();
  if (!isAgain) pen.stroke();
  pen.restore();
}
// A hand that shows what to do: `isDown` when it touches.
function hand(x, y, isDown) {
  if (isDown) {
    pen.lineWidth = 5;
    pen.strokeStyle = CREAM;
    pen.beginPath();
    pen.arc(x, y, 32, 0, 7);
    pen.stroke();
  }
  draw("hand", x, y + (isDown ? 0 : 16), -0.25, isDown ? 0.94 : 1);
}

// -- fingers. The latest one counts.
function press(x, y) {
  start();
  if (!isReady) return;
  isHeld = false;
  if (state == "over") return void (since > PAUSE && again());
  if (state == "ready") state = "play", since = 0;
  game.down?.(x / innerWidth * width, y / innerHeight * height);
}
let finger = null;
addEventListener("touchstart", event => { // not pointerdown or click: they come when the finger is lifted
  event.preventDefault();
  for (const touch of event.changedTouches) finger = touch.identifier, press(touch.clientX, touch.clientY);
}, {passive: false});
addEventListener("touchmove", event => {
  event.preventDefault();
  for (const touch of event.changedTouches)
    if (touch.identifier == finger) game.move?.(touch.clientX / innerWidth * width, touch.clientY / innerHeight * height);
}, {passive: false});
for (const kind of ["touchend", "touchcancel"])
  addEventListener(kind, event => {
    for (const touch of event.changedTouches)
      if (touch.identifier == finger && !isHeld) game.up?.();
  });
addEventListener("mousedown", event => press(event.clientX, event.clientY)); // in a browser
addEventListener(
  "mousemove", event => event.buttons && game.move?.(event.clientX / innerWidth * width, event.clientY / innerHeight * height));
addEventListener("mouseup", () => isHeld || game.up?.());

async function open() {
  // a million pixels at most: a processor draws them 60 times a second
  const dense = min(devicePixelRatio, Math.sqrt(1e6 / innerWidth / innerHeight));
  stage.width = scenery.width = Math.round(innerWidth * dense);
  stage.height = scenery.height = Math.round(innerHeight * dense);
  unit = min(stage.width / game.room[0], stage.height / game.room[1]);
  width = stage.width / unit;
  height = stage.height / unit;
  drawnOn = width / 2;
  labels.clear();
  await Promise.all(Object.entries({hand: [0.62, "pointer"], ...drawings}).map(entry => paint(...entry)));
  const pencil = scenery.getContext("2d", {alpha: false});
  pencil.setTransform(unit, 0, 0, unit, 0, 0);
  game.backdrop(pencil);
  again();
  isReady = true;
  show();
  if (isWanted) start(); // it was asked for while the drawings were made
}
addEventListener("resize", open);
addEventListener("load", open);
