/*
 * Grants every permission in the browser without asking, with one answer per requested kind.
 */
import { observe } from '../testing/observe';
import type { Permissions } from './types';

export const permissions: Permissions = observe(
  'permissions',
  { check: async () => 'granted', request: async (...kinds) => kinds.map(() => 'granted' as const) },
  { check: true, request: true },
);
