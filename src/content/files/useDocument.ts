import { useState } from 'react';

import { t } from '@/config/languages/i18n';
import { previewDocument } from '@/content/files/previewDocument';
import { useAppSelector } from '@/store/hooks';

/** Opens a file of the site in the phone's viewer; `progress`, in per cent, is there while it comes. */
export function useDocument(ringTime = 1000 /* ms that the ring stays at the end */) {
  const token = useAppSelector(state => state.auth.token);
  const [progress, setProgress] = useState<number>();
  const end = () => void setTimeout(() => setProgress(undefined), ringTime);
  const open = (url: string, localName: string) => {
    if (progress !== undefined) return;
    void previewDocument({
      url,
      localName,
      token,
      t,
      beginCallback: () => setProgress(0),
      progressCallback: setProgress,
      doneCallback: end,
      failCallback: end,
    });
  };
  return { progress, open };
}
