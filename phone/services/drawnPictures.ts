import { type Scope, taken } from '../engine';
import type { Inside } from '../inside';
import { propsOf, type View } from '../view';
import type { Views } from '../views';

interface Source {
  uri?: string;
  headers?: Record<string, string>;
  width?: number; // of shipped pictures
  height?: number;
}
interface Size {
  width: number;
  height: number;
}
type Measure = (uri: string, headers?: Record<string, string>) => Promise<Size>;

const isOfKit = ({ name }: View) => name.endsWith('_ExpoImage');
const isPicture = (view: View) => isOfKit(view) || view.name === 'RCTImageView';

function sourceOf(view: View): Source | undefined {
  const { source, src, headers } = propsOf(view); // the toolkit's own view on Android names the headers beside it
  const [first] = [source ?? src].flat() as [Scope | undefined];
  return first && { ...(headers ? { headers: taken(headers as Scope) } : {}), ...taken<Source>(first) };
}

/** Android's kit shrinks what it draws to the pixels of its view, and tells that size. */
function shrink({ width, height }: Size, view: View, pixelsInPoint: number): Size {
  const across = (view.life.box.width * pixelsInPoint) / width;
  const down = (view.life.box.height * pixelsInPoint) / height;
  const fit = propsOf(view).contentFit ?? 'cover';
  const wanted = fit === 'cover' ? Math.max(across, down) : Math.min(across, down);
  const scale = fit === 'fill' || fit === 'none' ? 1 : Math.min(1, wanted);
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}

/** Loads what views draw, with the headers that the app gives, and tells them how large it is. */
export function drawnPictures(inside: Inside, views: Views, measure: Measure, pixelsInPoint: number) {
  const known = new WeakMap<View['life'], string>();
  const isShrunken = (view: View) => inside.system === 'android' && isOfKit(view);

  async function load(view: View, { uri = '', headers, width, height }: Source) {
    const tell = (event: string, payload: object) => {
      const current = views.find(view.tag);
      if (current && known.get(current.life) === uri) views.tell(current, event, { ...payload });
    };
    try {
      const size = width && height ? { width, height } : await measure(uri, headers);
      const told = isShrunken(view) ? shrink(size, view, pixelsInPoint) : size;
      tell('topLoad', { cacheType: 'none', source: { url: uri, uri, mediaType: null, ...told } });
    } catch (error) {
      tell('topError', { error: (error as Error).message });
    }
  }

  return {
    /** Each picture once, and anew when it has become another one. */
    check() {
      for (const view of views.all().filter(isPicture)) {
        const source = sourceOf(view);
        if (!source?.uri || known.get(view.life) === source.uri) continue;
        known.set(view.life, source.uri);
        inside.later(() => {
          views.lay();
          const { width, height } = view.life.box;
          if (isShrunken(view) && !(width && height)) known.delete(view.life); // waits for room
          else void load(view, source);
        }, 5);
      }
    },
  };
}
