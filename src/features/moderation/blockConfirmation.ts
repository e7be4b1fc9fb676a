/*
 * Turns two loosely typed site settings into plain text that can be shown before a block is
 * confirmed.
 */
import { decodeHtmlEntities } from '@/common/text';
import type { PlatformSettingsRecord } from '@/records/settings';
import { Settings } from '@/store/platformSettingNames';

const isText = (value: unknown): value is string => typeof value === 'string';

/** What the site tells its members before they block somebody. */
export function blockConfirmationProps(settings: PlatformSettingsRecord) {
  // A list such as ['One', 5, null] keeps just 'One'; a value that is no list gives no points.
  const consequences: unknown = settings[Settings.BPM_BLOCKING_CONFIRMATION];
  const note: unknown = settings[Settings.BPM_BLOCKING_NOTE];
  return {
    points: Array.isArray(consequences) ? consequences.filter(isText).map(decodeHtmlEntities) : [],
    note: isText(note) ? decodeHtmlEntities(note) : null,
  };
}
