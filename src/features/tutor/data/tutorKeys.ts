import { quietly } from '@/platform/kit';
import { secrets } from '@/platform/secrets';

import type { TutorAuth } from './courseActions';

const name = 'tutorLMS';

export const nobody: TutorAuth = {};

export function readKeys(): TutorAuth {
  try {
    return (JSON.parse(secrets.get(name) ?? '{}') as TutorAuth | null) ?? nobody;
  } catch {
    return nobody;
  }
}

export function keepKeys(keys: TutorAuth) {
  const text = JSON.stringify(keys);
  if (text !== (secrets.get(name) ?? '{}'))
    quietly('Keeping the keys for courses', () => secrets.set(name, text));
}
