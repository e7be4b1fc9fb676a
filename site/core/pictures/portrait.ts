/*
 * Paints a simple head and shoulders whose features are chosen by the name, or a plain grey figure
 * for the name 'nobody'. The result is a square with the shorter side as its edge, even if width
 * and height differ. Layers count on their order: hair behind, shirt, neck, ears and face, then
 * beard, front hair, and at last eyes, mouth and glasses.
 */
import { pick, randomOf } from '../random';
import { type Canvas, type Color, type Point, fade, hex, makeCanvas, mix, oval, shape } from './canvas';

const skins = ['#f6d5bd', '#eabf9f', '#d39d78', '#a86f4a', '#7c4c31', '#5b3a28'].map(hex);
const hairs = ['#2b211d', '#4f3424', '#8a5a33', '#c7924f', '#b5b0a8', '#a2482a', '#1a1a22'].map(hex);
const darkHairs = ['#2b211d', '#1a1a22', '#4f3424', '#b5b0a8'].map(hex);
const shirts = ['#3d6f8e', '#c4583f', '#e0a63e', '#5b8a5a', '#76558c', '#e8e3d6', '#2f4858'].map(hex);
const walls = ['#bfe0e2', '#f6d9b8', '#d7e3bf', '#e2d3ea', '#f3c6bd', '#c9d6ef', '#f5e7a9'].map(hex);

type Look = { hair: Color; skin: Color; isLong: boolean; isBald: boolean };

/**
 * Called twice, before the face and after it, because the head lies between the two parts of the
 * hair. Without hair both calls paint nothing.
 */
function drawHair(canvas: Canvas, unit: number, { hair, isLong, isBald }: Look, side: 'behind' | 'front') {
  const at = (x: number, y: number): Point => [x * unit, y * unit];
  if (isBald) return;
  if (side === 'behind') {
    oval(canvas, at(0.5, 0.42), at(0.245, 0.27), hair);
    if (isLong) oval(canvas, at(0.5, 0.58), at(0.27, 0.3), hair);
    return;
  }
  // Goes along the top of the head from left to right and back along the fringe, which leaves the
  // forehead free.
  shape(
    canvas,
    [
      at(0.285, 0.42),
      at(0.3, 0.27),
      at(0.42, 0.19),
      at(0.62, 0.2),
      at(0.71, 0.3),
      at(0.715, 0.42),
      at(0.64, 0.31),
      at(0.46, 0.33),
      at(0.34, 0.31),
    ],
    hair,
  );
}

/** For members without a picture. */
function paintNobody(unit: number): Canvas {
  const canvas = makeCanvas(unit, unit);
  fade(canvas, 0, unit, ['#dfe6ea', '#cfd9de'].map(hex));
  oval(canvas, [unit / 2, unit * 0.4], [unit * 0.17, unit * 0.19], hex('#9fb0b9'));
  // The middle lies below the picture, so only the top of the circle shows, as shoulders.
  oval(canvas, [unit / 2, unit * 1.02], [unit * 0.36, unit * 0.36], hex('#9fb0b9'));
  return canvas;
}

/** A drawn face, so that a list of members looks like one. Names that begin with "f" have no beard. */
export function paintPortrait(name: string, width: number, height: number): Canvas {
  const unit = Math.min(width, height);
  if (name === 'nobody') return paintNobody(unit);
  const random = randomOf(`portrait ${name}`);
  const canvas = makeCanvas(unit, unit);
  const at = (x: number, y: number): Point => [x * unit, y * unit];
  const isWoman = name.startsWith('f');
  const skin = pick(random, skins);
  // `indexOf` compares arrays by identity, so this counts on `pick` handing back the very entry of
  // `skins`; a copy would give -1 and pass as light.
  const isDark = skins.indexOf(skin) > 2;
  const wall = pick(random, walls);
  const shirt = pick(random, shirts);
  const hair = pick(random, isDark ? darkHairs : hairs);
  // For names with "f" the check for baldness draws no number, so the later draws come from
  // another place in the sequence.
  const look = {
    skin,
    hair,
    isLong: random() < (isWoman ? 0.75 : 0.12),
    isBald: !isWoman && random() < 0.12,
  };
  const shade = mix(skin, [70, 25, 20], 0.22);
  const dark = hex('#2a2320');

  fade(canvas, 0, unit, [mix(wall, [255, 255, 255], 0.35), wall]);
  drawHair(canvas, unit, look, 'behind');
  oval(canvas, at(0.5, 1.02), at(0.4, 0.3), shirt);
  shape(canvas, [at(0.42, 0.6), at(0.58, 0.6), at(0.6, 0.76), at(0.5, 0.82), at(0.4, 0.76)], shade);
  oval(canvas, at(0.295, 0.47), at(0.035, 0.05), shade);
  oval(canvas, at(0.705, 0.47), at(0.035, 0.05), shade);
  oval(canvas, at(0.5, 0.46), at(0.205, 0.25), skin);
  if (!isWoman && random() < 0.4) {
    oval(canvas, at(0.5, 0.62), at(0.15, 0.1), look.hair, { cover: 0.85 });
    // Paints skin over the upper part of the beard, leaving a rim around the chin. The mouth
    // follows later, on top.
    oval(canvas, at(0.5, 0.555), at(0.15, 0.055), skin);
  }
  drawHair(canvas, unit, look, 'front');
  for (const x of [0.42, 0.58]) {
    oval(canvas, at(x, 0.46), at(0.019, 0.023), dark);
    oval(canvas, at(x, 0.405), at(0.036, 0.009), mix(look.hair, dark, 0.4));
    // Moves each cheek further out than its eye: 0.42 becomes 0.376 and 0.58 becomes 0.624.
    oval(canvas, at(x + (x - 0.5) * 0.55, 0.535), at(0.035, 0.022), hex('#e4705a'), { cover: 0.25 });
  }
  oval(canvas, at(0.5, 0.52), at(0.016, 0.018), shade);
  oval(canvas, at(0.5, 0.585), at(0.055, 0.028), hex('#9c3b35'));
  // Skin over the upper part of the red oval leaves a curved strip below, which reads as a smile.
  oval(canvas, at(0.5, 0.573), at(0.06, 0.02), skin);
  if (random() < 0.25)
    for (const x of [0.42, 0.58]) {
      oval(canvas, at(x, 0.463), at(0.068, 0.06), dark, { cover: 0.9 });
      oval(canvas, at(x, 0.463), at(0.056, 0.048), mix(skin, [255, 255, 255], 0.45));
      // The lens has just covered the eye, so it is painted once more.
      oval(canvas, at(x, 0.463), at(0.019, 0.023), dark);
    }
  return canvas;
}
