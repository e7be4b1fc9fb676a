import { navigateAction } from '@/navigation/navigateAction';
import { hasScreen } from '@/navigation/screenRegistry';
import type { ScreenNavigation } from '@/navigation/types';

type Kind = 'ranks' | 'achievements';

/** Opens what the member has earned; undefined while the app has no screen for it. */
export function badgeOpener(navigation: ScreenNavigation, kind: Kind, user: { id: number }) {
  const name = `ProfileGamipress_${kind}` as const;
  return hasScreen(name) ? () => navigation.dispatch(navigateAction({ name, params: { user } })) : undefined;
}
