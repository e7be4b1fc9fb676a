import type { RootState } from '@/store/state';

type Gate = (state: RootState) => boolean;

let gate: Gate = () => false;

/** Whether replies show before the site has stored them: the live connection decides, as soon as there is one. */
export const isLiveMessagingEnabled: Gate = state => gate(state);

export function registerLiveMessaging(isOn: Gate) {
  gate = isOn;
}
