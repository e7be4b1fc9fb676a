/**
 * Records the clips of this folder from a drawn sea: node site/assets/make.cjs
 * The track came from `--bells FILE.wav` and an MP3 encoder.
 */
const { readFileSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');

const { chromium } = require('@playwright/test');

/** Runs in the page: boats on waves, one frame for each moment. */
async function record({ seconds, type, size }) {
  // Playwright sends this function to the page as source text, so it can use its argument and the
  // browser's globals, but nothing else from this module.
  const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 270 });
  const pen = canvas.getContext('2d');
  const draw = time => {
    const sky = pen.createLinearGradient(0, 0, 0, 150);
    sky.addColorStop(0, '#2f6ea8');
    sky.addColorStop(1, '#ffe3b0');
    pen.fillStyle = sky;
    pen.fillRect(0, 0, 480, 270);
    pen.fillStyle = '#fff4cf';
    pen.beginPath();
    pen.arc(360, 90 - time * 1.5, 22, 0, 7);
    pen.fill();
    // Paints from back to front. Each layer lies 26 lower, with longer, higher and slower waves
    // than the one before, and covers part of it.
    for (let layer = 0; layer < 5; layer++) {
      const height = x =>
        140 +
        layer * 26 +
        Math.sin(x / (40 + layer * 14) + time * (1.6 - layer * 0.2) + layer * 2) * (4 + layer * 2);
      // The boat is drawn just before the third layer, whose water then hides the bottom of the
      // hull. At 16 pixels a second it goes from 60 to 380 in 20 seconds, still within the
      // picture.
      if (layer === 2) {
        const x = 60 + time * 16;
        const y = height(x) + 4;
        pen.fillStyle = '#40252b';
        pen.fillRect(x - 24, y - 8, 50, 12);
        pen.fillStyle = '#e4573d';
        pen.beginPath();
        pen.moveTo(x, y - 10);
        pen.lineTo(x, y - 66);
        pen.lineTo(x + 30, y - 10);
        pen.fill();
      }
      pen.fillStyle = ['#7fb7c9', '#5a9cb5', '#3f83a0', '#2c6a88', '#1c4f6b'][layer];
      pen.beginPath();
      pen.moveTo(0, 270);
      for (let x = 0; x <= 480; x += 6) pen.lineTo(x, height(x));
      pen.lineTo(480, 270);
      pen.fill();
    }
  };
  // Gives the canvas a picture before its stream is taken, so the clip does not begin blank.
  draw(0);
  const recorder = new MediaRecorder(canvas.captureStream(20), { mimeType: type, videoBitsPerSecond: size });
  const chunks = [];
  recorder.ondataavailable = event => chunks.push(event.data);
  // The stop event comes after the last data event, so chunks is complete once this resolves.
  const ended = new Promise(resolve => (recorder.onstop = resolve));
  const began = performance.now();
  recorder.start();
  // Time is read from the clock and not counted in frames, so a slow machine draws fewer frames
  // but the boat keeps its speed.
  const tick = () => {
    const time = (performance.now() - began) / 1000;
    draw(time);
    if (time < seconds) requestAnimationFrame(tick);
    else recorder.stop();
  };
  tick();
  await ended;
  const bytes = new Uint8Array(await new Blob(chunks).arrayBuffer());
  // The result of evaluate must be serialisable, so the bytes travel as a string with one
  // character for each; main turns it back with latin1.
  return Array.from(bytes, byte => String.fromCharCode(byte)).join('');
}

/** A short peal, for the audio player. */
function ringBells(file) {
  const rate = 22_050;
  const samples = new Int16Array(rate * 6);
  const notes = [523.3, 659.3, 784, 1046.5, 784, 659.3];
  // A note starts every 0.75 seconds and rings on to the end of the six seconds, so the notes
  // overlap and are added together.
  notes.forEach((note, index) => {
    const start = Math.round(index * 0.75 * rate);
    for (let i = 0; start + i < samples.length; i++) {
      const time = i / rate;
      const tone = [1, 2.76, 5.4].reduce(
        (sum, part, order) => sum + Math.sin(time * note * part * 6.2832) / (1 + order * 2.5),
        0,
      );
      // The three partials have strengths of 1, 1/3.5 and 1/6, so one note peaks below 8,720. With
      // the fading earlier notes the sum stays under 10,800, well within the 32,767 of a 16-bit
      // sample.
      samples[start + i] += Math.exp(-time * 2.2) * tone * 6000;
    }
  });
  // A WAV header of 44 bytes for uncompressed mono sound of 16 bits. The first size leaves out the
  // 8 bytes up to its own end, hence 36 plus the samples.
  const head = Buffer.alloc(44);
  head.write('RIFF', 0);
  head.writeUInt32LE(36 + samples.byteLength, 4);
  head.write('WAVEfmt ', 8);
  head.writeUInt32LE(16, 16);
  head.writeUInt16LE(1, 20);
  head.writeUInt16LE(1, 22);
  head.writeUInt32LE(rate, 24);
  head.writeUInt32LE(rate * 2, 28);
  head.writeUInt16LE(2, 32);
  head.writeUInt16LE(16, 34);
  head.write('data', 36);
  head.writeUInt32LE(samples.byteLength, 40);
  writeFileSync(file, Buffer.concat([head, Buffer.from(samples.buffer)]));
}

async function main() {
  const bells = process.argv.indexOf('--bells');
  if (bells > 0) return ringBells(process.argv[bells + 1]);
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium' });
  const page = await browser.newPage();
  // The size is in bits per second: 20 seconds at 200,000 come to about 500 kB.
  const clips = [
    ['waves.mp4', { seconds: 3, type: 'video/mp4;codecs=avc1.42E01E', size: 350_000 }],
    ['waves.webm', { seconds: 3, type: 'video/webm;codecs=vp8', size: 350_000 }],
    ['voyage.mp4', { seconds: 20, type: 'video/mp4;codecs=avc1.42E01E', size: 200_000 }],
  ];
  for (const [name, options] of clips)
    writeFileSync(join(__dirname, name), Buffer.from(await page.evaluate(record, options), 'latin1'));
  for (const [name] of clips) console.log(name, readFileSync(join(__dirname, name)).length, 'bytes');
  await browser.close();
}

void main();
