import { InteractionManager } from 'react-native';

import { observe } from '../testing/observe';
import { createBusyCounter } from './busy';
import type { Motion } from './types';

// The toolkit's lists draw their next rows when the browser calls itself idle, which may take seconds while a
// member scrolls. With a deadline they don't wait for that.
InteractionManager.setDeadline(16); // ms

// In the browser a new layout shows at once.
export const motion: Motion = observe('motion', { animateNextLayout() {}, ...createBusyCounter() }, {});
