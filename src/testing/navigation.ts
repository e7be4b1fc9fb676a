import type { ScreenNavigation } from '@/navigation/types';

/** For screens whose way on is not what a test is about. */
export const noNavigation: ScreenNavigation = { dispatch() {}, navigate() {}, goBack() {} };
