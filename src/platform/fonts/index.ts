import { File, Paths } from 'expo-file-system';
import * as Font from 'expo-font';
import { PixelRatio, Platform } from 'react-native';

import { pathOfUri } from '../files/paths';
import { attempt } from '../kit';
import { phoneModule } from '../phoneModule';
import { measureLine } from './measureLine';
import { registry } from './registry';
import type { Fonts } from './types';

/** Names come from the site: none may lead out of the folder. */
const fileSafe = (name: string) => name.replace(/[^\w-]/g, '_');

const system =
  Platform.OS === 'ios'
    ? ['Avenir', 'Courier', 'Georgia', 'Helvetica', 'Helvetica Neue', 'Times New Roman', 'Verdana']
    : ['monospace', 'sans-serif', 'serif'];

/** The kit gives Android the font for plain letters alone: bold ones would be the phone's own. */
const addAllWeights = (name: string, uri: string) =>
  attempt(() => (Platform.OS === 'android' ? phoneModule?.addFont(name, pathOfUri(uri)) : undefined)).catch(
    () => undefined, // a build that is older than this script
  );

export const fonts: Fonts = {
  register: ({ data, name, type }) =>
    attempt(async () => {
      const file = new File(Paths.cache, `${fileSafe(name)}.${fileSafe(type)}`);
      file.create({ overwrite: true });
      file.write(Uint8Array.from(atob(data), sign => sign.charCodeAt(0)));
      await Font.loadAsync(name, file.uri);
      await addAllWeights(name, file.uri);
      return [name];
    }),
  registry,
  installed: async names => names.map(name => Font.isLoaded(name) || system.includes(name)),
  system,
  measure: measureLine,
  scale: async () => PixelRatio.getFontScale(),
};
