import { downloads } from '../downloads';
import { PlatformError } from '../errors';
import { files } from '../files';
import { observe } from '../testing/observe';
import type { Bundles } from './types';

export const bundles: Bundles = observe(
  'bundles',
  {
    async loadBundle(url, assetsUrl, onPercent) {
      const folder = `${files.cache}/session-bundle`;
      const onProgress = (received: number, total = received) => onPercent((received / total) * 100);
      await downloads.start({ url, path: `${folder}/main.jsbundle`, onProgress }).done;
      await downloads.start({ url: assetsUrl, path: `${folder}/assets.zip` }).done;
      throw new PlatformError('refused', 'A page can’t run another bundle');
    },
    resetOriginal: async () => window.location.reload(),
  },
  { loadBundle: true, resetOriginal: true },
);
