/*
 * Connects the feature to the app: its route, reducers, toasts and epics. Calling register hands
 * over import functions for the screen, the reducers and the epics, so their modules can load
 * later; the toasts are imported at once.
 */
import type { Id } from '@/common/records';
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { registerToasts } from '@/ui/toasts/toastTable';

import { toasts } from './toasts';

declare module '@/navigation/routes' {
  interface RouteParams {
    ReportFormScreen: { type: string; title: string; item_type: string; item_id: Id };
  }
}

export function register() {
  // Reports are written in a sheet. Nothing in the app opens the route; whoever does finds the way back.
  registerScreens({
    ReportFormScreen: lazyScreen(async () => ({
      default: (await import('@/frame/focus/ContentUnavailableScreen')).ContentUnavailableScreen,
    })),
  });
  registerLateReducers(() => import('./lateSlices'));
  registerToasts(toasts);
  // Each key is the name of an export in the module, and its value is the action type that epic is
  // triggered by. A change to either has to be made in both places.
  registerEpics(
    lazyEpics(() => import('./blockEpics'), {
      blockUser: 'BLOCK_USER_REQUEST',
      unblockUser: 'UNBLOCK_USER_REQUEST',
    }),
  );
  registerEpics(
    lazyEpics(() => import('./report/reportEpics'), {
      loadReportCategories: 'REPORT_CONTENT_CATEGORIES_REQUEST',
      reportContentRequest: 'REPORT_CONTENT_REQUEST',
      reportUser: 'REPORT_USER_REQUEST',
    }),
  );
}
