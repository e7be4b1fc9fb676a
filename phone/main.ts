import path from 'node:path';

import { startSite } from '../site/server';
import type { System } from './expoSpecs';
import { hand } from './hand';
import { startPhone } from './phone';
import { takePicture } from './picture';
import { readable } from './stack';

interface Options {
  system: System;
  build: string;
  screen?: string;
  params: string;
  member: string;
  picture: string;
  version?: string;
  language: string;
  text: string; // size of the member's letters, in percent
}

/** One screen, by hand; `npm run phone` builds the script first. */
async function main() {
  const options = JSON.parse(process.argv[2] ?? '') as Options;
  const site = await startSite();
  const phone = await startPhone({
    system: options.system,
    systemVersion: options.version === undefined ? undefined : Number(options.version),
    build: options.build,
    siteUrl: site.url,
    language: options.language,
    textScale: Number(options.text) / 100,
  });
  const member = hand(phone);
  try {
    await member.signIn(options.member);
    if (options.screen) {
      const before = member.route();
      await member.open(options.screen, JSON.parse(options.params) as object);
      await member.settled();
      if (member.route() === before) throw new Error(`${options.screen} doesn’t open`);
    }
  } catch (error) {
    phone.faults.push(error as Error); // after those that have led to it
  }
  console.log(member.texts().join('\n'));
  for (const said of phone.log.filter(each => each.includes(' is left out: '))) console.warn(`\n${said}`);
  for (const fault of new Set(phone.faults.map(readable))) console.error(`\n${fault}`);
  await takePicture(phone, options.picture);
  console.log(`\nPicture: ${path.resolve(options.picture)}`);
  phone.disk.remove();
  process.exit(phone.faults.length > 0 ? 1 : 0); // the script's own timers go on
}

void main();
