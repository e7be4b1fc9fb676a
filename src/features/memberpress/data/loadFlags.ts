import type { Set } from 'immutable';

import type { Id } from '@/common/records';

/** Which items are on their way, and which have come at least once. */
export interface LoadFlags {
  loading: Set<string>;
  loaded: Set<string>;
}

export const nowLoading = ({ loading }: LoadFlags, id: Id) => ({ loading: loading.add(String(id)) });

export const nowLoaded = ({ loading, loaded }: LoadFlags, id: Id) => ({
  loading: loading.delete(String(id)),
  loaded: loaded.add(String(id)),
});

export const notLoaded = ({ loading }: LoadFlags, id: Id) => ({ loading: loading.delete(String(id)) });
