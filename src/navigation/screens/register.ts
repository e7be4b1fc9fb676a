import { registerListParts } from '@/ui/lists/listParts';

import { registerScreens, setStandInScreen } from '../screenRegistry';
import { AccessPageScreen } from './access/AccessPageScreen';
import AccessWrapper from './access/AccessWrapper';
import { ContentUnavailableScreen } from './focus/ContentUnavailableScreen';
import { MoreScreen } from './lazyScreens';
import { StandInScreen } from './StandInScreen';

export function register() {
  setStandInScreen(StandInScreen);
  registerScreens({ MoreScreen, AccessPageScreen, ContentUnavailableScreen });
  registerListParts({ AccessWrapper });
}
