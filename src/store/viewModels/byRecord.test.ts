/*
 * Checks when a converter may hand out its earlier view model and when it must make a new one.
 * Rows compare by identity, hence `toBe` rather than `toEqual`.
 */
import { i18n, initI18n, t } from '@/config/languages/i18n';

import { byRecord } from './byRecord';

const open = () => undefined;
const badge = byRecord(
  (record: { name?: string }, options?: { open?: () => void; flags?: { big: boolean } }) => ({
    label: `${t('common:member')} ${record.name}`,
    options,
  }),
);

beforeAll(() => initI18n('en-US'));

test('a view model lasts as long as everything that went into it', async () => {
  const record = { name: 'Ann' };
  const first = badge(record, { open, flags: { big: true } });
  expect(badge(record, { open, flags: { big: true } })).toBe(first);
  // Equal fields aren't enough: models are kept per record object.
  expect(badge({ ...record }, { open, flags: { big: true } })).not.toBe(first);
  expect(badge(record, { open, flags: { big: false } })).not.toBe(first);
  expect(badge(record, { open: () => undefined })).not.toBe(first);
  expect(badge(record)).not.toBe(first);
  // Both stand for no record and share one key.
  expect(badge(null)).toBe(badge(undefined));

  expect(badge(record).label).toBe('Member Ann');
  // The language stays the same here, so only the exchanged store of texts can tell that the label
  // is outdated.
  await initI18n('en-US', false, { en_US: { 'common.member': 'Friend' } });
  expect(badge(record).label).toBe('Friend Ann');
  await initI18n('de', false, { en_US: { 'common.member': 'Friend' }, de: { 'common.member': 'Mitglied' } });
  expect(badge(record).label).toBe('Mitglied Ann');
  await i18n.changeLanguage('en-US');
  expect(badge(record).label).toBe('Friend Ann');
});
