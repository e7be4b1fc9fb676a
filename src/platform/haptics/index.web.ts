/*
 * A browser's tap does nothing; `observe` gets it under the name 'haptics'.
 */
import { observe } from '../testing/observe';
import type { Haptics } from './types';

export const haptics: Haptics = observe('haptics', { tap() {} }, {});
