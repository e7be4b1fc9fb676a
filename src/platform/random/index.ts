/*
 * Passes expo-crypto's random bytes and UUIDs on as the app's Random.
 */
import { getRandomBytes, randomUUID } from 'expo-crypto';

import type { Random } from './types';

export const random: Random = { bytes: getRandomBytes, uuid: randomUUID };
