import { observe } from '../testing/observe';
import { createBusyCounter } from './busy';
import type { Motion } from './types';

// In the browser a new layout shows at once.
export const motion: Motion = observe('motion', { animateNextLayout() {}, ...createBusyCounter() }, {});
