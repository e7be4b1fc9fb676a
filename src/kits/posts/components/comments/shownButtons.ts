import type { CommentButton } from '@/hooks/apis/activitiesScreenApi';
import { getExternalCodeSetup } from '@/hooks/registry';

import type { ActivityViewModel } from '../../viewModel';

/** The buttons that a comment shows. The customer's code may change them, or bring its own. */
export const shownButtons = (
  buttons: readonly CommentButton[],
  item: ActivityViewModel,
  actionsList: readonly string[] = [],
): CommentButton[] =>
  getExternalCodeSetup()
    .activitiesScreenApi.activityButtonsFilter(buttons, item, actionsList)
    .filter(({ id }) => actionsList.length === 0 || actionsList.includes(id))
    .filter(({ permissionField }) => permissionField);
