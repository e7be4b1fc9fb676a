import { File, Paths } from 'expo-file-system';
import * as Font from 'expo-font';
import { PixelRatio, Platform } from 'react-native';

import { measureLine } from './measureLine';
import { registry } from './registry';
import type { Fonts } from './types';

export const fonts: Fonts = {
  async register({ data, name, type }) {
    const file = new File(Paths.cache, `${name}.${type}`);
    file.create({ overwrite: true });
    file.write(Uint8Array.from(atob(data), sign => sign.charCodeAt(0)));
    await Font.loadAsync(name, file.uri);
    return [name];
  },
  registry,
  installed: async names => names.map(name => Font.isLoaded(name)),
  system:
    Platform.OS === 'ios'
      ? ['Avenir', 'Courier', 'Georgia', 'Helvetica', 'Helvetica Neue', 'Times New Roman', 'Verdana']
      : ['monospace', 'sans-serif', 'serif'],
  measure: measureLine,
  scale: async () => PixelRatio.getFontScale(),
};
