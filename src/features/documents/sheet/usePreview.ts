import { useEffect, useRef, useState } from 'react';

import { FILE_TYPE_WHITELIST_IOS } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { previewDocument } from '@/content/files/previewDocument';
import { shareToFiles } from '@/content/files/shareToFiles';
import { device } from '@/platform/device';
import { useAppStore } from '@/store/hooks';
import type { DocumentViewModel } from '@/store/viewModels/media';

const rest = 1000; // ms in which the ring stays full

/** Opens the document in the phone's viewer. iPhones have none for some kinds: those are shared instead. */
export function usePreview({ downloadUrl = '', filename = '', extension = '' }: DocumentViewModel) {
  const store = useAppStore();
  const [progress, setProgress] = useState<number>(); // percent; none: nothing is opened
  const [picture, setPicture] = useState<string>(); // path of a small one, to be shown here
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const end = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setProgress(undefined), rest);
  };

  const open = () => {
    if (progress !== undefined) return;
    const { token } = store.getState().auth;
    const isIOS = device.os === 'ios';
    const beginCallback = () => {
      clearTimeout(timer.current);
      setProgress(0);
    };
    if (isIOS && !FILE_TYPE_WHITELIST_IOS.some(pattern => pattern.test(extension))) {
      const callbacks = { beginCallback, doneCallback: end, failCallback: end };
      return void shareToFiles(downloadUrl, token, filename, false, callbacks);
    }
    void previewDocument({
      url: downloadUrl,
      localName: filename,
      token,
      t,
      skipOpeningImages: isIOS,
      beginCallback,
      progressCallback: setProgress,
      doneCallback(path) {
        setPicture(path);
        end();
      },
      failCallback: end,
    });
  };
  return { progress, open, picture, closePicture: () => setPicture(undefined) };
}
