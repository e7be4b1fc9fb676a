import { useDispatch, useSelector, useStore } from 'react-redux';
import type { Store } from 'redux';

import type { AppDispatch, StoreAccess } from './epic';
import type { RootState } from './state';

export const useAppSelector = useSelector.withTypes<RootState>();
export const useAppDispatch: () => AppDispatch = useDispatch.withTypes<AppDispatch>();
export type AppStore = StoreAccess & Pick<Store, 'subscribe'>;
export const useAppStore = useStore as unknown as () => AppStore;
