import { setFailedScreen } from '@/navigation/FailedScreen';
import { registerScreens, setStandInScreen } from '@/navigation/screenRegistry';
import { registerListParts } from '@/ui/lists/listParts';
import { ScreenFailure } from '@/ui/lists/ScreenFailure';

import { AccessPageScreen } from './access/AccessPageScreen';
import AccessWrapper from './access/AccessWrapper';
import { ContentUnavailableScreen } from './focus/ContentUnavailableScreen';
import { MoreScreen, PageScreen } from './lazyScreens';
import { StandInScreen } from './StandInScreen';

export function register() {
  setStandInScreen(StandInScreen);
  setFailedScreen(ScreenFailure);
  registerScreens({ MoreScreen, PageScreen, AccessPageScreen, ContentUnavailableScreen });
  registerListParts({ AccessWrapper });
}
