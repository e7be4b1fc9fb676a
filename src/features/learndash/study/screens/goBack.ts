/*
 * Takes the top screen off the stack with a pop action.
 */
import { StackActions } from '@react-navigation/native';

import type { ScreenNavigation } from '@/navigation/types';

export const goBack = (navigation: ScreenNavigation) => navigation.dispatch(StackActions.pop());
