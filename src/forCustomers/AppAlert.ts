/*
 * Hands the app's dialogs to customers' code under another name.
 */
import { dialogs } from '@/platform/dialogs';

export const AppAlert = dialogs;
