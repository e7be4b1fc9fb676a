import { lazyPart } from '@/navigation/lazyScreen';

import { ReactionState, usePicker } from './picker';

const ReactionsBar = lazyPart(async () => (await import('./ReactionsBar')).ReactionsBar);

/** Stands once above all screens: the bar of the picker that is open. */
export const ReactionsProvider = () => (usePicker().state === ReactionState.HIDDEN ? null : <ReactionsBar />);
