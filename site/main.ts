import { parseArgs } from 'node:util';

import type { Preset } from './core/types';
import { startSite } from './server';

const presets: readonly Preset[] = [
  'full',
  'like',
  'bare',
  'private',
  'page',
  'locked',
  'network',
  'arabic',
  'old',
  'noPlatform',
  'noCommunity',
  'noCourses',
  'tutor',
  'memberpress',
  'shop',
  'social',
  'preview',
  'dark',
  'loud',
  'pale',
];

const stop = (sentence: string): never => {
  console.error(sentence);
  process.exit(1);
};

function readOptions() {
  try {
    return parseArgs({
      options: {
        port: { type: 'string', default: '4000' },
        host: { type: 'string', default: '127.0.0.1' },
        size: { type: 'string', default: 'small' },
        preset: { type: 'string', default: 'full' },
        web: { type: 'string' },
        bundler: { type: 'string' },
        ios: { type: 'boolean', default: false },
      },
    }).values;
  } catch (error) {
    return stop(
      `${(error as Error).message}\nKnown: --port N, --host ADDRESS, --size small|large, --preset NAME, --web FOLDER, --bundler ADDRESS, --ios.`,
    );
  }
}

async function main() {
  const { port, host, size, preset, web, bundler, ios } = readOptions();
  const number = Number(port);
  if (!Number.isInteger(number) || number < 1 || number > 65_534) return stop(`"${port}" is no port number.`);
  if (size !== 'small' && size !== 'large') return stop(`Unknown size "${size}". Known: small, large.`);
  const chosen = presets.find(name => name === preset);
  if (!chosen) return stop(`Unknown preset "${preset}". Known: ${presets.join(', ')}.`);
  const site = await startSite({ port: number, host, size, preset: chosen, web, bundler }).catch(
    (error: unknown) =>
      (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
        ? stop(
            `Port ${number} or ${number + 1} is in use. Stop what runs there, or choose another with --port.`,
          )
        : stop(error instanceof Error ? (error.stack ?? error.message) : String(error)),
  );
  console.log(`
The app:  ${site.url}/${ios ? '?os=ios' : ''}
Sign in:  maya    ordinary member with plenty of everything
          ben     organises a group, may schedule posts
          tomas   moderator
          admin   administrator
          nia     joined today, everything is empty
Password: the sign-in name followed by -pw, as in maya-pw`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const)
    process.on(signal, () => void site.stop().then(() => process.exit(0)));
}

void main();
