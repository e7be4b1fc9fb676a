/*
 * Reports the connection through NetInfo, cut down to two fields, either once on request or to a
 * listener whose calls are wrapped by contained.
 */
import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

import { contained } from '../emitter';
import { attempt } from '../kit';
import type { Network } from './types';

const toState = ({ isConnected, type }: NetInfoState) => ({ connected: isConnected, type: String(type) });

export const network: Network = {
  state: () => attempt(async () => toState(await NetInfo.fetch())),
  subscribe(listener) {
    const tell = contained(listener);
    return NetInfo.addEventListener(state => tell(toState(state)));
  },
};
