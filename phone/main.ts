import path from 'node:path';
import { parseArgs } from 'node:util';

import { startSite } from '../site/server';
import { hand } from './hand';
import { startPhone } from './phone';
import { takePicture } from './picture';
import { readable } from './stack';

/** One screen, by hand; `npm run phone` builds the script first. */
async function main() {
  const { values: options } = parseArgs({
    options: {
      build: { type: 'string', default: '' },
      ios: { type: 'boolean', default: false },
      screen: { type: 'string' },
      params: { type: 'string', default: '{}' },
      member: { type: 'string', default: 'maya' },
      picture: { type: 'string', default: '.cache/phone/screen.png' },
      version: { type: 'string' },
    },
  });
  const site = await startSite();
  const phone = await startPhone({
    system: options.ios ? 'ios' : 'android',
    systemVersion: options.version === undefined ? undefined : Number(options.version),
    build: options.build,
    siteUrl: site.url,
  });
  const member = hand(phone);
  await member.signIn(options.member);
  if (options.screen) {
    await member.open(options.screen, JSON.parse(options.params) as object);
    await member.settled();
  }
  console.log(member.texts().join('\n'));
  for (const fault of phone.faults) console.error(`\n${readable(fault)}`);
  await takePicture(phone, options.picture);
  console.log(`\nPicture: ${path.resolve(options.picture)}`);
  phone.disk.remove();
  process.exit(phone.faults.length > 0 ? 1 : 0); // the script's own timers go on
}

void main();
