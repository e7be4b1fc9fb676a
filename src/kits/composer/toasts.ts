/*
 * Lists, for each kind of upload, the error codes that are turned into toast outcomes; the
 * featured image has two sources, activity and group.
 */
import { outcome, type ToastRows } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  media: ({ mediaErrorMessageCode }) => [outcome(mediaErrorMessageCode?.errorCode)],
  videos: ({ mediaErrorMessageCode }) => [outcome(mediaErrorMessageCode?.errorCode)],
  featuredImage: ({ activity, group }) => [
    outcome(activity.error?.errorCode),
    outcome(group.error?.errorCode),
  ],
  files: ({ documentErrorMessageCode }) => [outcome(documentErrorMessageCode)],
};
