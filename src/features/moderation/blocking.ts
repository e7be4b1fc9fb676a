/*
 * Keeps the progress of blocking and of unblocking in two separate loading states, so that one
 * request does not overwrite the outcome of the other.
 */
import { combineSlices } from '@/store/combineSlices';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';

interface BlockingState {
  blocking: SimpleLoadingState;
  unblocking: SimpleLoadingState;
}

/**
 * Adds the slice to the type of the whole state; the key must match the one in lateSlices.ts.
 */
declare module '@/store/state' {
  interface RootState {
    blockUser: BlockingState;
  }
}

/** Where the last block, and the last one that was lifted, stand. */
export const blockUser = combineSlices<BlockingState>({
  blocking: createSimpleLoadingReducer('BLOCK_USER_LOADING', 'BLOCK_USER_SUCCESS', 'BLOCK_USER_FAILURE'),
  unblocking: createSimpleLoadingReducer(
    'UNBLOCK_USER_LOADING',
    'UNBLOCK_USER_SUCCESS',
    'UNBLOCK_USER_FAILURE',
  ),
});
