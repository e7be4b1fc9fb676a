/*
 * Gives the web an analytics object whose own methods do nothing.
 */
import { observe } from '../testing/observe';
import type { Analytics } from './types';

export const analytics: Analytics = observe(
  'analytics',
  { available: true, log() {}, setUser() {}, setProperties() {} },
  {},
);
