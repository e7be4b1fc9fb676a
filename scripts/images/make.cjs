/**
 * Draws the pictures that the app ships with (src/assets/img) and the icons of builds without their own.
 * Run it after a change here: node scripts/images/make.cjs
 */
const fs = require('node:fs');
const path = require('node:path');

const { chromium } = require('@playwright/test');

const { root, bringChromium } = require('../lib/project.cjs');
const { toPalettePng } = require('./palette.cjs');

const folder = path.join(root, 'src/assets/img');

/** Three people under one roof of waves: the mark of a community, in two blues. */
const mark = (main, light) => `
  <circle cx="50" cy="33" r="13" fill="${main}"/>
  <circle cx="24" cy="44" r="9" fill="${light}"/>
  <circle cx="76" cy="44" r="9" fill="${light}"/>
  <path d="M10 78c0-11 6-18 14-18s14 7 14 18z" fill="${light}"/>
  <path d="M62 78c0-11 6-18 14-18s14 7 14 18z" fill="${light}"/>
  <path d="M28 82c0-17 9-29 22-29s22 12 22 29z" fill="${main}"/>`;

const svg = (width, height, viewBox, body) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${body}</svg>`;

/** From dark to light in steps too small to see. The browser's own gradients are grained, which weighs three times as much. */
const sky = Array.from({ length: 100 }, (_, step) => {
  const color = [0x0b, 0x3a, 0x6e].map((dark, at) => dark + (([0x3a, 0x8f, 0xd0][at] - dark) * step) / 99);
  return `<rect y="${step * 2}" width="100" height="2" fill="rgb(${color.map(Math.round).join()})"/>`;
}).join('');

/** Flat areas below a plain sky: such a picture weighs a tenth of one with soft light. */
const hills = `
  ${sky}
  <g fill="#ffe9b8"><circle cx="72" cy="62" r="36" opacity=".1"/><circle cx="72" cy="62" r="25" opacity=".15"/><circle cx="72" cy="62" r="15" opacity=".85"/></g>
  <path d="M0 120c20-14 36-10 52 0s32 10 48-4v84H0z" fill="#185f9f"/>
  <path d="M0 145c24-12 40-4 58 4s28 4 42-4v55H0z" fill="#0a4379"/>`;

const cover = `
  <defs><linearGradient id="c" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#4aa3e0"/><stop offset="1" stop-color="#7a6ff0"/></linearGradient></defs>
  <rect width="160" height="90" fill="url(#c)"/>
  <path d="M0 62c30-18 52-8 80 2s52 6 80-8v34H0z" fill="#fff" opacity=".16"/>
  <path d="M0 74c34-14 60-4 90 2s46 2 70-6v20H0z" fill="#fff" opacity=".16"/>`;

const person = `
  <rect width="100" height="100" fill="#dfe4ec"/>
  <circle cx="50" cy="39" r="18" fill="#9aa6b8"/><path d="M14 100c2-26 17-38 36-38s34 12 36 38z" fill="#9aa6b8"/>`;

const group = `<rect width="100" height="100" fill="#dfe4ec"/>${mark('#8694a9', '#aab5c5')}`;
const white = mark('#ffffff', 'rgba(255,255,255,.7)');

const pictures = {
  'logo.png': svg(600, 600, '0 0 100 100', mark('#007ad7', '#67b4ef')),
  'small-logo.png': svg(120, 120, '0 0 100 100', mark('#007ad7', '#67b4ef')),
  'splash_screen.png': svg(
    900,
    1800,
    '0 0 100 200',
    hills + `<g transform="translate(28 84) scale(.44)">${white}</g>`,
  ),
  'loginbg.png': svg(900, 1800, '0 0 100 200', hills),
  'avatar.png': svg(300, 300, '0 0 100 100', person),
  'group.png': svg(300, 300, '0 0 100 100', group),
  'cover.png': svg(960, 540, '0 0 160 90', cover),
  'icon.png': svg(
    1024,
    1024,
    '0 0 100 100',
    `<rect width="100" height="100" fill="#007ad7"/><g transform="translate(14 12) scale(.72)">${white}</g>`,
  ),
  'adaptive-icon.png': svg(
    1024,
    1024,
    '0 0 100 100',
    `<g transform="translate(26 24) scale(.48)">${white}</g>`,
  ),
  'notification-icon.png': svg(96, 96, '0 0 100 100', mark('#ffffff', '#ffffff')),
  'launch.png': svg(600, 600, '0 0 100 100', mark('#007ad7', '#67b4ef')),
};

/** Full of colours. */
const heavy = new Set(['cover.png', 'loginbg.png', 'splash_screen.png']);

/** In the page: the pixels of the drawing, as text. */
async function readPixels([width, height]) {
  const markup = new XMLSerializer().serializeToString(document.querySelector('svg'));
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(markup)}`;
  await image.decode();
  const context = new OffscreenCanvas(width, height).getContext('2d');
  context.drawImage(image, 0, 0);
  const { data } = context.getImageData(0, 0, width, height);
  return Array.from({ length: height }, (_, y) =>
    btoa(String.fromCharCode(...data.subarray(y * width * 4, (y + 1) * width * 4))),
  );
}

async function main() {
  const browser = await chromium.launch({ executablePath: bringChromium() });
  const page = await browser.newPage();
  fs.mkdirSync(folder, { recursive: true });
  for (const [name, markup] of Object.entries(pictures)) {
    const [, width, height] = /width="(\d+)" height="(\d+)"/.exec(markup);
    await page.setViewportSize({ width: Number(width), height: Number(height) });
    await page.setContent(`<style>body{margin:0}svg{display:block}</style>${markup}`);
    const file = path.join(folder, name);
    if (heavy.has(name)) {
      const size = [Number(width), Number(height)];
      const rows = await page.evaluate(readPixels, size);
      fs.writeFileSync(
        file,
        toPalettePng(...size, Buffer.concat(rows.map(row => Buffer.from(row, 'base64')))),
      );
    } else await page.screenshot({ path: file, omitBackground: true });
  }
  await browser.close();
}

void main();
