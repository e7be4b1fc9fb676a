/*
 * Turns the state of the moderation requests into entries for toasts: reports by the kind of thing
 * reported, blocks by their success or error.
 */
import { t } from '@/config/languages/i18n';
import type { ReportAnswerRecord } from '@/records/moderation';
import { outcome, type ToastEntry, type ToastRows, when } from '@/ui/toasts/toastTable';

/** The site was told of something: its kind is named in the member's language. */
function reported(answer: ReportAnswerRecord | null, type = answer?.item_type): ToastEntry {
  // No answer yet, or a new attempt has cleared it: an empty entry.
  if (!answer) return {};
  // The keys are tried in order, so a type without a text of its own is named by reported_item.
  const name = t([`toasts:reported_${type}`, 'toasts:reported_item']);
  return { successMessage: 'successMessage', args: { report_type: name } };
}

export const toasts: ToastRows = {
  reportUser: ({ successReportResponse }) => [reported(successReportResponse, 'member')],
  reportContentRequest: ({ successReportResponse }) => [reported(successReportResponse)],
  blockUser: ({ blocking, unblocking }) => [
    outcome(blocking.error, when(blocking.success, 'blockUserSuccess')),
    outcome(unblocking.error, when(unblocking.success, 'unblockUserSuccess')),
  ],
};
