import { type RefObject, useCallback, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { stripHTMLTags, titleTrim } from '@/common/text';
import { windowSize } from '@/config/theme/windowSize';
import { isEditor } from '@/kits/composer/frame/textHandle';
import type { Answered } from '@/kits/composer/keptReplies';
import { addressText } from '@/kits/composer/mentions/addMention';
import { returnHrefUrl } from '@/kits/composer/tiles/postText';
import type { TextHandle } from '@/kits/composer/types';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Target {
  comment: Answered;
  thread?: View | null; // the answer will stand at its end
}

const pause = 50; // ms until the page has made room for the line above the text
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
    (comment?: ActivityViewModel, thread?: View | null) => {
      setTarget(comment ? { comment, thread } : null);
      if (isEditor(editor.current))
        void addressText(editor.current, comment && addresseeOf(comment), latest.current?.comment.user.name);
    },
    [editor, latest],
  );
  const choose = useCallback(
    (comment: ActivityViewModel, view: View | null, thread = view) => {
      address(comment, thread);
      requestAnimationFrame(() => editor.current?.focus?.());
      if (!page.current) return;
      view?.measureLayout(page.current, (_left, top, _width, height) => {
        setTimeout(() => scroller.current?.scrollTo({ y: top - 0.7 * height }), pause);
      });
    },
    [address, editor, scroller, page],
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
