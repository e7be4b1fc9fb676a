/*
 * Finds the audience that a form starts with: that of the post being edited, else the first of the
 * available options.
 */
import { getPrivacyOptions } from '@/kits/posts/selectors';
import type { Audience } from '@/records/common';
import type { RootState } from '@/store/state';

import type { Privacy } from './ActivityPrivacySelect';

export function initialPrivacyOf(
  state: RootState,
  { editingActivity }: { editingActivity?: { privacy?: Audience } } = {},
): Privacy {
  const options = getPrivacyOptions(state);
  // Without any options, public is the start.
  const [first = ['public', 'Public']] = Object.entries(options) as [Audience, string][];
  const [value, text] = first;
  if (!editingActivity) return { value, text };
  const { privacy = value } = editingActivity;
  // An audience that isn't among the options is kept, with its raw value as the text.
  return { value: privacy, text: options[privacy] ?? privacy };
}
