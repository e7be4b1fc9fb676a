import { type RefObject, useCallback, useEffect, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { stripHTMLTags, titleTrim } from '@/common/text';
import { windowSize } from '@/config/theme/windowSize';
import { isEditor } from '@/kits/composer/frame/textHandle';
import type { Answered } from '@/kits/composer/keptReplies';
import { addressText } from '@/kits/composer/mentions/addMention';
import { returnHrefUrl } from '@/kits/composer/tiles/postText';
import type { TextHandle } from '@/kits/composer/types';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import { keyboard } from '@/platform/keyboard';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Target {
  comment: Answered;
  view?: View | null;
  thread?: View | null; // the answer will stand at its end
}

const pause = 300; // ms until the page has made room for the line above the text, or for the keyboard
const shownAbove = () => windowSize().height / 3; // of the end of the thread: its last answer

/** Comments come without their author's record: the name in their headline leads to that member. */
function addresseeOf({ user: { name, link }, action }: ActivityViewModel) {
  const named = action.match(/<a\b.*?<\/a>/g)?.find(each => titleTrim(stripHTMLTags(each)) === name);
  return { name, link: link ?? returnHrefUrl(named ?? '') };
}

/** The comment that is answered; without one the post is. `before` was being answered when the page closed. */
export function useReplyTarget(
  editor: RefObject<TextHandle | null>,
  scroller: RefObject<ScrollView | null>,
  page: RefObject<View | null>,
  before: Answered | undefined,
) {
  const [target, setTarget] = useState<Target | null>(before ? { comment: before } : null);
  const latest = useLatest(target);
  const address = useCallback(
    (comment?: ActivityViewModel, view?: View | null, thread?: View | null) => {
      setTarget(comment ? { comment, view, thread } : null);
      if (isEditor(editor.current))
        void addressText(editor.current, comment && addresseeOf(comment), latest.current?.comment.user.name);
    },
    [editor, latest],
  );
  const show = useCallback(() => {
    if (!page.current) return;
    latest.current?.view?.measureLayout(page.current, (_left, top, _width, height) =>
      scroller.current?.scrollTo({ y: top - 0.7 * height }),
    );
  }, [latest, scroller, page]);
  // The last comments can't scroll up before the keyboard has made the page shorter.
  useEffect(() => keyboard.on('didShow', () => setTimeout(show, pause)), [show]);
  const choose = useCallback(
    (comment: ActivityViewModel, view: View | null, thread = view) => {
      address(comment, view, thread);
      requestAnimationFrame(() => editor.current?.focus?.());
      setTimeout(show, pause);
    },
    [address, editor, show],
  );
  const showAnswer = useCallback(
    (answered: Target | null) => {
      if (!answered?.thread || !page.current) scroller.current?.scrollToEnd();
      else
        answered.thread.measureLayout(page.current, (_left, top, _width, height) =>
          scroller.current?.scrollTo({ y: Math.max(0, top + height - shownAbove()) }),
        );
    },
    [scroller, page],
  );
  return {
    target,
    choose,
    showAnswer,
    cancel: useCallback(() => address(), [address]),
    forget: useCallback(() => setTarget(null), []),
  };
}
