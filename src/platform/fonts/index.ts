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

/** Tells fonts of one name apart without reading megabytes: a font begins with the check sums of all its parts. */
function markOf(data: string): string {
  let sum = data.length;
  for (const sign of data.slice(0, 1024)) sum = (Math.imul(sum, 31) + sign.charCodeAt(0)) >>> 0;
  return sum.toString(36);
}

/** Written once, and again when the system has cleared it away. It gets its name only when it is whole. */
function keptFile(name: string, base64: string): File {
  const file = new File(Paths.cache, name);
  if (!file.exists) {
    const begun = new File(Paths.cache, `${name}.part`);
    begun.create({ overwrite: true });
    begun.write(base64, { encoding: 'base64' });
    begun.rename(name);
  }
  return file;
}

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
      const file = keptFile(`${fileSafe(name)}-${markOf(data)}.${fileSafe(type)}`, data);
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
