import { SharedObject } from '../expo';
import type { Inside, Native } from '../inside';

const size = { width: 900, height: 1200 };

/** Pictures on their way to the screen, and those that the app changes. */
export function pictures(inside: Inside) {
  class Picture extends SharedObject {
    readonly width = size.width;
    readonly height = size.height;
    async saveAsync() {
      return { uri: `file://${inside.disk.cache}/changed.png`, ...size };
    }
  }
  class Context extends SharedObject {
    resize() {
      return this;
    }
    crop() {
      return this;
    }
    rotate() {
      return this;
    }
    async renderAsync() {
      return new Picture();
    }
  }
  const loader = {
    getSize: async () => (inside.system === 'ios' ? [size.width, size.height] : size),
    getSizeWithHeaders: async () => size,
    prefetchImage: async () => true,
    queryCache: async () => ({}),
  };
  const modules: Record<string, Native> = {
    ImageLoader: loader,
    RNSVGRenderableModule: {},
    RNSVGSvgViewModule: {},
  };
  const expo: Record<string, Native> = {
    ExpoImage: {
      prefetch: async () => true,
      clearMemoryCache: async () => true,
      clearDiskCache: async () => true,
    },
    ExpoImageManipulator: { Context, Image: Picture, manipulate: () => new Context() },
  };
  return { modules, expo };
}
