/*
 * Runs the helpers of the build config on small records and checks which kits and course systems a
 * build leaves out, and which records are refused with which words. The first two tables hand
 * partial records straight to the helpers. The later tests write JSON into a temporary folder
 * first, because there the reading of a file is part of what is tested.
 */
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { leftOutCourseSystems, leftOutKits } from '../../config/kits.cjs';
import { type BuildRecord, readBuildRecord } from '../../config/record.cjs';

/**
 * An empty record switches no service on, so what it leaves out on iPhones serves as the list of
 * kits for both systems. A kit missing from this list can't show up in the results below.
 */
const all = leftOutKits({} as BuildRecord, 'ios');
const both = { is_enabled_ios: true, is_enabled_android: true };

// Columns are the title, the record, and the kits expected on iPhones and on Android. The Google
// row has a web and an Android id but no iPhone id, so Android alone gets the kit.
test.each<[string, Partial<BuildRecord>, string[], string[]]>([
  ['nothing', {}, [], []],
  ['the store on iPhones', { in_app_purchases: { is_enabled_ios: true } }, ['react-native-iap'], []],
  ['crash reports need a key', { bugsnag_bug_reports: { ...both, project_notifier_api_key: '' } }, [], []],
  ['Intercom needs an id', { intercom: { ...both, intercom_app_id: null } }, [], []],
  [
    'Google needs the id of the system',
    { social_login: { ...both, google_web_id: 'web', google_android_id: 'android' } },
    [],
    ['@react-native-google-signin/google-signin'],
  ],
  [
    'sign-in that is off needs no kit',
    { social_login: { is_enabled_ios: false, facebook_id: '1', sign_in_with_apple_enabled: true } },
    [],
    [],
  ],
])('%s: what iPhones and Android phones get', (_, record, ios, android) => {
  // Turns the kits left out into the kits that remain, in the order of the full list.
  const has = (os: 'ios' | 'android') => {
    const leftOut = leftOutKits(record as BuildRecord, os);
    return all.filter(kit => !leftOut.includes(kit));
  };
  expect([has('ios'), has('android')]).toEqual([ios, android]);
});

test.each([
  ['live', ['learndash', 'memberpress']],
  ['dev', []],
])('a %s build for a site with Tutor LMS lacks the code of: %j', (app_type, lacking) => {
  // The flag of MemberPress is absent and counts like one that is false.
  const record = { app_type, is_learndash_app: false, is_tutor_app: true } as Partial<BuildRecord>;
  expect(leftOutCourseSystems(record as BuildRecord)).toEqual(lacking);
});

/**
 * A record that passes. The rows below change it in one place, so a refusal can be traced to that
 * change.
 */
const fine = {
  server_url: 'https://site.test',
  app_name: 'Rowers',
  bundleid: 'org.example.rowers-app',
  package_name: 'org.example.rowers_app',
  app_type: 'live',
  app_version: '1.4.0',
  app_version_number: '57',
};
// The second column is a part of the expected message, or undefined where the record has to pass.
// An undefined bundleid vanishes in JSON, so that row tests a missing field.
test.each([
  [fine, undefined],
  [{ ...fine, server_url: 'site.test' }, '"server_url" has to be an address'],
  [{ ...fine, server_url: 'https://site.test/' }, 'no slash at its end'],
  [{ ...fine, server_url: '' }, '"server_url" is empty'],
  [{ ...fine, server_url: 'http://site.test' }, 'phones refuse "http://site.test"'],
  [{ ...fine, server_url: 'http://site.test', security: { cleartext_traffic_enabled: true } }, undefined],
  [{ ...fine, bundleid: undefined }, '"bundleid" has to be the id at Apple'],
  [{ ...fine, bundleid: 'org.example.rowers_app' }, '"bundleid" has to be the id at Apple'],
  [{ ...fine, package_name: 'org.example.new' }, 'Android can\'t build "org.example.new"'],
  [{ ...fine, social_login: { ...both, facebook_id: '1' } }, 'social_login.facebook_client_token is empty'],
  [{ ...fine, intercom: { ...both, intercom_app_id: 'a', ios_key: 'b' } }, 'intercom.android_key is empty'],
  [{ ...fine, intercom: { intercom_app_id: 'example' } }, "still has the example's intercom.intercom_app_id"],
  [{ ...fine, font_files: ['Serif.ttf'] }, 'the app takes its fonts from the site’s branding'],
  [{ ...fine, custom_code: { provider: 'github', repo_url: 'https://code.test/a' } }, 'fetches no code'],
  [{ ...fine, custom_code: { provider: 'folder', repo_url: 'custom/example' } }, undefined],
  [{ ...fine, app_type: 'Live' }, '"app_type" has to be "live" or "dev"'],
  [{ ...fine, app_version: '1.4 beta' }, '"app_version" has to be'],
  [{ ...fine, app_version_number: 57 }, '"app_version_number" has to be a whole number in quotation marks'],
  [{ ...fine, app_version_number: '1.4' }, '"app_version_number" has to be a whole number'],
])('%j: the build says what stores and members would refuse (%s)', (record, refusal) => {
  const file = join(mkdtempSync(join(tmpdir(), 'record-')), 'customer.json');
  writeFileSync(file, JSON.stringify(record));
  const read = () => readBuildRecord(file);
  // A record that passes has to come back equal to what was written.
  if (refusal) expect(read).toThrow(refusal);
  else expect(read()).toEqual(record);
});

test('a record with a secret is refused by the name of its field, never by its value', () => {
  const file = join(mkdtempSync(join(tmpdir(), 'record-')), 'customer.json');
  writeFileSync(file, JSON.stringify({ custom_code: { repo_access_token: 'ghp_123' } }));
  const read = () => readBuildRecord(file);
  expect(read).toThrow('customer.json holds secrets');
  expect(read).toThrow('custom_code.repo_access_token');
  // This would also pass if nothing were thrown, so it needs the two expectations above it.
  expect(read).not.toThrow('ghp_123');
  expect(() => readBuildRecord('nobody')).toThrow('There is no build record');
});
