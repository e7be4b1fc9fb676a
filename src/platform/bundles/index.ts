import { reloadAppAsync } from 'expo';
import Constants from 'expo-constants';

import { downloads } from '../downloads';
import { PlatformError } from '../errors';
import { files } from '../files';
import { attempt } from '../kit';
import { phoneModule } from '../phoneModule';
import type { Bundles } from './types';

const folder = `${files.documents}/session-bundle`;

/** Only test builds run code that didn't come from the store. */
function testBuild() {
  const extra = Constants.expoConfig?.extra as { isTestBuild?: boolean } | undefined;
  if (!phoneModule || !extra?.isTestBuild)
    throw new PlatformError('refused', 'Only test builds run other bundles');
  return phoneModule;
}

export const bundles: Bundles = {
  loadBundle: (url, assetsUrl, onPercent) =>
    attempt(async () => {
      const phone = testBuild();
      await files.remove(folder);
      const fetchPart = async (part: number, address: string, path: string) => {
        const onProgress = (received: number, total?: number) =>
          onPercent(total ? ((part + received / total) / 2) * 100 : part * 50);
        await downloads.start({ url: address, path, onProgress }).done;
      };
      const [bundle, assets] = [`${folder}/main.jsbundle`, `${folder}/assets.zip`];
      await fetchPart(0, url, bundle);
      await fetchPart(1, assetsUrl, assets);
      await phone.unpack(assets, folder);
      await files.remove(assets);
      await phone.switchBundle(bundle);
      await reloadAppAsync();
    }),
  resetOriginal: () =>
    attempt(async () => {
      await testBuild().switchBundle(null);
      await files.remove(folder);
      await reloadAppAsync();
    }),
};
