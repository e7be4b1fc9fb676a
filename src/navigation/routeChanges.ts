import type { Route } from '@react-navigation/native';

import { createEmitter } from '@/platform/emitter';

const changes = createEmitter<[before: Route<string> | null, now: Route<string> | null]>();

/** Hears which screen has the focus, after each change. */
export const onRouteChange = changes.add;

export const tellRouteChange = changes.emit;
