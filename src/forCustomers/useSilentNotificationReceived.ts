import { useEffect, useState } from 'react';

import { onAccessChange } from '@/navigation/access/accessChanges';

/** The kinds of content whose access rules changed last, as the site tells by a silent push. */
export function useSilentNotificationReceived(): readonly string[] {
  const [kinds, setKinds] = useState<readonly string[]>([]);
  useEffect(() => onAccessChange(setKinds), []);
  return kinds;
}
