import { blobOfUri } from '../files/blobs.web';
import { observe } from '../testing/observe';
import type { Sharing } from './types';

/** Types that a tab shows without running anything of theirs: it would run as a part of the app. */
const harmless = /^(image\/(?!svg)|video\/|audio\/|application\/pdf$|text\/plain)/;

async function open(path: string): Promise<void> {
  const blob = await blobOfUri(`file://${path}`);
  const address = URL.createObjectURL(blob);
  const link = document.createElement('a');
  link.href = address;
  if (harmless.test(blob.type)) link.target = '_blank';
  else link.download = path.split('/').at(-1) ?? '';
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}

export const sharing: Sharing = observe(
  'sharing',
  {
    link: async () => {},
    file: async () => {},
    open,
    saveToPhotos: async () => {},
    copy: text => {
      // Only safe pages have a clipboard; the call is written down in any case.
      window.navigator.clipboard?.writeText(text).catch(() => undefined);
    },
  },
  { link: true, file: true, open: true, saveToPhotos: true },
);
