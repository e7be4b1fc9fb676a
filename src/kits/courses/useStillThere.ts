import { useEffect } from 'react';

import { stillThere } from '@/kits/composer/frame/keptAttachments';
import type { FilePart } from '@/platform/http/types';
import { useEffectEvent } from '@/platform/useEffectEvent';

/** After a restart the phone may have tidied away what was chosen before. */
export function useStillThere(chosen: readonly FilePart[], drop: (gone: readonly FilePart[]) => void) {
  const look = useEffectEvent(async () => {
    const there = await stillThere(chosen, ({ uri }) => uri);
    if (there.length < chosen.length) drop(chosen.filter(file => !there.includes(file)));
  });
  useEffect(() => void look(), []);
}
