import { SessionLoadingScreen } from './session/SessionLoadingScreen';
import { useDevSession } from './session/useDevSession';
import { useShakeMenu, useShakeMenuItems } from './useShakeMenu';

/** The menu of a shaken phone, and the developer's session of a test build. */
export function DeveloperTools({ switchApp }: { switchApp?: () => void }) {
  const session = useDevSession();
  useShakeMenu(useShakeMenuItems(Boolean(session?.appConnected), switchApp));
  return session?.bundleSwitchInProgress ? <SessionLoadingScreen session={session} /> : null;
}
