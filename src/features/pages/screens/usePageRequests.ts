import { useCallback, useEffect, useRef, useState } from 'react';
import type { ViewToken } from 'react-native';

import type { Id } from '@/common/records';
import { maxChunkLimit, pageLoaded, pageRequested, widgetsRequested } from '@/kits/blocks/data/pageActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { transformBlocks } from '@/store/viewModels/blocks';
import { useReconnected } from '@/ui/sharedHooks/useReconnected';

import type { PageRoute } from './types';

const untitled = { rendered: '' };

/** The next frame: the screen stands by then. */
function nextFrame(run: () => void) {
  const frame = requestAnimationFrame(run);
  return () => cancelAnimationFrame(frame);
}

/** Loads a page when it is first drawn and each time it is seen again, and the rest of it as the member scrolls. */
export function usePageRequests(pageId: Id | undefined, isActive: boolean, params: PageRoute['params']) {
  const dispatch = useAppDispatch();
  const isValid = useAppSelector(state => state.blockData.isValid);
  const hasAsked = useRef(false);
  const highestPiece = useRef(0);

  const request = useCallback(
    (isPullToRefresh: boolean, isLoaderDisplayed: boolean) => {
      if (pageId !== undefined) dispatch(pageRequested(pageId, isPullToRefresh, isLoaderDisplayed));
    },
    [dispatch, pageId],
  );

  // What a link has brought along is stored first: the page is there at once.
  const brought = params?.dontFetchPage ? params.item?.data : undefined;
  useEffect(() => {
    if (!brought?.content || brought.id === undefined) return;
    const { id, content, title = untitled } = brought;
    const page = { ...brought, id: Number(id), title, content: transformBlocks(id, content) };
    dispatch(pageLoaded(page, id, true));
  }, [dispatch, brought]);

  useEffect(() => {
    if (!isActive && hasAsked.current) return undefined;
    hasAsked.current = true;
    return nextFrame(() => request(isActive, !isActive));
  }, [request, isActive]);

  useEffect(() => (isValid ? undefined : nextFrame(() => request(true, true))), [request, isValid]);

  // The toolkit's lists can't change this function.
  const [onViewableItemsChanged] = useState(() => ({ changed }: { changed: ViewToken[] }) => {
    const piece = Math.floor((changed.at(-1)?.index ?? 0) / maxChunkLimit);
    if (piece <= highestPiece.current || pageId === undefined) return;
    highestPiece.current = piece;
    dispatch(widgetsRequested(pageId, piece));
  });
  // The page or some of its widgets may have failed meanwhile; a page out of sight is asked for when it is seen.
  useReconnected(() => {
    if (isActive) request(true, false);
  });
  return { request, onViewableItemsChanged };
}
