import { createEmitter } from '@/platform/emitter';

const openings = createEmitter();

/** A link or a message from outside is about to open something: what lies over the screens would hide it. */
export const onOpeningFromOutside = openings.add;

export const tellOpeningFromOutside = openings.emit;
