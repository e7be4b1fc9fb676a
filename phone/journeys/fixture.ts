import { join } from 'node:path';

import { test as base } from '@playwright/test';

import type { Preset } from '../../site/core/types';
import { type RunningSite, startSite } from '../../site/server';
import { Disk } from '../disk';
import type { System } from '../expoSpecs';
import { type Hand, hand } from '../hand';
import { type Phone, type PhoneOptions, startPhone } from '../phone';
import { takePicture } from '../picture';
import { readable } from '../stack';

export interface PhoneTest {
  system: System;
  preset: Preset | undefined; // of the site
}

export interface Started {
  phone: Phone;
  member: Hand;
}
type Start = (options?: Partial<PhoneOptions>) => Promise<Started>;

const builds = join(__dirname, '../../.cache/phone');

/**
 * Starts the app on a phone, as often as a journey wants: what the app has kept is there again. Whatever nobody has
 * caught, and every call that native code would refuse, fails the journey.
 */
export const test = base.extend<
  PhoneTest & { site: RunningSite; start: Start },
  { startedSite: RunningSite }
>({
  system: ['android', { option: true }],
  preset: [undefined, { option: true }],
  startedSite: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright reads the needed fixtures from the pattern
    async ({}, provide) => {
      const site = await startSite();
      await provide(site);
      await site.stop();
    },
    { scope: 'worker' },
  ],
  site: async ({ startedSite, preset }, provide) => {
    await startedSite.control.reset({ preset });
    await provide(startedSite);
  },
  start: async ({ system, preset, site }, provide, info) => {
    const disk = new Disk();
    const phones: Phone[] = [];
    await provide(async options => {
      await phones.at(-1)?.close();
      const build = join(builds, `services-${system}`);
      const courses = preset === 'tutor' || preset === 'memberpress' ? preset : undefined;
      const phone = await startPhone({ system, build, siteUrl: site.url, courses, disk, ...options });
      phones.push(phone);
      return { phone, member: hand(phone) };
    });
    const faults = phones.flatMap(phone => phone.faults.map(readable));
    const last = phones.at(-1);
    if (last && (faults.length > 0 || info.status !== info.expectedStatus))
      await info.attach('the screen', { body: await takePicture(last), contentType: 'image/png' });
    last?.end();
    disk.remove();
    if (faults.length > 0) throw new Error(Array.from(new Set(faults)).slice(0, 5).join('\n\n'));
  },
});

export { expect } from '@playwright/test';
