/*
 * Gives the hooks of react-redux the types of this app's state, dispatch and store; they behave as
 * the library's own do.
 */
import { useDispatch, useSelector, useStore } from 'react-redux';

import type { SimpleStore } from './configureStore';
import type { AppDispatch } from './epic';
import type { RootState } from './state';

export const useAppSelector = useSelector.withTypes<RootState>();
export const useAppDispatch: () => AppDispatch = useDispatch.withTypes<AppDispatch>();
export const useAppStore = useStore as unknown as () => SimpleStore;
