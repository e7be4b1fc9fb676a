import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';

import { openSheet, type ReportKind } from './openModeration';

/** An item of any kind, a member's view model, or somebody who takes part in a conversation. */
interface Reportable {
  user_id?: Id;
  reported?: unknown;
  isReportedUser?: unknown;
  current_user_permissions?: { user_reported?: unknown };
  report_type?: string;
}

/** What the "report" button of an item of this kind does. */
export const navigateToReport =
  (itemType: ReportKind) =>
  (id: Id | undefined, item: object = {}): void => {
    const { user_id: userId, report_type: type = itemType, ...flags }: Reportable = item;
    const isMember = itemType === 'member';
    // A member's `reported` says that they are blocked.
    const isReported = isMember
      ? flags.isReportedUser || flags.current_user_permissions?.user_reported
      : flags.reported;
    const itemId = isMember ? (userId ?? id) : (id ?? userId);
    if (isReported) openSheet({ kind: 'notice', text: t('report:alreadyReported', { type }) });
    else if (itemId !== undefined)
      openSheet({ kind: 'report', reportParams: { title: t(`report:title_${itemType}`), itemType, itemId } });
  };
