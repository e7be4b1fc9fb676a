import { register as registerAuth } from '@/features/auth/register';
import { register as registerSite } from '@/store/site/register';

import { register as registerStart } from './start/register';

/** Every part of the app that brings state, side effects or screens of its own; before the first store. */
export function registerFeatures() {
  for (const register of [registerSite, registerStart, registerAuth]) register();
}
