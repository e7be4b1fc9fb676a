/*
 * Paints a view of land or sea from one random source that starts from the name. `paintLandscape`
 * works from back to front: sky, sun and clouds, then ridges, then either trees and houses or
 * water, boats and at times a lighthouse. Most measures are shares of the height, so the view
 * scales with the picture. The order of the calls to `random` is part of the result: a call added
 * or moved changes what is drawn after it for names already in use.
 */
import { between, pick, randomOf } from '../random';
import {
  type Canvas,
  type Color,
  type Point,
  fade,
  ground,
  hex,
  makeCanvas,
  mix,
  oval,
  shape,
} from './canvas';

/**
 * `sky` runs from the top down to the horizon and can hold any number of colours from two up.
 */
type Light = { sky: readonly Color[]; sun: Color; far: Color; near: Color; water: Color };

const light = (sky: string, sun: string, far: string, near: string, water: string): Light => ({
  sky: sky.split(' ').map(hex),
  sun: hex(sun),
  far: hex(far),
  near: hex(near),
  water: hex(water),
});

const lights: readonly Light[] = [
  light('#3f7cc4 #8fbfe6 #dff0f4', '#fff7d6', '#a9c4cf', '#2f6b4a', '#4f93b8'), // noon
  light('#2a3566 #b0527a #f4975c #ffd9a0', '#fff1c4', '#9a6b8c', '#2b2440', '#b0688a'), // sunset
  light('#7aa7cf #f2c9c0 #ffe9cf', '#fffdf2', '#b9b6cc', '#4c6a63', '#9db6c9'), // morning
  light('#0b1533 #1f3561 #4d6c93', '#f3f1df', '#37527a', '#0c1a2b', '#24406a'), // night
  light('#5b7a8c #9db3ba #d5dcd8', '#f4f4ec', '#9fb0b3', '#3d5247', '#6f8d97'), // mist
  light('#4a8fb5 #a9d8dc #fdf3c9', '#fff3b8', '#b3cf9f', '#5b7f2f', '#5aa5ae'), // summer
];

/** A wavy line over the picture; `rough` adds small teeth, as on a wooded ridge. */
function ridge(random: () => number, unit: number, base: number, swing: number, rough: number) {
  // Each wave is quicker and smaller than the one before: a swing of 0.05 at height 180 gives 9,
  // 4.5 and 3 pixels. Dividing the pace by `unit` keeps the number of hills the same at every
  // size.
  const waves = [1, 2.3, 4.1].map((pace, index) => ({
    pace: (pace * (0.8 + random() * 0.5) * 3) / unit,
    phase: random() * 7,
    size: (swing * unit) / (index + 1),
  }));
  const phase = random() * 9;
  // Draws no random numbers itself, so the same column has the same height each time. Trees and
  // houses rely on this to stand on the line that `ground` painted.
  return (x: number) => {
    let y = base * unit;
    for (const wave of waves) y -= Math.sin(x * wave.pace + wave.phase) * wave.size;
    // The product of the sines lies between 0 and 1 and is taken off, so teeth only point upwards,
    // by at most `rough` times the height.
    return y - Math.abs(Math.sin((x / unit) * 90 + phase) * Math.sin((x / unit) * 37)) * rough * unit;
  };
}

/**
 * Offsets are in boat sizes from the middle of the deck, with negative ones pointing up.
 */
function boat(canvas: Canvas, [x, y]: Point, size: number, sail: Color, hull: Color): void {
  const at = (dx: number, dy: number): Point => [x + dx * size, y + dy * size];
  shape(canvas, [at(-0.5, 0), at(0.55, 0), at(0.35, 0.2), at(-0.35, 0.2)], hull);
  shape(canvas, [at(0.02, -0.05), at(0.02, -1.1), at(0.46, -0.05)], sail);
  shape(canvas, [at(-0.04, -0.05), at(-0.04, -0.95), at(-0.36, -0.05)], mix(sail, hull, 0.25));
  // A faint strip under the hull that looks like its reflection.
  shape(canvas, [at(-0.35, 0.26), at(0.38, 0.26), at(0.2, 0.34), at(-0.2, 0.34)], hull, 0.15);
}

/**
 * The walls reach 0.2 below the given point, so no gap shows where the ground slopes.
 */
function house(canvas: Canvas, [x, y]: Point, size: number, wall: Color, roof: Color): void {
  const at = (dx: number, dy: number): Point => [x + dx * size, y + dy * size];
  shape(canvas, [at(-0.5, 0.2), at(-0.5, -0.5), at(0.5, -0.5), at(0.5, 0.2)], wall);
  shape(canvas, [at(-0.62, -0.48), at(0, -1), at(0.62, -0.48)], roof);
  const glow = hex('#ffe08a');
  for (const left of [-0.32, 0.1])
    shape(canvas, [at(left, -0.35), at(left + 0.2, -0.35), at(left + 0.2, -0.12), at(left, -0.12)], glow);
}

function lighthouse(canvas: Canvas, [x, y]: Point, size: number, dark: Color): void {
  const at = (dx: number, dy: number): Point => [x + dx * size, y + dy * size];
  for (let band = 0; band < 5; band++) {
    // Bands go from the foot up: the first spans 0.1 to -0.24 and the last ends at -1.6, where the
    // lantern begins. The half width shrinks from about 0.28 to 0.2 on the way.
    const [low, high] = [0.1 - band * 0.34, 0.1 - (band + 1) * 0.34];
    const width = (level: number) => 0.2 + (level + 1.6) * 0.045;
    const color = band % 2 === 0 ? hex('#f6f1e6') : hex('#c9503c');
    shape(
      canvas,
      [at(-width(low), low), at(-width(high), high), at(width(high), high), at(width(low), low)],
      color,
    );
  }
  // Painted before the lantern and the roof, so the glow stays behind them.
  oval(canvas, at(0, -1.75), [size * 0.9, size * 0.5], hex('#fff2b0'), { cover: 0.5, soft: true });
  shape(canvas, [at(-0.16, -1.6), at(-0.16, -1.9), at(0.16, -1.9), at(0.16, -1.6)], hex('#ffe9a0'));
  shape(canvas, [at(-0.24, -1.88), at(0, -2.12), at(0.24, -1.88)], dark);
}

function pine(canvas: Canvas, [x, y]: Point, size: number, color: Color): void {
  // Three triangles from the bottom up, each 0.6 sizes high and starting below the tip of the
  // last, so they overlap into one tree.
  for (const [low, wide] of [
    [0.1, 0.34],
    [-0.3, 0.27],
    [-0.65, 0.18],
  ] as const)
    shape(
      canvas,
      [
        [x - wide * size, y + low * size],
        [x, y + (low - 0.6) * size],
        [x + wide * size, y + low * size],
      ],
      color,
    );
}

function water(
  canvas: Canvas,
  random: () => number,
  top: number,
  { sky, sun, water: color }: Light,
  sunX: number,
) {
  const { width, height } = canvas;
  // The top band takes over half of the lowest sky colour, which makes the water look bright near
  // the horizon.
  fade(canvas, top, height, [mix(color, sky.at(-1) ?? color, 0.55), color, mix(color, hex('#08131f'), 0.35)]);
  for (let i = 0; i < 46; i++) {
    // The power draws the strokes towards the horizon: 0.5 becomes 0.33.
    const depth = random() ** 1.6;
    const y = top + depth * (height - top);
    const isGlint = i % 2 === 0;
    // Every second stroke lies under the sun, in a path that widens from 0.1 heights at the
    // horizon to 0.45 at the bottom. The others are strewn over the whole width.
    const x = isGlint ? sunX + (random() - 0.5) * height * (0.1 + depth * 0.35) : random() * width;
    const size = height * (0.015 + depth * 0.06) * (isGlint ? 1 : 1.6);
    // The least radius of 0.8 keeps the strokes visible in small pictures.
    oval(canvas, [x, y], [size, Math.max(0.8, height * 0.0016 * (1 + depth * 2))], sun, {
      cover: isGlint ? 0.6 : 0.16,
    });
  }
}

/** The same name gives the same view in every size: land and sea around a small port. */
export function paintLandscape(name: string, width: number, height: number): Canvas {
  const random = randomOf(name);
  const canvas = makeCanvas(width, height);
  const unit = height;
  const wide = width / height;
  const chosen = pick(random, lights);
  const { sky, sun, far, near } = chosen;
  const isSea = random() < 0.5;
  const horizon = (isSea ? 0.52 + random() * 0.12 : 0.78) * unit;
  const sunAt: Point = [(0.2 + random() * 0.6) * width, (0.22 + random() * 0.24) * unit];

  fade(canvas, 0, horizon * 1.05, sky);
  oval(canvas, sunAt, [unit * 0.42, unit * 0.42], sun, { cover: 0.55, soft: true });
  oval(canvas, sunAt, [unit * 0.055, unit * 0.055], sun);
  for (let cloud = between(random, 1, 4); cloud > 0; cloud--) {
    const [x, y] = [random() * width, (0.08 + random() * 0.28) * unit];
    for (let puff = 0; puff < 5; puff++) {
      const size = (0.05 + random() * 0.07) * unit;
      // The five puffs sit side by side, from 0.15 heights left of the middle to 0.15 right of it.
      const place: Point = [x + (puff - 2) * 0.075 * unit, y + random() * 0.012 * unit];
      oval(canvas, place, [size * 1.5, size * 0.36], mix(sun, [255, 255, 255], 0.5), { cover: 0.3 });
    }
  }
  const layers = isSea ? 2 : 4;
  for (let layer = 0; layer < layers; layer++) {
    // From far to near: four layers get 0.1, 0.35, 0.6 and 0.85, and so move from the hazy colour
    // to the dark one.
    const depth = (layer + 0.4) / layers;
    const base = isSea ? horizon / unit - 0.035 + layer * 0.02 : 0.5 + layer * 0.12;
    const color = mix(far, near, isSea ? depth * 0.6 : depth);
    const line = ridge(random, unit, base, isSea ? 0.03 : 0.05, layer === layers - 1 ? 0.008 : 0);
    ground(canvas, line, color, mix(color, near, 0.5));
    // The number of trees depends on the shape of the picture, and with it how many random numbers
    // are drawn. That does no harm here, because a land view draws none after its trees.
    if (!isSea && layer === layers - 1)
      for (let tree = 0; tree < 9 * wide; tree++) {
        const x = random() * width;
        const size = (0.07 + random() * 0.08) * unit;
        pine(canvas, [x, line(x) + 0.03 * unit], size, mix(near, hex('#06120c'), 0.2 + random() * 0.35));
      }
    // One layer before the front, so that the last ridge and its trees are painted over the feet
    // of the houses.
    if (!isSea && layer === layers - 2)
      for (let home = between(random, 1, 3); home > 0; home--) {
        const x = (0.1 + random() * 0.8) * width;
        const wall = pick(random, ['#f2e7d5', '#d9775f', '#e6c15c', '#c8d8de'].map(hex));
        house(canvas, [x, line(x) + 0.01 * unit], 0.075 * unit, wall, mix(near, hex('#40221c'), 0.5));
      }
  }
  if (!isSea) return canvas;

  // Covers the ridges from the horizon down, which turns them into a distant coast.
  water(canvas, random, Math.floor(horizon), chosen, sunAt[0]);
  const dark = mix(near, hex('#101820'), 0.5);
  for (let sails = between(random, 1, 4); sails > 0; sails--) {
    // One number sets both place and size: at 0 a boat is 0.06 heights large near the horizon, at
    // 1 it is 0.19 large and much lower.
    const depth = random();
    const sail = pick(random, ['#fbf6ea', '#f0b24b', '#d65a45', '#f7e4b8'].map(hex));
    const place: Point = [(0.08 + random() * 0.84) * width, horizon + (0.03 + depth * 0.24) * unit];
    boat(canvas, place, (0.06 + depth * 0.13) * unit, sail, dark);
  }
  if (random() < 0.6) {
    const isLeft = random() < 0.5;
    // Highest at the chosen side and falling ever more steeply; it leaves the picture at the
    // bottom about 0.6 heights inland.
    const shore = (x: number) => {
      const inland = (isLeft ? x : width - x) / unit;
      return unit * (0.72 + (inland * 1.25) ** 2 * 0.5) + Math.sin(inland * 40) * unit * 0.004;
    };
    const x = (isLeft ? 0.16 : wide - 0.16) * unit;
    // Comes before the ground, which then hides the foot of the tower.
    lighthouse(canvas, [x, shore(x)], 0.17 * unit, dark);
    ground(canvas, shore, mix(near, dark, 0.4), dark);
  }
  return canvas;
}
