import { isEmptyObject } from '@/common/records';
import { StorageManager } from '@/config/storage';
import { quietly } from '@/platform/kit';
import { secrets } from '@/platform/secrets';

import type { TutorAuth } from './courseActions';

const name = 'tutorLMS';

export const nobody: TutorAuth = {};

export function readKeys(): TutorAuth {
  try {
    return (
      (JSON.parse(StorageManager.storage.get(name) ?? secrets.get(name) ?? '{}') as TutorAuth | null) ??
      nobody
    );
  } catch {
    return nobody;
  }
}

export function keepKeys(keys: TutorAuth) {
  const text = JSON.stringify(keys);
  const { storage } = StorageManager;
  if (storage.get(name) !== null) storage.remove(name);
  if (text === (secrets.get(name) ?? '{}')) return;
  if (isEmptyObject(keys)) return quietly('Forgetting the keys for courses', () => secrets.remove(name));
  try {
    secrets.set(name, text);
  } catch {
    storage.set(name, text); // sealed, too, and a full phone has some room for it
  }
}
