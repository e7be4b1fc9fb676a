import { type GlobalStyle, globalStyle } from '@/config/theme/globalStyle';

import { useAppSelector } from './hooks';

/** Named styles, colours and fonts of the site's branding, as it is now. */
export const useTheme = (): GlobalStyle => globalStyle(useAppSelector(state => state.config.styles));
