import { observe } from '../testing/observe';
import type { Random } from './types';

const bytes = (count: number) => window.crypto.getRandomValues(new Uint8Array(count));

/** `crypto.randomUUID` exists on secure pages only; a phone in the same network gets the site by http. */
function uuid(): string {
  const value = bytes(16);
  value[6] = (value[6]! & 0x0f) | 0x40;
  value[8] = (value[8]! & 0x3f) | 0x80;
  const hex = [...value].map(byte => byte.toString(16).padStart(2, '0')).join('');
  return [hex.slice(0, 8), hex.slice(8, 12), hex.slice(12, 16), hex.slice(16, 20), hex.slice(20)].join('-');
}

export const random: Random = observe('random', { bytes, uuid }, {});
