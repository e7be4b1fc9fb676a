import { type RefObject, useCallback, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { isEditor } from '../../composer/frame/textHandle';
import { addMention } from '../../composer/mentions/addMention';
import type { TextHandle } from '../../composer/types';
import type { ActivityViewModel } from '../viewModel';

interface Target {
  comment: ActivityViewModel;
  end?: number; // where its answer will stand, points from the top of the page
}

const pause = 50; // ms until the page has made room for the line above the text

/** The comment that is answered; without one the post is. */
export function useReplyTarget(
  editor: RefObject<TextHandle | null>,
  scroller: RefObject<ScrollView | null>,
  page: RefObject<View | null>,
) {
  const [target, setTarget] = useState<Target | null>(null);
  const choose = useCallback(
    (comment: ActivityViewModel, view: View | null) => {
      setTarget({ comment });
      const handle = editor.current;
      if (isEditor(handle)) {
        handle.setText('');
        if (comment.user.name) void addMention(handle, comment.user.name);
        requestAnimationFrame(() => handle.focus());
      }
      if (!page.current) return;
      view?.measureLayout(page.current, (_left, top, _width, height) => {
        setTarget(before => (before?.comment === comment ? { comment, end: top + height } : before));
        setTimeout(() => scroller.current?.scrollTo({ y: top - 0.7 * height }), pause);
      });
    },
    [editor, scroller, page],
  );
  const cancel = useCallback(() => {
    setTarget(null);
    if (isEditor(editor.current)) editor.current.setText('');
  }, [editor]);
  return { target, choose, cancel, forget: useCallback(() => setTarget(null), []) };
}
