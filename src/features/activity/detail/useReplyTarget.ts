import { type RefObject, useCallback, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { isEditor } from '@/kits/composer/frame/textHandle';
import { addressText } from '@/kits/composer/mentions/addMention';
import type { TextHandle } from '@/kits/composer/types';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Target {
  comment: ActivityViewModel;
  end?: number; // where its answer will stand, points from the top of the page
}

const pause = 50; // ms until the page has made room for the line above the text

/** The comment that is answered; without one the post is. `before` was being answered when the page closed. */
export function useReplyTarget(
  editor: RefObject<TextHandle | null>,
  scroller: RefObject<ScrollView | null>,
  page: RefObject<View | null>,
  before: ActivityViewModel | undefined,
) {
  const [target, setTarget] = useState<Target | null>(before ? { comment: before } : null);
  const latest = useLatest(target);
  const address = useCallback(
    (comment?: ActivityViewModel) => {
      setTarget(comment ? { comment } : null);
      if (isEditor(editor.current))
        void addressText(editor.current, comment?.user.name, latest.current?.comment.user.name);
    },
    [editor, latest],
  );
  const choose = useCallback(
    (comment: ActivityViewModel, view: View | null) => {
      address(comment);
      requestAnimationFrame(() => editor.current?.focus?.());
      if (!page.current) return;
      view?.measureLayout(page.current, (_left, top, _width, height) => {
        setTarget(now => (now?.comment === comment ? { comment, end: top + height } : now));
        setTimeout(() => scroller.current?.scrollTo({ y: top - 0.7 * height }), pause);
      });
    },
    [address, editor, scroller, page],
  );
  return {
    target,
    choose,
    cancel: useCallback(() => address(), [address]),
    forget: useCallback(() => setTarget(null), []),
  };
}
