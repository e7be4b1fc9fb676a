import { useEffect, useState } from 'react';

import { getDevSessionManager, type SessionInfo } from './DevSessionManager';

/** The developer's session as it stands, from the first frame after the screen has opened. */
export function useDevSession(): SessionInfo | undefined {
  const [info, setInfo] = useState<SessionInfo>();
  useEffect(() => getDevSessionManager().subscribeSessionInfo(setInfo), []);
  return info;
}
