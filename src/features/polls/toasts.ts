/*
 * Gives the error of the polls state to the toast table.
 */
import { outcome, type ToastRows } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = { polls: ({ error }) => [outcome(error)] };
