import { getPrivacyOptions } from '@/kits/posts/selectors';
import type { RootState } from '@/store/state';

import type { Privacy } from './ActivityPrivacySelect';

export function initialPrivacyOf(
  state: RootState,
  { editingActivity }: { editingActivity?: { privacy?: string } } = {},
): Privacy {
  const options = getPrivacyOptions(state);
  const [first = ['public', 'Public']] = Object.entries(options);
  const [value, text] = first;
  if (!editingActivity) return { value, text };
  const { privacy = value } = editingActivity;
  return { value: privacy, text: options[privacy] ?? privacy };
}
