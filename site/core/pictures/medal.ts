/*
 * Paints a star on a metal disc with two ribbon tails, in colours chosen by the name. Places are
 * shares of the shorter side, counted from the middle, so the medal stays whole and centred in
 * wide and tall pictures.
 */
import { pick, randomOf } from '../random';
import { type Canvas, type Point, fade, hex, makeCanvas, mix, oval, shape } from './canvas';

const metals = ['#e8b53a', '#c6ccd2', '#c98347'].map(hex);
const ribbons = ['#2f6ea8', '#c4483c', '#3f8a5d', '#76558c'].map(hex);

/** A star on a ribbon, for badges and ranks. */
export function paintMedal(name: string, width: number, height: number): Canvas {
  const random = randomOf(`medal ${name}`);
  const canvas = makeCanvas(width, height);
  const unit = Math.min(width, height);
  const at = (x: number, y: number): Point => [width / 2 + x * unit, height / 2 + y * unit];
  const [metal, ribbon] = [pick(random, metals), pick(random, ribbons)];
  const white = hex('#ffffff');
  fade(canvas, 0, height, [mix(ribbon, white, 0.85), mix(ribbon, white, 0.7)]);
  shape(canvas, [at(-0.26, 0.05), at(0, 0.05), at(-0.1, 0.46), at(-0.2, 0.36), at(-0.34, 0.4)], ribbon);
  shape(canvas, [at(0.26, 0.05), at(0, 0.05), at(0.1, 0.46), at(0.2, 0.36), at(0.34, 0.4)], ribbon);
  oval(canvas, at(0, -0.08), [unit * 0.33, unit * 0.33], metal);
  oval(canvas, at(0, -0.08), [unit * 0.26, unit * 0.26], mix(metal, white, 0.35));
  // Ten corners, 36 degrees apart, take turns between the tips at 0.2 and the notches at 0.085.
  // The quarter turn taken off puts the first tip on top, and the -0.08 moves the star to the
  // middle of the disc.
  const star = Array.from({ length: 10 }, (_, corner): Point => {
    const reach = corner % 2 === 0 ? 0.2 : 0.085;
    const angle = (corner / 10) * Math.PI * 2 - Math.PI / 2;
    return at(Math.cos(angle) * reach, Math.sin(angle) * reach - 0.08);
  });
  shape(canvas, star, mix(metal, hex('#5a3510'), 0.3));
  return canvas;
}
