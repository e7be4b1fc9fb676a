import { defineConfig } from '@playwright/test';

import type { PhoneTest } from './journeys/fixture';

/** Journeys on the small phone; `npm test` builds the scripts and names Chromium, which takes the pictures. */
export default defineConfig<PhoneTest>({
  testDir: 'journeys',
  outputDir: '../test-results/phone',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  retries: 1,
  workers: 6, // a journey waits more than it works
  timeout: 300_000, // the longest takes a minute on a quiet machine
  projects: [
    { name: 'android', use: { system: 'android' } },
    { name: 'ios', use: { system: 'ios' } },
  ],
});
