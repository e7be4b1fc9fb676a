import fs from 'node:fs';

import { chromium } from '@playwright/test';

import type { Scope } from './engine';
import type { Phone } from './phone';
import {
  isPager,
  isScrolling,
  isSwitch,
  isText,
  isTextInput,
  letterScale,
  pageShift,
  propsOf,
  type Screen,
  type View,
} from './view';

type Style = Record<string, string | number | undefined>;

/** The toolkit sends colours as numbers: alpha, red, green, blue. */
function color(value: unknown): string | undefined {
  if (typeof value === 'string') return value;
  if (typeof value !== 'number') return undefined;
  const bits = value >>> 0;
  const part = (shift: number) => (bits >>> shift) & 255;
  return `rgba(${part(16)},${part(8)},${part(0)},${part(24) / 255})`;
}

const escaped = (text: unknown) =>
  String(text).replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');

const css = (style: Style) =>
  Object.entries(style)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}:${value}`)
    .join(';');

const pixels = (value: unknown) => (value === undefined ? undefined : `${String(value)}px`);

const letters = (props: Scope, scale: number): Style => ({
  color: color(props.color),
  'font-size': props.fontSize ? pixels(Number(props.fontSize) * scale) : undefined,
  'font-weight': props.fontWeight as string | undefined,
  'font-style': props.fontStyle as string | undefined,
  'line-height': props.lineHeight ? pixels(Number(props.lineHeight) * scale) : undefined,
  'text-transform': props.textTransform as string | undefined,
  'text-decoration': props.textDecorationLine as string | undefined,
});

const textInside = (view: View, scale: number): string =>
  view.name === 'RCTRawText'
    ? escaped(view.props.text)
    : `<span style="${css(letters(propsOf(view), scale))}">${view.children.map(child => textInside(child, scale)).join('')}</span>`;

/** In right-to-left layouts the toolkit takes "left" for the side where lines begin. */
const mirrored: Record<string, string> = { left: 'right', right: 'left' };
const lines = ({ textAlign, writingDirection }: Scope, { isRtl }: Screen): Style => ({
  direction: ['ltr', 'rtl'].find(each => each === writingDirection) ?? (isRtl ? 'rtl' : undefined),
  'text-align': (isRtl && mirrored[String(textAlign)]) || (textAlign as string | undefined),
});

/** Room around a text. */
const inset = (props: Scope): Style => {
  const { padding = 0, paddingHorizontal = padding, paddingVertical = padding } = props;
  const { paddingTop = paddingVertical, paddingRight = paddingHorizontal } = props;
  const { paddingBottom = paddingVertical, paddingLeft = paddingHorizontal } = props;
  return { padding: [paddingTop, paddingRight, paddingBottom, paddingLeft].map(pixels).join(' ') };
};

function transformOf({ transform }: Scope): string | undefined {
  if (!Array.isArray(transform)) return undefined;
  return (transform as Scope[])
    .flatMap(step => Object.entries(step))
    .filter(([name]) => name !== 'matrix')
    .map(([name, value]) => `${name}(${/translate/.test(name) ? pixels(value) : String(value)})`)
    .join(' ');
}

const isWindow = ({ name }: View) => name.includes('ModalHostView');

const sides = { Left: 'Left', Right: 'Right', Start: 'Left', End: 'Right' } as const;
const mirroredSides = { Left: 'Right', Right: 'Left', Start: 'Right', End: 'Left' } as const;
/** Paddings and edges by the sides of the screen where they are drawn. */
function sided(props: Scope, isRtl: boolean): Scope {
  const names = isRtl ? mirroredSides : sides;
  const found = Object.entries(props).map(([name, value]) => [
    name.replace(
      /^(padding|border(?:Top|Bottom)?)(Left|Right|Start|End)(?=$|Radius|Width|Color)/,
      (_, edge: string, side: keyof typeof sides) => edge + names[side],
    ),
    value,
  ]);
  return Object.fromEntries(found) as Scope;
}

/** A view of its kit's: colours from one point to another, which are parts of its size. */
function gradient({ name, props }: View): string | undefined {
  if (!name.includes('LinearGradient')) return undefined;
  const [from = [0.5, 0], to = [0.5, 1]] = [props.startPoint, props.endPoint] as (number[] | undefined)[];
  const [x = 0, y = 0] = to.map((end, at) => end - (from[at] ?? 0));
  const places = props.locations as number[] | undefined;
  const colors = Array.from(props.colors as unknown[], (each, at) => {
    const place = places?.[at];
    return `${color(each)}${place === undefined ? '' : ` ${place * 100}%`}`;
  });
  return `linear-gradient(${Math.atan2(x, -y)}rad,${colors.join()})`;
}

function frame(view: View, shift: number, { isRtl }: Screen): Style {
  const props = sided(propsOf(view), isRtl);
  const { box } = view.life;
  const isOverAll = isWindow(view);
  const style: Style = {
    position: 'absolute',
    isolation: 'isolate', // a view's level counts among its neighbours alone
    left: pixels(isOverAll ? 0 : box.x + shift),
    top: pixels(isOverAll ? 0 : box.y),
    width: pixels(box.width),
    height: pixels(box.height),
    'box-sizing': 'border-box',
    background: gradient(view) ?? color(props.backgroundColor),
    opacity: props.opacity as number | undefined,
    overflow: props.overflow === 'hidden' || isScrolling(view) || isPager(view) ? 'hidden' : undefined,
    transform: transformOf(props),
    'z-index': props.zIndex as number | undefined,
    'border-radius': ['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft']
      .map(corner => pixels(props[`border${corner}Radius`] ?? props.borderRadius ?? 0))
      .join(' '),
  };
  for (const side of ['Top', 'Right', 'Bottom', 'Left']) {
    const width = props[`border${side}Width`] ?? props.borderWidth;
    const line = color(props[`border${side}Color`] ?? props.borderColor) ?? 'black';
    if (width) style[`border-${side.toLowerCase()}`] = `${pixels(width)} solid ${line}`;
  }
  return style;
}

const vectorTags: Record<string, string> = {
  RNSVGGroup: 'g',
  RNSVGPath: 'path',
  RNSVGCircle: 'circle',
  RNSVGRect: 'rect',
  RNSVGMask: 'mask',
};

/** What a shape doesn't say is its parent's matter; "none" comes as nothing. */
function paint(name: 'fill' | 'stroke', { [name]: value, propList }: Scope): string | undefined {
  if (!Array.from((propList ?? []) as string[]).includes(name)) return undefined;
  if (typeof value !== 'object' || value === null) return color(value) ?? 'none';
  const { type, payload } = value as { type: number; payload?: unknown };
  if (type === 0) return color(payload);
  return type === 2 ? 'currentColor' : 'none';
}

function vector(view: View): string {
  const tag = vectorTags[view.name] ?? 'g';
  const { d, cx, cy, r, x, y, width, height, strokeWidth, mask, matrix, name } = view.props;
  const given = { d, cx, cy, r, ...(tag === 'rect' && { x, y, width, height }) };
  const all = {
    ...given,
    fill: paint('fill', view.props),
    stroke: paint('stroke', view.props),
    'stroke-width': strokeWidth,
    id: tag === 'mask' ? name : undefined,
    mask: mask ? `url(#${String(mask)})` : undefined,
    transform: matrix ? `matrix(${Array.from(matrix as number[]).join()})` : undefined,
  };
  const attributes = Object.entries(all).filter(([, value]) => value !== undefined && value !== null);
  const list = attributes.map(([name, value]) => `${name}="${escaped(value)}"`).join(' ');
  return `<${tag} ${list}>${view.children.map(vector).join('')}</${tag}>`;
}

/** A page without an address may not read files: what the phone keeps goes into it. */
function pictureOf(uri = ''): string | undefined {
  const file = uri.replace(/^file:\/+/, '/');
  if (file === uri) return uri.startsWith('http') ? uri : undefined;
  if (!fs.existsSync(file)) return undefined;
  return `data:${file.endsWith('.svg') ? 'image/svg+xml' : ''};base64,${fs.readFileSync(file, 'base64')}`;
}

const knob = 'width:27px;height:27px;border-radius:14px;background:white';
function drawSwitch(props: Scope, style: Style): string {
  const { on, value = on, trackColorForTrue, onTintColor = trackColorForTrue } = props; // Android's names, Apple's names
  const ground = value ? (color(onTintColor) ?? 'green') : 'silver';
  const place = { display: 'flex', 'justify-content': value ? 'end' : 'start', padding: '2px' };
  return `<div style="${css({ ...style, ...place, background: ground, 'border-radius': '16px' })}"><div style="${knob}"></div></div>`;
}

/** An editor's page scrolls to its last line. */
const drawWritten = (lines: readonly string[]) =>
  `<div style="position:absolute;inset:0;display:flex;flex-direction:column-reverse;overflow:hidden"><div style="margin-bottom:auto;flex:none;font-size:16px;line-height:20px;white-space:pre">${escaped(lines.join('\n'))}</div></div>`;

/** Windows of the system's lie over everything, whatever they are opened from. */
function draw(view: View, screen: Screen, windows: string[], shift = 0): string {
  const props = sided(propsOf(view), screen.isRtl);
  if (props.display === 'none' || props.activityState === 0) return '';
  const style = frame(view, shift, screen);
  const scale = letterScale(view, screen);
  const isOneLine =
    view.life.box.height < 1.5 * Number(props.lineHeight ?? Number(props.fontSize ?? 14) * 1.3) * scale;
  if (isText(view))
    return `<div style="${css({ ...style, ...letters(props, scale), ...lines(props, screen), ...inset(props), 'white-space': isOneLine ? 'nowrap' : undefined })}">${view.children.map(child => textInside(child, scale)).join('')}</div>`;
  if (isTextInput(view)) {
    const look = letters(
      props.text ? props : { ...props, color: props.placeholderTextColor ?? props.color },
      scale,
    );
    return `<div style="${css({ ...style, ...look, ...lines(props, screen), 'text-align': props.textAlign as string | undefined, ...inset(props), 'align-content': props.multiline ? undefined : 'center' })}">${escaped(props.text || props.placeholder || '')}</div>`;
  }
  if (isSwitch(view)) return drawSwitch(props, style);
  if (view.name.startsWith('RNSVGSvgView')) {
    const { minX = 0, minY = 0, vbWidth = view.life.box.width, vbHeight = view.life.box.height } = props;
    const viewBox = [minX, minY, vbWidth, vbHeight].map(String).join(' ');
    const tint = color(props.color) ?? 'black';
    return `<svg style="${css(style)}" viewBox="${viewBox}" color="${tint}">${view.children.map(vector).join('')}</svg>`;
  }
  const [source] = [props.source ?? props.src].flat() as [{ uri?: string } | undefined];
  const picture = /Image/.test(view.name) ? pictureOf(source?.uri) : undefined;
  const image = picture
    ? `<img src="${escaped(picture)}" style="width:100%;height:100%;object-fit:cover">`
    : '';
  const { x, y } = view.life.scrolled;
  const inside = view.children
    .map((child, index) => draw(child, screen, windows, pageShift(view, index)))
    .join('');
  const content = x || y ? `<div style="position:absolute;left:${-x}px;top:${-y}px">${inside}</div>` : inside;
  const written = view.life.written === undefined ? '' : drawWritten(view.life.written);
  const drawn = `<div data-view="${view.name}" style="${css(style)}">${image}${written}${content}</div>`;
  if (!isWindow(view)) return drawn;
  windows.push(drawn);
  return '';
}

/** The phone's screen as a page of a browser, where every view stands at its place. */
export function pageOf({ views, keyboard }: Phone): string {
  views.lay();
  const { width, height, insets } = views.size;
  const bar = (side: string, size: number) =>
    `<div style="position:absolute;${side}:0;width:100%;height:${size}px;background:rgba(128,128,128,.25)"></div>`;
  const windows: string[] = [];
  const page = views.shown.map(view => draw(view, views.size, windows)).join('');
  return `<!doctype html><meta charset="utf-8"><style>body{margin:0;font:14px Roboto,Arial,sans-serif}</style>
<div style="position:relative;overflow:hidden;width:${width}px;height:${height}px">${page}${windows.join('')}
${bar('top', insets.top)}${bar('bottom', Math.max(insets.bottom, keyboard.height))}</div>`;
}

/** The phone's screen as a picture. */
export async function takePicture(phone: Phone, file?: string): Promise<Buffer> {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium' });
  try {
    const page = await browser.newPage({ viewport: phone.views.size });
    await page.setContent(pageOf(phone), { waitUntil: 'load', timeout: 10_000 });
    return await page.screenshot({ path: file });
  } finally {
    await browser.close();
  }
}
