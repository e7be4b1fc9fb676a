import { deleteAction } from '@/kits/posts/itemActions';
import { makeAction } from '@/store/actions';
import { filterActions } from '@/ui/itemActions/filterActions';
import { reportAction } from '@/ui/itemActions/reportAction';

interface Comment {
  id: number;
  can_delete?: unknown;
  can_report?: unknown;
  report_button_text?: string | null;
}
type Report<C> = (id: number, comment: C) => void;

/** What the member may do with a comment of an article. */
export const blogCommentActionButton = <C extends Comment>({
  blogComment,
  onReport,
}: {
  blogComment: C;
  onReport: Report<C>;
}) =>
  filterActions<C>(
    [
      reportAction(onReport, blogComment.report_button_text),
      deleteAction(({ id }) => makeAction('BLOG_COMMENT_DELETE', { id })),
    ],
    blogComment,
  );

/** What the member may do with a comment of a course; the screen deletes it. */
export const courseCommentActionButton = <C extends Comment>({
  item,
  onDelete,
  onReport,
}: {
  item: C;
  onDelete(id: number): void;
  onReport: Report<C>;
}) =>
  filterActions<C>(
    [
      reportAction(onReport, item.report_button_text),
      deleteAction(({ id }) => {
        onDelete(id);
        return makeAction('Nothing');
      }),
    ],
    item,
  );
