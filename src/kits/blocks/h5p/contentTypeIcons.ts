/*
 * Composes the icons of H5P content types as SVG text and recolours them. Small helpers return
 * pieces of path data, which are joined into an outline and a coloured part; drawing puts each
 * into a path of its own, filled with one of two marker colours. replaceColor later finds those
 * markers in the text, so the constants have to be the very strings that were drawn with. It
 * passes functions as replacements, which keeps a dollar sign in a colour from being read as a
 * pattern.
 */
import { ICON_CONTRAST, readableOn } from '@/common/colors';

// oxlint-disable-next-line app/no-raw-colors -- only marks the part that gets the theme’s colour
const accent = '#607DFF';
/**
 * Comes before the accent in the text. Since replace changes only the first match, the outline is
 * still the one found when the new accent is itself #000000.
 */
const ink = '#000000';

/** Shapes on a field of 64 by 64: an outline in black, and one part that takes the colour of the app. */
const drawing = (title: string, outline: string, part: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="64px" height="64px" viewBox="0 0 64 64"><title>${title}</title><path fill="${ink}" fill-rule="evenodd" d="${outline}"/><path fill="${accent}" fill-rule="evenodd" d="${part}"/></svg>`;

/** The outline of a box, three points thick. */
const frame = (x: number, y: number, width: number, height: number) =>
  `M${x} ${y}h${width}v${height}h-${width}zM${x + 3} ${y + 3}v${height - 6}h${width - 6}v-${height - 6}z`;
/**
 * Starts at the top left corner: bar(30, 46, 4, 8) covers 30 to 34 across and 46 to 54 down.
 * Pieces joined into one path follow the even-odd rule, so where two overlap the area stays empty.
 */
const bar = (x: number, y: number, width: number, height: number) =>
  `M${x} ${y}h${width}v${height}h-${width}z`;
/**
 * Two half circles, since one arc can't end where it began. disc(16, 32, 6) goes from 10 across to
 * 22 and back.
 */
const disc = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 -${2 * radius} 0z`;
/**
 * The even-odd rule leaves the inner disc open: ring(16, 16, 8) is the band between radius 5 and
 * 8. The radius has to be above 3.
 */
const ring = (x: number, y: number, radius: number) => disc(x, y, radius) + disc(x, y, radius - 3);
/**
 * The given point is the upper left corner: play(26, 19) has its tip at 40, 28 and its lower
 * corner at 26, 37.
 */
const play = (x: number, y: number) => `M${x} ${y}l14 9l-14 9z`;
/**
 * Starts at the left end, not at the top: tick(21, 42) reaches from 21 to 43 across and from 33 to
 * 50 down.
 */
const tick = (x: number, y: number) => `M${x} ${y}l3 -3l5 5l11 -11l3 3l-14 14z`;

/**
 * The keys are matched exactly against a block's content_type. A lookup can give undefined
 * although the type says string, so callers have to check.
 */
export const H5PContentTypeIcons: Readonly<Record<string, string>> = {
  'H5P.Accordion': drawing(
    'Accordion',
    frame(8, 8, 48, 14) + frame(8, 42, 48, 14) + bar(14, 14, 20, 3) + bar(14, 48, 20, 3),
    bar(8, 25, 48, 14),
  ),
  'H5P.AdventCalendar': drawing(
    'Advent calendar',
    frame(8, 12, 48, 44) + bar(18, 6, 3, 10) + bar(43, 6, 3, 10) + bar(8, 22, 48, 3),
    bar(15, 30, 9, 8) + bar(28, 30, 9, 8) + bar(41, 42, 9, 8),
  ),
  'H5P.Agamotto': drawing(
    'Image blender',
    frame(8, 8, 36, 36) + bar(12, 54, 44, 3),
    `${bar(25, 25, 31, 22)}`,
  ),
  'H5P.ArithmeticQuiz': drawing(
    'Arithmetic quiz',
    frame(8, 8, 48, 48) + bar(30, 11, 3, 42) + bar(11, 30, 42, 3),
    bar(15, 19, 11, 3) + bar(19, 15, 3, 11) + bar(38, 19, 11, 3) + bar(38, 39, 11, 3) + bar(38, 45, 11, 3),
  ),
  'H5P.AudioRecorder': drawing(
    'Audio recorder',
    'M16 28h3a13 13 0 0 0 26 0h3a16 16 0 0 1 -14.5 15.9V53H42v3H22v-3h8.500v-9.100A16 16 0 0 1 16 28z',
    'M24 16a8 8 0 0 1 16 0v12a8 8 0 0 1 -16 0z',
  ),
  'H5P.CoursePresentation': drawing(
    'Course presentation',
    frame(6, 10, 52, 36) + bar(20, 53, 24, 3) + bar(30, 46, 4, 8),
    play(26, 19),
  ),
  'H5P.Flashcards': drawing('Flashcards', frame(6, 18, 40, 32), bar(20, 10, 38, 5) + bar(53, 15, 5, 25)),
  'H5P.InteractiveVideo': drawing(
    'Interactive video',
    frame(6, 12, 52, 40) + bar(13, 43, 38, 3),
    play(26, 20),
  ),
  'H5P.MultiChoice': drawing(
    'Multiple choice',
    ring(16, 16, 8) + ring(16, 48, 8) + bar(30, 14, 26, 3) + bar(30, 30, 26, 3) + bar(30, 46, 26, 3),
    disc(16, 32, 6),
  ),
  'H5P.QuestionSet': drawing(
    'Questions',
    frame(8, 8, 48, 48) + bar(15, 16, 34, 3) + bar(15, 24, 24, 3),
    tick(21, 42),
  ),
  'H5P.Timeline': drawing(
    'Timeline',
    bar(6, 31, 52, 3) + frame(8, 10, 20, 14) + frame(36, 40, 20, 14),
    disc(18, 32, 6) + disc(46, 32, 6),
  ),
  'H5P.TrueFalse': drawing(
    'True or false',
    'M40 26l3 -3l6 6l6 -6l3 3l-6 6l6 6l-3 3l-6 -6l-6 6l-3 -3l6 -6z',
    tick(8, 32),
  ),
};

/** The drawing with its coloured part in another colour, and an outline that can be seen on the ground. */
export const replaceColor = (svg: string, color: string, ground?: string): string =>
  svg.replace(accent, () => color).replace(ink, () => readableOn(ink, ground, ICON_CONTRAST));
