import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

import type { Network } from './types';

const toState = ({ isConnected, type }: NetInfoState) => ({ connected: isConnected, type: String(type) });

export const network: Network = {
  state: () => NetInfo.fetch().then(toState),
  subscribe: listener => NetInfo.addEventListener(state => listener(toState(state))),
};
