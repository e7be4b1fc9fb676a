/**
 * What the app asks of a phone, in figures that are equal on every machine; prints them as JSON.
 *
 *     node --import tsx phone/measure.ts FOLDER      of a built script
 */
import fs from 'node:fs';
import { SourceMap, type SourceMapPayload } from 'node:module';
import path from 'node:path';

import { startSite } from '../site/server';
import { hand } from './hand';
import { countMade } from './made';
import { startPhone } from './phone';
import type { View } from './view';

const system = 'android';
const runs = 3; // answers may come in another order: the fewest modules count

const median = (values: readonly number[]) => {
  const sorted = values.toSorted((a, b) => a - b);
  const middle = (sorted.length - 1) / 2;
  return ((sorted[Math.floor(middle)] ?? 0) + (sorted[Math.ceil(middle)] ?? 0)) / 2;
};

const isForm = ({ props }: View) => props.testID === 'login_button';
const isPost = ({ props }: View) => props.role === 'article';

/** Which modules of the script come from this project, in their order; the others belong to kits. */
function findOwnModules(build: string): boolean[] {
  const read = (name: string) => fs.readFileSync(path.join(build, name), 'utf8');
  const map = new SourceMap(JSON.parse(read('app.js.map')) as SourceMapPayload);
  const sourceOf = (line: string, row: number) => {
    for (let column = 0; column < line.length; column += 5) {
      const entry = map.findEntry(row, column);
      if ('originalSource' in entry && entry.originalSource) return entry.originalSource;
    }
    return '';
  };
  return read('app.js')
    .split('\n')
    .flatMap((line, row) => (line.startsWith('__d(') ? [sourceOf(line, row).startsWith('/src/')] : []));
}

async function measure(build: string, isOwn: readonly boolean[]) {
  const site = await startSite();
  const phone = await startPhone({ system, build, siteUrl: site.url });
  const member = hand(phone);
  /** How many of the app's own modules had run when such a view was first drawn. */
  const modulesUntil = (isMeant: (view: View) => boolean) =>
    new Promise<number>(resolve => {
      const appeared = phone.views.onAppear;
      phone.views.onAppear = view => {
        appeared(view);
        if (isMeant(view)) resolve(phone.modules.ran.filter(place => isOwn[place]).length);
      };
    });
  const form = modulesUntil(isForm);
  const feed = modulesUntil(isPost);
  await member.type('Username', 'maya');
  await member.type('Password', 'maya-pw');
  await member.press('login_button');
  const modules = { form: await form, feed: await feed };
  await member.settled();
  const posts = phone.views.all().flatMap(view => (isPost(view) ? countMade(view, system).views : []));
  const screen = phone.views.shown.map(view => countMade(view, system));
  const figures = {
    modulesToForm: modules.form,
    modulesToFeed: modules.feed,
    postViews: median(posts),
    heaviestPost: Math.max(...posts),
    feedViews: screen.reduce((sum, { views }) => sum + views, 0),
    viewDepth: Math.max(...screen.map(({ depth }) => depth)),
  };
  phone.end();
  phone.disk.remove();
  await site.stop();
  return figures;
}

async function main(build: string) {
  const isOwn = findOwnModules(build);
  const all: Awaited<ReturnType<typeof measure>>[] = [];
  for (let run = 0; run < runs; run++) all.push(await measure(build, isOwn));
  const fewest = (name: 'modulesToForm' | 'modulesToFeed') => Math.min(...all.map(each => each[name]));
  const figures = {
    ...all[0],
    modulesToForm: fewest('modulesToForm'),
    modulesToFeed: fewest('modulesToFeed'),
  };
  console.log(JSON.stringify(figures));
  process.exit(0); // the script's own timers go on
}

void main(path.resolve(process.argv[2] ?? ''));
